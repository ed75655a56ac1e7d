/*
 * Runs a parcel's deletion, and the cancelling of its checking service, through real dialogs; only
 * the HTTP client and the navigation are mocked. A test starts one of the two, reads the open
 * dialog with `shownDialog` and answers it with `press`. The first 'ok' confirms the question and
 * sends the request, and a second one closes the dialog that tells the outcome, which is when
 * callbacks, ticks and navigation follow. Nearly all tests share parcel 12, so a request left
 * pending would block the deletions of later tests.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { $http } from '@/api/client'
import { returnTo, router } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import { deleteParcel, deleteParcelService, isBeingDeleted } from './parcel-deletion'

vi.mock('@/api/client', () => ({ $http: { post: vi.fn() } }))
vi.mock('@/navigation', () => ({ returnTo: vi.fn(), router: { currentRoute: { value: {} } } }))

const done = '2026-01-05 10:00:00'
/**
 * Without overrides nothing stands in the way of a deletion: no shipment, no checking service, and
 * a member it belongs to.
 */
const parcel = (fields: Partial<Parcel> = {}): Parcel => ({
  id: 12,
  track_no: 'SF1234567890',
  status: 'received',
  member_id: 123,
  ...fields,
})
const post = vi.mocked($http.post)

beforeEach(() => {
  // Emptied in place, since the dialogs module holds the same array.
  dialogBoxes.length = 0
  localStorage.clear()
  vi.mocked(returnTo).mockClear()
  // `mockReset` also drops the rejections that an earlier test has set; a mere clear would keep
  // them.
  post.mockReset().mockResolvedValue({ success: true })
})

test.each<[string, Partial<Parcel>, string[]]>([
  [
    'Parcels have submit the shipment, cannot have any action',
    { shipment_id: 7, parcel_photo: { id: 3 } },
    ['Ok'],
  ],
  [
    'Parcel checking service still processing, please waiting for complete first',
    { parcel_photo: { id: 3, is_paid: 0 } },
    ['Ok', 'Cancel Service'],
  ],
  [
    'Parcel checking service still processing, please waiting for complete first',
    { parcel_photo: { id: 3, is_paid: 1 } },
    ['Ok'],
  ],
])('a deletion is refused with "%s" for %o', async (text, fields, buttons) => {
  const selected = ref([12, 13])
  deleteParcel(parcel(fields), { selected })
  expect(shownDialog()).toEqual(['Oops...', text, ...buttons])
  // Closing the refusal does no more than untick the parcel: [12, 13] becomes [13].
  await press('ok')
  expect(selected.value).toEqual([13])
  expect(post).not.toHaveBeenCalled()
})

// A destroyed parcel is in no count, so `removed` is still called, but with undefined; an expired
// one still counts as received.
test.each<[string | undefined, Partial<Parcel>]>([
  ['to_be_claimed', { member_id: null, status: 'waiting' }],
  ['to_be_received', { status: 'waiting' }],
  ['received', {}],
  ['received', { expired_at: done }],
  [undefined, { member_id: null, destroyed_at: done, status: 'destroyed' }],
])('from a list, a parcel leaves the count "%s" once its deletion was read: %o', async (count, fields) => {
  const [selected, removed] = [ref([13, 12]), vi.fn()]
  const record = parcel(fields)
  deleteParcel(record, { selected, removed })
  expect(shownDialog()?.[0]).toBe(count === 'to_be_claimed' ? 'Are you sure to delete？' : 'Are you sure?')
  await press('ok')
  expect(post.mock.calls).toEqual([['parcels/delete-bulk-parcel', { ids: '12' }]])
  expect(shownDialog()).toEqual(['Success', 'Parcel was successfully deleted.', 'Ok'])
  // The row stays until the member has closed the success dialog.
  expect(removed).not.toHaveBeenCalled()

  await press('ok')
  expect(removed.mock.calls).toEqual([[record, count]])
  expect(selected.value).toEqual([13])
  expect(returnTo).not.toHaveBeenCalled()
})

// Ids are compared as whole numbers, so 120 survives the removal of 12. When the last tick goes,
// the key goes with it, and no empty string is left behind.
test.each([
  ['13,12,120', '13,120'],
  ['12', null],
  [null, null],
])('from another screen, the ticks kept as %o become %o and the parcels open', async (kept, left) => {
  if (kept) localStorage.setItem('selected', kept)
  deleteParcel(parcel())
  await press('ok')
  await press('ok')
  expect(localStorage.getItem('selected')).toBe(left)
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('parcels')
})

