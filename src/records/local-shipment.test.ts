/*
 * Checks how a local shipment is shown in a list, whether it can still be paid, and from which day
 * a courier can fetch it. Each table row holds only the fields that matter to its case, spread
 * over a minimal shipment.
 */
import { expect, test } from 'vitest'
import {
  awaitsPickup,
  checkCanPay,
  pickupWindow,
  shortNumber,
  statusBadge,
  statusPicture,
  type LocalShipment,
} from './local-shipment'

const day = '2026-03-02 10:00:00'
const known = (latest_tracking: string) => ({ packages: [{ id: 1, track_no: 'A', latest_tracking }] })

// The order of the checks decides the mixed rows. Courier news counts only with a dispatch date,
// so "emailed" stays as it is, and a delivery date outranks the news. A cancellation changes the
// badge alone: the picture doesn't look at it and still says "delivered".
test.each<[string, Partial<LocalShipment>, badge: string, picture: string]>([
  ['unpaid', { status: 'pending' }, 'pending orange', 'pending'],
  ['packed', { status: 'packaged' }, 'packaged blue', 'packaged'],
  ['to be collected', { status: 'dispatched', pickup_at: day }, 'dispatched orange', 'pending_pick_up'],
  ['to be brought', { status: 'dispatched' }, 'dispatched orange', 'drop_off'],
  [
    'still with the sender, as the courier tells',
    { status: 'dispatched', dispatched_at: day, ...known(awaitsPickup) },
    'dispatched orange',
    'drop_off',
  ],
  [
    'on the road',
    { status: 'dispatched', dispatched_at: day, ...known('Shah Alam') },
    'in_transit green',
    'in_transit',
  ],
  ['told of before it left', { status: 'emailed', ...known('Shah Alam') }, 'emailed orange', 'emailed'],
  [
    'arrived',
    { status: 'in_transit', delivered_at: day, ...known(awaitsPickup) },
    'delivered green',
    'delivered',
  ],
  [
    'cancelled, whatever else happened',
    { status: 'cancelled', cancelled_at: day, delivered_at: day },
    'cancelled red',
    'delivered',
  ],
])('%s', (_case, fields, badge, picture) => {
  const shipment = { id: 1, ...fields }
  // The values are joined in the order in which the badge's object lists them, status before
  // colour.
  expect(Object.values(statusBadge(shipment)).join(' ')).toBe(badge)
  expect(statusPicture(shipment)).toBe(picture)
})

/**
 * Payable as it stands, with 12.00 owed; each row below changes one field of it.
 */
const due: LocalShipment = { id: 1, is_invoiced: 1, is_continued: 1, total_price: '12.00' }
// Paying 100.00 on 12.00 guards the comparison by number: as text, "100.00" would sort below
// "12.00" and the shipment would seem to owe something.
test.each<[string, Partial<LocalShipment>, boolean]>([
  ['nothing paid', { total_pay: null }, true],
  ['a part paid', { total_pay: '9.50' }, true],
  ['all paid', { total_pay: '12.00' }, false],
  ['more paid', { total_pay: '100.00' }, false],
  ['free of charge', { total_price: '0.00' }, false],
  ['not invoiced', { is_invoiced: false }, false],
  ['held', { is_continued: false }, false],
  ['cancelled', { cancelled_at: day }, false],
])('%s: payable %s', (_case, fields, isPayable) => expect(checkCanPay({ ...due, ...fields })).toBe(isPayable))

// Without a hyphen there is no second part, and the whole number is shown.
test.each([
  ['LM-20451-KUL', '20451'],
  ['LM-20451', '20451'],
  ['LM20451', 'LM20451'],
])('%s is listed as %s', (order_no, shown) => expect(shortNumber({ id: 1, order_no })).toBe(shown))

// Noon itself still allows today; one second later the first day moves on. The last day is counted
// from today in both cases, so the window gets a day shorter.
test.each([
  ['2026-03-02T12:00:00', '2026-03-02'],
  ['2026-03-02T12:00:01', '2026-03-03'],
])('at %s a courier comes from %s on', (now, minDate) =>
  expect(pickupWindow(new Date(now))).toEqual({ minDate, maxDate: '2026-03-09' }),
)
