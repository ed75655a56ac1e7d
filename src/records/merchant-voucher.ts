import type { Flag } from './member'

/** An offer of a partner: claimed for free or for coins, used there by its code. */
export interface MerchantVoucher {
  id: number
  name: string
  type?: string | null
  image_url: string
  /** Its price in coins; 0 is free. */
  point: number
  total_codes: number
  redeemed_codes: number
  is_available?: boolean
  is_pro?: boolean
  /** Markdown, as is the next. */
  description?: string | null
  sub_description?: string | null
}

/** One code that the member has claimed. */
export interface ClaimedCode {
  code: string
  /** Shown to be scanned; else copied and typed in at the merchant's site. */
  is_scanable: Flag
  redeemed_at: string
  point: number
  name?: string
}

export const merchantKinds = [
  'food_beverage',
  'entertainment',
  'health_beauty',
  'shopping',
  'travel',
] as const

/** Solid icons; the outlined ones stand for what isn't chosen. */
const icons: Record<string, string> = {
  food_beverage: 'fa-mug-hot',
  entertainment: 'fa-gamepad',
  health_beauty: 'fa-heart-pulse',
  shopping: 'fa-bag-shopping',
  travel: 'fa-plane',
}
export const merchantIcon = (kind?: string | null) => (kind && icons[kind] ? `fas ${icons[kind]}` : '')

export const codesLeft = ({ total_codes, redeemed_codes }: MerchantVoucher) => total_codes - redeemed_codes
export const stockText = (voucher: MerchantVoucher) => `${codesLeft(voucher)} / ${voucher.total_codes}`
