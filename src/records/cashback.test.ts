/*
 * Checks the order of precedence among cashback states, and when a balance covers a coupon.
 */
import { expect, test } from 'vitest'
import { cashbackState, mayExchange } from './cashback'

/**
 * Fixed, so that 30 days back is exactly 2026-05-31 12:00:00; two cases lie a second to either
 * side.
 */
const now = new Date('2026-06-30T12:00:00')

test.each([
  [{ earned_at: '2026-06-01 10:00:00', taobao_status: 13 }, 'settled'],
  [{ taobao_status: 13, paid_at: '2026-05-01 10:00:00' }, 'unpaid'],
  [{ taobao_status: '13' }, 'unpaid'],
  [{ taobao_status: 12, paid_at: '2026-05-31 11:59:59' }, 'exception'],
  [{ taobao_status: 12, paid_at: '2026-05-31 12:00:01' }, 'pending'],
  [{ taobao_status: 12 }, 'pending'],
])('an order with %j is %s', (fields, state) => {
  expect(cashbackState({ id: 1, item_title: '', source_id: 1, ...fields }, now)).toBe(state)
})

// '10.00' against '9.00' shows that numbers are compared, as text would sort the other way.
test.each([
  ['5.00', '5.00', true],
  [4.99, '5.00', false],
  ['10.00', '9.00', true],
  [0, '3.00', false],
])('a balance of %s for a coupon of %s: %s', (balance, value, isEnough) => {
  expect(mayExchange(balance, { value })).toBe(isEnough)
})
