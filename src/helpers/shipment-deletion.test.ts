import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { replace } from '@/navigation'
import { showShipmentDeleteButton, type Shipment } from '@/records/shipment'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import { deleteShipment } from './shipment-deletion'

vi.mock('@/api/client', () => ({ $http: { delete: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ replace: vi.fn() }))

const cancelled: Partial<Shipment> = { status: 'cancelled', cancelled_at: '2026-01-05 10:00:00' }
const remove = vi.mocked($http.delete)
const post = vi.mocked($http.post)

beforeEach(() => {
  dialogBoxes.length = 0
  vi.mocked(replace).mockClear()
  remove.mockReset().mockResolvedValue({})
  post.mockReset().mockResolvedValue({ success: true })
})

const question = {
  deleted: 'Confirm to delete shipment?',
  cancelled: 'Are you sure?',
  refused: 'Oops...',
}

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
  expect(remove.mock.calls).toEqual(what === 'deleted' ? [['shipments/7']] : [])
  expect(post.mock.calls).toEqual(what === 'cancelled' ? [['shipments/7/cancel', {}]] : [])
})

test.each<[Partial<Shipment>, string[]]>([
  [cancelled, ['Success', 'Shipment was successfully deleted.', 'Ok']],
  [{ status: 'ready' }, ['Completed', 'Shipment was successfully cancelled.', 'Confirm']],
])('%o leaves the list, or its own screen, once that was read', async (fields, told) => {
  const removed = vi.fn()
  for (const inList of [removed, undefined]) {
    deleteShipment({ id: 7, ...fields }, inList)
    await press('ok')
    expect(shownDialog()).toEqual(told)
    await press('ok')
  }
  expect(removed).toHaveBeenCalledOnce()
  expect(replace).toHaveBeenCalledExactlyOnceWith('shipments')
})

const refusal = ['Oops...', 'This shipment cannot be cancelled or deleted', 'Confirm']
const systemError = ['Oops...', 'System error, please try again', 'Confirm']
test.each<[number, string, string[]]>([
  [400, '{"error":"shipment_cannot_delete"}', refusal],
  [400, '<html>', systemError],
  [500, '', systemError],
])('refused with %i %o, deleting and cancelling tell %o', async (status, error, told) => {
  remove.mockRejectedValue({ status, error })
  post.mockRejectedValue({ status, error })
  deleteShipment({ id: 7, ...cancelled })
  await press('ok')
  expect(shownDialog()).toEqual(told)
  await press('ok')
  deleteShipment({ id: 7, status: 'waiting' })
  await press('ok')
  expect(shownDialog()).toEqual(told)
  expect(replace).not.toHaveBeenCalled()
})

test.each<[string, Partial<Shipment>]>([
  ['deletion', cancelled],
  ['cancellation', { status: 'waiting' }],
])('a %s on its way is not sent again', async (_, fields) => {
  const shipment = { id: fields.status === 'waiting' ? 8 : 9, ...fields }
  remove.mockReturnValue(new Promise(() => {}))
  post.mockReturnValue(new Promise(() => {}))
  deleteShipment(shipment)
  await press('ok')
  deleteShipment(shipment)
  expect(dialogBoxes).toHaveLength(0)
})
