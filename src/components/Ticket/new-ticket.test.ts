/*
 * Tests the two sheets that start a ticket, the enquiry and the claim, from the first tap to the
 * conversation that takes the screen's place. An enquiry gets its record through the store before
 * its sheet is shown; a claim gets it as props. The service, navigation and camera are mocked, so
 * tests read the requests from get and post and the way on from replace and open. Much of it is
 * about answers that come late, get lost or lack the new ticket's number.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import ClaimSheet from '@/components/Modal/apply_after_sale.vue'
import EnquirySheet from '@/components/Modal/submit_enquiry.vue'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { showSheet } from '@/helpers/sheets'
import { open, replace, router } from '@/navigation'
import { takePhoto } from '@/phone/camera'
import type { Subject } from '@/records/ticket'
import { store } from '@/store'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), replace: vi.fn(), router: { currentRoute: { value: {} } } }))
vi.mock('@/phone/camera')
const get = vi.mocked($http.get)
const post = vi.mocked($http.post)

const options = { attachTo: document.body, global: { stubs: { transition: false } } }
enableAutoUnmount(afterEach)
beforeEach(() => {
  dialogBoxes.length = 0
  vi.mocked(replace).mockReset()
  // The default topics, by number: 3 is Address, which is why many tests pass 3 as the title.
  get.mockReset().mockResolvedValue({ 1: 'Fees', 3: 'Address' })
  post.mockReset().mockResolvedValue({ id: 910_001 })
})

const settle = async () => {
  // The enquiry's inside is loaded with the first one.
  await vi.dynamicImportSettled()
  await flushPromises()
}
/**
 * The type promises an element, but the result is null when there is none, and some tests check
 * for just that.
 */
const find = <Found extends HTMLElement>(selector: string) => document.querySelector<Found>(selector)!
/**
 * Searches shown sheets only and takes the last match in the document, since sheets can lie over
 * each other with buttons of the same name. The name must match in full.
 */
async function tap(name: string) {
  const buttons = [...document.querySelectorAll<HTMLElement>('.action-sheet.show button')]
  buttons
    .findLast((button) => [button.textContent.trim(), button.getAttribute('aria-label')].includes(name))!
    .click()
  await flushPromises()
}
async function type(selector: string, text: string) {
  const field = find<HTMLInputElement>(selector)
  field.value = text
  field.dispatchEvent(new Event('input'))
  await flushPromises()
}
const alerts = () => [...document.querySelectorAll('[role=alert]')].map((it) => it.textContent)

/** Chooses a file from the album; it's read once the given promise has resolved. */
function pick(sheet: string, file: File, decoded = Promise.resolve()) {
  // Stands in for the browser's picture loading: the width is 600 at once, while decode waits for
  // the given promise.
  vi.stubGlobal('Image', class { naturalWidth = 600; decode = () => decoded }) // prettier-ignore
  const input = find<HTMLInputElement>(`${sheet} input[type=file]`)
  // A script can't simply assign a file list of its own making, so the property is redefined;
  // configurable lets a later pick do so again.
  Object.defineProperty(input, 'files', { value: [file], configurable: true })
  input.dispatchEvent(new Event('change'))
}
afterEach(() => void vi.unstubAllGlobals())

/**
 * What is sent without a photo: the fields are there, all null.
 */
const noImage = { type: null, full_name: null, extension: null, size: null, base64: null }

async function ask(data: Subject, title: number | null = null, kind: 'parcel' | 'shipment' = 'parcel') {
  // The store is filled first, as the sheet reads its record from there. Without a title the sheet
  // begins with the topics, with one it goes straight to the question.
  store.setEnquiryData({ type: kind, data, title })
  showSheet('submitEnquiryModal')
  await settle()
}
const parcel = { id: 7, track_no: 'YT123' }

/** Gives what lets the answer come. */
async function submitOnSlowLine() {
  mount(EnquirySheet, options)
  await ask(parcel, 3)
  await type('textarea', 'Where is it?')
  let answer!: (sent: object) => void
  // Hands the promise's resolve out to the test, so that Submit stays unanswered until the test
  // calls it.
  post.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await tap('Submit')
  return answer
}

test('an enquiry: a topic, a question, and its conversation in place of the screen', async () => {
  mount(EnquirySheet, options)
  await ask(parcel)
  expect(get.mock.calls).toEqual([['tickets/get-data?type=parcel']])
  await tap('Continue')
  expect(alerts()).toEqual(['Please choose a title !'])
  await tap('Address')
  expect(alerts()).toEqual([])
  // Only its colour goes.
  await tap('Address')
  expect(find('[aria-pressed=true]')).toBeNull()
  await tap('Continue')
  // Tapping Address twice took away the pressed look but not the choice, so Continue still leads
  // on with Address.
  expect(
    [...document.querySelectorAll('input[readonly]')].map((it) => (it as HTMLInputElement).value),
  ).toEqual(['YT123', 'Address'])
  await tap('Submit')
  expect(alerts()).toEqual(['Content is required !'])
  expect(post).not.toHaveBeenCalled()

  // A single space is enough as content and is sent as it is.
  await type('textarea', ' ')
  // A refusal can come in an answer that succeeded. The form stays filled in, and the second
  // Submit sends the same again.
  post.mockResolvedValueOnce({ error: true, message: 'Not today.' })
  await tap('Submit')
  expect(shownDialog()).toEqual(['Error', 'Not today.', 'Ok'])
  await tap('Submit')
  // The title is made of the kind and the topic's number: parcel and 3 for Address give parcel.3.
  expect(post).toHaveBeenLastCalledWith('tickets', {
    title_code: 'parcel.3',
    reply: ' ',
    image: noImage,
    is_new: true,
    type: 'parcel',
    id: 7,
  })
  expect(replace).toHaveBeenCalledExactlyOnceWith('ticket-detail', {
    params: { id: 910_001, type: 'tickets' },
  })
  expect(find('.action-sheet.show')).toBeNull()
})

