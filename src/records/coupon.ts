import type { Decimal } from './money'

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
