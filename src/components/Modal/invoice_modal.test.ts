/*
 * Checks when the invoice sheet loads, what it shows while answers are late or fail, and what its
 * e-mail button, photos and parcel card do. `openInvoice` shows the sheet and sets its id, `asked`
 * lists the paths requested and `shown` gives the text on screen. Calls and navigation are mocked,
 * and the `get` mock and the dialog list are reset before a test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { open } from '@/navigation'
import InvoiceModal from './invoice_modal.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), router: { currentRoute: {} } }))

const photo = { name: 'Photos', parcel: { id: 1001, track_no: 'SF1' }, attachments: { photo: ['a.png'] } }
// The invoice number is made from the requested path, so "invoices/2" answers "No2" and the text
// on screen tells whose answer it is.
beforeEach(() => {
  dialogBoxes.length = 0
  vi.mocked($http.get)
    .mockReset()
    .mockImplementation((async (url: string) => ({
      invoice: { id: 1, invoice_no: url.replace('invoices/', 'No') },
      parcel_photo: { id: 1, ...photo },
    })) as never)
})
// The sheets are attached to the body, so emptying it keeps `document.querySelector` from finding
// one of an earlier test.
afterEach(() => void (document.body.innerHTML = ''))

/** As hosts do: the sheet is shown, and gets its id in the same turn. */
async function openInvoice(sheet: ReturnType<typeof mount<typeof InvoiceModal>>, invoice_id: number) {
  // Awaiting this would let the sheet open with its previous id before the new one arrives.
  void sheet.vm.show()
  await sheet.setProps({ invoice_id })
  await flushPromises()
}
const mountSheet = () =>
  mount(InvoiceModal, { attachTo: document.body, global: { stubs: { transition: false } } })
const shown = () => document.querySelector('#invoiceModal')!.textContent
const asked = () => vi.mocked($http.get).mock.calls.map(([url]) => url)

test('every other id loads, the same one doesn’t', async () => {
  const sheet = mountSheet()
  // Four openings make three requests: going back to 1 asks again, as 2 came in between, while the
  // repeated 1 keeps what is there.
  for (const id of [1, 2, 1, 1]) await openInvoice(sheet, id)
  expect(asked()).toEqual(['invoices/1', 'invoices/2', 'invoices/1'])
  expect(shown()).toContain('#No1')
})

test('the old invoice goes at once, and a late answer for it is too late', async () => {
  const sheet = mountSheet()
  await openInvoice(sheet, 1)
  // The `!` is needed because the compiler can't see that the promise's executor, which runs at
  // once, assigns it.
  let answerLate!: (answer: object) => void
  vi.mocked($http.get).mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
  await openInvoice(sheet, 2)
  expect(shown()).not.toContain('#No1')
  await openInvoice(sheet, 3)
  // Invoice 2 is answered after 3 has loaded, and must not take its place.
  answerLate({ invoice: { id: 2, invoice_no: 'No2' } })
  await flushPromises()
  expect(shown()).toContain('#No3')
})

test('what failed can be asked for again, and is at the next opening', async () => {
  const sheet = mountSheet()
  // The two failures serve the opening and "try again"; the third request gets the normal answer.
  vi.mocked($http.get).mockRejectedValueOnce({ status: 0 }).mockRejectedValueOnce({ status: 500 })
  await openInvoice(sheet, 1)
  expect(asked()).toHaveLength(1)
  document.querySelector<HTMLElement>('#invoiceModal .try-again')!.click()
  await flushPromises()
  expect(asked()).toHaveLength(2)
  // The id stays 1, so setting it again changes nothing. The reload has to come from showing the
  // sheet, and a failed invoice must not count as loaded.
  await sheet.vm.hide()
  await openInvoice(sheet, 1)
  expect(shown()).toContain('#No1')
})

test('the invoice on show is sent by e-mail, after a question and once at a time', async () => {
  const sheet = mountSheet()
  await openInvoice(sheet, 7)
  const envelope = document.querySelector<HTMLButtonElement>('.invoice-email button')!
  // The refusal is queued before the click, yet the request goes out only after "ok" is pressed in
  // the question.
  vi.mocked($http.post).mockRejectedValueOnce({ status: 400, error: '{"error":"invoice_not_belong"}' })
  envelope.click()
  expect(shownDialog()).toContain('Are you sure?')
  await press('ok')
  expect($http.post).toHaveBeenCalledWith('invoices/7/send-email', {})
  expect(shownDialog()).toEqual(['Oops...', expect.any(String), 'Ok'])

  // Holding the answer back keeps the request pending, so the disabled button can be seen before
  // it is released.
  let answer!: (value: object) => void
  vi.mocked($http.post).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  envelope.click()
  await press('ok')
  expect(envelope.disabled).toBe(true)
  answer({})
  await flushPromises()
  expect([envelope.disabled, shownDialog()?.[0]]).toEqual([false, 'Success'])
})

test('a service’s photo opens above the invoice, its card leads to the parcel', async () => {
  const sheet = mountSheet()
  await openInvoice(sheet, 1)
  document.querySelector<HTMLElement>('.tiles button')!.click()
  await flushPromises()
  expect(document.querySelector('#invoiceImageModal img')?.getAttribute('src')).toBe('a.png')
  document.querySelector<HTMLElement>('#invoiceModal .parcel')!.click()
  // The move is waited for, since it need not happen in the same turn as the click.
  await vi.waitFor(() => expect(open).toHaveBeenCalledWith('parcels-detail', { params: { id: 1001 } }))
})
