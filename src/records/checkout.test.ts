/*
 * Checks the inspection fee of a line, the sums of a checkout and the grouping by shop. The fee
 * feeds the totals: it is worked out for a ticked line alone, then added to the goods and the
 * freight.
 */
import { expect, test } from 'vitest'
import { checkFee, checkoutTotals, freights, linesByShop, type Checkout, type CheckoutLine } from './checkout'

const line = (id: number, price: string, quantity: number, shop_name = 'Cloud'): CheckoutLine => ({
  ...{ id, price, quantity, shop_name },
  name: '',
})
const [sea, air] = freights

// 50.00 × 2 = 100 still falls under the first limit, 100.01 under the second, and 600 is beyond
// the last, which costs nothing.
test.each([
  ['50.00', 2, 5],
  ['100.01', 1, 10],
  ['300.00', 2, 0],
])('the inspection of goods for CNY %s x %i costs MYR %i', (price, quantity, fee) => {
  const rules: [number, number][] = [
    [100, 5],
    [500, 10],
  ]
  expect(checkFee(line(1, price, quantity), rules)).toBe(fee)
})

test('the total follows the freight and the ticked inspections; packaging comes on top', () => {
  const checkout: Checkout = {
    carts: [line(1, '60', 1), line(2, '10', 1)],
    final_total: '100.00',
    final_air_fee: '12.50',
    check_service_rules: [
      [50, 0],
      [200, 5],
    ],
    packaging_options: { parcel_enforcement: { totalCost: '20.00' }, odd: {} },
  }
  const none = { checked: [], freight: sea, packaging: [] }
  expect(checkoutTotals(checkout, none)).toEqual({ checks: 0, total: 100, whole: 100 })
  const all = { checked: [1, 2], freight: air, packaging: ['parcel_enforcement', 'odd'] }
  expect(checkoutTotals(checkout, all)).toEqual({ checks: 5, total: 117.5, whole: 137.5 })
  // Without a goods total, freight and inspections are left out too.
  expect(checkoutTotals({ ...checkout, final_total: undefined }, all).total).toBe(0)
})

test('sellers stand in the order of their first line', () => {
  const shops = linesByShop([line(1, '1', 1, 'B'), line(2, '1', 1, 'A'), line(3, '1', 1, 'B')])
  expect(shops.map(({ shop_name, lines }) => [shop_name, ...lines.map(({ id }) => id)])).toEqual([
    ['B', 1, 3],
    ['A', 2],
  ])
})
