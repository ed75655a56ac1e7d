/*
 * Checks the open balance of unpaid, overpaid and settled purchases.
 */
import { expect, test } from 'vitest'
import { openBalance } from './subscription'

// In floating point 0.1 + 0.2 slightly exceeds 0.30, but the difference rounds to zero.
test.each([
  ['30.00', null, { text: '30.00', look: 'color-red' }],
  ['9.90', '10.00', { text: '-0.10', look: 'color-orange' }],
  [30, '30.00', undefined],
  ['0.30', 0.1 + 0.2, undefined],
])('of %o, paid %o, is open %o', (total_price, total_pay, open) =>
  expect(openBalance({ total_price, total_pay })).toEqual(open),
)
