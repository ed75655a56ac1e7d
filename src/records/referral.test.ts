/*
 * Checks what each referral level asks for, what it earns and when commission can be paid out.
 * Every case starts from `noReferrals` and overrides only what it's about.
 */
import { expect, test } from 'vitest'
import { mayWithdraw, noReferrals, ratesOf, referralProgress } from './referral'

const rates = [1, 2, 3].map((level) => ({ point: level, air: level, sea: level }))
const summary = (referral_level: number, others: object = {}) => ({
  ...noReferrals,
  data: rates,
  member: { referral_level },
  ...others,
})

// A level of 1 or more meets the friends' condition without any friend. A franchisee is treated as
// level 3, whatever is stored, and meets the spending condition with nothing spent.
test.each([
  ['a new member', summary(0), [0, 10, 50, false, false]],
  ['with a first friend', summary(0, { member_referrals: 1 }), [0, 10, 50, true, false]],
  ['at the target', summary(2, { total_pay: '100.00' }), [2, 20, 100, true, true]],
  ['a sen below it', summary(2, { total_pay: 99.99 }), [2, 20, 100, true, false]],
  ['a franchisee', summary(1, { is_franchisees: true }), [3, 50, 200, true, true]],
])('what the level asks of %s', (_who, member, expected) => {
  const { level, expected_member, expected_spend, is_reach_min_client, is_reach_min_spend } =
    referralProgress(member)
  expect([level, expected_member, expected_spend, is_reach_min_client, is_reach_min_spend]).toEqual(expected)
})

// Rates are listed from level 1, so the stored level less one is the index; level 0 looks up -1
// and finds nothing.
test('a franchisee earns by the stored level, a member without a level by none', () => {
  expect(ratesOf(summary(1, { is_franchisees: true }))).toEqual(rates[0])
  expect(ratesOf(summary(0))).toBeUndefined()
})

// Level 3 asks for 50 friends, so 60 make 120 per cent, without a cap.
test('more friends than asked for are told as they are', () => {
  expect(referralProgress(summary(3, { member_referrals: 60 })).member).toBe(120)
})

// The limit itself is enough, and a missing commission stays below it.
test.each([
  [200, true],
  ['199.99', false],
  ['1000.00', true],
  [undefined, false],
])('a commission of %s may be withdrawn: %s', (commission, may) => expect(mayWithdraw(commission)).toBe(may))
