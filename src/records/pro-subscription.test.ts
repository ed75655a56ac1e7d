/*
 * Checks the prices and the remaining days of plans. Totals go in as text and come out as text
 * with two decimals, while savings and days are whole numbers. A fake clock surrounds each test,
 * because `daysLeft` reads the current time itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  daysLeft,
  monthlyPrice,
  periodPrice,
  savedPercent,
  type PlanType,
  type ProPlan,
} from './pro-subscription'

const plan = (type: PlanType, total_price: string): ProPlan => ({ id: 1, type, total_price })

test.each([
  [plan('monthly', '30.00'), false, '30.00', '30.00'],
  [plan('monthly', '30.00'), true, '27.00', '27.00'],
  [plan('half_yearly', '162'), false, '27.00', '162.00'],
  [plan('yearly', '99.00'), true, '7.42', '89.10'],
])('%o costs, renewing itself: %s, %s a month and %s in all', (one, isRecurring, month, whole) => {
  expect([monthlyPrice(one, isRecurring), periodPrice(one, isRecurring)]).toEqual([month, whole])
})

// 100 against 71 gives 28, not 29: in floating point 0.29 * 100 falls just short of 29, and the
// rest is cut. A dearer plan gives a negative figure.
test.each([
  ['100.00', plan('monthly', '71.00'), 28],
  ['30.00', plan('half_yearly', '162.00'), 10],
  ['30.00', plan('half_yearly', '180.00'), 0],
  ['30.00', plan('yearly', '480.00'), -33],
])('beside %s a month, %o saves %d %%', (first, one, percent) => {
  expect(savedPercent(one, plan('monthly', first), false)).toBe(percent)
})

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 0, 10, 12) }))
afterEach(() => void vi.useRealTimers())

// From noon on 10 January, 21 January 11:00 is 10 full days away and still near; at 12:00 it's 11,
// so nothing is told. An empty array is truthy and counts as renewing; 0 doesn't.
test.each([
  ['monthly', '2026-01-21 11:00:00', undefined, 10],
  ['monthly', '2026-01-21 12:00:00', undefined, undefined],
  ['monthly', '2026-01-12 12:00:00', [], undefined],
  ['monthly', '2026-01-12 12:00:00', 0, 2],
  ['yearly', '2026-03-10 11:00:00', null, 58],
  ['yearly', '2026-03-10 12:00:00', null, undefined],
  ['half_yearly', '2026-01-07 12:00:00', null, -3],
] as const)('a %s plan until %s, renewed by %o: %s days', (type, expired_at, recurring, days) => {
  const running = {
    total_price: 1,
    expired_at,
    pro_subscription: { type },
    recurring_subscriptions: recurring,
  }
  expect(daysLeft(running)).toBe(days)
})
