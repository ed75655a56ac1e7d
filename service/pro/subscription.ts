/*
 * Holds the plans on sale and, for each member, when their plan began and which invoices are open
 * to pay. billPlan files a plan under a new invoice number, proBill finds it again for the pay
 * page, and settle makes the member a subscriber. runningPlan then reads the plan type from the
 * member and the dates from the state kept here.
 */
import { decimal } from '../../src/records/money'
import type { ProPlan, RunningPlan } from '../../src/records/pro-subscription'
import type { Payable } from '../payments/bills'
import { findMember, type KnownMember, perMember } from '../state'

export const plans: ProPlan[] = [
  { id: 1, type: 'monthly', total_price: '9.90' },
  { id: 2, type: 'half_yearly', total_price: '53.40' },
  { id: 3, type: 'yearly', total_price: '99.00' },
]
/**
 * Needs an entry for every plan type, as the expiry date is counted from it.
 */
const months = { monthly: 1, half_yearly: 6, yearly: 12 }

/** So many months from a day on, at midnight: "2026-01-31 00:00:00". */
const after = (from: Date, count: number) =>
  new Date(from.getFullYear(), from.getMonth() + count, from.getDate()).toLocaleString('sv')

/**
 * Applies to a plan that wasn't paid for here, until settle sets the real date. At 170 days a
 * half-yearly plan is still running.
 */
const DAYS_BEGUN = 170

/** When the member's plan began, whether it renews itself, and the invoices of plans that aren't paid yet. */
const stateOf = perMember(() => ({
  begun: new Date(Date.now() - DAYS_BEGUN * 86_400_000),
  isRecurring: false,
  invoices: new Map<number, ProPlan>(),
}))

export const proBegin = (memberId: string) => stateOf(memberId).begun

export function runningPlan({ id, pro_subscription }: KnownMember): RunningPlan | undefined {
  if (!pro_subscription) return undefined
  const { begun, isRecurring } = stateOf(id)
  // The assertion holds as long as a member's type is one of the plans above; settle copies it
  // from there.
  const { type, total_price } = plans.find(
    (plan) => 'type' in pro_subscription && plan.type === pro_subscription.type,
  )!
  // Counting from the first of the month avoids spilling over from long months: on 31 January the
  // next update is 1 February.
  const today = new Date()
  return {
    total_price,
    expired_at: after(begun, months[type]),
    next_update_at: after(new Date(today.getFullYear(), today.getMonth(), 1), 1),
    pro_subscription: { type },
    recurring_subscriptions: isRecurring ? [{ plan: type }] : null,
  }
}

/**
 * One counter for all members, so no two invoices share a number; the first is 886001.
 */
let lastInvoice = 886_000

export function billPlan(memberId: string, plan: ProPlan): number {
  stateOf(memberId).invoices.set(++lastInvoice, plan)
  return lastInvoice
}

export const billedPlan = (memberId: string, invoice: number) => stateOf(memberId).invoices.get(invoice)

/** A plan's invoice, as the pay page pays it: then the member is a subscriber. */
export function proBill(memberId: string, id: number): Payable | undefined {
  // Invoices are kept per member, so another member's number finds nothing. A member who has a
  // plan by now owes 0 on an invoice left over.
  const plan = billedPlan(memberId, id)
  const member = findMember((one) => one.id === memberId)
  if (!plan || !member) return undefined
  return {
    owed: member.pro_subscription ? 0 : decimal(plan.total_price),
    tell: () => ({ invoice: { id, for: 'pro_subscription' }, parcel: plan.type, is_recurring: 1 }),
    line: {
      record_type: 'pro_subscription',
      record: { pro_subscription: { type: plan.type } },
      record_id: id,
    },
    // Resets the begin date too, so discounts and expiry count from the payment and not from the
    // assumed 170 days.
    settle() {
      stateOf(memberId).begun = new Date()
      member.pro_subscription = { type: plan.type }
    },
  }
}
