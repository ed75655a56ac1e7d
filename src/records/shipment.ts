import type { Flag } from './member'
import { decimal, type Decimal } from './money'

/** Parcels on their way to the member. Dates are texts, the year first; each is absent until its event. */
export interface Shipment {
  id: number
  order_no?: string
  status?: ShipmentStatus
  /** The charges are final. */
  is_invoiced?: Flag
  total_price?: Decimal
  total_pay?: Decimal
  created_at?: string | null
  delivered_at?: string | null
  cancelled_at?: string | null
  /** Rows of a list come without it. */
  warehouse?: { name_locale?: string } | null
  ticket?: { id: number; rating?: number | null } | null
  compensation?: { id: number } | null
}

export type ShipmentStatus =
  | 'waiting'
  | 'ready'
  | 'assigned'
  | 'picked'
  | 'packaging'
  | 'packaged'
  | 'dispatched'
  | 'transit'
  | 'in_transit'
  | 'delivered'
  | 'cancelled'
  | 'exception'

const isCancelled = ({ status, cancelled_at }: Shipment) => status === 'cancelled' && Boolean(cancelled_at)

const isSettled = ({ is_invoiced, total_pay, total_price }: Shipment) =>
  Boolean(is_invoiced) && decimal(total_pay) >= decimal(total_price)

/** Nothing is left to be done for it: it can go from the list. */
export const isDeletable = (shipment: Shipment) => isCancelled(shipment) || isSettled(shipment)

/** Whether it can be deleted or cancelled. */
export const showShipmentDeleteButton = (shipment?: Shipment | null) =>
  Boolean(shipment) && (isDeletable(shipment!) || ['waiting', 'ready'].includes(shipment!.status ?? ''))
