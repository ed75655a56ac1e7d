/*
 * Checks the packing details of a parcel and of a selection, mostly through the text that is
 * copied. `copied` varies one parcel by a few fields and splits its text into lines, so a case can
 * name just the line it is about.
 */
import { expect, test } from 'vitest'
import type { Parcel } from '@/records/parcel'
import { factsText, parcelFacts, selectionFacts } from './packing-facts'

/**
 * Two pieces double the totals: 1.5 becomes 3 KG, 1 becomes 2.00 KG, and 0.006 becomes 0.012,
 * shown as 0.01.
 */
const parcel: Parcel = {
  id: 1,
  track_no: 'SF123',
  weight_in_kg: '1.5',
  size_length: 30,
  size_width: 20,
  size_height: 10,
  stock: 2,
  volumetric: 1,
  cubic_meter: '0.006',
}
const copied = (fields: Partial<Parcel> = {}) =>
  factsText(parcelFacts({ ...parcel, ...fields }), 'SF123').split('\n')

test('a parcel is copied line by line', () => {
  expect(copied()).toEqual([
    'Track No: SF123',
    'Weight: 1.5 KG',
    'Size: 30 x 20 x 10 CM',
    'Pcs: 2pcs',
    'Total Weight: 3 KG',
    'Total Volume: 2.00 KG',
    'Total m3: 0.01 M3',
  ])
})

// Without a count the totals reckon with one piece. In floating point 1.2 * 3 is
// 3.5999999999999996, so that case also checks the rounding.
test.each<[string, Partial<Parcel>]>([
  ['Pcs: 3Box 1Pallet', { stock: 3, stock_unit: 'box', stock_pallet: 1 }],
  ['Pcs: - 1Pallet', { stock: null, stock_pallet: 1 }],
  ['Total Weight: 3.6 KG', { stock: 3, weight_in_kg: '1.2' }],
  ['Weight:  KG', { weight_in_kg: null }],
  ['Total Volume: 1.00 KG', { stock: null }],
])('it says "%s" for %o', (line, fields) => {
  expect(copied(fields)).toContain(line)
})

test('uncounted pieces have no volumetric weight in the table, but a total weight', () => {
  // Skips weight, size and pieces, which leaves the three totals.
  const shown = parcelFacts({ ...parcel, stock: null }).map(({ value }) => value)
  expect(shown.slice(3)).toEqual([1.5, '', '0.01'])
})

test('a selection tells how many of its parcels are still on their way', () => {
  // The "-" of an unknown weight is copied as nothing, which leaves two spaces before the unit.
  const totals = { quantity: 3, num_waiting: 2, weight: '-', volumetric: '4.20', cubic_meter: '0.03' }
  expect(factsText(selectionFacts(totals)).split('\n')).toEqual([
    'Parcel Quantity: 3Pcs',
    'Estimated Weight:  KG',
    'Estimated Volumetric Weight: 4.20 KG',
    'Estimated Volume: 0.03 M3',
    'Parcels Not Received: 2Pcs',
  ])
  expect(selectionFacts({ ...totals, num_waiting: 0 })).toHaveLength(4)
})
