import type { Flag } from './member'
import { decimal, type Decimal } from './money'
import type { BoughtLine } from './order'
import { isMarketplaceOrderNumber, isRefusedOrderNumber } from './parcel-number'
import {
  isCheckingUnfinished,
  isVacuumUnfinished,
  isWoodUnfinished,
  type ParcelPhoto,
  type ParcelVacuumService,
  type ParcelWood,
} from './parcel-services'
import { hasUnpaidStorage } from './parcel-storage'

/** A parcel on its way through the warehouse. Dates are texts, the year first. */
export interface Parcel {
  id: number
  /** The courier's number in China; a sub-parcel's begins with its main parcel's. */
  track_no: string
  track_no_length?: number
  /** The number has the form of a marketplace order number. */
  track_no_regex?: Flag
  status?: ParcelStatus
  /** Empty while the parcel is still to be claimed. */
  member_id?: number | string | null
  courier_id?: number | null
  courier_code?: string | null
  courier_name_locale?: string | null
  item_id?: number | null
  item_name_en?: string | null
  item_name_zh?: string | null
  item_name_locale?: string | null
  is_sensitive?: Flag
  /** Declared value in yuan. */
  price?: Decimal
  quantity?: number | null
  remark?: string | null
  freight?: string | null
  added_at?: string | null
  received_at?: string | null
  /** The day of receipt, ready to be shown. */
  received_date?: string | null
  destroyed_at?: string | null
  /** The shelf in the warehouse; "X" until the parcel has one. */
  location?: string | null
  /** Days in storage. */
  duration?: number | null
  /** Set once the free storage is over. */
  expired_at?: string | null
  expired_parcel?: ExpiredParcel | null
  /** Measures are those of one piece; `stock` says how many pieces came. */
  weight_in_kg?: Decimal
  volumetric?: Decimal
  cubic_meter?: Decimal
  size_length?: Decimal
  size_width?: Decimal
  size_height?: Decimal
  /** Only direct delivery goes by this one. */
  weight?: Decimal
  stock?: number | null
  stock_unit?: 'pcs' | 'pack' | 'box' | 'carton' | '' | null
  stock_text?: string | null
  /** Its pieces are told as a text. */
  is_logistics?: Flag
  stock_pallet?: number | null
  plane_direct_delivery_price?: Decimal
  ship_direct_delivery_price?: Decimal
  /** Cash on delivery in yuan, to be settled before the parcel can move. */
  request_pay_amount?: Decimal
  parcel_image?: string | null
  parcel_image_thumb?: string | null
  parcel_ai_identify?: ParcelAiIdentify | null
  products?: ParcelProduct[] | null
  trades?: ParcelTrade[] | null
  shop_order_id?: number | null
  services?: { service_id: number; processed_at?: string | null }[] | null
  parcel_photo?: ParcelPhoto | null
  parcel_wood?: ParcelWood | null
  parcel_vacuum_service?: ParcelVacuumService | null
  /** The premium in ringgit while the parcel is insured. */
  return_shipping_insurance?: Decimal
  childs?: Parcel[] | null
  parent_id?: number | null
  parent?: Parcel | null
  shipment_id?: number | null
  shipment?: { id: number; order_no?: string } | null
  ticket?: { id: number; rating?: number | null } | null
  compensation?: { id: number } | null
}

export type ParcelStatus =
  'waiting' | 'received' | 'dispatched' | 'expired' | 'destroyed' | 'abandoned' | 'ordered' | 'no_order'

/** A line of the marketplace order that the parcel carries. */
export interface ParcelProduct {
  image?: string | null
  name: string
  price?: Decimal
  quantity?: number
  website?: string | null
}

/** Not every order tells its prices. */
export const hasPrice = ({ price }: ParcelProduct) => Boolean(price) || price === 0

/** An online-shop order delivered in the parcel. */
export interface ParcelTrade {
  products?: BoughtLine[] | null
}

/** What the warehouse's automatic identification saw. */
export interface ParcelAiIdentify {
  image?: string | null
}

/** The charge for storage beyond the free days. */
export interface ExpiredParcel {
  paid_at?: string | null
}

export const isToBeClaimed = (parcel: Parcel) => !parcel.member_id

/** It lies in the warehouse and waits for its member. */
export const isPendingClaim = (parcel: Parcel) => isToBeClaimed(parcel) && Boolean(parcel.received_at)

/** The counts of the parcel list, each also a filter of it. */
export type ParcelCount = 'to_be_claimed' | 'to_be_received' | 'received'

export function countOf(parcel: Parcel): ParcelCount | undefined {
  if (isToBeClaimed(parcel) && !parcel.destroyed_at) return 'to_be_claimed'
  if (parcel.status === 'waiting') return 'to_be_received'
  return parcel.status === 'received' ? 'received' : undefined
}

export const isCashOnDeliveryUnpaid = (parcel: Parcel) => decimal(parcel.request_pay_amount) !== 0

export type Measure = 'weight_in_kg' | 'volumetric' | 'cubic_meter'

/** Of all its pieces, as reckoned: `plainNumber` or `twoDecimals` makes it fit to be shown. */
export const parcelTotal = (parcel: Parcel, measure: Measure) =>
  decimal(parcel[measure]) * (parcel.stock || 1)

export const disabledSubmitShipment = (parcel: Parcel) =>
  hasUnpaidStorage(parcel) ||
  isToBeClaimed(parcel) ||
  isWoodUnfinished(parcel) ||
  isCheckingUnfinished(parcel) ||
  isVacuumUnfinished(parcel) ||
  isRefusedOrderNumber(parcel) ||
  isCashOnDeliveryUnpaid(parcel)

export const disabledDirectDelivery = disabledSubmitShipment

/** Why a parcel can't be edited, as a code of `swal.text`. */
export function editRefusal(parcel: Parcel) {
  if (isToBeClaimed(parcel)) return 'assign_member'
  return isMarketplaceOrderNumber(parcel) ? 'invalid_track_no' : undefined
}

export const showEditButton = (parcel: Parcel) => !editRefusal(parcel)

export const showDeleteButton = (parcel?: Parcel | null) =>
  !parcel ||
  !(
    hasUnpaidStorage(parcel) ||
    isCheckingUnfinished(parcel) ||
    isCashOnDeliveryUnpaid(parcel) ||
    isWoodUnfinished(parcel)
  )

/** Why a parcel can't be deleted, as a code of `swal.text`. Unpaid storage alone is left to the service. */
export function deleteRefusal(parcel: Parcel) {
  if (showDeleteButton(parcel)) return undefined
  if (parcel.shipment_id) return 'some_in_shipment'
  if (isCashOnDeliveryUnpaid(parcel)) return 'had_request_pay'
  if (isWoodUnfinished(parcel)) return 'parcel_wood_processing'
  if (isToBeClaimed(parcel)) return 'some_not_exist'
  return isCheckingUnfinished(parcel) ? 'check_service_processing' : undefined
}
