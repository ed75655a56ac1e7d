import { decimal, twoDecimals, type Decimal } from './money'
import type { StateChip, SubjectType } from './ticket'

/** Why a member may claim, in the order in which it's offered. */
export const claimReasons = [
  'parcel_missing',
  'parcel_damaged',
  'parcel_partially_missing',
  'parcel_partially_damaged',
  'parcel_mouse_bite',
  'parcel_wet_by_rain',
] as const

export type ClaimReason = (typeof claimReasons)[number]

/** A claim for damage or loss; parcels, shipments and orders call it their `compensation`. */
export interface Claim {
  id: number
  type?: SubjectType
  /** The number of what was damaged or lost. */
  order_no?: string
  /** The reason; older claims have others than those of today. */
  title?: string
  status?: string
  /** Ready to be shown. */
  time?: string
  agreement?: Partial<Agreement> | null
  cancelled_at?: string | null
  /** Who claims. */
  category?: 'personal' | 'company'
  data?: Claimant | null
  plan?: string | null
  /** How it's paid out; a free re-shipment has none. */
  method?: 'bank_account' | 'wallet' | 'discount' | null
  bank_name?: string | null
  bank_account_name?: string | null
  bank_account?: string | null
  /** In ringgit. */
  refund_amount?: Decimal
  /** What is granted in place of money, in words. */
  discounts?: string | null
  relatable_type?: string
  relatable?: ClaimedRecord | null
}

export interface Claimant {
  name?: string | null
  ic_no?: string | null
  phone?: string | null
  company_name?: string | null
  company_registration_no?: string | null
}

/** The shipment or the parcel. */
export interface ClaimedRecord {
  order_no?: string | null
  track_no?: string | null
  packaged_at?: string | null
  total_price?: Decimal
  courier?: { name?: string } | null
  /** What the parcel travelled in. */
  shipment?: { order_no?: string | null; price?: Decimal; courier?: { name?: string } | null } | null
}

export interface Agreement {
  ref_no: string
  status: 'awaiting_signature' | 'signed'
  /** Addresses of the signatures' pictures. */
  user_signature?: string | null
  admin_signature?: string | null
  /** Who signs for the company. */
  admin_data?: { name?: string; designation?: string } | null
  /** There once the payout is proven. */
  compensation_evidence?: unknown
}

export const isAwaitingSignature = (claim?: { status?: string } | null) =>
  claim?.status === 'awaiting_signature'

export const isForShipment = ({ relatable_type }: Claim) => relatable_type === 'App\\Models\\Shipment'

const chips: Record<string, StateChip> = {
  opened: { chip: 'chip-orange', icon: 'fas fa-clock' },
  customer_replied: { chip: 'chip-blue', icon: 'fas fa-comment-dots' },
  answered: { chip: 'chip-green', icon: 'fas fa-comment-dots' },
  on_hold: { chip: 'chip-red', icon: 'fas fa-circle-stop' },
  preparing: { chip: 'chip-blue', icon: 'fas fa-file-contract' },
  awaiting_signature: { chip: 'chip-orange', icon: 'fas fa-signature' },
  signed: { chip: 'chip-orange', icon: 'fas fa-money-check' },
  closed: { chip: 'chip-green', icon: 'fas fa-circle-check' },
  compensated: { chip: 'chip-green', icon: 'fas fa-hand-holding-dollar' },
}

/** What a list says about a claim's state. */
export function claimChip(claim: Claim): StateChip | undefined {
  const { status = '', agreement, cancelled_at } = claim
  const chip = chips[status]
  const isPaidOut = status === 'closed' && !cancelled_at && agreement?.compensation_evidence
  const told =
    { opened: 'waiting_reply', customer_replied: 'waiting_reply', answered: 'replied' }[status] ??
    (isPaidOut ? 'compensated' : status)
  return chip && { ...chip, text: `tickets.statuses.${told}` }
}

const pictures: Record<string, string> = {
  lost_in_transportation: 'shipment-lost',
  parcels_missing: 'parcel-incomplete',
  bad_condition: 'parcel-damage',
  sensitive_goods: 'parcel-incomplete',
  wooden_rack: 'wooden-frame-incomplete',
  bubble_film: 'bubble-wrap-incomplete',
  nonrecipient: 'wrong-recipient',
  receive_on_time: 'receive-overtime-compensation',
}

/** The picture of an older reason; today's have none. */
export const reasonPicture = (title = '') =>
  pictures[title] && `static/icons/after-sales/${pictures[title]}-darkblue.png`

export interface ClaimBanner {
  tone: 'warning' | 'info' | 'success'
  icon: string
  text: string
  values?: Record<string, string>
}

/** Where a claim with an agreement stands; nothing in a state that needs no word. */
export function claimBanner(
  claim: Claim,
  { compensation_evidence }: Partial<Agreement>,
): ClaimBanner | undefined {
  const { status, method, data } = claim
  const key = 'tickets.compensation_agreement.statuses.'
  if (status === 'awaiting_signature')
    return {
      tone: 'warning',
      icon: 'fas fa-signature',
      text: `${key}awaiting_signature${claim.category === 'personal' ? '' : '_company'}`,
      values: { name: data?.name ?? '', company_name: data?.company_name ?? '' },
    }
  if (status === 'signed' && method && !compensation_evidence)
    return {
      tone: 'warning',
      icon: 'fas fa-money-check',
      text: `${key}awaiting_compensation_${payouts[method] ?? 'discount'}`,
      values: {
        bank_name: claim.bank_name || '-',
        bank_account: claim.bank_account || '-',
        refund_amount: hasAmount(claim) ? twoDecimals(decimal(claim.refund_amount)) : '-',
        discount: claim.discounts || '-',
      },
    }
  if (status === 'signed' && !method && claim.plan === 'free_resend_sea_shipping')
    return { tone: 'info', icon: 'fas fa-certificate', text: `${key}compensation_free_resend` }
  if (status !== 'closed') return undefined
  return !claim.cancelled_at && compensation_evidence
    ? { tone: 'success', icon: 'fas fa-hand-holding-dollar', text: 'tickets.statuses.compensated' }
    : { tone: 'success', icon: 'fas fa-circle-check', text: 'tickets.statuses.closed' }
}

const payouts: Record<string, string> = { bank_account: 'bank', wallet: 'wallet' }

const hasAmount = ({ refund_amount }: Claim) => (refund_amount ?? '') !== ''

/** Signed by the member: it can be had as a document. */
export const isSigned = (agreement?: Partial<Agreement> | null) =>
  agreement?.status === 'signed' && Boolean(agreement.user_signature)
