import dayjs from 'dayjs'
import { decimal, twoDecimals, type Decimal } from './money'

/** How long a plan of the paid edition runs. */
export type PlanType = 'monthly' | 'half_yearly' | 'yearly'

export interface ProPlan {
  id: number
  type: PlanType
  /** Of the whole time, in ringgit. */
  total_price: Decimal
}

/** The plan that runs for the member. */
export interface RunningPlan {
  total_price: Decimal
  expired_at: string
  /** Then the next month's coupons come. */
  next_update_at?: string | null
  pro_subscription: Pick<ProPlan, 'type'>
  /** Whatever is there: the plan renews itself. */
  recurring_subscriptions?: unknown
}

export interface Benefit {
  name: string
  /** Those with one can be used without limit. */
  code?: string | null
  /** This month, where it is counted. */
  used?: number | null
  /** Allowed in a month. */
  total?: number | null
}

export const planName = (type?: string) => `profile.lumora_pro.${type}_plan`

const monthsOf = (type: PlanType) => ({ monthly: 1, half_yearly: 6, yearly: 12 })[type] ?? 1

/** A tenth less, for who lets it renew itself. */
export const recurringPrice = (price: number) => price - (10 * price) / 100

const wholePrice = ({ total_price }: ProPlan, isRecurring: boolean) =>
  isRecurring ? recurringPrice(decimal(total_price)) : decimal(total_price)

export const periodPrice = (plan: ProPlan, isRecurring: boolean) => twoDecimals(wholePrice(plan, isRecurring))

export const monthlyPrice = (plan: ProPlan, isRecurring: boolean) =>
  twoDecimals(wholePrice(plan, isRecurring) / monthsOf(plan.type))

/** What a month costs less than with the first plan, in whole per cent: the rest is cut, not rounded. */
export function savedPercent(plan: ProPlan, first: ProPlan, isRecurring: boolean) {
  const dearest = Number(monthlyPrice(first, isRecurring))
  return Math.trunc(((dearest - Number(monthlyPrice(plan, isRecurring))) / dearest) * 100)
}

/** The days until a plan ends that doesn't renew itself; nothing while that is far away. */
export function daysLeft({ expired_at, pro_subscription, recurring_subscriptions }: RunningPlan) {
  if (recurring_subscriptions) return undefined
  const end = dayjs(expired_at)
  const isNear =
    pro_subscription.type === 'monthly' ? end.diff(dayjs(), 'day') <= 10 : end.diff(dayjs(), 'month') <= 1
  return isNear ? end.diff(dayjs(), 'day') : undefined
}
