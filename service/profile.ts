import { Hono } from 'hono'
import { isDemo } from './demo'
import { couponsOf } from './shipments/coupons'
import { perMember, type SignedIn, signedIn } from './state'

/** What lies in the shop's cart. */
export const cartOf = perMember((member) => ({ quantity: isDemo(member) ? 2 : 0 }))

export const profileCalls = new Hono<SignedIn>()

profileCalls.get('/profile', signedIn, (c) => {
  const { id, point = 0, credit = 0 } = c.var.member
  return c.json({
    point,
    credit,
    available_coupons_count: couponsOf(id).length,
    is_franchisees: false,
    cart_quantity: cartOf(id).quantity,
  })
})
