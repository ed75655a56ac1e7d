import type { Decimal } from './money'

/** Coins that came in or went out, and what for. */
export interface CoinRecord {
  record_type: string
  record_id: number
  shipment_order_no?: string
  voucher_name?: string
  in?: Decimal
  out?: Decimal
  created_at: string
}

/** What the coin statement can be narrowed to, in the order of its choices. Other types are only shown. */
export const coinFilters = [
  'shipment',
  'review',
  'check-in',
  'shipment-discount',
  'redeem',
  'order',
  'redeem-coupon',
  'parcel_photo',
  'expired_parcel',
  'member-cashback',
] as const

export interface CheckIns {
  /** The strip's day numbers. */
  signinn: number[]
  /** The one that stands for today. */
  final_signinn: number
  is_check_in_today: boolean
}

export const isCheckedIn = (day: number, { final_signinn, is_check_in_today }: Omit<CheckIns, 'signinn'>) =>
  day < final_signinn || (day === final_signinn && is_check_in_today)