test('an enquiry that arrives after the member has gone elsewhere is told there, and leads nowhere by itself', async () => {
  const answer = await submitOnSlowLine()
  await tap('Back')
  // A new route object means another screen. The answer then opens a dialog instead of replacing
  // that screen, and only its button leads to the ticket.
  router.currentRoute.value = {} as never
  answer({ id: 910_001 })
  await flushPromises()
  expect([shownDialog(), vi.mocked(replace).mock.calls]).toEqual([
    ['Completed', 'Submitted (YT123)', 'View Detail', 'Close'],
    [],
  ])
  await press('ok')
  expect(open).toHaveBeenCalledWith('ticket-detail', { params: { id: 910_001, type: 'tickets' } })
})

test('the next enquiry is written on while the last one’s answer comes', async () => {
  const answer = await submitOnSlowLine()
  await tap('Back')
  await ask({ id: 8, track_no: 'YT124' }, 3)
  await type('textarea', 'And this one?')
  answer({ id: 910_001 })
  await flushPromises()
  // Nothing there leads away from it.
  expect([shownDialog(), vi.mocked(replace).mock.calls]).toEqual([
    ['Completed', 'Submitted (YT123)', 'Close'],
    [],
  ])
  expect(find<HTMLTextAreaElement>('#submitEnquiryModal.show textarea').value).toBe('And this one?')
})

test.each([
  ['a lost line', { status: 0, error: '' }],
  ['an answer without the number', undefined],
])('after %s the enquiry is looked for before it is sent again', async (_, failure) => {
  mount(EnquirySheet, options)
  await ask(parcel, 3)
  await type('textarea', 'Where is it?')
  // The second case is a success without an id. It must be treated like a lost line, since the
  // enquiry may have arrived.
  if (failure) post.mockRejectedValueOnce(failure)
  else post.mockResolvedValueOnce({})
  await tap('Submit')
  expect(shownDialog()![1]).toContain('this may have gone through')

  // It hasn't arrived yet.
  get.mockResolvedValueOnce({ parcel: { id: 7, ticket: { id: 1, rating: 5 } } })
  // This asks for the parcel. Its ticket 1 already has a rating, so it isn't taken for the enquiry
  // just sent.
  await press('ok')
  await flushPromises()
  expect(shownDialog()![1]).toBe('Nothing has arrived yet. You can submit it again.')
  expect(find<HTMLTextAreaElement>('textarea').value).toBe('Where is it?')

  get.mockResolvedValueOnce({ parcel: { id: 7, ticket: { id: 910_002 } } })
  await tap('Submit')
  // Submit looks once more and now finds ticket 910002, which has no rating. It opens that one,
  // and the count of posts stays 1.
  expect([post.mock.calls.length, get.mock.lastCall![0]]).toEqual([1, 'parcels/7'])
  expect(replace).toHaveBeenCalledExactlyOnceWith('ticket-detail', {
    params: { id: 910_002, type: 'tickets' },
  })
})

test('each enquiry begins afresh, with the topics of its own kind; a chosen topic leads straight to the question', async () => {
  mount(EnquirySheet, options)
  // The topics fail to load, and the question isn't shown without them, even though topic 3 was
  // already chosen.
  get.mockRejectedValueOnce({ status: 0, error: '' })
  await ask({ id: 9, order_no: 'LS9', warehouse: { id: 1 } }, 3, 'shipment')
  expect(find('textarea')).toBeNull()
  find('.try-again').click()
  await flushPromises()
  await type('textarea', 'Where is it?')

  let answer: (topics: object) => void
  // The parcel's topics hang, so that the check below sees the sheet between two enquiries:
  // Address, from the shipment's list, must be gone by then.
  get.mockReturnValueOnce(new Promise((resolve) => (answer = resolve as never)))
  await ask(parcel)
  expect(find('#submitEnquiryModal').textContent).not.toContain('Address')
  answer!({ 2: 'Couriers' })
  await flushPromises()
  await tap('Couriers')
  await tap('Continue')
  // The words written for the shipment must not turn up in the parcel's enquiry.
  expect(find<HTMLTextAreaElement>('textarea').value).toBe('')
})

