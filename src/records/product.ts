import { decimal, plainNumber, twoDecimals, type Decimal } from './money'

/** A product of a Chinese shopping platform, as the shop sells it. */
export interface ShopProduct {
  /** The shop's own number for it. */
  id: number
  item: ProductItem
  is_favourite?: boolean | 0 | 1
  /** It can't be bought through the shop. */
  is_blocked?: boolean | 0 | 1
  /** Yuan for one ringgit. */
  exchange_rate?: Decimal
  min_order?: number | null
  check_service_rules?: InspectionRule[] | null
  cart_quantity?: number
  /** The shop's page about it, and the platform's. */
  mercato_link?: string | null
  product_link?: string | null
}

/** The product as its platform offers it. */
export interface ProductItem {
  source_id: string
  name: string
  images?: string[]
  video?: string | null
  /** HTML, or the pictures that it's made of. */
  description?: string | string[] | null
  props?: Record<string, string> | [] | null
  properties?: Record<string, OptionGroup> | []
  /** Only told apart from an empty one: that of a product without variants. */
  skus?: unknown[]
  data?: { skus?: Record<string, Variant> | [] } | null
  price_range?: PriceTier[] | null
  myr_price?: Decimal
  cny_price?: Decimal
}

export interface OptionGroup {
  name: string
  options: ProductOption[]
}

export interface ProductOption {
  id: string | number
  /** The group's key. */
  option_type: string | number
  option_id: string | number
  name: string
  img?: string | null
}

/** A combination of options that can be bought. */
export interface Variant {
  properties?: string
  ids: Record<string, string | number>
  /** What is in stock. */
  quantity?: number | string | null
  myr_price?: Decimal
  /** In yuan. */
  origin_price?: Decimal
  image?: string | null
}

/** A unit price that holds from a quantity on: `price` in yuan. */
export interface PriceTier {
  startQuantity: number | string
  price: Decimal
  myr_price: Decimal
}

/** Up to an amount in yuan, the inspection costs so many ringgit. */
export type InspectionRule = [limit: Decimal, fee: Decimal]

/** The chosen option of each group. */
export type Choice = Record<string, string | number>
export type Variants = Record<string, Variant>

export const groupsOf = ({ properties }: ProductItem) => Object.entries(properties ?? {})
export const variantsOf = ({ data }: ProductItem) => (data?.skus ?? {}) as Variants
export const hasVariants = ({ skus }: ProductItem) => Boolean(skus?.length)

export const isComplete = (item: ProductItem, choice: Choice) =>
  Object.keys(choice).length === groupsOf(item).length

/** What there is only one of needs no choosing. */
export const onlyOptions = (item: ProductItem): Choice =>
  Object.fromEntries(
    groupsOf(item).flatMap(([, { options }]) =>
      options.length === 1 ? [[options[0]!.option_type, options[0]!.option_id]] : [],
    ),
  )

const pairKey = (group: string | number, option: string | number) => `${group}:${option}`
export const optionKey = ({ option_type, option_id }: ProductOption) => pairKey(option_type, option_id)
export const isChosen = ({ option_type, option_id }: ProductOption, choice: Choice) =>
  String(choice[option_type] ?? '') === String(option_id)

const fits = ({ ids }: Variant, choice: Choice) =>
  Object.entries(choice).every(([group, option]) => String(ids[group]) === String(option))

/** The options that can't be had: those sold out altogether, or together with one of the chosen options. */
export function soldOutOptions(variants: Variants, choice: Choice): Set<string> {
  const views = [undefined, ...Object.entries(choice)].map((only) => ({
    only,
    inStock: new Set<string>(),
    soldOut: new Set<string>(),
  }))
  for (const { ids, quantity } of Object.values(variants)) {
    const options = Object.entries(ids).map((pair) => pairKey(...pair))
    const isInStock = decimal(quantity) !== 0
    for (const { only, inStock, soldOut } of views) {
      if (only && String(ids[only[0]]) !== String(only[1])) continue
      for (const option of options) (isInStock ? inStock : soldOut).add(option)
    }
  }
  return new Set(
    views.flatMap(({ inStock, soldOut }) => [...soldOut].filter((option) => !inStock.has(option))),
  )
}

