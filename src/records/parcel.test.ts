/*
 * Checks which parcels may be shipped, deleted or edited, and which refusal code wins when several
 * reasons hold. A factory builds a parcel with nothing against it, and each case lays a few fields
 * over it, so a changed answer comes from those fields alone. Order-number patterns and totals
 * over several pieces have their own cases. Nothing is changed between tests, so their order is
 * free.
 */
import { expect, test } from 'vitest'
import { plainNumber, twoDecimals } from './money'
import {
  deleteRefusal,
  disabledDirectDelivery,
  disabledSubmitShipment,
  editRefusal,
  isPendingClaim,
  parcelTotal,
  showDeleteButton,
  showEditButton,
  type Parcel,
} from './parcel'
import { isDoubtfulTrackNo, looksLikeOrderNumber } from './parcel-number'

const orderNumber = '2750318841906652217'
const expired = { expired_at: '2026-02-01 00:00:00' }
const frameInWork = { parcel_wood: { id: 1, status: 'processing' } } as const
/**
 * Processed but without a `paid_at`: the open payment is expected to block the parcel as
 * unfinished work does.
 */
const frameUnpaid = { parcel_wood: { id: 1, status: 'unpaid', processed_at: '2026-01-05 10:00:00' } } as const
const checkingUnpaid = { parcel_photo: { id: 1, status: 'pending', is_paid: 0 } } as const

const parcel = (fields: Partial<Parcel> = {}): Parcel => ({
  id: 1,
  track_no: 'SF1234567890',
  track_no_length: 12,
  status: 'received',
  member_id: 123,
  received_at: '2026-01-01 09:30:00',
  ...fields,
})

// Deletion has fewer obstacles than shipping: a missing member, vacuum packing in work or an order
// number leaves the delete button. Editing depends on the member and the number alone. In the last
// row length 19 and flag 1 stop the shipment, yet SF1234567890 itself may still be edited.
test.each<[string, Partial<Parcel>, { ship: boolean; remove: boolean; edit: boolean }]>([
  ['nothing special', {}, { ship: true, remove: true, edit: true }],
  ['a shipment already', { shipment_id: 7 }, { ship: true, remove: true, edit: true }],
  ['no member yet', { member_id: null }, { ship: false, remove: true, edit: false }],
  ['unpaid storage', expired, { ship: false, remove: false, edit: true }],
  [
    'a storage charge without payment',
    { ...expired, expired_parcel: { paid_at: null } },
    { ship: false, remove: false, edit: true },
  ],
  [
    'paid storage',
    { ...expired, expired_parcel: { paid_at: '2026-02-03 08:00:00' } },
    { ship: true, remove: true, edit: true },
  ],
  ['cash on delivery', { request_pay_amount: '15.50' }, { ship: false, remove: false, edit: true }],
  ['cash on delivery of nothing', { request_pay_amount: '0.00' }, { ship: true, remove: true, edit: true }],
  ['a frame being built', frameInWork, { ship: false, remove: false, edit: true }],
  ['an unpaid frame', frameUnpaid, { ship: false, remove: false, edit: true }],
  ['an unpaid checking service', checkingUnpaid, { ship: false, remove: false, edit: true }],
  [
    'a paid checking service in work',
    { parcel_photo: { id: 1, status: 'paid', is_paid: 1 } },
    { ship: false, remove: false, edit: true },
  ],
  [
    'vacuum packing in work',
    { parcel_vacuum_service: { id: 1, status: 'pending' } },
    { ship: false, remove: true, edit: true },
  ],
  [
    'all services done and paid',
    {
      parcel_wood: { id: 1, processed_at: '2026-01-05 10:00:00', paid_at: '2026-01-06 10:00:00' },
      parcel_photo: { id: 1, status: 'complete', complete_at: '2026-01-05 10:00:00', is_paid: true },
      parcel_vacuum_service: { id: 1, status: 'paid' },
    },
    { ship: true, remove: true, edit: true },
  ],
  [
    'an order number',
    { track_no: orderNumber, track_no_length: 19, track_no_regex: 1 },
    { ship: false, remove: true, edit: false },
  ],
  [
    'a courier’s number as long as an order number',
    { track_no: orderNumber, track_no_length: 19, track_no_regex: 0 },
    { ship: true, remove: true, edit: true },
  ],
  [
    'an order number by the service’s count alone',
    { track_no_length: 19, track_no_regex: 1 },
    { ship: false, remove: true, edit: true },
  ],
])('a parcel with %s may be shipped, deleted, edited: %o → %o', (_, fields, may) => {
  const record = parcel(fields)
  expect({
    ship: !disabledSubmitShipment(record),
    remove: showDeleteButton(record),
    edit: showEditButton(record),
  }).toEqual(may)
  // Direct delivery must follow the same rules as a shipment.
  expect(disabledDirectDelivery(record)).toBe(!may.ship)
})

