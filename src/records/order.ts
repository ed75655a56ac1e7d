import { isEInvoiced } from './parcel-services'
import { decimal, plainNumber, twoDecimals, type Decimal } from './money'
import type { Parcel } from './parcel'
import type { Shipment, ShipmentAddress } from './shipment'
import { isCashDue, isFullyPaid, isUnpaid, type Tone } from './shipment-rules'

/** What a member has bought in the shop. Dates are texts, the year first; each is absent until its event. */
export interface ShopOrder {
  id: number
  order_no: string
  status?: string
  exception?: string | null
  /** How it travels, and by which terms: "1" to "5". */
  shipping_freight?: string | number | null
  /** Yuan for one ringgit; only where the way to the member is charged with the shipments. */
  rate?: Decimal
  shipping_price?: string | null
  /** Goods with their inspection and packaging. */
  subtotal_price?: string | null
  total_price?: string | null
  total_pay?: string | null
  /** Still due for the order, and for its shipments; below 0 too much was paid. */
  balance?: number
  shipments_balance?: number
  currency_code?: string
  is_paid?: boolean | 0 | 1
  created_at?: string | null
  purchased_at?: string | null
  paid_at?: string | null
  cancelled_at?: string | null
  dispatched_at?: string | null
  invoice?: { id: number } | null
  shipping_address?: ShipmentAddress | null
  shipping_full_address?: string | null
  billing_address?: ShipmentAddress | null
  billing_full_address?: string | null
  package_ids?: string | null
  shipments?: Shipment[] | null
  ticket?: { id: number; rating?: number | null } | null
  compensation?: { id: number } | null
}

/** One of the products of an order. */
export interface OrderLine {
  id: number
  product?: { source?: string | null; source_id: string } | null
  image?: string | null
  name?: string
  sku_properties_name?: string | null
  remark?: string | null
  quantity: number
  /** In yuan, by the piece. */
  product_price?: Decimal
  /** In yuan, for the way inside China. */
  shipping_fee?: Decimal
  /** The inspection that was bought with it; its price is in ringgit. */
  service?: { price?: Decimal } | null
  parcels?: Parcel[]
}

/** As much of it as goes along with its parcel. */
export type BoughtLine = Omit<OrderLine, 'id' | 'parcels' | 'product'> & {
  product?: { source?: string | null } | null
}

const icons: Record<string, string> = {
  new: 'fas fa-clipboard-list',
  unpaid: 'fas fa-dollar-sign',
  cancelled: 'fas fa-ban',
  assigned: 'fas fa-people-carry-box',
  dispatched: 'fas fa-truck-fast',
  purchased: 'fas fa-box',
  completed: 'fas fa-circle-check',
}

const tones: Record<string, Tone> = {
  cancelled: 'grey',
  waiting: 'yellow',
  unpaid: 'yellow',
  dispatched: 'green',
  delivered: 'green',
  completed: 'green',
  exception: 'red',
}

export const orderLook = (status = '') => ({ icon: icons[status], tone: tones[status] ?? 'blue' })

type Freight = ShopOrder['shipping_freight']

interface FreightKind {
  icon?: string
  /** The keys of its names, as the goods' packing and as a way to travel. */
  packing?: string
  way?: string
}
const sea = { icon: 'fas fa-ship', packing: 'mercato_order.free_shipping', way: 'shop.shipping_freight.sea' }
const air = { icon: 'fas fa-plane', packing: 'mercato_order.air', way: 'shop.shipping_freight.air' }
const freights: Record<string, FreightKind> = { 1: sea, 2: air, 3: {}, 4: sea, 5: air }

/** Has no names for the shop's own line, which is called `ownLine` in every language. */
export const orderFreight = (freight: Freight): FreightKind | undefined => freights[freight ?? '']
export const ownLine = 'Velocira'

export const orderFreightIcon = (freight?: Freight) => orderFreight(freight)?.icon

/** With the others the goods are paid elsewhere. */
const isGoodsPriceShown = ({ shipping_freight }: ShopOrder) =>
  ['1', '2', '3'].includes(String(shipping_freight))

export const goodsPrice = (order: ShopOrder) =>
  isGoodsPriceShown(order) ? `${order.currency_code} ${order.subtotal_price ?? '0.00'}` : undefined

/** What the goods cost, with their way inside China; nothing where the order has its sums elsewhere. */
export function goodsAmount(order: ShopOrder) {
  const { currency_code, shipping_price } = order
  const goods = goodsPrice(order)
  return !goods || decimal(shipping_price) === 0 ? goods : `${goods} + ${currency_code} ${shipping_price}`
}

export const isOrderUnpaid = ({ total_price, paid_at, status }: ShopOrder) =>
  Boolean(total_price) && !paid_at && status !== 'cancelled'

export const isOrderSettled = ({ total_price, total_pay }: ShopOrder) =>
  decimal(total_price) === decimal(total_pay)

/** What an order's shipments cost together, and how far they are paid. */
export function freightOf({ shipments }: ShopOrder) {
  if (!shipments?.length) return undefined
  return {
    total: twoDecimals(shipments.reduce((sum, { total_price }) => sum + decimal(total_price), 0)),
    isCashDue: shipments.some(isCashDue),
    isUnpaid: shipments.some(isUnpaid),
    isPaid: shipments.some(isFullyPaid),
  }
}

/** The way to the member was charged with the order itself. */
export const isChargedAtOnce = ({ shipping_price, rate }: ShopOrder) =>
  decimal(shipping_price) !== 0 || !decimal(rate)

const sumOf = (amounts: (Decimal | undefined)[]) =>
  plainNumber(amounts.reduce<number>((sum, amount) => sum + decimal(amount), 0))

/** What the order's shipments cost, what was paid for them, and what is due for all together. */
export function orderSums({ shipments, total_price, total_pay }: ShopOrder) {
  const freight = sumOf((shipments ?? []).map((shipment) => shipment.total_price))
  const freightPaid = sumOf((shipments ?? []).map((shipment) => shipment.total_pay))
  const due = plainNumber(decimal(total_price) + freight - decimal(total_pay) - freightPaid)
  return { freight, freightPaid, due }
}

/** What an order's lines cost, and their way inside China, in yuan. */
export const linesSums = (lines: OrderLine[]) => ({
  goods: sumOf(lines.map(({ product_price, quantity }) => decimal(product_price) * quantity)),
  shipping: sumOf(lines.map(({ shipping_fee }) => shipping_fee)),
})

export const servicesSum = (services?: { price?: Decimal }[] | null) =>
  sumOf((services ?? []).map(({ price }) => price))

export const isOrderCancellable = ({ cancelled_at, paid_at }: ShopOrder) => !cancelled_at && !paid_at

export const hasOrderPdf = (order: ShopOrder) =>
  !order.cancelled_at && Boolean(order.paid_at) && !isEInvoiced(order)

const badges: Record<string, [text: string, tone: Tone, isTicked?: true]> = {
  new: ['mercato_order_details.product.statuses.waiting_buy', 'blue'],
  unpaid: ['mercato_order_details.product.statuses.unpaid', 'grey'],
  assigned: ['shop.statuses.purchased', 'green', true],
  purchased: ['mercato_order_details.product.statuses.waiting', 'blue'],
  dispatched: ['shop.statuses.purchased', 'blue', true],
  completed: ['shop.statuses.purchased', 'blue', true],
}

/** How far the buying of a line is, by the order's status. */
export function lineBadge(status?: string) {
  const [text, tone, isTicked = false] = badges[status ?? ''] ?? []
  return text && tone ? { text, tone, isTicked } : undefined
}