test('a photo: a camera one follows one of the album, a file of another kind empties all, and Submit waits', async () => {
  mount(EnquirySheet, options)
  await ask(parcel, 1)
  await type('textarea', 'Look')
  let decoded = () => {}
  const png = new File(['A'], 'my.box.png', { type: 'image/png' })
  // The picture isn't decoded yet, so Submit has to wait; the post goes out once decoded is
  // called.
  pick('#submitEnquiryModal', png, new Promise((resolve) => (decoded = resolve)))
  await tap('Submit')
  expect(post).not.toHaveBeenCalled()
  decoded()
  await vi.waitFor(() => expect(post).toHaveBeenCalled())
  // The name is split at its last dot: my.box.png gives my.box and png. The size is 1, as the file
  // holds the one letter A.
  const image = { type: 'gallery', full_name: 'my.box', extension: 'png', size: 1 }
  expect(post.mock.lastCall![1]).toMatchObject({
    image: { ...image, base64: 'data:image/png;base64,QQ==' },
  })

  // The first try with the camera fails and the second succeeds. After the failure the choice
  // between camera and album is still open, so Camera can be tapped again.
  vi.mocked(takePhoto).mockRejectedValueOnce(new Error('cancelled')).mockResolvedValueOnce('QkI=')
  await ask(parcel, 1)
  await type('textarea', 'Look')
  pick('#submitEnquiryModal', png)
  await vi.waitFor(() => expect(find('#submitEnquiryModal .upload-box img')).not.toBeNull())
  await tap('Attachment')
  await tap('Camera')
  expect(find('#enquiry-upload-type-modal.show')).not.toBeNull()
  await tap('Camera')
  expect(takePhoto).toHaveBeenLastCalledWith('camera', { width: 1000, height: 800 })
  await tap('Submit')
  const photo = { type: 'camera', extension: 'jpeg', base64: 'data:image/jpeg;base64,QkI=' }
  // The camera's type, extension and data replace those of the album file, while full_name and
  // size are still my.box and 1.
  expect(post.mock.lastCall![1]).toMatchObject({ image: { ...image, ...photo } })

  await ask(parcel, 1)
  await type('textarea', 'Look')
  pick('#submitEnquiryModal', new File(['A'], 'a.gif', { type: 'image/gif' }))
  expect(shownDialog()).toEqual(['Error', 'Please reupload', 'Ok'])
  await press('ok')
  await tap('Submit')
  // The refused GIF doesn't block the enquiry, which goes out without an image.
  expect(post.mock.lastCall![1]).toMatchObject({ image: noImage })
})

test('a claim needs a reason and an amount; another record has a form of its own', async () => {
  const sheet = mount(ClaimSheet, {
    ...options,
    props: { type: 'shipment', data: { id: 5, order_no: 'LS5' } },
  })
  showSheet('applyAfterSaleModal')
  await flushPromises()
  await tap('Submit')
  expect(alerts()).toEqual(['Title is required !', 'Amount of goods is required !'])
  await tap('Please select an option')
  await tap('Parcel Wet by Rain')
  expect(alerts()).toEqual(['Amount of goods is required !'])
  // Zero counts as an amount given: no alert stands in the way when this claim is submitted below.
  await type('input[type=number]', '0')

  // Record 6 gets an empty form. Back at record 5 the reason and the 0 are still there, so Submit
  // needs no new input.
  await sheet.setProps({ data: { id: 6, order_no: 'LS6' } })
  expect(find<HTMLInputElement>('input[type=number]').value).toBe('')
  await sheet.setProps({ data: { id: 5, order_no: 'LS5' } })
  await tap('Submit')
  expect(post.mock.calls).toEqual([
    [
      'tickets',
      {
        reason: 'parcel_wet_by_rain',
        amount_of_goods: '0',
        image: noImage,
        is_new: true,
        type: 'shipment',
        id: 5,
      },
    ],
  ])
  expect(replace).toHaveBeenCalledExactlyOnceWith('ticket-detail', {
    params: { id: 910_001, type: 'after-sales' },
  })
})

test('a claim whose answer was lost is opened by a look', async () => {
  mount(ClaimSheet, { ...options, props: { type: 'order', data: { id: 8, order_no: 'SO8' } } })
  showSheet('applyAfterSaleModal')
  await flushPromises()
  await tap('Please select an option')
  await tap('Parcel Wet by Rain')
  await type('input[type=number]', '12')
  // A 502 is treated like a lost line: the claim may have arrived although no answer tells so.
  post.mockRejectedValueOnce({ status: 502, error: '' })
  await tap('Submit')
  // The order has both a ticket and a compensation. A claim is found under compensation, so 920002
  // is opened and not ticket 3.
  get.mockResolvedValueOnce({ order: { id: 8, ticket: { id: 3 }, compensation: { id: 920_002 } } })
  await press('ok')
  await flushPromises()
  // An order is looked up by its order_no, SO8, and not by its id 8.
  expect(get).toHaveBeenLastCalledWith('shops/orders/SO8')
  expect(replace).toHaveBeenCalledExactlyOnceWith('ticket-detail', {
    params: { id: 920_002, type: 'after-sales' },
  })
})
