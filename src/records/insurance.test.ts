/*
 * Checks insurance from the premium of one row to the totals, and which parcels a row may choose.
 * rowFor makes a row for a parcel and emptyRow one without; the same rows then go into the
 * premiums, the choice of parcels and the removal.
 */
import { expect, test } from 'vitest'
import {
  emptyRow,
  insurableFor,
  premiumOf,
  premiumsOf,
  rowFor,
  withoutRow,
  type InsuranceKind,
} from './insurance'

test.each<[InsuranceKind, string | number | null, number]>([
  ['fragile', '105.00', 11],
  ['fragile', '104.99', 10],
  ['fragile', '15.00', 10],
  ['fragile', '1000000', 100000],
  ['missing', '125.00', 3],
  ['missing', 75, 2],
  ['missing', 1.15, 2],
  ['missing', 1475, 30],
])('%s insurance on %s costs %s', (kind, price, premium) => {
  expect(premiumOf(rowFor(kind, { id: 1, price }))).toBe(premium)
})

test('a value that is being typed, and a row without a parcel, cost nothing', () => {
  expect(premiumOf({ ...rowFor('fragile', { id: 1, price: 50 }), price: '' })).toBe(0)
  expect(premiumOf({ ...emptyRow(), price: '500' })).toBe(0)
  // A parcel of no declared value is insured on one ringgit.
  expect(rowFor('missing', { id: 1, price: null }).price).toBe('1.00')
})

test('the totals hold the rows and the amount for all items', () => {
  const fragile = [rowFor('fragile', { id: 1, price: 105 }), emptyRow()]
  const missing = [rowFor('missing', { id: 1, price: 125 })]
  // The amount for all items counts as missing: its 30 and the row's 3 make 33, and 11 more make
  // 44.
  expect(premiumsOf({ fragile, missing, allItems: 1500 })).toEqual({ fragile: 11, missing: 33, all: 44 })
  const premiums = [100, 200, 300, 600, 1000, 4000].map(
    (allItems) => premiumsOf({ fragile: [], missing: [], allItems }).all,
  )
  expect(premiums).toEqual([2, 4, 6, 12, 20, 80])
})

test('a parcel is offered once, to its own row too; the last row is emptied', () => {
  const parcels = [{ id: 1 }, { id: 2 }, { id: 3 }]
  const rows = [rowFor('fragile', parcels[0]!), rowFor('fragile', parcels[1]!)]
  // Parcel 2 is held by the other row, while parcel 1 stays on offer to the row that holds it.
  expect(insurableFor(rows[0]!, rows, parcels).map(({ id }) => id)).toEqual([1, 3])
  expect(withoutRow(rows, rows[0]!)).toEqual([rows[1]])
  // Removing the only row leaves an empty one, not an empty list.
  expect(withoutRow([rows[1]!], rows[1]!)).toEqual([emptyRow()])
})
