/*
 * Checks what is done with imported orders, from grouping them by month to splitting a month's
 * spending among parcel categories, and the exchange with the marketplace page: which addresses
 * count as its own, which messages are accepted and how an answer is written into a script.
 */
import { expect, test } from 'vitest'
import {
  isMarketplace,
  monthGroups,
  monthShares,
  readMessage,
  scriptLiteral,
  type ImportedOrder,
  type OrderTracking,
} from './taobao'

/**
 * The cast lets a case leave out an item's price or quantity.
 */
const order = (
  order_id: number,
  order_at: string,
  items: object[],
  track_nos?: OrderTracking[],
): ImportedOrder => ({ order_id, order_at, data: { items: items as never }, track_nos })

// January adds up to 12.50 × 2 + 3 + 0.1 × 3 = 28.3: a missing quantity counts as one and a
// missing price as nothing. Order 3 joins the first group although a December order stands
// between.
test('months stand as they first appear, with what was spent', () => {
  const groups = monthGroups([
    order(1, '2026-01-31 10:00:00', [
      { name: 'Lamp', price: '12.50', quantity: 2 },
      { name: 'Pen', price: 3 },
    ]),
    order(2, '2025-12-30 10:00:00', [{ name: 'Gift' }]),
    order(3, '2026-01-02 10:00:00', [{ name: 'Cup', price: 0.1, quantity: 3 }]),
  ])
  expect(groups.map(({ month, total_price, orders }) => [month, total_price, orders.length])).toEqual([
    ['2026-01', 28.3, 2],
    ['2025-12', 0, 1],
  ])
})

const categories = [
  { id: 1, name: 'Shoes' },
  { id: 2, name: 'Bags' },
]
const boots = { name: 'Boots', price: 10, quantity: 3 }
const purse = { name: 'Purse', price: '5.50' }
/**
 * Without names the product list is empty, which stands for a parcel whose contents aren't told.
 */
const parcel = (parcel_category: number | null, ...names: string[]) => ({
  track_no: 'SF1',
  parcel: 7,
  parcel_category,
  product: names.map((name) => ({ name })),
})

// Boots cost 30 and the purse 5.50, so the shares of each case add up to 35.5. In the case where
// each item counts once, the parcel naming Boots gets them although the parcel without products
// comes first, and that one takes only the remaining 5.5.
test.each<[string, OrderTracking[] | undefined, Record<string, number>]>([
  ['a parcel without products takes all', [parcel(1)], { Shoes: 35.5 }],
  ['one with products only what they name', [parcel(1, 'Boots')], { Shoes: 30, 其他: 5.5 }],
  ['each item counts once', [parcel(2), parcel(1, 'Boots')], { Shoes: 30, Bags: 5.5 }],
  ['an unknown category is no category', [parcel(99)], { 其他: 35.5 }],
  ['nor is none', [parcel(null, 'Boots')], { 其他: 35.5 }],
  ['no parcel yet', [{ track_no: 'SF1' }], { 其他: 35.5 }],
  ['no number yet', undefined, { 其他: 35.5 }],
])('%s', (_case, track_nos, shares) => {
  // Comparing as an object leaves the order of the shares unchecked; the colour test below covers
  // it.
  const found = monthShares({ orders: [order(1, '2026-01-01', [boots, purse], track_nos)] }, categories)
  expect(Object.fromEntries(found.map(({ label, amount }) => [label, amount]))).toEqual(shares)
})

// The order without a parcel comes first, yet its share must end up last and grey.
test('the last share is grey, the others take turns', () => {
  const orders = [
    order(1, '2026-01-01', [purse]),
    order(2, '2026-01-01', [boots], [parcel(1)]),
    order(3, '2026-01-01', [purse], [parcel(2)]),
  ]
  expect(monthShares({ orders }, categories).map(({ label, colour }) => [label, colour])).toEqual([
    ['Shoes', '#008FFB'],
    ['Bags', '#00E396'],
    ['其他', '#A9A9A9'],
  ])
})

/**
 * The desk address matches with a query added, but another path on the same host doesn't.
 * Marketplace hosts need https and a real domain boundary before the name.
 */
const desk = 'http://127.0.0.1:5173/api/-/marketplace'
test.each([
  ['https://main.m.taobao.com/olist/index.html', true],
  ['https://buyertrade.tmall.com/x', true],
  ['http://main.m.taobao.com/olist', false],
  ['https://taobao.com.evil.example/', false],
  ['https://eviltaobao.com/', false],
  [`${desk}?page=2`, true],
  ['http://127.0.0.1:5173/other', false],
  ['', false],
])('%s is the marketplace’s own: %s', (address, isOwn) => expect(isMarketplace(address, desk)).toBe(isOwn))

// A known type isn't enough: without its field, or with a text where an object belongs, the
// message is dropped like an unknown one. Surplus fields such as `more` are left out of the
// result.
test('only what is known counts, with its fields', () => {
  const heard = [
    { type: 'close', more: 1 },
    { type: 'taobao_orders', oids: ['1'] },
    { type: 'add_parcel', order: { order_id: '1' } },
    { type: 'taobao_orders' },
    { type: 'add_parcel', order: 'all' },
    { type: 'pay' },
    'close',
    null,
  ]
  expect(heard.map(readMessage)).toEqual([
    { type: 'close' },
    { type: 'taobao_orders', oids: ['1'] },
    { type: 'add_parcel', order: { order_id: '1' } },
    ...Array(5).fill(undefined),
  ])
})

// An HTML parser ends a script at its closing tag even inside a string, so no "<" may remain. The
// escapes must still be valid JSON that parses back to the same answer.
test('an answer can’t end the script that it stands in', () => {
  const answer = { 1: '</script>\u2028\u2029"\'' }
  const literal = scriptLiteral(answer)
  expect(literal).not.toMatch(/[<\u2028\u2029]/)
  expect(JSON.parse(literal)).toEqual(answer)
  // JSON.stringify gives undefined, not a text, for undefined, so this case needs its own result.
  expect(scriptLiteral(undefined)).toBe('null')
})
