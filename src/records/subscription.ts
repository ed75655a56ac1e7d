import { decimal, twoDecimals, type Decimal } from './money'

/** A bundle of shipping coupons, on sale for some time. */
export interface Subscription {
  name_locale?: string
  name?: string
  price: Decimal
  order_started_at?: string
  order_ended_at?: string
}

/** The member's purchase of one. */
export interface MemberSubscription {
  address_id?: number
  /** In one line. */
  address?: string
  subscription?: Subscription
  total_price: Decimal
  total_pay?: Decimal
  invoice?: { id: number } | null
}

/** What is still to be paid, and how it looks; nothing once all is paid. */
export function openBalance({ total_price, total_pay }: MemberSubscription) {
  const balance = decimal(total_price) - decimal(total_pay)
  const text = twoDecimals(balance)
  if (decimal(text) === 0) return undefined
  return { text, look: balance > 0 ? 'color-red' : 'color-orange' }
}
