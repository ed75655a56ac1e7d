/*
 * Checks how amounts that arrive as text, number or nothing are turned into numbers and back into
 * text. Whatever isn't a number, such as "-", counts as 0 instead of spreading NaN through a sum.
 */
import { expect, test } from 'vitest'
import { decimal, exactAmount, plainNumber, twoDecimals, type Decimal } from './money'

test.each<[Decimal | undefined, number]>([
  ['12.50', 12.5],
  [12.5, 12.5],
  ['0.00', 0],
  ['', 0],
  [null, 0],
  [undefined, 0],
  ['-', 0],
])('the service’s %o counts as %d', (value, number) => expect(decimal(value)).toBe(number))

// Trailing zeros are cut first, then the fraction is filled up to two digits: "00200000" becomes
// "002", while "00000000" becomes empty and then "00".
test.each<[Decimal, string]>([
  ['12.50000000', '12.50'],
  ['0.00200000', '0.002'],
  ['1.23456789', '1.23456789'],
  ['12.00000000', '12.00'],
  ['100', '100.00'],
  [0, '0.00'],
])('%s with all its digits is %s', (amount, shown) => expect(exactAmount(amount)).toBe(shown))

// 1.125 is exact in binary, so its tie rounds up to 1.13.
test.each([
  [1.2 * 3, '3.60', 3.6],
  [0.1 + 0.2, '0.30', 0.3],
  [25, '25.00', 25],
  [1.125, '1.13', 1.125],
  // The double for 1.005 lies just below it.
  [1.005, '1.00', 1.005],
  [0.006 * 2, '0.01', 0.012],
  [1234567.89 * 3, '3703703.67', 3703703.67],
])('%d is shown as the amount %s and as the plain number %d', (result, amount, plain) => {
  expect(twoDecimals(result)).toBe(amount)
  expect(plainNumber(result)).toBe(plain)
})

test.each<[Decimal, string]>([
  ['117.00', '117.00'],
  ['12.5', '12.50'],
  [null, '0.00'],
])('the service’s %o is shown as the amount %s', (amount, shown) => expect(twoDecimals(amount)).toBe(shown))
