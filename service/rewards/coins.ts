/*
 * Lets members earn coins by looking in once a day and spend them on shipping coupons.
 * `checkInsOf` remembers the last day and the length of the run, while the coins themselves move
 * through `moveCoins`, both when earned and when spent. The front page gathers the balance, the
 * first records, the joined clubs and the vouchers from merchants and clubs. Bought coupons go to
 * the wallet through `keepCoupon`.
 */
import { Hono } from 'hono'
import { coinPrice } from '../../src/records/coupon'
import { today } from '../accounts'
import { isDemo } from '../demo'
import { keepCoupon } from '../shipments/coupons'
import { shipmentsOf } from '../shipments/store'
import { dayFromNow, perMember, refuse, say, sent, type SignedIn, signedIn } from '../state'
import { clubDeals, clubsOf } from './clubs'
import { merchantVouchers } from './merchants'
import { pageOf } from './pages'
import { coinRecordsOf, moveCoins } from './purse'

/** A week of looking in brings its coins, then it begins anew. */
const week = [1, 2, 3, 4, 5, 6, 7]
/**
 * Paid at each check-in, whatever the day; `week` sets the length of the run and is sent along to
 * be shown.
 */
const coinsADay = 2
/**
 * An empty `last` equals no day, so a new member's first check-in starts a run at 1. The demo
 * member looked in yesterday with 3 days behind them, so today makes 4.
 */
const checkInsOf = perMember((member) => ({
  last: isDemo(member) ? dayFromNow(-1) : '',
  days: isDemo(member) ? 3 : 0,
}))

/** Discounts that coins buy. */
const redeemable = [
  { id: 196, value: '2.50', weight: 3 },
  { id: 197, value: '5.00', weight: 5 },
  { id: 198, value: '10.00', weight: 10 },
  { id: 199, value: '15.00', weight: 15 },
]
export const coinCalls = new Hono<SignedIn>()
coinCalls.use(signedIn)

coinCalls.get('/', (c) => {
  const { member } = c.var
  const { last, days } = checkInsOf(member.id)
  const is_check_in_today = last === today()
  const joined_clubs = clubsOf(c).filter(({ is_member }) => is_member)
  return c.json({
    is_check_in_today,
    user_point: member.point ?? 0,
    points: coinRecordsOf(member.id).slice(0, 5),
    signinn: week,
    final_signinn: is_check_in_today ? days : (days % week.length) + 1,
    joined_clubs,
    vouchers: [
      ...merchantVouchers(c)
        .slice(0, 5)
        .map(({ id, image_url, name, type, point }) => ({
          id,
          banner: image_url,
          name,
          type,
          point,
          voucher: 'merchant',
        })),
      ...clubDeals(c),
    ],
  })
})

coinCalls.post('/check-in', (c) => {
  const checkIns = checkInsOf(c.var.member.id)
  if (checkIns.last === today()) return c.json({ success: false, message: 'already_check_in', point: 0 })
  // Must be worked out before `last` is overwritten. Day 3 is followed by 4 and day 7 by 1, and
  // after a gap the run starts again at 1.
  const isInARow = checkIns.last === dayFromNow(-1)
  Object.assign(checkIns, { last: today(), days: isInARow ? (checkIns.days % week.length) + 1 : 1 })
  moveCoins(c.var.member, coinsADay, { record_type: 'check-in' })
  return c.json({ success: true, message: '', point: coinsADay })
})

coinCalls.get('/transactions', (c) => {
  // The word null means no filter, whether sent by the client or filled in here.
  const { filter_date = 'null', type = 'null', page } = c.req.query()
  // Two days with a comma between them are a range with both ends included. A single day serves as
  // both ends. Days compare as text, since the year comes first.
  const [from, to = from] = filter_date.split(',')
  const found = coinRecordsOf(c.var.member.id).filter(({ record_type, created_at }) => {
    const day = created_at.slice(0, 10)
    return (type === 'null' || record_type === type) && (from === 'null' || (day >= from! && day <= to!))
  })
  const { rows, end } = pageOf(found, page, 15)
  return c.json({ points: rows, end })
})

// Looks only among the member's own shipments; an id that is not a number matches none.
coinCalls.get('/check-shipment/:id', (c) =>
  c.json({
    is_shipment: shipmentsOf(c.var.member.id).all.some(({ id }) => id === Number(c.req.param('id'))),
  }),
)

coinCalls.get('/redeem-coupons', (c) =>
  c.json({
    discounts: redeemable.map(({ id, value, weight }) => ({
      id,
      type: 'fixed_amount',
      value,
      name: say(c, `RM ${Number(value)} off shipping`, `运费减免 RM ${Number(value)}`),
      description: say(c, `For shipments from ${weight} kg.`, `适用于 ${weight} 公斤以上的运单。`),
    })),
  }),
)

coinCalls.post('/redeem', async (c) => {
  const { discount_id } = await sent<{ discount_id: number }>(c)
  const discount = redeemable.find(({ id }) => id === discount_id)
  if (!discount) return refuse(c, 'invalid_discount_coupon')
  // Taking the coins is also the check: with too few, nothing is taken and the result is false. It
  // has to come before the coupon is kept, or a member could get one without paying. With 260
  // coins, coupon 196 costs 250 and leaves 10.
  if (!moveCoins(c.var.member, -coinPrice(discount), { record_type: 'redeem-coupon' }))
    return refuse(c, 'insufficient_point')
  keepCoupon(c.var.member, { discount_id, value: discount.value, minimum: 0 })
  return c.json({ success: true })
})
