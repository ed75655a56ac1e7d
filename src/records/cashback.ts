import dayjs from 'dayjs'
import type { Discount } from './coupon'
import { decimal, type Decimal } from './money'

/** A purchase on the marketplace that brings money back. */
export interface CashbackOrder {
  id: number
  item_image?: string | null
  /** May hold inline markup. */
  item_title: string
  source_id: string | number
  trade_parent_id?: string | null
  paid_at?: string | null
  /** Set once the cashback is the member's. */
  earned_at?: string | null
  taobao_status?: number | string | null
  commission?: Decimal
}

/** A product that the member has looked up. */
export interface CashbackItem {
  id: number
  item_image?: string | null
  item_title: string
  item_price: Decimal
  item_price_original?: Decimal
  traded_at?: string | null
  earned_at?: string | null
  created_at: string
  estimated_commission?: Decimal
  source_id: string | number
}

/** What the cashback was exchanged for. */
export interface CashbackExchange {
  id: number
  amount: Decimal
  name: string
  description?: string | null
  created_at: string
}

export type CashbackState = 'settled' | 'unpaid' | 'exception' | 'pending'

const CLOSED = 13
const DAYS_TO_SETTLE = 30

/** An order has one state alone: the first that fits. */
export function cashbackState(order: CashbackOrder, now: Date = new Date()): CashbackState {
  if (order.earned_at) return 'settled'
  if (Number(order.taobao_status) === CLOSED) return 'unpaid'
  const isLate = order.paid_at && dayjs(order.paid_at).isBefore(dayjs(now).subtract(DAYS_TO_SETTLE, 'day'))
  return isLate ? 'exception' : 'pending'
}

export const cashbackLooks: Record<CashbackState, { chip: string; icon: string }> = {
  settled: { chip: 'chip-green', icon: 'fas fa-check' },
  unpaid: { chip: 'chip-red', icon: 'fas fa-dollar-sign' },
  exception: { chip: 'chip-red', icon: 'fas fa-exclamation' },
  pending: { chip: 'chip-yellow', icon: 'far fa-clock' },
}

export const LEAST_EXCHANGE = 3

export const mayExchange = (balance: Decimal, { value }: Discount) => decimal(balance) >= decimal(value)
