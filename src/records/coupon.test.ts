/*
 * Checks how a discount's value turns into coins, and how an expiry text turns into a day.
 */
import { expect, test } from 'vitest'
import { coinPrice, couponValidity } from './coupon'

// Ids 198 and 199 cost 100 coins more. 2.3 * 100 falls just under 230 in floating point, hence the
// rounding.
test.each([
  [{ id: 12, value: '5.00' }, 500],
  [{ id: 198, value: 5 }, 600],
  [{ id: 199, value: '5.00' }, 600],
  [{ id: 12, value: 2.3 }, 230],
])('%j costs %i coins', (discount, coins) => expect(coinPrice(discount)).toBe(coins))

test('a coupon ends on a day, or never', () => {
  expect(couponValidity('2026-03-04 23:59:59')).toBe('2026-03-04')
  expect(couponValidity(null)).toBeUndefined()
})