// The rows fix the order of the codes: shipment, cash on delivery, frame, missing member, checking
// service. Shipment 7 alone gives no code, because the function returns as soon as the delete
// button may be shown. Unpaid storage hides the button but matches no code, so it gives
// `undefined` too.
test.each<[string | undefined, Partial<Parcel>]>([
  [undefined, { shipment_id: 7 }],
  [undefined, expired],
  ['some_in_shipment', { ...checkingUnpaid, shipment_id: 7, request_pay_amount: 5 }],
  ['had_request_pay', { ...frameInWork, request_pay_amount: 5 }],
  ['parcel_wood_processing', { ...frameUnpaid, member_id: null }],
  ['some_not_exist', { ...checkingUnpaid, member_id: null }],
  ['check_service_processing', checkingUnpaid],
])('the deletion is refused with %s for %o', (reason, fields) =>
  expect(deleteRefusal(parcel(fields))).toBe(reason),
)

test('an unclaimed parcel is claimed before its number matters', () => {
  const unclaimed = parcel({ member_id: null, track_no: orderNumber, track_no_regex: true })
  expect(editRefusal(unclaimed)).toBe('assign_member')
  expect(editRefusal({ ...unclaimed, member_id: 123 })).toBe('invalid_track_no')
  expect(isPendingClaim(unclaimed)).toBe(true)
  // Without a receipt date the parcel is still unclaimed, but not waiting in the warehouse.
  expect(isPendingClaim({ ...unclaimed, received_at: null })).toBe(false)
})

// Nineteen digits warn in both places, eighteen or twenty in neither. A letter before eighteen
// digits warns only when tracked, and nineteen letters never do.
test.each([
  [orderNumber, { typed: true, tracked: true }],
  [orderNumber.slice(1), { typed: false, tracked: false }],
  [`${orderNumber}1`, { typed: false, tracked: false }],
  [`A${orderNumber.slice(1)}`, { typed: false, tracked: true }],
  ['ABCDEFGHIJKLMNOPQRS', { typed: false, tracked: false }],
])('%s is warned of when typed or tracked: %o', (trackNo, warned) =>
  expect({ typed: looksLikeOrderNumber(trackNo), tracked: isDoubtfulTrackNo(trackNo) }).toEqual(warned),
)

test('totals count every piece, and one where none is told', () => {
  const record = parcel({ stock: 3, weight_in_kg: '1.2', volumetric: 2.345 })
  // 1.2 * 3 is 3.5999999999999996 in floating point, so the total is rounded before comparing.
  expect(plainNumber(parcelTotal(record, 'weight_in_kg'))).toBe(3.6)
  expect(twoDecimals(parcelTotal({ ...record, stock: 2 }, 'volumetric'))).toBe('4.69')
  // A null stock counts as one piece.
  expect(parcelTotal({ ...record, stock: null }, 'weight_in_kg')).toBe(1.2)
  expect(parcelTotal(record, 'cubic_meter')).toBe(0)
})
