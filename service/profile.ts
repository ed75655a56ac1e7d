/*
 * Gives the signed-in member's points, credit, coupon count and cart size in one answer, with
 * points and credit falling back to 0.
 */
import { Hono } from 'hono'
import { couponsOf } from './shipments/coupons'
import { shopOf } from './shop/store'
import { type SignedIn, signedIn } from './state'

export const profileCalls = new Hono<SignedIn>()

profileCalls.get('/profile', signedIn, (c) => {
  const { id, point = 0, credit = 0 } = c.var.member
  return c.json({
    point,
    credit,
    available_coupons_count: couponsOf(id).length,
    is_franchisees: false,
    cart_quantity: shopOf(id).cart.length,
  })
})
