/*
 * Checks the sums and labels of payment applications: the steps of the fee, the whole reckoning
 * from yuan to ringgit, and how movements and statuses are shown. The fee is tested by itself
 * first, because reckon adds it to the converted price before the balance is taken off.
 */
import { expect, test } from 'vitest'
import { feeFor, payBadge, reckon, statementHeading, type PayStatement } from './daifu'

// A step's lower bound already belongs to the dearer fee: 999.99 costs 3, 1000 costs 5.
test.each([
  [0, 0],
  [-1, 0],
  [0.01, 3],
  [999.99, 3],
  [1000, 5],
  [2499.99, 5],
  [2500, 10],
  [4999.99, 10],
  [5000, 20],
  [10_000, 20],
])('paying CNY %d costs a fee of MYR %d', (yuan, fee) => expect(feeFor(yuan)).toBe(fee))

// 500 / 1.52 is 328.947…, so the price is 328.95 and the total with the fee 331.95. A balance of
// 400 covers that, and credited tells what is used of it, 331.95, not the whole 400.
test.each([
  ['500', 0, { price: 328.95, fee: 3, due: 331.95, credited: 0 }],
  ['500', '400.00', { price: 328.95, fee: 3, due: 0, credited: 331.95 }],
  ['500', 100, { price: 328.95, fee: 3, due: 231.95, credited: 100 }],
  ['100', 0, { price: 65.79, fee: 3, due: 68.79, credited: 0 }],
  // One rounding to two decimals would make it 657.89.
  ['1000', 0, { price: 657.9, fee: 5, due: 662.9, credited: 0 }],
  ['', 50, { price: 0, fee: 0, due: 0, credited: 0 }],
  [null, 50, { price: 0, fee: 0, due: 0, credited: 0 }],
])('CNY %s with a balance of %s at 1.52', (amount, balance, sums) =>
  expect(reckon(amount, '1.52', balance)).toEqual(sums),
)

// An adjustment returns before the status is looked at, so its "in" adds no second key and it has
// no number.
test.each<[Partial<PayStatement>, string[], string | undefined]>([
  [{ in: '5.00' }, ['alipay.types.pay', 'alipay.payment_failed'], 'DF1024'],
  [{ out: '5.00' }, ['alipay.types.pay'], 'DF1024'],
  [
    { statementable_type: 'DaifuAdjust', statementable: { reason: 'item_refund' }, in: 5 },
    ['alipay.adjusts.item_refund'],
    undefined,
  ],
])('the movement %o is called %j', (fields, keys, number) => {
  const statementable = { type: 'pay', status: 'payment_failed' }
  const of = { id: 1, statementable_type: 'DaifuOrder' as const, statementable_id: 1024, statementable }
  expect(statementHeading({ ...of, ...fields })).toEqual({ keys, number })
})

// The tab "all" has no colour, so payBadge passes over it and falls back to "pending".
test('a status that nobody knows waits', () => {
  expect([payBadge('new'), payBadge('all'), payBadge('processed').chip]).toEqual([
    payBadge('pending'),
    payBadge('pending'),
    'chip-green',
  ])
})
