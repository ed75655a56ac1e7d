/*
 * Keeps each member's coupons and answers the calls that list them. Usable coupons and gone ones
 * live in two separate stores per member, and both hold their texts in two languages until a
 * request decides which one is sent. Coupons earned elsewhere enter through `keepCoupon`, which
 * changes the same list that the calls read.
 */
import { type Context, Hono } from 'hono'
import type { Coupon } from '../../src/records/coupon'
import { isDemo } from '../demo'
import { pageOf } from '../rewards/pages'
import { dayFromNow, type KnownMember, perMember, say, type SignedIn, signedIn } from '../state'

type Texts = [english: string, chinese: string]
/**
 * The record as stored: unlike a `Coupon` it has the bare value, both languages and the `minimum`.
 */
type KeptCoupon = Omit<Coupon, 'discount'> & {
  value: string
  name: Texts
  description: Texts
  minimum: number
}

/** What a member can still use. */
export const couponsOf = perMember((member): KeptCoupon[] =>
  isDemo(member)
    ? [
        {
          id: 901,
          discount_id: 12,
          expires_at: dayFromNow(20),
          value: '5.00',
          minimum: 20,
          name: ['RM 5 off shipping', '运费减免 RM 5'],
          description: ['For shipments from RM 20.', '运费满 RM 20 可用。'],
        },
        {
          id: 902,
          discount_id: 273,
          expires_at: null,
          value: '20.00',
          minimum: 5000,
          name: ['RM 20 off, paid edition', '会员专享减免 RM 20'],
          description: ['For shipments from RM 5,000.', '运费满 RM 5,000 可用。'],
        },
        {
          id: 'HELLO5',
          discount_id: 270,
          expires_at: dayFromNow(60),
          value: '5.00',
          minimum: 0,
          name: ['A code from a friend', '好友优惠码'],
          description: ['Once for each member.', '每位会员限用一次。'],
        },
      ]
    : [],
)

/**
 * Builds the answer for one request, in the language that `say` picks. `minimum` is left out, so
 * callers of these routes don't see it as a field.
 */
const told = (c: Context, { id, discount_id, expires_at, value, name, description }: KeptCoupon): Coupon => ({
  id,
  discount_id,
  expires_at,
  discount: { type: 'fixed_amount', value, name: say(c, ...name), description: say(c, ...description) },
})

/**
 * One counter for all members; the first coupon kept gets 911.
 */
let lastId = 910

/** What was redeemed, exchanged or claimed: good for a month on the next shipment. */
export function keepCoupon(
  member: KnownMember,
  { value, name, ...coupon }: Pick<KeptCoupon, 'discount_id' | 'value' | 'minimum'> & { name?: Texts },
) {
  // As a number the value loses its trailing zeros, so '5.00' reads "RM 5 off shipping".
  const amount = Number(value)
  // New coupons go to the front, which is what makes the `latest` list start with the newest.
  couponsOf(member.id).unshift({
    id: ++lastId,
    expires_at: dayFromNow(30),
    value,
    name: name ?? [`RM ${amount} off shipping`, `运费减免 RM ${amount}`],
    description: ['For your next shipment.', '可用于下一张运单。'],
    ...coupon,
  })
}

/** Those that are gone: used ones, and ones that ended unused. */
const goneOf = perMember((member) => {
  // Values, discount ids and names go round in threes, and each coupon ended nine days before the
  // previous one: with `days` 12 they ended 12, 21 and 30 days ago. Other members than the demo
  // ones get empty lists.
  const gone = (count: number, id: number, days: number): KeptCoupon[] =>
    Array.from({ length: isDemo(member) ? count : 0 }, (_, nth) => ({
      id: id + nth,
      discount_id: [12, 271, 273][nth % 3]!,
      expires_at: dayFromNow(-days - nth * 9),
      value: ['5.00', '8.00', '20.00'][nth % 3]!,
      minimum: 0,
      name: [`RM ${[5, 8, 20][nth % 3]} off shipping`, `运费减免 RM ${[5, 8, 20][nth % 3]}`],
      description: ['For sea freight.', '海运可用。'],
    }))
  // The ids run from 930 to 942 and from 950 to 953, so the two lists don't overlap.
  return { used: gone(13, 930, 12), expired: gone(4, 950, 3) }
})

export const couponCalls = new Hono<SignedIn>()

/** The wallet: codes to be typed are no part of it. */
couponCalls.get('/coupons', signedIn, (c) => {
  const { id } = c.var.member
  // Codes to be typed have a text as their id, such as 'HELLO5'; the others have a number.
  const own = couponsOf(id).filter((coupon) => typeof coupon.id === 'number')
  // The demo coupon with 20 days left counts as ending; one without an end date never does.
  const isEnding = ({ expires_at }: KeptCoupon) => Boolean(expires_at && expires_at < dayFromNow(21))
  // The keys are the values that `type` can have; another value gives an empty page.
  const lists: Record<string, KeptCoupon[]> = { latest: own, expiring: own.filter(isEnding), ...goneOf(id) }
  const { rows, ...ends } = pageOf(lists[c.req.query('type') ?? ''] ?? [], c.req.query('page'))
  return c.json({ coupons: { data: rows.map((coupon) => told(c, coupon)) }, ...ends })
})
// Here the typed codes are included, and the list isn't divided into pages.
couponCalls.get('/available-coupons', signedIn, (c) =>
  c.json({ coupons: couponsOf(c.var.member.id).map((coupon) => told(c, coupon)) }),
)
