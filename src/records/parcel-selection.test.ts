/*
 * Checks which parcels may be ticked for a shipment or sent alone, by which mode, and what a
 * selection adds up to. The cases lay a few fields over one received, claimed parcel, so the
 * outcome follows from those fields. Both refusals share their reasons and the order of these, and
 * part on order numbers and unpaid storage.
 */
import { expect, test } from 'vitest'
import type { Parcel } from './parcel'
import {
  directDeliveryModes,
  directDeliveryRefusal,
  isTooLargeForDirectDelivery,
  selectionTotals,
  tickRefusal,
} from './parcel-selection'

const parcel = (fields: Partial<Parcel> = {}): Parcel => ({
  id: 1,
  track_no: 'SF1234567890',
  status: 'received',
  member_id: 123,
  ...fields,
})
const done = '2026-01-05 10:00:00'

// Each refused row also carries a reason that comes later in the order, so moving a check changes
// the code it gets. A shipment id by itself, in the second row, refuses nothing; it is named once
// something else blocks the parcel.
test.each<[string | undefined, Partial<Parcel>]>([
  [undefined, {}],
  [undefined, { shipment_id: 7 }],
  ['some_in_shipment', { shipment_id: 7, request_pay_amount: 5 }],
  ['had_request_pay', { request_pay_amount: 5, parcel_wood: { id: 1 } }],
  ['parcel_wood_processing', { parcel_wood: { id: 1 }, parcel_vacuum_service: { id: 1, status: 'pending' } }],
  ['parcel_wood_unpaid', { parcel_wood: { id: 1, processed_at: done }, member_id: null }],
  ['parcel_vacuum_service_pending', { parcel_vacuum_service: { id: 1, status: 'pending' }, member_id: null }],
  ['parcel_vacuum_service_unpaid', { parcel_vacuum_service: { id: 1, status: 'unpaid' }, member_id: null }],
  [
    'assign_member',
    {
      member_id: null,
      parcel_wood: { id: 1, processed_at: done, paid_at: done },
      parcel_vacuum_service: { id: 1, status: 'paid' },
      parcel_photo: { id: 1 },
    },
  ],
  ['check_service_processing', { parcel_photo: { id: 1 }, track_no_regex: 1, track_no_length: 19 }],
])('a parcel can’t travel because of %s: %o', (reason, fields) => {
  expect(tickRefusal(parcel(fields))).toBe(reason)
  expect(directDeliveryRefusal(parcel(fields))).toBe(reason)
})

test('ticking and direct delivery differ on order numbers and unpaid storage', () => {
  // The service's count of 19 decides, though this `track_no` has 12 characters.
  const orderNumber = parcel({ track_no_regex: 1, track_no_length: 19 })
  expect(tickRefusal(orderNumber)).toBe('invalid_track_no')
  expect(directDeliveryRefusal(orderNumber)).toBe('system_detect_invalid_track_no_error')

  const expired = parcel({ expired_at: done })
  expect(tickRefusal(expired)).toBe('parcel_expired')
  expect(directDeliveryRefusal(expired)).toBeUndefined()
})

// A price of 1000.00 still passes, 0.00 doesn't. A weight above 500 rules out both modes where
// `size_length` is missing; a measured parcel of 501 keeps them.
test.each<[string[], Partial<Parcel>]>([
  [['air', 'sea'], {}],
  [['sea'], { plane_direct_delivery_price: '1000.01' }],
  [['air'], { ship_direct_delivery_price: '0.00' }],
  [['air', 'sea'], { size_length: null, weight: 500 }],
  [[], { size_length: null, weight: 501 }],
  [['air', 'sea'], { weight: 501 }],
  [[], { weight: null }],
  [[], { stock: 2 }],
  [[], { stock: null }],
  [[], { member_id: null }],
])('direct delivery by %o is offered for %o', (modes, fields) => {
  const offered = { stock: 1, weight: '2.5', size_length: '30' }
  const prices = { plane_direct_delivery_price: '1000.00', ship_direct_delivery_price: 20 }
  expect(directDeliveryModes(parcel({ ...offered, ...prices, ...fields }))).toEqual(modes)
})

test('direct delivery above 50 is too large, compared as a number', () => {
  // As texts, '9.00' would sort after '50'. The limit itself, 50.00, isn't too large.
  const priced = parcel({ plane_direct_delivery_price: '50.01', ship_direct_delivery_price: '9.00' })
  expect(isTooLargeForDirectDelivery(priced, 'air')).toBe(true)
  expect(isTooLargeForDirectDelivery(priced, 'sea')).toBe(false)
  expect(isTooLargeForDirectDelivery({ ...priced, plane_direct_delivery_price: '50.00' }, 'air')).toBe(false)
})

test('the totals of a selection tell only what is known', () => {
  const weighed = parcel({ id: 1, weight_in_kg: '1.25', volumetric: 1, stock: 2 })
  const unweighed = parcel({ id: 2 })
  const waiting = parcel({ id: 3, status: 'waiting' })
  const known = [weighed, unweighed, waiting]

  // Two pieces of 1.25 make 2.50, while `quantity` counts ids, not pieces. The waiting parcel may
  // lack its measures; the received one without `cubic_meter` turns that total into a dash.
  expect(selectionTotals([3, 1], known)).toEqual({
    quantity: 2,
    num_waiting: 1,
    weight: '2.50',
    volumetric: '2.00',
    cubic_meter: '-',
  })
  expect(selectionTotals([3, 2, 1], known)).toMatchObject({ quantity: 3, weight: '-', volumetric: '-' })
  expect(selectionTotals([3], known)).toMatchObject({ num_waiting: 1, weight: '-' })
  // Id 99 isn't among the known parcels: it raises `quantity` and leaves the weight alone.
  expect(selectionTotals([1, 99], known)).toMatchObject({ quantity: 2, weight: '2.50' })
})
