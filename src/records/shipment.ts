import type { ShipmentCourier } from './courier'
import type { Flag } from './member'
import { decimal, type Decimal } from './money'
import type { Parcel } from './parcel'

/** Parcels on their way to the member. Dates are texts, the year first; each is absent until its event. */
export interface Shipment {
  id: number
  order_no?: string
  /** 5 is the local one: a shipment from there is a local shipment. */
  warehouse_id?: number
  /** Rows of a list come without it. */
  warehouse?: { name?: string; name_locale?: string } | null
  courier_id?: number | null
  courier?: ShipmentCourier | null
  status?: ShipmentStatus
  exception?: 'lost' | 'reject' | 'destroy' | null
  remark?: string | null
  delivery_time?: 'mon_fri' | 'mon_sat' | null
  /** Collected by the member. */
  pickup_id?: number | null
  is_collection?: Flag
  shop_order_id?: number | null
  shipping_address?: ShipmentAddress | null
  billing_address?: ShipmentAddress | null
  is_allow_edit_billing_address?: Flag

  parcels?: Parcel[] | null
  goods?: Good[] | null
  packages?: Package[] | null
  /** The packages' numbers, joined by commas. */
  package_ids?: string | null
  /** "KG", or the unit of volume that is charged. */
  calculation_unit?: string
  packaging_attachments?: string[] | null
  tracking_images?: TrackingImage[] | null
  is_video?: Flag

  currency_code?: string
  /** The charges are final. */
  is_invoiced?: Flag
  invoice?: { id: number; invoiceable_id?: number } | null
  subtotal?: Decimal
  service_price?: Decimal
  addon_price?: Decimal
  total_discount?: Decimal
  total_discount_with_no_dropoff?: Decimal
  total_dropoff_discount?: Decimal
  total_tax?: Decimal
  total_price?: Decimal
  total_pay?: Decimal
  /** Still owed; below 0 too much was paid. */
  balance?: number
  is_paid?: Flag
  /** Paid to the courier, never in the app. */
  is_cod?: Flag
  is_autopay?: Flag
  /** False while it is held, say for a new waybill. */
  is_continued?: Flag
  is_apply_reprint?: Flag
  is_mix?: Flag
  is_mixsea?: Flag
  is_donation?: Flag
  discount_id?: number | null
  discount?: { code?: string | null; name?: string } | null
  services?: ChargedService[] | null
  parcel_services?: ChargedService[] | null
  addons?: Addon[] | null
  debit_notes?: DebitNote[] | null
  einvoice?: {
    id: number
    status?: string
    invoice_no?: string | null
    submitted_at?: string | null
    generate_date?: string | null
  } | null
  buyer?: {
    id: number
    name?: string
    tin_number?: string
    id_number?: string
    full_address?: string
    phone?: string
  } | null

  review?: {
    id: number
    review?: string
    rating?: number
    images?: { url: string }[] | null
    created_at?: string
  } | null
  ticket?: { id: number; rating?: number | null } | null
  compensation?: { id: number } | null

  created_at?: string | null
  assigned_at?: string | null
  picked_at?: string | null
  packaged_at?: string | null
  dispatched_at?: string | null
  delivered_at?: string | null
  paid_at?: string | null
  cancelled_at?: string | null
}

export type ShipmentStatus =
  | 'pending'
  | 'generating'
  | 'emailed'
  | 'waiting_pickup'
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

/** An address as it stood when the shipment was made. */
export interface ShipmentAddress {
  id: number
  company?: string | null
  name: string
  phone?: string | null
  phone_no?: string | null
  address?: string | null
  address_1?: string | null
  address_2?: string | null
  postal_code?: string | null
  city?: string | null
  province?: string | null
  country?: string | null
  delivery_mode?: string | null
}

/** Something bought that lies in one of the parcels; its price is in yuan. */
export interface Good {
  id: number
  image?: string | null
  name?: string
  price?: Decimal
}

/** What leaves the warehouse under one tracking number. */
export interface Package {
  id: number
  track_no: string
  /** The one before it got another label. */
  previous_track_no?: string | null
  charged_weight?: Decimal
  total_price?: Decimal
  weight?: Decimal
  volumetric?: Decimal
  latest_tracking?: string | null
  latest_tracked_at?: string | null
  /** Its boxes; a row can stand for several alike. */
  parcels?: { weight?: Decimal; volume?: string | null; volumetric?: Decimal; quantity?: number }[] | null
}

export interface TrackingImage {
  image: string
  tracking_name_en?: string
  tracking_name_zh?: string
  cage_location?: string | null
  track_no?: string
}

export interface ChargedService {
  service_id?: number
  name: string
  service_img?: string | null
  service_desc?: string | null
  unit?: number | null
  price?: Decimal
}

export interface Addon {
  addon_id: number
  name: string
  price?: Decimal
}

/** A bill that was raised after the invoice. */
export interface DebitNote {
  total_price?: Decimal
  status?: string
  pay_id: number
}

const isCancelled = ({ status, cancelled_at }: Shipment) => status === 'cancelled' && Boolean(cancelled_at)

const isSettled = ({ is_invoiced, total_pay, total_price }: Shipment) =>
  Boolean(is_invoiced) && decimal(total_pay) >= decimal(total_price)

/** Nothing is left to be done for it: it can go from the list. */
export const isDeletable = (shipment: Shipment) => isCancelled(shipment) || isSettled(shipment)

/** Whether it can be deleted or cancelled. */
export const showShipmentDeleteButton = (shipment?: Shipment | null) =>
  Boolean(shipment) && (isDeletable(shipment!) || ['waiting', 'ready'].includes(shipment!.status ?? ''))
