import { decimal, plainNumber, roundedTwice, type Decimal } from './money'

/** Where the service is paid for what it pays in China, and whom sellers' payment requests go to. */
export interface PayForMe {
  /** Each begins with its label, then a blank. */
  contacts?: string[]
  account_name?: string
  account_number?: string
  /** The bank's code, in small letters. */
  account_bank?: string
}

/** An application: what the service is to pay in China. Dates are texts, the year first. */
export interface PayOrder {
  id: number
  type: 'pay' | 'topup_alipay' | 'topup_bank' | 'freight_collect'
  status: string
  /** In yuan; all other amounts are in ringgit. */
  total_cny?: Decimal
  transaction_fee?: Decimal
  total_credit?: Decimal
  total_myr?: Decimal
  track_no?: string | null
  alipay_email?: string | null
  alipay_phone?: string | null
  member_account_name?: string | null
  paid_at?: string | null
  attachment_payment?: string | string[] | null
  attachment_process?: string | string[] | null
  /** Why it failed. */
  reason_process?: string | null
  remark?: string | null
  created_at?: string | null
  updated_at?: string | null
  processed_at?: string | null
}

/** A movement of the balance that the service keeps for these payments. */
export interface PayStatement {
  id: number
  statementable_type: 'DaifuOrder' | 'DaifuAdjust'
  statementable_id?: number
  statementable?: { type?: string; status?: string; reason?: string } | null
  in?: Decimal
  out?: Decimal
  updated_at?: string | null
}

/** The list's tabs, in their order; "all" is the first. */
export const payStatuses = [
  { status: 'all', icon: 'fas fa-check', colour: '' },
  { status: 'pending', icon: 'fas fa-clock', colour: 'orange' },
  { status: 'payment_failed', icon: 'fas fa-xmark', colour: 'red' },
  { status: 'processing', icon: 'fas fa-pen', colour: 'blue' },
  { status: 'processed', icon: 'fas fa-check', colour: 'green' },
  { status: 'process_failed', icon: 'fas fa-xmark', colour: 'red' },
]

export function payBadge(status: string) {
  const { icon, colour } = payStatuses.find((one) => one.colour && one.status === status) ?? payStatuses[1]!
  return { icon, chip: `chip-${colour}` }
}

export const orderNumber = (id?: number | null) => `DF${id}`

/** A movement's heading: keys of texts and a number, in their order. */
export function statementHeading(statement: PayStatement): { keys: string[]; number?: string } {
  const { statementable_type, statementable_id, statementable } = statement
  if (statementable_type === 'DaifuAdjust') return { keys: [`alipay.adjusts.${statementable?.reason}`] }
  const status = isMoved(statement.in) ? [`alipay.${statementable?.status}`] : []
  return { keys: [`alipay.types.${statementable?.type}`, ...status], number: orderNumber(statementable_id) }
}

export const isMoved = (amount?: Decimal) => Boolean(amount)

/** The most that one application may pay, in yuan. */
export const MOST_YUAN = 10_000

/** In ringgit, for an amount in yuan. */
export function feeFor(yuan: number) {
  if (yuan <= 0) return 0
  if (yuan < 1000) return 3
  if (yuan < 2500) return 5
  return yuan < 5000 ? 10 : 20
}

/** What an amount in yuan costs in ringgit at the day's rate, and how much of it the balance pays. */
export function reckon(amount: Decimal, rate: Decimal, balance: Decimal) {
  const yuan = decimal(amount)
  if (!yuan || !decimal(rate)) return { price: 0, fee: 0, due: 0, credited: 0 }
  const price = roundedTwice(yuan / decimal(rate))
  const fee = feeFor(yuan)
  const total = plainNumber(price + fee)
  const due = plainNumber(Math.max(total - decimal(balance), 0))
  return { price, fee, due, credited: plainNumber(total - due) }
}