test('a deletion on its way is not sent again, and one that failed can be', async () => {
  let fail!: (cause: unknown) => void
  // Only the first request hangs; the retry below gets the default success.
  post.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  deleteParcel(parcel())
  await press('ok')
  deleteParcel(parcel())
  // Each call of `parcel()` makes a new object, so a running deletion is recognised by the
  // parcel's id and not by identity.
  expect([shownDialog(), isBeingDeleted(parcel()), isBeingDeleted(parcel({ id: 13 }))]).toEqual([
    undefined,
    true,
    false,
  ])
  fail({ status: 400, error: '' })
  await vi.waitFor(() => expect(shownDialog()?.[1]).toBe('System error, please try again'))
  deleteParcel(parcel())
  await press('ok')
  // Two requests for three attempts: the one in the middle never got as far as its question.
  expect(post).toHaveBeenCalledTimes(2)
})

test('nobody knows what came of a lost deletion: the list is renewed, or opens; a strange yes is a yes', async () => {
  post.mockRejectedValue({ status: 502, error: '' })
  const list = { removed: vi.fn(), renew: vi.fn() }
  deleteParcel(parcel(), list)
  await press('ok')
  expect([list.renew.mock.calls.length, list.removed.mock.calls.length]).toEqual([1, 0])
  await press('ok')

  deleteParcel(parcel())
  await press('ok')
  expect(shownDialog()?.[2]).toBe('Take a look')
  await press('ok')
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('parcels')

  // A rejection that carries status 200 counts as done.
  post.mockRejectedValue({ status: 200, error: 'OK' })
  deleteParcel(parcel())
  await press('ok')
  expect(shownDialog()?.[0]).toBe('Success')
})

test('a member who has gone on to another screen is not called back by a late deletion', async () => {
  deleteParcel(parcel())
  await press('ok')
  // A copy with the same content is enough: another route object means another screen. It is
  // swapped while the success dialog is still open, before its button would lead to the parcels.
  router.currentRoute.value = { ...router.currentRoute.value }
  await press('ok')
  expect(returnTo).not.toHaveBeenCalled()
})

test.each([
  ['{"error":"parcel_shop_order_cannot_delete"}', "Parcels of a shop order can't be deleted"],
  ['<html>', 'System error, please try again'],
  ['', 'System error, please try again'],
])('a deletion that the service refuses with %o keeps the parcel', async (error, text) => {
  post.mockRejectedValue({ status: 400, error })
  const removed = vi.fn()
  deleteParcel(parcel(), { removed })
  await press('ok')
  expect(shownDialog()).toEqual(['Oops...', text, 'Confirm'])
  await press('ok')
  expect(removed).not.toHaveBeenCalled()
})

test('an unpaid checking service is cancelled from the refusal, after a question', async () => {
  const parcel_photo = { id: 3, is_paid: 0 } as const
  const [serviceCancelled, selected] = [vi.fn(), ref([12])]
  deleteParcel(parcel({ parcel_photo }), { selected, serviceCancelled })
  // Here 'cancel' is the refusal's second button, 'Cancel Service', and it opens a question of its
  // own.
  await press('cancel')
  expect(shownDialog()).toEqual([
    'Are you sure ?',
    'You are going to cancel this Parcel Checking Service?',
    'Yes',
    'No',
  ])
  await press('ok')
  expect(post.mock.calls).toEqual([['parcels/photos/3/delete', parcel_photo]])
  expect(shownDialog()).toEqual(['Success', 'Parcel Checking Service cancel successfully', 'Ok'])
  expect(serviceCancelled).not.toHaveBeenCalled()
  await press('ok')
  expect(serviceCancelled).toHaveBeenCalledOnce()
  // Only the service is gone, so the parcel keeps its tick.
  expect(selected.value).toEqual([12])
})

const paid = ['Oops...', 'You cannot cancel paid parcel checking service', 'Ok']
const systemError = ['Oops...', 'System error, please try again', 'Confirm']
// The code may come inside a JSON object, as a quoted string or as bare text; all three must lead
// to the same dialog.
test.each([
  ['{"error":"paid_cannot_cancel"}', paid],
  ['"paid_cannot_cancel"', paid],
  ['paid_cannot_cancel', paid],
  ['{"error":"other"}', systemError],
  ['', systemError],
])('a cancellation refused with %o shows %o', async (error, dialog) => {
  post.mockRejectedValue({ status: 400, error })
  deleteParcelService(parcel({ parcel_photo: { id: 3 } }))
  await press('ok')
  expect(shownDialog()).toEqual(dialog)
})
