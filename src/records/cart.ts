import { decimal, plainNumber, type Decimal } from './money'

/** Something that waits in the cart. */
export interface CartLine {
  id: number
  seller_id: number | string
  product_id: number
  product: { source?: string | null; source_id: string; min_order?: number | null }
  name: string
  image?: string | null
  /** The chosen variant in words. */
  sku_properties_name?: string | null
  /** By the piece: in yuan, and in ringgit. */
  price: Decimal
  real_price: Decimal
  quantity: number
  remark?: string | null
  isChecked?: boolean
}

/** What is bought from one seller. */
export interface StoreGroup {
  seller_id: number | string
  shop_name: string
  items: CartLine[]
}

export const groupBySeller = (stores: Omit<StoreGroup, 'items'>[], lines: CartLine[]): StoreGroup[] =>
  stores.map((store) => ({
    ...store,
    items: lines.filter(({ seller_id }) => seller_id === store.seller_id),
  }))

/** Ticked lines whose product falls short of its least quantity: a seller counts its ticked lines together. */
export function shortLines({ items }: StoreGroup): Set<CartLine> {
  const ticked = items.filter(({ isChecked }) => isChecked)
  const ordered = new Map<number, number>()
  for (const { product_id, quantity } of ticked)
    ordered.set(product_id, (ordered.get(product_id) ?? 0) + quantity)
  return new Set(
    ticked.filter(({ product, product_id }) => (product.min_order ?? 0) > ordered.get(product_id)!),
  )
}

export const cartTotals = (lines: CartLine[]) => ({
  cny: plainNumber(lines.reduce((sum, { price, quantity }) => sum + decimal(price) * quantity, 0)),
  myr: plainNumber(lines.reduce((sum, { real_price, quantity }) => sum + decimal(real_price) * quantity, 0)),
})

export const quantitiesOf = (lines: CartLine[]) =>
  Object.fromEntries(lines.map(({ id, quantity }) => [id, quantity]))

/** A checkout takes so many lines. */
export const mostLines = 30
