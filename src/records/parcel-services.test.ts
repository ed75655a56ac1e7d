/*
 * Checks the rules around a parcel's paid services: how far each one is, which payments have
 * e-invoices, when insurance is offered and at what premium, and what storage costs after the free
 * days.
 */
import { expect, test } from 'vitest'
import type { Decimal } from './money'
import {
  checkingState,
  insurancePremium,
  isEInvoiced,
  isInsuranceOffered,
  vacuumState,
  woodState,
} from './parcel-services'
import { freeStorageDaysLeft, storageFee } from './parcel-storage'

test('the states of the paid services', () => {
  expect(checkingState({ id: 1, status: 'pending', is_paid: 0 })).toBe('unpaid')
  expect(checkingState({ id: 1, status: 'paid', is_paid: 1 })).toBe('in_progress')
  expect(checkingState({ id: 1, status: 'complete', is_paid: 1 })).toBe('done')

  expect(woodState({ id: 1 })).toBe('in_progress')
  expect(woodState({ id: 1, processed_at: '2026-01-05 10:00:00' })).toBe('unpaid')
  expect(woodState({ id: 1, processed_at: '2026-01-05 10:00:00', paid_at: '2026-01-06 10:00:00' })).toBe(
    'done',
  )

  // The empty price, not the status, makes this one count as in progress.
  expect(vacuumState({ id: 1, status: 'pending', total_price: '' })).toBe('in_progress')
  expect(vacuumState({ id: 1, status: 'unpaid', total_price: '3.00' })).toBe('unpaid')
  expect(vacuumState({ id: 1, status: 'paid', total_price: '3.00' })).toBe('done')
})

test('e-invoices begin with the payments of July 2025', () => {
  // Dates compare as texts: the year comes first, and the longer '2025-07-01 00:00:00' sorts after
  // '2025-07-01'. A missing date counts as an empty text, which sorts before both.
  expect(isEInvoiced({ paid_at: '2025-06-30 23:59:59' })).toBe(false)
  expect(isEInvoiced({ paid_at: '2025-07-01 00:00:00' })).toBe(true)
  expect(isEInvoiced({ paid_at: null })).toBe(false)
  expect(isEInvoiced(null)).toBe(false)
})

// A tenth with a floor of 10: 99.99 gives 9.999 and is raised, 105 gives 10.50.
test.each<[Decimal, string]>([
  [50, '10.00'],
  ['99.99', '10.00'],
  ['105', '10.50'],
  ['250.00', '25.00'],
])('insuring goods of %s yuan costs %s ringgit', (price, premium) =>
  expect(insurancePremium({ price })).toBe(premium),
)

test('the insurance is offered for some categories, once a price is given', () => {
  const categories: (number | '')[] = [1, 2, 3, 4, 5, 6, 7, '']
  expect(categories.filter((item_id) => isInsuranceOffered({ item_id, price: '50' }))).toEqual([1, 2, 3, 6])
  // The text '0' is truthy in JavaScript; the number 0 and an empty text aren't.
  expect(isInsuranceOffered({ item_id: 1, price: '0' })).toBe(true)
  expect(isInsuranceOffered({ item_id: 1, price: 0 })).toBe(false)
  expect(isInsuranceOffered({ item_id: 1, price: '' })).toBe(false)
})

// Day 30 is the last free one, so day 31 costs 1 and day 45 costs 15. Without a duration all 30
// days remain, and the fee is undefined, not 0.
test.each([
  [null, 30, undefined],
  [1, 29, 0],
  [30, 0, 0],
  [31, 0, 1],
  [45, 0, 15],
])('after %s days in storage %i free ones are left and the fee is %s', (duration, left, fee) => {
  const parcel = { id: 1, track_no: 'SF1234567890', duration }
  expect(freeStorageDaysLeft(parcel)).toBe(left)
  expect(storageFee(parcel)).toBe(fee)
})
