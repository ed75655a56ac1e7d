import type { SubjectType } from './ticket'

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
  status?: ClaimStatus
  /** Ready to be shown. */
  time?: string
  cancelled_at?: string | null
}

export type ClaimStatus =
  | 'opened'
  | 'customer_replied'
  | 'answered'
  | 'on_hold'
  | 'preparing'
  | 'awaiting_signature'
  | 'signed'
  | 'closed'
  | 'compensated'

export const isAwaitingSignature = (claim?: { status?: string } | null) =>
  claim?.status === 'awaiting_signature'
