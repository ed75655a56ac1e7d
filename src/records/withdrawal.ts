import { decimal, plainNumber, type Decimal } from './money'

/** Money that a member has asked back from the wallet. */
export interface Withdrawal {
  amount: Decimal
  /** 0: waits for the service, 1: paid out, -1: failed. */
  status: number
  bank?: { name?: string } | null
  account_name?: string | null
  account_number?: string | null
  created_at: string
}

/** Two ringgit for every 200 that are begun. */
export const withdrawalFee = (amount: Decimal) => 2 * Math.ceil(decimal(amount) / 200)

/** What leaves the wallet. */
export const withdrawalTotal = (amount: Decimal) => plainNumber(decimal(amount) + withdrawalFee(amount))

const badges: Record<number, { text: string; chip: string }> = {
  0: { text: 'wallet.pending', chip: 'chip-orange' },
  1: { text: 'wallet.statuses_refund.success', chip: 'chip-green' },
  [-1]: { text: 'wallet.statuses_refund.fail', chip: 'chip-red' },
}
export const withdrawalBadge = ({ status }: Withdrawal) => badges[status]
