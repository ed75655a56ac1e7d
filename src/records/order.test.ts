/*
 * Checks the figures and marks derived from a shop order: its freight's icon, the price of its
 * goods, what is still due, the sums of its lines and whether it has a PDF invoice. A helper fills
 * in the id and number, so each case names only the fields it depends on.
 */
import { expect, test } from 'vitest'
import {
  goodsPrice,
  hasOrderPdf,
  isChargedAtOnce,
  linesSums,
  orderFreight,
  orderSums,
  type ShopOrder,
} from './order'

const order = (fields: Partial<ShopOrder>): ShopOrder => ({ id: 1, order_no: 'A1', ...fields })

// Icon and price vary independently: 3 has a price without an icon, 4 and 5 the reverse. The
// freight may come as text or as a number, with the same result.
test.each([
  ['1', 'fas fa-ship', 'MYR 80.00'],
  ['2', 'fas fa-plane', 'MYR 80.00'],
  ['3', undefined, 'MYR 80.00'],
  [3, undefined, 'MYR 80.00'],
  ['4', 'fas fa-ship', undefined],
  ['5', 'fas fa-plane', undefined],
  [null, undefined, undefined],
])('an order by the freight %j', (shipping_freight, icon, price) => {
  expect(orderFreight(shipping_freight)?.icon).toBe(icon)
  expect(goodsPrice(order({ shipping_freight, currency_code: 'MYR', subtotal_price: '80.00' }))).toBe(price)
})

// Only a zero shipping price together with a known rate gives false.
test.each([
  ['0.00', '1.55', false],
  ['0.00', null, true],
  ['12.00', '1.55', true],
])('with the shipping price %s and the rate %s', (shipping_price, rate, expected) => {
  expect(isChargedAtOnce(order({ shipping_price, rate }))).toBe(expected)
})

test('what is due counts the shipments too', () => {
  const shipments = [
    { id: 1, total_price: '30.00' },
    { id: 2, total_price: '20.00', total_pay: '20.00' },
  ]
  // Freight is 30 + 20 = 50, of which 20 is paid, so 100 + 50 - 20 = 130 is due. A missing payment
  // counts as 0.
  expect(orderSums(order({ total_price: '100.00', total_pay: null, shipments }))).toEqual({
    freight: 50,
    freightPaid: 20,
    due: 130,
  })
})

test('the lines add up without binary noise', () => {
  const lines = [
    { id: 1, quantity: 3, product_price: '1.20', shipping_fee: '6.00' },
    { id: 2, quantity: 2, product_price: null, shipping_fee: '' },
  ]
  // In doubles 3 × 1.2 is 3.5999999999999996, which this exact comparison would refuse. The
  // shipping fee belongs to the whole line: 6, not 3 × 6.
  expect(linesSums(lines)).toEqual({ goods: 3.6, shipping: 6 })
})

// The first two payments lie one second apart, on either side of the cut-off. A later cancellation
// takes the PDF away again.
test.each([
  [{ paid_at: '2025-06-30 23:59:59' }, true],
  [{ paid_at: '2025-07-01 00:00:00' }, false],
  [{ paid_at: null }, false],
  [{ paid_at: '2025-06-30 23:59:59', cancelled_at: '2025-07-02 10:00:00' }, false],
])('an order with %j has a PDF invoice: %s', (fields, expected) => {
  expect(hasOrderPdf(order(fields))).toBe(expected)
})
