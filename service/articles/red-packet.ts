/*
 * Gives each member one red packet: the first POST marks it as open and puts a coupon worth RM 8
 * at the front of their coupons, and the GET call reports 1 or 0 from the same flag.
 */
import { Hono } from 'hono'
import { couponsOf } from '../shipments/coupons'
import { dayFromNow, perMember, type SignedIn, signedIn } from '../state'

const packetOf = perMember(() => ({ isOpen: false }))

export const redPacketCalls = new Hono<SignedIn>()

redPacketCalls.get('/get-angpao', signedIn, (c) =>
  c.json({ status: packetOf(c.var.member.id).isOpen ? 1 : 0, discountId: 275 }),
)

redPacketCalls.post('/get-coupon', signedIn, (c) => {
  const { id } = c.var.member
  const packet = packetOf(id)
  if (packet.isOpen) return c.json({ success: false, error: 'get_already' })
  // Set before the coupon is added, with no await in between, so a second request finds the packet
  // open.
  packet.isOpen = true
  couponsOf(id).unshift({
    id: 8888,
    discount_id: 275,
    expires_at: dayFromNow(30),
    value: '8.00',
    minimum: 30,
    name: ['RM 8 out of the red packet', '红包运费减免 RM 8'],
    description: ['For shipments from RM 30.', '运费满 RM 30 可用。'],
  })
  return c.json({ success: true })
})
