import type { Flag } from './member'
import { decimal, plainNumber, twoDecimals, type Decimal } from './money'
import type { Parcel } from './parcel'
import { isRefusedOrderNumber } from './parcel-number'

/** The checking service: photos or a video of the goods, paid before they are made. */
export interface ParcelPhoto {
  id: number
  template_id?: number
  name?: string
  status?: 'pending' | 'paid' | 'complete'
  is_paid?: Flag
  total_price?: Decimal
  total_pay?: Decimal
  currency_code?: string
  is_photo?: Flag
  photo_quantity?: number
  is_video?: number
  attachments?: { photo?: string[]; video?: string[] } | null
  processed_at?: string | null
  complete_at?: string | null
  cancelled_at?: string | null
  paid_at?: string | null
  invoice?: { id: number } | null
}

/** The wooden frame, paid once it is built. */
export interface ParcelWood {
  id: number
  status?: 'processing' | 'unpaid' | 'paid' | 'refund'
  processed_at?: string | null
  paid_at?: string | null
  total_price?: Decimal
  currency_code?: string
  attachments?: { pathname: string }[] | null
  invoice?: { id: number } | null
}

/** The vacuum packing, priced and paid once it is done. */
export interface ParcelVacuumService {
  id: number
  status?: 'pending' | 'unpaid' | 'paid'
  /** "small", "medium" or "large", in any letter case. */
  size?: string | null
  quantity?: number | null
  total_price?: Decimal
  attachment?: string | null
  /** The size before and after packing, each "length x width x height". */
  remark?: { size?: string[] | null } | null
  invoice_id?: number | null
  paid_at?: string | null
}

export type ServiceState = 'done' | 'in_progress' | 'unpaid'

export function checkingState(photo: ParcelPhoto): ServiceState {
  if (!photo.is_paid) return 'unpaid'
  return photo.status === 'complete' ? 'done' : 'in_progress'
}

export function woodState(wood: ParcelWood): ServiceState {
  if (!wood.processed_at) return 'in_progress'
  return wood.paid_at ? 'done' : 'unpaid'
}

export function vacuumState(vacuum: ParcelVacuumService): ServiceState {
  if (!decimal(vacuum.total_price)) return 'in_progress'
  return vacuum.status === 'paid' ? 'done' : 'unpaid'
}

// An unfinished service holds its parcel back.

export const isCheckingUnfinished = ({ parcel_photo: photo }: Parcel) =>
  photo ? !photo.complete_at || !photo.is_paid : false

export const isWoodUnfinished = ({ parcel_wood: wood }: Parcel) => (wood ? woodState(wood) !== 'done' : false)

export const isVacuumUnfinished = ({ parcel_vacuum_service: vacuum }: Parcel) =>
  vacuum ? vacuum.status !== 'paid' : false

/** Offered where the unfinished checking service is the reason of a refusal. */
export const mayCancelChecking = ({ parcel_photo: photo }: Parcel) => (photo ? !photo.is_paid : false)

/** Payments since July 2025 have e-invoices. */
export const isEInvoiced = (service?: { paid_at?: string | null } | null) =>
  (service?.paid_at ?? '') >= '2025-07-01'

export const isInsured = (parcel?: Parcel) => decimal(parcel?.return_shipping_insurance) > 0

/** What the return-shipping insurance goes by, in a parcel or in its form. */
interface Goods {
  item_id?: number | '' | null
  price?: Decimal
}

export const isInsurable = ({ item_id }: Goods) => [1, 2, 3, 6].includes(Number(item_id))

/** A typed "0" is a price, a missing one isn't. */
export const isInsuranceOffered = (goods: Goods) => isInsurable(goods) && Boolean(goods.price)

/** In ringgit: a tenth of the declared yuan, at least 10. */
export const insurancePremium = ({ price }: Goods) => twoDecimals(Math.max(decimal(price) / 10, 10))

/** Services are ordered before the parcel travels, by the member it belongs to. */
export const areServicesOffered = (parcel: Parcel) =>
  (parcel.status === 'waiting' || parcel.status === 'received') &&
  !isRefusedOrderNumber(parcel) &&
  !parcel.shipment_id &&
  Boolean(parcel.member_id) &&
  !parcel.shop_order_id

/** By how many per cent vacuum packing made the parcel smaller; nothing below one. */
export function volumeSaved({ remark }: ParcelVacuumService): number | undefined {
  const [before, after] = (remark?.size ?? []).map((size) =>
    size.split('x').reduce((volume, side) => volume * Number(side), 1),
  )
  if (!before || !after) return undefined
  const saved = Math.floor(plainNumber(((before - after) / before) * 100))
  return saved > 0 ? saved : undefined
}
