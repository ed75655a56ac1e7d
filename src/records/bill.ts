import type { BilledThing, Invoice } from './invoice'
import type { Flag } from './member'
import { decimal, plainNumber, type Decimal } from './money'
import type { ParcelPhoto } from './parcel-services'
import type { PlanType } from './pro-subscription'
import type { Shipment } from './shipment'
import { mayTakeCoupon } from './shipment-rules'

/** What an invoice still asks for, and what it is for. */
export interface Bill {
  amount: number
  invoice: Invoice
  parcel?: BilledParcel | PlanType | null
  shipment?: Shipment | null
  /** Shipments of a shop order that are paid along with it. */
  order_shipments?: Shipment[] | null
  /** It can be paid by a subscription that renews itself. */
  is_recurring?: Flag
  is_shop_order?: Flag
}

/** A parcel with the service that is billed, or a subscription with its name. */
export interface BilledParcel {
  track_no?: string
  parcel_photo?: Pick<ParcelPhoto, 'name'> | null
  name_locale?: string
}

const isA = (type: string) => (invoice: Invoice) => invoice.invoiceable_type === `App\\Models\\${type}`
export const isShopOrder = isA('ShopOrder')
export const isEInvoice = isA('EInvoice')

/** What a courier takes for coming to the sender's door. */
const PICKUP_CHARGE = 5

export const owedFor = ({ amount }: Bill, isPickup: boolean) =>
  plainNumber(decimal(amount) + (isPickup ? PICKUP_CHARGE : 0))

/** What the wallet takes off a bill that it can't pay whole. */
export function walletShare(owed: number, balance: Decimal, { is_recurring }: Bill): number {
  const credit = decimal(balance)
  return !is_recurring && credit > 0 && credit < owed ? credit : 0
}

/** What a shipment's coupon takes off what is owed. Once a part is paid, the rest has no discount of its own. */
export const discountOn = ({ total_discount_with_no_dropoff: discount, total_pay }: Shipment) =>
  decimal(total_pay) > 0 ? 0 : Math.max(decimal(discount), 0)

export const isOrderPaid = ({ paid_at, total_pay, total_price }: BilledThing) =>
  Boolean(paid_at) && decimal(total_pay) <= decimal(total_price)

/** Whether a coupon can be used, or has been. */
export function couponState(shipment: Shipment): 'offered' | 'used' | undefined {
  if (mayTakeCoupon(shipment)) return 'offered'
  return shipment.discount && shipment.discount_id ? 'used' : undefined
}

/**
 * The days of the year on which a plan that is begun today is charged. From the 29th on it's the first of the next
 * month, since not every month has the day.
 */
export function chargeDays(plan: PlanType, today: Date): { day: number; month: number }[] {
  const isLate = today.getDate() > 28
  const day = isLate ? 1 : today.getDate()
  const monthAfter = (months: number) => ((today.getMonth() + months + (isLate ? 1 : 0)) % 12) + 1
  const next = { day, month: monthAfter(0) }
  return plan === 'monthly' || plan === 'yearly' ? [next] : [{ day, month: monthAfter(6) }, next]
}
