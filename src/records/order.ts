import { decimal, twoDecimals } from './money'
import type { Shipment } from './shipment'
import { isCashDue, isFullyPaid, isUnpaid, type Tone } from './shipment-rules'

/** The shop order whose goods a shipment carries. */
export interface ShopOrder {
  id: number
  order_no: string
  status?: string
  /** How it travels, and by which terms: "1" to "5". */
  shipping_freight?: string | null
  shipping_price?: string | null
  subtotal_price?: string | null
  total_price?: string | null
  total_pay?: string | null
  currency_code?: string
  paid_at?: string | null
  dispatched_at?: string | null
  package_ids?: string | null
  shipments?: Shipment[] | null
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

export function orderFreightIcon(freight?: string | null) {
  if (freight === '2' || freight === '5') return 'fas fa-plane'
  return freight === '1' || freight === '4' ? 'fas fa-ship' : undefined
}

/** What the goods cost, with their way inside China; nothing where the order has its sums elsewhere. */
export function goodsAmount({ shipping_freight, currency_code, subtotal_price, shipping_price }: ShopOrder) {
  if (!['1', '2', '3'].includes(shipping_freight ?? '')) return undefined
  const goods = `${currency_code} ${subtotal_price ?? '0.00'}`
  return decimal(shipping_price) === 0 ? goods : `${goods} + ${currency_code} ${shipping_price}`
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
