/*
 * Drives the two ways into a conversation, `directTicket` for enquiries and `openAfterSalesModal`
 * for claims, against a mocked client and mocked navigation. Both take the same path: go on with
 * what is open, refuse a shipment that is too old, ask for the count, then show a sheet. The tests
 * follow that order and look at the calls made, the dialogs left in `dialogBoxes` and the data put
 * into the store. The download of an agreement is checked last.
 */
import dayjs from 'dayjs'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { open, router } from '@/navigation'
import { store } from '@/store'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import { sheetStack, showSheet, type SheetHandle } from './sheets'
import { directTicket, downloadAgreement, openAfterSalesModal } from './tickets'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), router: { currentRoute: { value: {} } } }))
// Only showing and closing are replaced. The rest of the module stays real, since `untilNextView`
// and `sheetStack` decide whether an answer still counts.
vi.mock('./sheets', async (load) => ({
  ...(await load<object>()),
  showSheet: vi.fn(),
  closeAllSheets: vi.fn(),
}))

const get = vi.mocked($http.get)
const post = vi.mocked($http.post)
let count: number

beforeEach(() => {
  dialogBoxes.length = 0
  store.setEnquiryData({})
  vi.clearAllMocks()
  count = 0
  // Reads `count` at the time of the call, so a test can change it halfway.
  get.mockImplementation(() => Promise.resolve({ count }) as Promise<never>)
})

const daysAgo = (days: number) => dayjs().subtract(days, 'day').format('YYYY-MM-DD HH:mm:ss')
/**
 * `days` sets the age of the order; delivery was yesterday whatever the age. The `warehouse` is
 * there so that `directTicket` doesn't fetch the missing details of a shipment.
 */
const delivered = (days: number) => ({
  id: 7,
  warehouse: {},
  delivered_at: daysAgo(1),
  created_at: daysAgo(days),
})
const calls = () => get.mock.calls.map(([url]) => url)

// The limit lies between whole days: 90 isn't more than 90 and passes, 91 doesn't. It counts from
// `created_at`, and only for a shipment that has been delivered.
test.each([
  ['a shipment after 91 days', 'shipment', delivered(91), false],
  ['a shipment after 90 days', 'shipment', delivered(90), true],
  ['a shipment still on its way', 'shipment', { ...delivered(300), delivered_at: null }, true],
  ['an old parcel', 'parcel', delivered(300), true],
  ['an old order', 'order', delivered(300), true],
] as const)('%s can be helped with: %#', async (_, type, data, isOpen) => {
  await directTicket(type, data)
  await openAfterSalesModal(type, data)
  expect(vi.mocked(showSheet).mock.calls.flat()).toEqual(
    isOpen ? ['submitEnquiryModal', 'applyAfterSaleModal'] : [],
  )
  expect(dialogBoxes.map(({ title, body }) => [title, body])).toEqual(
    isOpen
      ? []
      : ['enquiry', 'compensation'].map((what) => [
          'System Reminder',
          `The order time for this shipment has exceeded 90 days, unable to submit ${what}.`,
        ]),
  )
  // Age is checked before the count, so a refusal costs no request.
  expect(calls()).toEqual(isOpen ? ['tickets/get-count', 'tickets/get-count?type=compensation'] : [])
})

// At 300 days both shipments would be refused as too old, were the open ticket and the claim not
// looked at first.
test('what is open already goes on, before anything else is looked at', async () => {
  await directTicket('shipment', { ...delivered(300), ticket: { id: 5 } })
  await openAfterSalesModal('shipment', { ...delivered(300), compensation: { id: 6 } })
  expect(vi.mocked(open).mock.calls).toEqual([
    ['ticket-detail', { params: { id: 5, type: 'tickets' } }],
    ['ticket-detail', { params: { id: 6, type: 'after-sales' } }],
  ])
  expect(get).not.toHaveBeenCalled()
})

test('with five open ones no other is begun', async () => {
  count = 4
  // A rated ticket is closed, so this one doesn't stop a new enquiry, and a count of 4 is still
  // below the limit of 5.
  await directTicket('parcel', { id: 1, ticket: { id: 5, rating: 4 } })
  await openAfterSalesModal('parcel', { id: 1 })
  expect(showSheet).toHaveBeenCalledTimes(2)

  count = 5
  await openAfterSalesModal('parcel', { id: 1 })
  expect(shownDialog()).toEqual([
    'System Reminder',
    'Your after-sales quantity has reached the upper limit, please complete part of the after-sales!',
    'Confirm',
  ])
  // A claim over the limit is only refused, while an enquiry offers the way to the list of
  // tickets.
  await directTicket('parcel', { id: 1 })
  expect(shownDialog()).toEqual([
    'Your number of tickets has reached the limit',
    'Do you want to go to tickets and complete some tickets?',
    'Confirm',
    'Cancel',
  ])
  await press('ok')
  expect(open).toHaveBeenCalledExactlyOnceWith('ticket')
  expect(showSheet).toHaveBeenCalledTimes(2)
})

