import dayjs from 'dayjs'
import { decimal, type Decimal } from './money'

export interface Discount {
  id?: number
  /** A type with "fixed" in it takes off so many ringgit. */
  type?: string
  value?: Decimal
  name?: string
  description?: string | null
}

export interface Coupon {
  /** A text stands for a code to be typed. */
  id: number | string
  discount_id?: number | null
  /** None: it never ends. */
  expires_at?: string | null
  discount: Discount
}

export function couponPicture({ discount_id }: Pick<Coupon, 'discount_id'>) {
  if (discount_id === 273) return 'static/VoucherPro.png'
  return [270, 271, 272].includes(discount_id ?? 0) ? 'static/VoucherCode.png' : 'static/Voucher.png'
}

export const isFixed = ({ type }: Discount) => Boolean(type?.includes('fixed'))

/** The last day, or nothing for a coupon that never ends. */
export const couponValidity = (expires_at?: string | null) =>
  expires_at ? dayjs(expires_at).format('YYYY-MM-DD') : undefined

/** A discount's price in coins: a hundred for each ringgit, and two of them cost a little more. */
export const coinPrice = ({ id, value }: Discount) =>
  Math.round(decimal(value) * 100) + ([198, 199].includes(id ?? 0) ? 100 : 0)
