/*
 * Checks the money side of a payment: the fee of each method, the total and wallet balance that
 * follow from it, the donation that rounds a total up, and the list of methods on offer. The
 * functions build on each other, balance on total and total on fee, so a wrong fee shows up in
 * several tests.
 */
import { expect, test } from 'vitest'
import {
  balanceAfter,
  feeLabel,
  feeNote,
  isStartable,
  isTooLittle,
  methodPicture,
  offeredMethods,
  roundUpDonation,
  totalOf,
  transactionFee,
  withRecurringDiscount,
} from './payment'

// Amounts sit on both sides of the limits: e-wallets take 0.50 below 50 and a percentage from
// there, bank payments are free from 200. Cards take 3% but at least 1.20, which is just what 40
// gives. The label names the rate even where the flat fee applies, and `toyyibpay` costs as much
// as a bank but has no label.
test.each<[method: string | undefined, amount: number, fee: number, label: string | undefined]>([
  ['boost', 0, 0.5, '1%'],
  ['boost', 49.99, 0.5, '1%'],
  ['boost', 50.01, 0.5, '1%'],
  ['grab', 62.5, 0.63, '1%'],
  ['tng', 100, 1, '1%'],
  ['tng_ap', 49.99, 0.5, '1.2%'],
  ['tng_ap', 50, 0.6, '1.2%'],
  ['maybank', 199.99, 0.8, 'RM 0.80'],
  ['maybank', 200, 0, 'free'],
  ['MB2U0227', 150, 1.2, 'RM 1.20'],
  ['AGRO01', 200, 0, 'free'],
  ['toyyibpay', 150, 1.2, undefined],
  ['toyyibpay', 200, 0, undefined],
  ['card', 40, 1.2, '3%'],
  ['mc', 50, 1.5, '3%'],
  ['vs', 123.45, 3.7, '3%'],
  ['bank_transfer', 20, 1, undefined],
  ['wallet', 20, 0, undefined],
  ['duitnow', 20, 0, undefined],
  ['recurring', 20, 0, undefined],
  [undefined, 20, 0, undefined],
])('%s on %d costs %d', (method, amount, fee, label) => {
  expect([transactionFee(method, amount), feeLabel(method, amount)]).toEqual([fee, label])
})

// An amount of 0 comes to 0 without a fee. A transfer of 0.50 as a top-up would give -0.50 and is
// held at 0.
test.each([
  ['boost', 0, true, 0],
  ['boost', 12.3, false, 12.8],
  ['wallet', 30, false, 30],
  ['bank_transfer', 20, true, 19],
  ['bank_transfer', 1, true, 0],
  ['bank_transfer', 0.5, true, 0],
  ['bank_transfer', 20, false, 21],
])('by %s, %d as a top-up (%s) comes to %d', (method, amount, isTopup, total) => {
  expect(totalOf(method, amount, isTopup)).toBe(total)
})

test('a top-up by transfer brings its fee less, by any other way all of it', () => {
  // The transfer adds 20 - 1 = 19. With `tng` the fee is left out of the balance, and 0.1 + 0.2
  // must come to 0.3 without the floating-point remainder.
  const balances = [
    balanceAfter('86.50', 'bank_transfer', 20),
    balanceAfter(86.5, 'bank_transfer', 1),
    balanceAfter(0.1, 'tng', 0.2),
  ]
  expect(balances).toEqual([105.5, 86.5, 0.3])
})

test.each<[total: number, method: string, balance: number, donation: string | undefined]>([
  [12.8, 'tng', 0, '0.20'],
  [10.7, 'boost', 0, '0.30'],
  [11, 'boost', 0, undefined],
  [10.7, 'wallet', 10.8, undefined],
  [10.7, 'wallet', 11, '0.30'],
  [12.3, 'duitnow', 50, undefined],
  [12.3, 'bank_transfer', 50, undefined],
  [12.3, 'tng_ap', 50, undefined],
])('%d by %s with %d in the wallet: a donation of %s', (total, method, balance, donation) => {
  expect(roundUpDonation(total, method, balance)).toBe(donation)
})

test('least amounts, discounts and notes', () => {
  expect(['mc', 'vs', 'bank_transfer', 'card'].map((method) => isTooLittle(method, 1.99))).toEqual([
    true,
    true,
    true,
    false,
  ])
  expect(isTooLittle('mc', 2)).toBe(false)
  // 9.99 less a tenth is 8.991, rounded to 8.99.
  expect([withRecurringDiscount(20), withRecurringDiscount(9.99)]).toEqual([18, 8.99])
  expect(feeNote('setel')).toEqual({ name: 'transaction_fee.setel', text: 'tng_boost_charge' })
  expect(['MB2U0227', 'toyyibpay', 'tng_ap', 'wallet', undefined].map((one) => feeNote(one)?.text)).toEqual([
    'is_fpx_charge',
    'is_fpx_charge',
    'tng_ap_charge',
    undefined,
    undefined,
  ])
})

// Closed methods move to the end in their usual order. A closed `fpx` is replaced by `toyyibpay`
// instead, and `recurring` goes in second place, here right after the wallet.
test.each<[isTopup: boolean, closed: string[], isRecurring: boolean, methods: string]>([
  [true, [], false, 'duitnow tng boost setel grab card fpx bank_transfer'],
  [true, ['duitnow'], false, 'tng boost setel grab card fpx bank_transfer duitnow'],
  [false, ['fpx', 'tng'], false, 'wallet duitnow boost setel grab card toyyibpay bank_transfer tng'],
  [false, [], true, 'wallet recurring duitnow tng boost setel grab card fpx bank_transfer'],
])('for a top-up (%s), with %o closed, recurring (%s): %s', (isTopup, closed, isRecurring, methods) => {
  expect(offeredMethods(isTopup, closed, isRecurring).join(' ')).toBe(methods)
})

test('only what can be started is a method', () => {
  // Any code with a capital first letter passes as a bank; `fpx` is on offer but can't itself
  // start a payment.
  const known = ['tng', 'wallet', 'recurring', 'UOB0226', 'wechat', 'm2u', 'fpx', 'public bank', '', null]
  expect(known.filter(isStartable)).toEqual(['tng', 'wallet', 'recurring', 'UOB0226'])
  expect(['duitnow', 'tng_ap', 'vs', 'UOB0226', 'wallet'].map(methodPicture)).toEqual([
    'static/banks/icons/bank_transfer.png',
    'static/banks/icons/tng.png',
    'static/banks/icons/visa.png',
    'static/banks/icons/UOB0226.png',
    undefined,
  ])
})
