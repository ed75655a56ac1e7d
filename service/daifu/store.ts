/*
 * Keeps each member's pay-for-me orders, statements and balance in memory. An application is
 * reckoned against the balance, stored as an order and, if the balance paid a part, booked as a
 * statement through move. The balance changes nowhere else, so it stays the sum of the statements.
 * The demo member's store is filled by running the same methods over made-up orders and then
 * setting their dates back.
 */
import { reckon, type PayOrder, type PayStatement } from '../../src/records/daifu'
import { decimal, plainNumber, twoDecimals } from '../../src/records/money'
import { isDemo } from '../demo'
import { daysAgo, now } from '../parcels/days'
import { newTrackNo } from '../parcels/numbers'
import { dice } from '../parcels/dice'
import { picture } from '../picture'
import { type KnownMember, perMember } from '../state'

/** Yuan for one ringgit. */
export const exchange_rate = '1.52'

/**
 * Orders and statements of all members draw from this one counter, so no two of them share an id.
 */
let lastId = 950_000

/** What a member has had paid in China, and the balance that is kept for it. */
class PayForMe {
  orders: PayOrder[] = []
  statements: PayStatement[] = []
  balance = 0

  /**
   * Route parameters arrive as text, hence the conversion; text that is no number becomes NaN and
   * matches nothing.
   */
  find = (id: unknown) => this.orders.find((order) => order.id === Number(id))
  count = (status: string) => this.orders.filter((order) => order.status === status).length

  /** The balance pays what it can. */
  apply(
    fields: Omit<PayOrder, 'id' | 'status' | 'total_credit' | 'total_myr' | 'transaction_fee'>,
  ): PayOrder {
    // Has to come before move, which lowers the balance that this reckoning is based on.
    const { price, fee, credited } = reckon(fields.total_cny ?? 0, exchange_rate, this.balance)
    const order: PayOrder = {
      id: ++lastId,
      status: 'pending',
      transaction_fee: twoDecimals(fee),
      total_credit: twoDecimals(credited),
      total_myr: twoDecimals(price + fee),
      created_at: now(),
      updated_at: now(),
      ...fields,
    }
    this.orders.unshift(order)
    // An order that the balance paid nothing of gets no statement.
    if (credited) this.move({ out: twoDecimals(credited) }, order)
    return order
  }

  /** For an order, or else an adjustment with its reason. */
  move(amount: { in?: string; out?: string }, what: PayOrder | string, updated_at = now()) {
    // Callers give either in or out, so the absent side has to count as nothing.
    this.balance = plainNumber(this.balance + decimal(amount.in) - decimal(amount.out))
    // The statement refers to the order object itself, so a later change of the order's status
    // shows in the statement too.
    const about: Pick<PayStatement, 'statementable_type' | 'statementable_id' | 'statementable'> =
      typeof what === 'string'
        ? { statementable_type: 'DaifuAdjust', statementable: { reason: what } }
        : { statementable_type: 'DaifuOrder', statementable_id: what.id, statementable: what }
    this.statements.unshift({ id: ++lastId, ...about, ...amount, updated_at })
  }
}

export const payForMeOf = perMember((member) => {
  const kept = new PayForMe()
  if (isDemo(member)) seed(kept, member)
  return kept
})

/**
 * This list has six entries and the next one seven, so status and type are paired differently from
 * one round to the next.
 */
const statuses = ['processed', 'processed', 'payment_failed', 'processed', 'process_failed', 'processed']
const types = ['pay', 'pay', 'freight_collect', 'pay', 'topup_alipay', 'pay', 'topup_bank'] as const
const reasons = ['amount_different', 'closed', 'not_found', 'failed', 'other']

function seed(kept: PayForMe, member: KnownMember) {
  const chances = dice(28)
  // Dated before the first order, which is 84 days old, so that there is a balance to draw from.
  kept.move({ in: '180.00' }, 'top_up', daysAgo(90))
  for (let nth = 0; nth < 28; nth++) {
    // Runs from 84 days ago down to 3, oldest first, because new entries are put in front.
    const days = 84 - nth * 3
    const type = types[nth % types.length]!
    // The last order (3 days) is pending, the two before it (9 and 6 days) are processing, and
    // older ones take turns through the list.
    const status = days < 4 ? 'pending' : days < 10 ? 'processing' : statuses[nth % statuses.length]!
    const isFailed = status.endsWith('failed')
    const time = daysAgo(days)
    const isPay = type === 'pay'
    const order = kept.apply({
      type,
      total_cny: twoDecimals(type === 'freight_collect' ? chances.whole(8, 60) : chances.whole(40, 2600)),
      track_no: type === 'freight_collect' ? newTrackNo(chances) : null,
      alipay_email: isPay ? 'meiling@lumora.example' : null,
      alipay_phone: isPay ? '13800138000' : null,
      member_account_name: nth % 4 ? member.full_name?.toUpperCase() : null,
      paid_at: time,
      attachment_payment: nth % 4 ? picture(200 + nth * 5, 'MYR') : null,
      attachment_process:
        status === 'processed' && nth % 2 ? [picture(120, 'CNY'), picture(150, 'CNY')] : null,
      reason_process: isFailed ? reasons[nth % reasons.length] : null,
      remark: isFailed && nth % 2 ? 'Please send the payment request once more.' : null,
    })
    const processed_at = status === 'pending' ? null : daysAgo(Math.max(days - 1, 0))
    // Replaces the pending status and the current time that apply has set.
    Object.assign(order, { status, created_at: time, updated_at: processed_at ?? time, processed_at })
    const statement = kept.statements[0]!
    // The newest statement belongs to this order only if the balance paid a part of it; otherwise
    // it is an earlier one and keeps its date.
    if (statement.statementable === order) statement.updated_at = time
    // A failed order gives back what the balance had paid. Failed orders are at least 12 days old,
    // so they have a processing date.
    if (isFailed && decimal(order.total_credit))
      kept.move({ in: String(order.total_credit) }, order, processed_at!)
    if (nth === 9) kept.move({ in: '25.50' }, 'item_refund', time)
    if (nth === 14) {
      kept.move({ in: '60.00' }, 'closed', time)
      kept.move({ out: '12.00' }, 'refund_to_account', time)
    }
    if (nth === 23) kept.move({ in: '8.00' }, 'other', time)
  }
  // Leaves the demo member with credit for the next application.
  kept.move({ in: '120.00' }, 'top_up', daysAgo(1))
}
