/*
 * Checks how a product's options, variants and price tiers turn into what a buyer sees and pays.
 * Small stock tables go through the lookups for sold-out options, the matching variant and the
 * price range; tier lists go through the total and the columns of the price table. Quantities,
 * limits and prices mix numbers with text, and some lists are unsorted, since the functions have
 * to cope with both.
 */
import { expect, test } from 'vitest'
import {
  findVariant,
  fittingVariants,
  inspectionFee,
  priceRange,
  soldOutOptions,
  tierColumns,
  totalPrice,
  type Choice,
  type InspectionRule,
  type PriceTier,
  type ProductItem,
  type Variants,
} from './product'

/** Colour (10): 1 red, 2 blue. Size (20): 7 small, 8 large. */
const variant = (colour: number, size: number, quantity: number | string | null, cny = 10) => ({
  ids: { 10: colour, 20: size },
  quantity,
  origin_price: cny,
  myr_price: cny / 1.55,
})
/**
 * The second key names the size first, and the last variant's stock is null, which has to count as
 * none.
 */
const onlyRedSmall: Variants = {
  '10:1;20:7': variant(1, 7, 4),
  '20:8;10:1': variant(1, 8, 0),
  '10:2;20:8': variant(2, 8, null),
}
const partly: Variants = {
  '10:1;20:7': variant(1, 7, 4, 10),
  '10:1;20:8': variant(1, 8, '0', 12),
  '10:2;20:7': variant(2, 7, 3, 14),
  '10:2;20:8': variant(2, 8, 3, 16),
}

// An option is sold out if some view, of all variants or of those with one chosen option, has it
// only without stock. Large in `partly` is in stock in blue, so it drops out only once red is
// chosen.
test.each<[string, Variants, Choice, string[]]>([
  ['sold out in every variant', onlyRedSmall, {}, ['20:8', '10:2']],
  ['nothing is, before a choice', partly, {}, []],
  ['large is, in red', partly, { 10: 1 }, ['20:8']],
  ['red is, in large', partly, { 20: '8' }, ['10:1']],
  ['small is there in both', partly, { 20: 7 }, []],
])('options that are sold out: %s', (_, variants, choice, expected) => {
  expect([...soldOutOptions(variants, choice)].sort()).toEqual([...expected].sort())
})

// Pairs are sorted on both sides before comparing, so "20:8;10:1" matches the wanted "10:1;20:8",
// yet the product's own spelling is returned. A choice that lacks a group matches no key here.
test('a variant is found whatever the order of choosing, and keeps its own key', () => {
  expect(findVariant(onlyRedSmall, { 20: 7, 10: 1 })?.key).toBe('10:1;20:7')
  expect(findVariant(onlyRedSmall, { 10: '1', 20: '8' })?.key).toBe('20:8;10:1')
  expect(findVariant(onlyRedSmall, { 10: 1 })).toBeUndefined()
  expect(findVariant(onlyRedSmall, { 10: 2, 20: 7 })).toBeUndefined()
  expect(findVariant(onlyRedSmall, {})).toBeUndefined()
})

test('the range of prices narrows with the choice', () => {
  expect(priceRange(fittingVariants(partly, {}))).toMatchObject({ cny: 10, highest: { cny: 16 } })
  expect(priceRange(fittingVariants(partly, { 10: 2 }))).toMatchObject({ cny: 14, highest: { cny: 16 } })
  expect(priceRange(fittingVariants(partly, { 10: 3 }))).toEqual({})
})

const tier = (startQuantity: number, price: number): PriceTier => ({
  startQuantity,
  price,
  myr_price: price / 2,
})
const tiers = [tier(10, 9), tier(1, 10), tier(50, 8)]

// A reached tier goes before the variant, and the variant before the product. Nine pieces reach
// only the tier from 1 (9 * 10), ten reach that from 10 (10 * 9). A start of 0 is ignored, so 3 *
// 20 = 60 remains; of two equal starts the later one wins, 3 * 7 = 21.
test.each<[quantity: number, price_range: PriceTier[], withVariant: boolean, cny: number]>([
  [9, tiers, true, 90],
  [10, tiers, true, 90],
  [50, tiers, false, 400],
  [3, [tier(5, 8)], true, 33.3],
  [3, [tier(0, 1)], false, 60],
  [3, [tier(2, 9), tier(2, 7)], false, 21],
  [3, [], true, 33.3],
])('%i pieces by the tiers %j cost what they reach', (quantity, price_range, withVariant, cny) => {
  const item: ProductItem = { source_id: '1', name: '', price_range, cny_price: 20, myr_price: 13 }
  const chosen = { ids: {}, origin_price: '11.1', myr_price: '7.164' }
  expect(totalPrice(item, withVariant ? chosen : undefined, quantity).cny).toBe(cny)
})

// 7.164 becomes 7.16 first, so ten pieces cost 71.6 and not 71.64.
test("a variant's ringgit price is rounded before it's multiplied", () => {
  const item: ProductItem = { source_id: '1', name: '' }
  expect(totalPrice(item, { ids: {}, myr_price: '7.164', origin_price: 11 }, 10).myr).toBe(71.6)
})

/**
 * The first limit that isn't below the amount decides, so the rules have to stand in ascending
 * order. Limits are inclusive: 200 still costs 5.
 */
const rules: InspectionRule[] = [
  [50, 0],
  ['200', '5'],
  [1000, 10],
]
test.each([
  [50, 0],
  [50.01, 5],
  [200, 5],
  [999, 10],
  [1500, 0],
])('the inspection of goods for %d yuan costs MYR %d', (amount, fee) => {
  expect(inspectionFee(rules, amount)).toBe(fee)
})

// Starts 1 and 2 differ by one piece and share a column, which is labelled by its last tier: "2-9"
// up to the next start, 10. The last column is open-ended, unless there is just one tier.
test.each([
  [
    [2, 10, 50],
    ['2', '10-49', '≥50'],
    [1, 1, 1],
  ],
  [
    [10, 1, 2],
    ['2-9', '≥10'],
    [2, 1],
  ],
  [[3], ['3'], [1]],
  [[1, 2], ['≥2'], [2]],
])('tiers from %j on stand in the columns %j', (starts, labels, counts) => {
  const columns = tierColumns(starts.map((start) => tier(start, 1)))
  expect(columns.map(({ label }) => label)).toEqual(labels)
  expect(columns.map((column) => column.tiers.length)).toEqual(counts)
})
