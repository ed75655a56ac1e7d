/*
 * Checks that least quantities are compared with the ticked sum of a product, and that a cart is
 * totalled in two currencies.
 */
import { expect, test } from 'vitest'
import { cartTotals, shortLines, type CartLine } from './cart'

const line = (
  id: number,
  quantity: number,
  isChecked: boolean,
  product_id = 1,
  min_order: number | null = 5,
): CartLine => ({
  id,
  seller_id: 1,
  product_id,
  product: { source_id: '1', min_order },
  name: '',
  price: '1.20',
  real_price: '0.77',
  quantity,
  isChecked,
})
const short = (...items: CartLine[]) =>
  [...shortLines({ seller_id: 1, shop_name: '', items })].map(({ id }) => id)

test('a least quantity is met by all ticked lines of the product together', () => {
  expect(short(line(1, 2, true), line(2, 3, true))).toEqual([])
  expect(short(line(1, 2, true), line(2, 3, false))).toEqual([1])
  // As two products, 2 and 3 are no longer added up, so both miss the 5.
  expect(short(line(1, 2, true), line(2, 3, true, 2))).toEqual([1, 2])
  // A least quantity of null or 0 asks for nothing.
  expect(short(line(1, 1, true, 1, null), line(2, 1, true, 2, 0))).toEqual([])
})

test('totals come without binary noise, in both currencies', () => {
  // Four pieces: 4 × 1.20 = 4.8 and 4 × 0.77 = 3.08.
  expect(cartTotals([line(1, 3, true), line(2, 1, true)])).toEqual({ cny: 4.8, myr: 3.08 })
})
