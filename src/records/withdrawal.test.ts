import { expect, test } from 'vitest'
import { withdrawalFee, withdrawalTotal } from './withdrawal'

test.each<[amount: string | number | null, fee: number, total: number]>([
  ['', 0, 0],
  [null, 0, 0],
  ['0.5', 2, 2.5],
  ['200', 2, 202],
  ['200.01', 4, 204.01],
  [1000, 10, 1010],
])('a withdrawal of %o costs %d and takes %d', (amount, fee, total) => {
  expect([withdrawalFee(amount), withdrawalTotal(amount)]).toEqual([fee, total])
})
