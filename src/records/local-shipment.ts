import dayjs from 'dayjs'
import { decimal } from './money'
import type { Shipment, ShipmentAddress } from './shipment'
import { isPayable } from './shipment-rules'

/** What a courier drives from one of the member's addresses to another. */
export interface LocalShipment extends Shipment {
  /** The courier comes for it on this day; without one the member brings it to a station. */
  pickup_at?: string | null
  pickup_address?: ShipmentAddress | null
}

/** What the couriers tell of a parcel that they haven't got yet. */
export const awaitsPickup = 'Waiting for pick up parcel 等待领取包裹'

export function isInTransit({ packages, dispatched_at }: LocalShipment) {
  const news = packages?.[0]?.latest_tracking
  return Boolean(news && news !== awaitsPickup && dispatched_at)
}

/** Where it stands, in a list: a text under "local_shipment.statuses." and its colour. */
export function statusBadge(shipment: LocalShipment) {
  if (shipment.cancelled_at) return { status: 'cancelled', colour: 'red' }
  if (shipment.delivered_at) return { status: 'delivered', colour: 'green' }
  if (isInTransit(shipment)) return { status: 'in_transit', colour: 'green' }
  if (shipment.status === 'packaged') return { status: 'packaged', colour: 'blue' }
  return { status: shipment.status, colour: 'orange' }
}

/** The name of the picture that shows where it stands. */
export function statusPicture(shipment: LocalShipment): string {
  if (shipment.delivered_at) return 'delivered'
  if (isInTransit(shipment)) return 'in_transit'
  if (shipment.status !== 'dispatched') return shipment.status!
  return shipment.pickup_at ? 'pending_pick_up' : 'drop_off'
}

/** What is still owed; below 0 too much was paid. */
export const balanceOf = ({ total_price, total_pay }: LocalShipment) =>
  decimal(total_price) - decimal(total_pay)

export const checkCanPay = (shipment: LocalShipment) => isPayable(shipment) && balanceOf(shipment) > 0

/** A list has room for the part between the first two hyphens. */
export const shortNumber = ({ order_no = '' }: LocalShipment) => order_no.split('-')[1] ?? order_no

export const pickupDay = ({ pickup_at }: LocalShipment) => pickup_at?.slice(0, 10)

/** The days on which a courier can come: from noon on, today is too late. */
export function pickupWindow(now = new Date()) {
  const today = dayjs(now)
  const first = today.format('HH:mm:ss') > '12:00:00' ? today.add(1, 'day') : today
  return { minDate: first.format('YYYY-MM-DD'), maxDate: today.add(7, 'day').format('YYYY-MM-DD') }
}
