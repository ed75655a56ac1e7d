import { decimal, type Decimal } from './money'

/** What a level brings: coins are multiplied, freight gives a share in percent. */
export interface ReferralRate {
  point: Decimal
  air: Decimal
  sea: Decimal
}

/** How a member stands in the referral programme. */
export interface ReferralSummary {
  member?: { referral_level?: number | null } | null
  share_link: string
  /** Commission that can be withdrawn. */
  total_cash_rebate: Decimal
  /** What the member has spent this month. */
  total_pay: Decimal
  /** By level, from the first one up. */
  data: ReferralRate[]
  member_referrals: number
  is_franchisees?: boolean | null
}

export const noReferrals: ReferralSummary = {
  share_link: '',
  total_cash_rebate: 0,
  total_pay: 0,
  data: [],
  member_referrals: 0,
}

const friendTargets = [10, 10, 20, 50]
const spendTargets = [50, 50, 100, 200]

/** Where the member stands, and what the level asks for. */
export function referralProgress(summary: ReferralSummary) {
  const { member, is_franchisees, member_referrals } = summary
  const level = is_franchisees ? 3 : Number(member?.referral_level) || 0
  const spent = decimal(summary.total_pay)
  const expected_member = friendTargets[level] ?? 50
  const expected_spend = spendTargets[level] ?? 200
  return {
    level,
    expected_member,
    expected_spend,
    spent,
    is_reach_min_client: level >= 1 || member_referrals > 0,
    is_reach_min_spend: Boolean(is_franchisees) || spent >= expected_spend,
    /** In percent, perhaps above 100. */
    member: (member_referrals / expected_member) * 100,
    purchase: (spent / expected_spend) * 100,
  }
}

/** By the level that is stored, also for a franchisee. */
export const ratesOf = ({ data, member }: ReferralSummary) =>
  data?.[(Number(member?.referral_level) || 0) - 1]

export const LEAST_WITHDRAWAL = 200
export const mayWithdraw = (commission: Decimal | undefined) => decimal(commission) >= LEAST_WITHDRAWAL

export interface ReferredFriend {
  id: number
  member_avatar: string
  member_code: string
  first_name: string
  payment_date?: string | null
  is_active?: boolean
}

export interface CommissionEntry {
  id: number
  shipment_member_id: string
  shipment_id: number | string
  total_price: Decimal
  updated_at: string
  cash_rebate: Decimal
}

/** A proof that the service was shared, and how it was judged. */
export interface ShareProof {
  id: number
  /** The platform's name. */
  type: string
  created_at: string
  attachment: string[]
  /** "approve", "reject", or still open. */
  status: string
  reason?: string | null
  approved_at?: string | null
}

export interface CommissionWithdrawal {
  id: number
  bank_image: string
  bank_name: string
  account_no: string
  total: string
  /** "success", "cancelled", or still open. */
  status: string
  created_at: string
  reason?: string | null
  /** The receipt's picture. */
  url?: string | null
  approved_at?: string | null
}

/** How a judged row is marked. */
export function reviewMark(status: string): { chip: string; icon: string } {
  if (status === 'approve' || status === 'success') return { chip: 'chip-green', icon: 'fas fa-check' }
  if (status === 'reject') return { chip: 'chip-red', icon: 'fas fa-xmark' }
  if (status === 'cancelled') return { chip: 'chip-red', icon: 'fas fa-ban' }
  return { chip: 'chip-orange', icon: 'far fa-clock' }
}

export const platformPicture = (type: string) => `static/${type === '小红书' ? 'Xiaohongshu' : type}.png`

/** Where the service can be shared, and the form's field for the name there. */
export const sharePlatforms = [
  { value: 'xhs', icon: 'Xiaohongshu', field: 'xhs_name' },
  { value: 'fb', icon: 'Facebook', field: 'fb_name' },
  { value: 'ig', icon: 'Instagram', field: 'ig_name' },
  { value: 'google', icon: 'Google', field: 'google_name' },
] as const

export type PlatformNames = Record<(typeof sharePlatforms)[number]['field'], string | null>
