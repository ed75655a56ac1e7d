import { decimal, plainNumber, type Decimal } from './money'
import { inspectionFee, type InspectionRule } from './product'

/** Something that is about to be bought. */
export interface CheckoutLine {
  id: number
  shop_name: string
  image?: string | null
  source?: string | null
  name: string
  sku_properties_name?: string | null
  remark?: string | null
  /** In yuan, by the piece. */
  price: Decimal
  quantity: number
}

export interface PackagingOption {
  /** In ringgit, for the whole order. */
  totalCost?: Decimal
}

export interface Checkout {
  carts: CheckoutLine[]
  /** Nobody chooses how these goods travel. */
  all_item_is_not_included?: boolean | 0 | 1
  final_total?: Decimal
  final_total_cny?: Decimal
  /** What the way by air adds. */
  final_air_fee?: Decimal
  exchange_rate?: Decimal
  check_service_rules?: InspectionRule[] | null
  packaging_options?: Record<string, PackagingOption> | []
  credit?: Decimal
  temporarily_closed_methods?: string[]
}

export interface ShopLines {
  shop_name: string
  lines: CheckoutLine[]
}

/** By seller, in the order in which each first appears. */
export function linesByShop(lines: CheckoutLine[]): ShopLines[] {
  const shops = new Map<string, CheckoutLine[]>()
  for (const line of lines) shops.set(line.shop_name, [...(shops.get(line.shop_name) ?? []), line])
  return [...shops].map(([shop_name, own]) => ({ shop_name, lines: own }))
}

/** What the inspection of a line costs, in ringgit. */
export const checkFee = ({ price, quantity }: CheckoutLine, rules?: InspectionRule[] | null) =>
  inspectionFee(rules ?? [], plainNumber(decimal(price) * quantity))

export const freights = [
  { value: 1, key: 'sea', days: [25, 30] },
  { value: 2, key: 'air', days: [7, 15] },
] as const
export type Freight = (typeof freights)[number]

export interface Extras {
  /** Lines whose goods are inspected. */
  checked: number[]
  freight: Freight
  packaging: string[]
}

/** Without packaging, and with it. */
export function checkoutTotals(checkout: Checkout, { checked, freight, packaging }: Extras) {
  const goods = decimal(checkout.final_total)
  const checks = checkout.carts
    .filter(({ id }) => checked.includes(id))
    .reduce((sum, line) => sum + checkFee(line, checkout.check_service_rules), 0)
  const way = freight.key === 'air' ? decimal(checkout.final_air_fee) : 0
  const options = (checkout.packaging_options ?? {}) as Record<string, PackagingOption>
  const boxes = packaging.reduce((sum, key) => sum + decimal(options[key]?.totalCost), 0)
  const total = goods ? plainNumber(goods + way + checks) : 0
  return { checks, total, whole: plainNumber(total + boxes) }
}
