/*
 * Takes shipments through the question, the request and the closing dialog, with the client and
 * the navigation mocked. The dialogs are real: `shownDialog` reads the one in front and `press`
 * answers it, so a test goes through them in the order a member would. Most cases run for both
 * deleting and cancelling, which share their ending but not their request.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { returnTo } from '@/navigation'
import { showShipmentDeleteButton, type Shipment } from '@/records/shipment'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import { deleteShipment } from './shipment-deletion'

vi.mock('@/api/client', () => ({ $http: { delete: vi.fn(), post: vi.fn() } }))
// `naming` reads the current route when a request begins, so the mocked router needs one.
vi.mock('@/navigation', () => ({ returnTo: vi.fn(), router: { currentRoute: { value: {} } } }))

const cancelled: Partial<Shipment> = { status: 'cancelled', cancelled_at: '2026-01-05 10:00:00' }
const remove = vi.mocked($http.delete)
const post = vi.mocked($http.post)

beforeEach(() => {
  dialogBoxes.length = 0
  vi.mocked(returnTo).mockClear()
  // A reset also drops the rejections and the unsettled promises that an earlier test has set;
  // `returnTo` is given no behaviour, so clearing its calls is enough.
  remove.mockReset().mockResolvedValue({})
  post.mockReset().mockResolvedValue({ success: true })
})

const question = {
  deleted: 'Confirm to delete shipment?',
  cancelled: 'Are you sure?',
  refused: 'Oops...',
}

// The amounts are texts. Compared as such, '100.00' would come before '95.50' and '9.00' after
// '10.00', so these rows hold only while they are compared as numbers.
test.each<[keyof typeof question, Partial<Shipment>]>([
  ['deleted', cancelled],
  ['deleted', { status: 'delivered', is_invoiced: 1, total_pay: '100.00', total_price: '95.50' }],
  ['deleted', { status: 'waiting', is_invoiced: 1, total_pay: '10.00', total_price: '10.00' }],
  ['cancelled', { status: 'waiting' }],
  ['cancelled', { status: 'ready', is_invoiced: 1, total_pay: '9.00', total_price: '10.00' }],
  ['refused', { status: 'delivered', is_invoiced: 1, total_pay: '9.00', total_price: '10.00' }],
  ['refused', { status: 'transit', total_pay: '10.00', total_price: '10.00' }],
  ['refused', { status: 'cancelled' }],
])('a shipment is %s: %o', async (what, fields) => {
  const shipment = { id: 7, ...fields }
  expect(showShipmentDeleteButton(shipment)).toBe(what !== 'refused')
  deleteShipment(shipment)
  expect(shownDialog()?.[0]).toBe(question[what])
  await press('ok')
  // A refusal's only button just closes it, so neither request may have gone out.
  expect(remove.mock.calls).toEqual(what === 'deleted' ? [['shipments/7']] : [])
  expect(post.mock.calls).toEqual(what === 'cancelled' ? [['shipments/7/cancel', {}]] : [])
})

test.each<[Partial<Shipment>, string[]]>([
  [cancelled, ['Success', 'Shipment was successfully deleted.', 'Ok']],
  [{ status: 'ready' }, ['Completed', 'Shipment was successfully cancelled.', 'Confirm']],
])('%o leaves the list, or its own screen, once that was read', async (fields, told) => {
  const removed = vi.fn()
  // The first round has a list, whose row goes; the second has none and goes to the shipments.
  // Each way must therefore have been taken once over both rounds.
  for (const list of [{ removed, renew: vi.fn() }, undefined]) {
    deleteShipment({ id: 7, ...fields }, list)
    await press('ok')
    expect(shownDialog()).toEqual(told)
    await press('ok')
  }
  expect(removed).toHaveBeenCalledOnce()
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('shipments')
})

test.each([
  ['{"error":"shipment_cannot_delete"}', 'This shipment cannot be cancelled or deleted'],
  ['<html>', 'System error, please try again'],
])('refused with %o, deleting and cancelling tell why', async (error, text) => {
  // The same body is refused on both ways; one that can't be read as a known error gets the
  // general text.
  for (const mock of [remove, post]) mock.mockRejectedValue({ status: 400, error })
  for (const fields of [cancelled, { status: 'waiting' } as const]) {
    deleteShipment({ id: 7, ...fields })
    await press('ok')
    expect(shownDialog()).toEqual(['Oops...', text, 'Confirm'])
    await press('ok')
  }
  expect(returnTo).not.toHaveBeenCalled()
})

test.each<[Partial<Shipment>]>([[cancelled], [{ status: 'waiting' }]])(
  'a lost answer renews the list, or leads to it: %o',
  async (fields) => {
    for (const mock of [remove, post]) mock.mockRejectedValue({ status: 0, error: '' })
    const list = { removed: vi.fn(), renew: vi.fn() }
    deleteShipment({ id: 7, ...fields }, list)
    await press('ok')
    // Without an answer the shipment may or may not be gone, so its row stays and the list is
    // asked again.
    expect([list.renew.mock.calls.length, list.removed.mock.calls.length]).toEqual([1, 0])
    await press('ok')

    deleteShipment({ id: 7, ...fields })
    await press('ok')
    expect(shownDialog()?.[2]).toBe('Take a look')
    await press('ok')
    // Once over both rounds: with a list, the member stays where they are.
    expect(returnTo).toHaveBeenCalledExactlyOnceWith('shipments')
  },
)

test('a deletion is done whatever its answer says', async () => {
  // A rejection that carries status 200 still counts as done.
  remove.mockRejectedValue({ status: 200, error: 'OK' })
  deleteShipment({ id: 7, ...cancelled })
  await press('ok')
  expect(shownDialog()?.[0]).toBe('Success')
})

test.each<[string, Partial<Shipment>]>([
  ['deletion', cancelled],
  ['cancellation', { status: 'waiting' }],
])('a %s on its way is not sent again', async (_, fields) => {
  // The promises below never settle, so these shipments stay under way after their test. Ids of
  // their own keep that from the tests that use 7, and from each other.
  const shipment = { id: fields.status === 'waiting' ? 8 : 9, ...fields }
  remove.mockReturnValue(new Promise(() => {}))
  post.mockReturnValue(new Promise(() => {}))
  deleteShipment(shipment)
  await press('ok')
  deleteShipment(shipment)
  // The second call returns before it asks anything.
  expect(dialogBoxes).toHaveLength(0)
})
