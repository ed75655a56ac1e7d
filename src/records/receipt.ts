import type { Decimal } from './money'

/** What came of one payment. */
export interface Receipt {
  payment: {
    id: number
    /** 1: paid; anything else: it failed. */
    status: number
    /** How it was paid, in the service's own words. */
    type: string
    created_at: string
    currency_code: string
    amount: Decimal
    /** The proof of a bank transfer: a picture, or a document. */
    attachment?: string | null
  }
  transaction_code?: string | null
  buyer_bank_name?: string | null
  balance?: Decimal
  /** The photos and videos that the payment bought, by kind. */
  parcel_checking_service?: { attachments?: Record<string, string[]> | null } | null
}

export const isPaid = ({ payment }: Receipt) => payment.status === 1

const isPicture = (address: string) => /\.(jpg|jpeg|png)$/.test(address) || address.startsWith('data:image/')

/** A transfer's proof, as a picture to be shown or as a document to be opened. */
export function proofOf({ payment: { type, attachment } }: Receipt): { picture?: string; document?: string } {
  if (type !== 'bank' || !attachment) return {}
  return isPicture(attachment) ? { picture: attachment } : { document: attachment }
}

/** A renewal by card leaves the wallet alone. */
export const hasBalance = ({ balance, payment }: Receipt) => Boolean(balance) && payment.type !== 'recurring'
