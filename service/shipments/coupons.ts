import { type Context, Hono } from 'hono'
import type { Coupon } from '../../src/records/coupon'
import { isDemo } from '../demo'
import { dayFromNow, perMember, say, type SignedIn, signedIn } from '../state'

type Texts = [english: string, chinese: string]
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

const told = (c: Context, { id, discount_id, expires_at, value, name, description }: KeptCoupon): Coupon => ({
  id,
  discount_id,
  expires_at,
  discount: { type: 'fixed_amount', value, name: say(c, ...name), description: say(c, ...description) },
})

export const couponCalls = new Hono<SignedIn>()
couponCalls.get('/available-coupons', signedIn, (c) =>
  c.json({ coupons: couponsOf(c.var.member.id).map((coupon) => told(c, coupon)) }),
)