/** A variant's key names its pairs in any order. */
const normalised = (key: string) => key.split(';').sort().join(';')

/** The variant that a choice means, under the key that the product lists it by. */
export function findVariant(variants: Variants, choice: Choice) {
  const wanted = Object.entries(choice)
    .map(([group, option]) => pairKey(group, option))
    .sort()
    .join(';')
  // What comes in one kind alone may have an empty key.
  const key = Object.keys(variants).find((one) => normalised(one) === wanted)
  return key === undefined ? undefined : { key, variant: variants[key]! }
}

export const fittingVariants = (variants: Variants, choice: Choice) =>
  Object.values(variants).filter((variant) => fits(variant, choice))

/** In both currencies: one figure, or the lowest and the highest. Nothing where nothing can be had. */
export interface ShownPrice {
  myr?: number
  cny?: number
  highest?: { myr: number; cny: number }
}

/** From the cheapest to the dearest of what still fits the choice, by the piece. */
export function priceRange(fitting: Variant[]): ShownPrice {
  if (fitting.length === 0) return {}
  const myr = fitting.map(({ myr_price }) => decimal(myr_price))
  const cny = fitting.map(({ origin_price }) => decimal(origin_price))
  return {
    myr: Math.min(...myr),
    cny: Math.min(...cny),
    highest: { myr: Math.max(...myr), cny: Math.max(...cny) },
  }
}

/** The tier that a quantity reaches. */
function tierFor(tiers: PriceTier[], quantity: number) {
  const reached = tiers.filter(
    ({ startQuantity }) => decimal(startQuantity) > 0 && decimal(startQuantity) <= quantity,
  )
  return reached.reduce<PriceTier | undefined>(
    (best, tier) => (decimal(tier.startQuantity) >= decimal(best?.startQuantity) ? tier : best),
    undefined,
  )
}

const rounded = (amount: number) => Number(plainNumber(amount).toFixed(2))

/** What so many pieces cost: by the tier that they reach, else by the variant, else by the product. */
export function totalPrice(item: ProductItem, variant: Variant | undefined, quantity: number): ShownPrice {
  const tier = tierFor(item.price_range ?? [], quantity)
  const myr = tier?.myr_price ?? (variant ? rounded(decimal(variant.myr_price)) : item.myr_price)
  const cny = tier?.price ?? (variant ? variant.origin_price : item.cny_price)
  return { myr: plainNumber(decimal(myr) * quantity), cny: plainNumber(decimal(cny) * quantity) }
}

/** In ringgit, for an amount in yuan. What lies above every limit is inspected for free. */
export function inspectionFee(rules: InspectionRule[], amount: number): number {
  const rule = rules.find(([limit]) => decimal(limit) >= rounded(amount))
  return rule ? decimal(rule[1]) : 0
}

export interface TierColumn {
  label: string
  tiers: PriceTier[]
}

/** The price table: tiers that follow each other by the piece share a column. */
export function tierColumns(tiers: PriceTier[]): TierColumn[] {
  const sorted = [...tiers].sort((one, other) => decimal(one.startQuantity) - decimal(other.startQuantity))
  const columns: TierColumn[] = []
  let isOpen = false
  for (const [index, tier] of sorted.entries()) {
    const start = decimal(tier.startQuantity)
    const next = sorted[index + 1] && decimal(sorted[index + 1]!.startQuantity)
    const isLastOfColumn = next === undefined || next - start > 1
    if (!isOpen) columns.push({ label: '', tiers: [] })
    const column = columns.at(-1)!
    column.tiers.push(tier)
    column.label = String(start)
    if (index > 0 && next === undefined) column.label = `≥${start}`
    else if (index > 0 && isLastOfColumn) column.label = `${start}-${next! - 1}`
    isOpen = !isLastOfColumn
  }
  return columns
}

/** "20.00", or "20.00 - 35.00" where there is a range. */
export function priceText(lowest?: number, highest?: number) {
  const [low, high] = [twoDecimals(lowest ?? 0), highest === undefined ? '' : twoDecimals(highest)]
  return high && high !== low ? `${low} - ${high}` : low
}
