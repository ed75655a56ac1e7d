/*
 * Checks the sums around paying a bill: the wallet's share, the pickup charge, the coupon's
 * discount and state, whether an order is paid, and the days on which a plan is charged. Each case
 * changes one small base record, so the changed field decides the result.
 */
import { expect, test } from 'vitest'
import { chargeDays, couponState, discountOn, isOrderPaid, owedFor, walletShare, type Bill } from './bill'

const bill = (amount: number, others: Partial<Bill> = {}): Bill => ({ amount, invoice: { id: 1 }, ...others })

// The wallet gives a share only when it holds more than nothing and less than what is owed. With
// 30 of 30 it could pay the whole bill, so the share is 0.
test.each<[owed: number, balance: number | string, isRecurring: boolean, share: number]>([
  [30, 12, false, 12],
  [30, '12.50', false, 12.5],
  [30, 30, false, 0],
  [30, 0, false, 0],
  [30, -4, false, 0],
  [30, 12, true, 0],
])('of %d the wallet with %s pays (recurring: %s) %d', (owed, balance, is_recurring, share) => {
  expect(walletShare(owed, balance, bill(owed, { is_recurring }))).toBe(share)
})

test('a pickup adds its charge', () => {
  expect([owedFor(bill(10), true), owedFor(bill(10.1), false)]).toEqual([15, 10.1])
})

test('a coupon’s discount stands above what is owed, until a part is paid', () => {
  const shipment = { id: 1, total_discount_with_no_dropoff: '10.00' }
  // A `total_pay` that is missing or "0.00" keeps the discount; 60.00 paid ends it.
  expect(
    [shipment, { ...shipment, total_pay: '0.00' }, { ...shipment, total_pay: '60.00' }].map(discountOn),
  ).toEqual([10, 10, 0])
  expect(discountOn({ id: 1 })).toBe(0)
})

test('an order is paid once it has its date, unless too much was taken', () => {
  const paid = { paid_at: '2026-01-01 10:00:00', total_price: '20.00', total_pay: '20.00' }
  expect([paid, { ...paid, total_pay: '25.00' }, { ...paid, paid_at: null }].map(isOrderPaid)).toEqual([
    true,
    false,
    false,
  ])
})

/**
 * The base can take a coupon, and each row below changes it. "used" needs both the discount and
 * its id, so an amount alone gives no state.
 */
const open = { id: 1, is_invoiced: 1, total_discount_with_no_dropoff: '0.00', courier_id: 12 } as const
test.each([
  ['offered', open],
  [undefined, { ...open, courier_id: 126 }],
  [undefined, { ...open, is_invoiced: 0 as const }],
  [undefined, { ...open, paid_at: '2026-01-01 10:00:00' }],
  ['used', { ...open, total_discount_with_no_dropoff: '5.00', discount_id: 3, discount: { name: 'RM 5' } }],
  [undefined, { ...open, total_discount_with_no_dropoff: '5.00' }],
])('a coupon is %s', (state, shipment) => {
  expect(couponState(shipment)).toBe(state)
})

// From the 29th on the charge moves to the first of the next month, over the year's end too: 29
// December gives 1.1. A half-yearly plan names the day six months later first, so 31 July gives
// 1.2, then 1.8.
test.each<[plan: 'monthly' | 'half_yearly' | 'yearly', today: string, days: string[]]>([
  ['monthly', '2026-04-12', ['12.4']],
  ['monthly', '2026-04-30', ['1.5']],
  ['yearly', '2026-01-31', ['1.2']],
  ['yearly', '2026-12-29', ['1.1']],
  ['half_yearly', '2026-03-05', ['5.9', '5.3']],
  ['half_yearly', '2026-07-31', ['1.2', '1.8']],
])('a %s plan begun on %s is charged on %s', (plan, today, days) => {
  // Noon without a zone is read as local time, which keeps the day the same wherever the test
  // runs.
  expect(chargeDays(plan, new Date(`${today}T12:00`)).map(({ day, month }) => `${day}.${month}`)).toEqual(
    days,
  )
})
