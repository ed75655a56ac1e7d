/*
 * Pins down the shipment rules, along with the courier helpers for travel modes and transit times.
 * Most cases spread a few changed fields over one of two base shipments, so a case fails or passes
 * because of those fields alone. A change to a base shipment therefore shifts the meaning of the
 * cases built on it.
 */
import { expect, test } from 'vitest'
import { freights, mayTravelBy, transitTime } from './courier'
import type { Shipment } from './shipment'
import {
  hasPdfInvoice,
  isCancellable,
  isInReviewWindow,
  isPayable,
  maySwitchAutopay,
  mayTakeCoupon,
  packageNumbers,
  weighedPackages,
} from './shipment-rules'

/**
 * Payable as it stands: invoiced, not held, and without a total_pay. Its price of 10.00 is what
 * the cases below set total_pay against.
 */
const invoiced: Shipment = {
  id: 1,
  status: 'packaged',
  is_invoiced: 1,
  is_continued: true,
  total_price: '10.00',
  total_discount_with_no_dropoff: '0.00',
}
const open: Shipment = { id: 1, status: 'ready', is_continued: true }

// The part payment needs a comparison of numbers: as texts, "95.50" would sort after "100.00" and
// the shipment would seem paid.
test.each<[string, Partial<Shipment>, boolean]>([
  ['nothing is paid', {}, true],
  ['a part is paid, told as a text', { total_price: '100.00', total_pay: '95.50' }, true],
  ['all is paid', { total_pay: '10.00' }, false],
  ['the courier is paid', { is_cod: 1 }, false],
  ['it is held', { is_continued: 0 }, false],
  ['it was cancelled', { cancelled_at: '2026-01-01 10:00:00' }, false],
  ['the charges are not final', { is_invoiced: 0 }, false],
])('when %s, a shipment can be paid: %#', (_, fields, expected) => {
  expect(isPayable({ ...invoiced, ...fields })).toBe(expected)
})

/**
 * Courier 126 counts as a collection point, where cancelling depends on whether money is still
 * owed.
 */
const collected = { courier_id: 126, total_price: '20.00' }
// The case by sea is fully paid at a collection point and can still be cancelled, which shows that
// the sea rule answers before the payment is looked at.
test.each<[string, Partial<Shipment>, boolean]>([
  ['nobody has begun', {}, true],
  ['it is held', { is_continued: false }, false],
  ['parcels are being picked for it', { assigned_at: '2026-01-01 10:00:00' }, false],
  ['the shop sends it', { shop_order_id: 4 }, false],
  ['it is mixed', { is_mix: 1 }, false],
  ['it is mixed by sea and not picked yet', { is_mixsea: 1, ...collected, total_pay: '20.00' }, true],
  ['it is mixed by sea and picked', { is_mixsea: 1, status: 'picked' }, false],
  ['it waits at a point for money', { ...collected, total_pay: '5.00' }, true],
  ['it waits at a point, paid', { ...collected, total_pay: '20.00' }, false],
  ['it waits at a point and costs nothing', { ...collected, total_price: '0.00' }, false],
])('when %s, a shipment can be cancelled: %#', (_, fields, expected) => {
  expect(isCancellable({ ...open, ...fields })).toBe(expected)
})

test('a coupon is taken by an unpaid invoice without another discount', () => {
  expect(mayTakeCoupon(invoiced)).toBe(true)
  const others = [
    { total_discount_with_no_dropoff: '5.00' },
    { paid_at: '2026-01-01' },
    { courier_id: 125 },
    { is_cod: 1 },
  ]
  // Each entry breaks one condition of an invoice that would otherwise take a coupon, so a
  // condition that is dropped shows up here.
  for (const fields of others) expect(mayTakeCoupon({ ...invoiced, ...fields } as Shipment)).toBe(false)
  expect([maySwitchAutopay(invoiced), maySwitchAutopay({ ...invoiced, is_cod: 1 })]).toEqual([true, false])
})

// The amount paid equals the price in all three rows, so only paid_at decides. The first second of
// July 2025 already belongs to the e-invoices.
test.each([
  ['2025-06-30 23:59:59', true],
  ['2025-07-01 00:00:00', false],
  [null, false],
])('an invoice paid at %s is a PDF: %s', (paid_at, expected) => {
  expect(hasPdfInvoice({ ...invoiced, total_pay: '10.00', paid_at })).toBe(expected)
})

// Thirty days before noon on 31 March is noon on 1 March, so one minute to either side of it
// decides. No time names a zone, so all are read as local time.
test('a shipment is reviewed within 30 days', () => {
  const now = new Date('2026-03-31T12:00:00')
  const isOpen = (delivered_at: string | null) => isInReviewWindow({ id: 1, delivered_at }, now)
  expect(['2026-03-01 12:01:00', '2026-03-01 11:59:00', null].map(isOpen)).toEqual([true, false, false])
})

test('the modes follow what the parcels allow, the transit time follows the courier', () => {
  const open = (flags: object) => freights.filter((freight) => mayTravelBy(freight, flags))
  expect([open({}), open({ sea: 1 }), open({ air: 1 })]).toEqual([
    ['land'],
    ['air', 'sea'],
    ['air', 'sea', 'land'],
  ])
  expect(transitTime(109)).toEqual({ key: 'parcels.time_delivery_description.2', from: 16, to: 18 })
  expect(transitTime(125)).toBeUndefined()
})

// Five numbers give three shown and two more. Weights are matched by position: B has no package at
// its index and stays a bare number, as both do while packages is null.
test('a card names the first packages; a shipment that is still to be packed has none', () => {
  expect(packageNumbers({ package_ids: 'A,B,C,D,E' })).toEqual({ first: ['A', 'B', 'C'], more: 2 })
  for (const package_ids of ['', null, undefined])
    expect(packageNumbers({ package_ids })).toEqual({ first: [], more: 0 })
  const packed = { id: 1, package_ids: 'A,B', packages: null, calculation_unit: 'kg' }
  expect(weighedPackages({ ...packed, is_invoiced: 1 }).first).toEqual(['A', 'B'])
  const packages = [{ id: 1, track_no: 'A', charged_weight: '2.5' }]
  expect(weighedPackages({ ...packed, packages, is_invoiced: 1 }).first).toEqual(['A (2.5 kg)', 'B'])
})