test('a title is asked about first, unless told otherwise; a parcel has no question', async () => {
  const [shipment, before] = [delivered(1), vi.fn()]
  await directTicket('shipment', shipment, 3, true, before)
  expect(shownDialog()).toEqual([
    'Submit Enquiry',
    'Would you like to change the delivery address?',
    'Confirm',
    'Cancel',
  ])
  // Nothing is stored until the member says yes.
  expect(store.enquiryData).toEqual({})
  await press('ok')
  expect(before).toHaveBeenCalledOnce()
  // The yes runs `directTicket` again from the top with `ask` off, so the count is asked for a
  // second time.
  expect(get).toHaveBeenCalledTimes(2)
  const first = store.enquiryData
  expect(first).toEqual({ type: 'shipment', data: shipment, title: 3 })

  await directTicket('shipment', shipment, 3, false)
  expect(store.enquiryData).toEqual(first)
  expect(store.enquiryData).not.toBe(first)
  await directTicket('parcel', { id: 1 }, 3)
  expect(store.enquiryData.type).toBe('parcel')
  expect(dialogBoxes).toEqual([])
})

test.each([
  [{ id: 5, rating: null }, false],
  [{ id: 5, rating: 4 }, true],
  [null, true],
])('a row of a list is completed; with the ticket %o a new enquiry opens: %s', async (ticket, isNew) => {
  // Answers are used up in the order of the calls: the count first, then the details that a row
  // without a `warehouse` lacks.
  get
    .mockResolvedValueOnce({ count: 0 })
    .mockResolvedValueOnce({ warehouse: { name_locale: 'Dongguan' }, ticket })
  const row = { id: 7 }
  await directTicket('shipment', row)
  expect(calls()).toEqual(['tickets/get-count', 'shipments/7/ticket-requirement'])
  // The row itself is filled in, so the next call with it has a `warehouse` and skips that
  // request.
  expect(row).toEqual({ id: 7, warehouse: { name_locale: 'Dongguan' }, ticket })
  expect(showSheet).toHaveBeenCalledTimes(isNew ? 1 : 0)
  expect(open).toHaveBeenCalledTimes(isNew ? 0 : 1)
})

test('nothing opens after a failure, nor once the member has left, opened a sheet or asked for something else', async () => {
  get.mockRejectedValueOnce({ status: 500, error: '' })
  await directTicket('parcel', { id: 1 })
  // Here the count arrives and the second request fails, which must stop the enquiry just the
  // same.
  get.mockResolvedValueOnce({ count: 0 }).mockRejectedValueOnce({ status: 0, error: '' })
  await directTicket('shipment', { id: 7 })
  const late = directTicket('parcel', { id: 1 })
  // A copy with the same content is enough to count as another screen.
  router.currentRoute.value = { ...router.currentRoute.value }
  await late
  const overtaken = openAfterSalesModal('shipment', delivered(1))
  sheetStack.opened({ id: 'trackingShipmentModal' } as SheetHandle)
  await overtaken
  expect(showSheet).not.toHaveBeenCalled()

  // The second call replaces `lastAsked` before the first has its answer, so only the enquiry
  // about record 2 goes on.
  await Promise.all([directTicket('parcel', { id: 1 }), directTicket('parcel', { id: 2 })])
  expect(store.enquiryData.data).toEqual({ id: 2 })
  expect(showSheet).toHaveBeenCalledOnce()
})

test('the agreement is asked for, and its outcome told', async () => {
  // A falsy first argument ends the call before any request.
  await downloadAgreement(false, { id: 9 }, 'zh')
  expect(post).not.toHaveBeenCalled()
  post.mockResolvedValueOnce({ success: true })
  await downloadAgreement(1, { id: 9 }, 'zh')
  expect(post).toHaveBeenCalledExactlyOnceWith('tickets/after-sales/9/agreement/download?lang=zh', {})
  expect(shownDialog()).toEqual(['Success', 'Agreement downloaded successfully', 'Ok'])
  post.mockRejectedValueOnce({ status: 500, error: '' })
  await downloadAgreement(1, { id: 9 }, 'en')
  expect(shownDialog()).toEqual(['Oops...', 'Agreement download failed, please try again later', 'Ok'])
})
