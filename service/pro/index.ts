/*
 * Answers the calls about the subscription: its state and benefits, the leaderboard, the
 * discounted shipments and the purchase. The state comes from the subscription module, and the
 * savings are worked out anew from the member's paid shipments on every call. Buying only creates
 * an invoice here; the member becomes a subscriber when that invoice is settled.
 */
import { type Context, Hono } from 'hono'
import { decimal, twoDecimals } from '../../src/records/money'
import type { Benefit } from '../../src/records/pro-subscription'
import { isDemo } from '../demo'
import { paidShipments } from '../levels'
import { portrait } from '../picture'
import { pageOf } from '../rewards/pages'
import { refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { billPlan, plans, proBegin, runningPlan } from './subscription'

/** What subscribers were spared on shipments since their plan began: a twentieth of each. */
function discountedShipments(memberId: string) {
  // The Swedish locale writes "2026-01-31 08:00:00", which sorts as text in order of time and so
  // can be compared with paid_at directly. A shipment without paid_at fails that comparison, which
  // is why it may be asserted further down. Exactly 20 is too little to count, and a payment of
  // 84.00 yields a discount of 4.20.
  const begun = proBegin(memberId).toLocaleString('sv')
  return paidShipments(memberId)
    .filter(
      ({ warehouse_id, paid_at, total_pay }) =>
        warehouse_id !== 5 && paid_at! > begun && decimal(total_pay) > 20,
    )
    .map(({ id, status, order_no, courier, paid_at, total_pay }) => ({
      id,
      status,
      order_no,
      courier_freight: courier?.freight,
      courier_name: courier?.name,
      paid_at: paid_at!,
      total_discount: twoDecimals(decimal(total_pay) / 20),
    }))
}

/**
 * Adds the rounded amounts, so the total agrees with the rows as shown: 4.20 and 1.15 make 5.35.
 * No rows give zero.
 */
const sumOf = (rows: { total_discount: string }[]) =>
  twoDecimals(rows.reduce((sum, { total_discount }) => sum + Number(total_discount), 0))

/**
 * For those without a plan, used is null rather than 0, which sets "not available" apart from
 * "none used yet".
 */
const benefits = (c: Context, isSubscribed: boolean): Benefit[] => [
  { name: say(c, '5% off every shipment', '每张运单 95 折'), code: 'PRO5' },
  { name: say(c, 'RM 5 off air freight', '空运减 RM 5'), used: isSubscribed ? 1 : null, total: 4 },
  { name: say(c, 'RM 8 off sea freight', '海运减 RM 8'), used: isSubscribed ? 0 : null, total: 2 },
  { name: say(c, 'Free parcel photos', '免费包裹拍照'), total: 3 },
]

/**
 * The position in the two lists is the rank, savers first, so the order matters.
 */
const savers = ['Wei Ting Wong', 'Nurul Ismail', 'Jun Hao Lim', 'Priya Nair', 'Siew Yin Chong', 'Hafiz Osman']
const others = ['Mei Xin Goh', 'Daniel Raj', 'Farah Aziz', 'Kok Wai Tan', 'Li Na Ooi', 'Amir Hassan']

export const proCalls = new Hono<SignedIn>()
// Has to stand before the routes, as Hono runs handlers in the order they are registered and the
// routes read the member that signedIn provides.
proCalls.use(signedIn)

proCalls.get('/', (c) => {
  const { member } = c.var
  const running = runningPlan(member)
  const pro_subscription_discounts = benefits(c, Boolean(running))
  if (!running) return c.json({ is_subscribed: false, pro_subscriptions: plans, pro_subscription_discounts })
  const all = discountedShipments(member.id)
  // The year and month, such as "2026-01", are the beginning of each paid_at of that month, so
  // startsWith is enough to pick them.
  const month = new Date().toLocaleDateString('sv').slice(0, 7)
  return c.json({
    is_subscribed: true,
    member_pro_subscription: running,
    pro_subscription_discounts,
    total_discount: sumOf(all),
    total_discount_this_month: sumOf(all.filter(({ paid_at }) => paid_at.startsWith(month))),
    member_recurring_subscription: running.recurring_subscriptions ? { id: 1 } : null,
  })
})

proCalls.get('/leaderboard', (c) => {
  const { member } = c.var
  // Everything is derived from the index. Levels fall by one every four places, from 5 to 3, and
  // the totals fall by 71.35 each, from 1184.60 to 399.75 at the twelfth. The fourth has an empty
  // member id.
  const leaderboard = [...savers, ...others].map((name, index) => ({
    no: index + 1,
    name,
    avatar: portrait(index + 2),
    level: 5 - Math.floor(index / 4),
    real_member_id: index === 3 ? '' : `LU${100_310 + index * 29}`,
    total_discount: (1184.6 - index * 71.35).toFixed(2),
  }))
  const { full_name = '', level_id, id } = member
  const own = { no: 37, name: full_name, avatar: portrait(7), level: level_id, real_member_id: id }
  // Only the demo member with a plan has a rank; others get null. The place is fixed, but the
  // amount is the real sum of their discounts.
  const my_rank =
    member.pro_subscription && isDemo(member)
      ? { ...own, total_discount: sumOf(discountedShipments(id)) }
      : null
  return c.json({ leaderboard, my_rank, total: 28_417.35 })
})

proCalls.get('/shipments', (c) => {
  const { id, pro_subscription } = c.var.member
  // The check is needed because a begin date exists even for members without a plan.
  const all = pro_subscription ? discountedShipments(id) : []
  return c.json({ shipments: pageOf(all, c.req.query('page'), 15).rows })
})

proCalls.post('/payment', async (c) => {
  const { member } = c.var
  const { subscription_id, is_agree, is_recurring } = await sent(c)
  // Comes before the other checks, so a subscriber gets this answer whatever the form holds, and
  // never a new invoice.
  if (member.pro_subscription) return c.json({ is_subscribed: true })
  const plan = plans.find(({ id }) => id === subscription_id)
  if (!plan) return refuse(c, 'select_plan')
  if (!is_agree)
    return refuseFields(c, {
      is_agree: [say(c, 'Please agree to the Terms and Conditions.', '请先同意条款与条件。')],
    })
  return c.json({ invoice_id: billPlan(member.id, plan), is_apply_recurring: Boolean(is_recurring) })
})
