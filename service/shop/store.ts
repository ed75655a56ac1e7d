/*
 * Keeps each member's cart, favourites, history and orders in memory, and works out what a cart
 * line costs. The checkout and the other calls reach these lists through `shopOf` and count on
 * getting the same `Shop` again for a member. Some members start with seeded lists, the others
 * with empty ones.
 */
import type { Context } from 'hono'
import { isDemo } from '../demo'
import { daysAgo } from '../parcels/days'
import { type KnownMember, perMember } from '../state'
import {
  brief,
  type Language,
  type Offer,
  offerAt,
  productId,
  toRinggit,
  variantsOf,
  variantWords,
} from './catalogue'
import { type KeptOrder, seedOrders } from './order-seed'

/** Something that a member wants to buy. */
export interface CartLine extends Offer {
  /**
   * Unique among cart lines, favourites and history entries, which share one counter.
   */
  id: number
  /** The variant's key. */
  sku: string | null
  quantity: number
  remark: string | null
  /** Put there only to be bought at once. */
  isPurchase?: boolean
}

export interface Kept extends Offer {
  id: number
  /** When it was looked at. */
  seen_at: string
}

let lastId = 882_000
export const nextId = () => ++lastId

/**
 * Picks the nth variant that is in stock, or null if there are fewer. `seedCart` passes the line's
 * position, so its lines differ in variant.
 */
const variantOf = (offer: Offer, nth: number) =>
  Object.entries(variantsOf(brief(offer, 0))).filter(([, { quantity }]) => quantity)[nth]?.[0] ?? null

function seedCart(): CartLine[] {
  const lines: [Offer, quantity: number, remark?: string][] = [
    [offerAt('taobao', 0), 1],
    [offerAt('taobao', 5), 2, 'Please pack it in a box.'],
    [offerAt('1688', 13), 1],
    [offerAt('1688', 18), 3],
    [offerAt('PDD', 14), 1],
    [offerAt('tmall', 1), 1],
  ]
  return lines.map(([offer, quantity, remark = null], nth) => ({
    ...offer,
    id: nextId(),
    sku: variantOf(offer, nth),
    quantity,
    remark,
  }))
}

const kept = (offer: Offer, days = 0): Kept => ({ ...offer, id: nextId(), seen_at: daysAgo(days) })

/**
 * 34 favourites fill three pages of 15, the last with four.
 */
const seedFavourites = () =>
  Array.from({ length: 34 }, (_, nth) =>
    kept(offerAt((['taobao', 'tmall', '1688', 'PDD'] as const)[nth % 4]!, nth * 5 + 2)),
  )

/** Twelve days on which the member looked around. */
const seedHistory = () =>
  Array.from({ length: 40 }, (_, nth) =>
    kept(
      offerAt((['taobao', 'PDD', 'tmall'] as const)[nth % 3]!, nth * 7 + 1),
      Math.floor((nth * 12) / 40) * 2,
    ),
  )

/** What the shop keeps for a member. */
class Shop {
  cart: CartLine[]
  favourites: Kept[]
  history: Kept[]
  orders: KeptOrder[]

  constructor(member: KnownMember) {
    const hasShopped = isDemo(member)
    this.cart = hasShopped ? seedCart() : []
    this.favourites = hasShopped ? seedFavourites() : []
    // 40 entries fall on every second day, from today back to 22 days ago, newest first.
    this.history = hasShopped ? seedHistory() : []
    this.orders = hasShopped ? seedOrders(member) : []
  }

  look(offer: Offer) {
    // A product looked at again moves to the front under a new id instead of appearing twice.
    this.history = [kept(offer), ...this.history.filter(({ source_id }) => source_id !== offer.source_id)]
  }

  /** Some calls name a product by its platform's number alone: it was looked at before. */
  findOffer(source_id: string): Offer | undefined {
    // The history is searched first, so its platform wins if the cart has the same number from
    // another.
    const found = [...this.history, ...this.cart].find((one) => one.source_id === source_id)
    return found && { source: found.source, source_id }
  }

  /**
   * Lines come in the cart's order, not that of the ids, and they are the cart's own objects: a
   * change to one changes the cart. Anything but an array finds nothing.
   */
  findLines = (ids: unknown) => {
    const wanted = Array.isArray(ids) ? ids.map(Number) : []
    return this.cart.filter(({ id }) => wanted.includes(id))
  }
}

export const shopOf = perMember((member) => new Shop(member))

export const languageOf = (c: Context): Language => (c.req.header('Language') === 'zh' ? 1 : 0)

/** The unit price that a quantity has, in yuan. */
export function unitPrice(line: Pick<CartLine, keyof Offer | 'sku' | 'quantity'>) {
  const about = brief(line, 0)
  // Only 1688 has steps by quantity: at 20 yuan, 9 pieces cost 20 each, 10 cost 18.40 and 50 cost
  // 17. Even the factor 1 counts as set, so for 1688 the variant's own price is never used.
  const wholesale =
    about.source === '1688' ? (line.quantity >= 50 ? 0.85 : line.quantity >= 10 ? 0.92 : 1) : undefined
  if (wholesale) return Number((about.price * wholesale).toFixed(2))
  // Without a variant, or with one that has no price, the product's price applies.
  return Number((line.sku && variantsOf(about)[line.sku]?.origin_price) || about.price)
}

/** A cart line as the app gets it. */
export function describeLine(line: CartLine, language: Language) {
  const about = brief(line, language)
  const { source, source_id } = line
  // In yuan; the answer gives it as `price` and, converted to ringgit, as `real_price`.
  const price = unitPrice(line)
  return {
    id: line.id,
    seller_id: about.seller_id,
    product_id: productId(line),
    product: { source, source_id, min_order: about.min_order },
    name: about.name,
    image: about.image,
    sku_properties_name: variantWords(about, line.sku, language),
    price: price.toFixed(2),
    real_price: toRinggit(price).toFixed(2),
    quantity: line.quantity,
    remark: line.remark,
  }
}

export function groupBy<Row>(rows: Row[], keyOf: (row: Row) => string): Record<string, Row[]> {
  const groups: Record<string, Row[]> = {}
  // Rows keep their order within a group, and a group is made when its first row turns up.
  for (const row of rows) (groups[keyOf(row)] ??= []).push(row)
  return groups
}
