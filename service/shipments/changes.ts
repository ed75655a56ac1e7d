/*
 * Changes a shipment that has already been sent: addresses, buyer, discount, receipt and review,
 * and also checks a parcel number and answers for the video. The router that mounts these calls
 * must have put the member, the store and the shipment into `c.var`. Handlers write straight to
 * the stored shipment, so they check everything first and refuse before the first change. Changes
 * that touch the price end with `invoice`.
 */
import { Hono } from 'hono'
import type { Shipment } from '../../src/records/shipment'
import { mayChangeAddress, mayTakeCoupon } from '../../src/records/shipment-rules'
import { findAddress } from '../addresses/store'
import { documentFor } from '../invoices/documents'
import { profilesOf } from '../invoices/profiles'
import { now } from '../parcels/days'
import { refuse, refuseFields, say, sent, type SignedIn } from '../state'
import { invoice, pack } from './charges'
import { couponsOf } from './coupons'
import { findCourier } from './couriers'
import { addressAsSent } from './seed'
import type { shipmentsOf } from './store'

export type ShipmentCall = SignedIn & {
  Variables: { shipment: Shipment; shipments: ReturnType<typeof shipmentsOf> }
}

/** What members change about a shipment after they have sent it. */
export const changeCalls = new Hono<ShipmentCall>()

changeCalls.post('/edit-address-and-courier', async (c) => {
  const { shipment, shipments, member } = c.var
  const form = await sent<{ courier_id: number | null; shipping_address_id: number }>(c)
  const address = findAddress(member.id, form.shipping_address_id ?? 0)
  if (!mayChangeAddress(shipment) || shipment.dispatched_at) return refuse(c, 'shipment_dispatched')
  // An address that is gone from the member's address book is still accepted if the shipment
  // already has it.
  const isItsOwn = shipment.shipping_address?.id === form.shipping_address_id
  if (!address && !isItsOwn)
    return refuseFields(c, { shipping_address_id: [say(c, 'Please select an address.', '请选择地址。')] })
  if (address) shipment.shipping_address = addressAsSent(address)

  const courier = findCourier(form.courier_id)
  // A new courier counts only until the shipment is packed; after that the form's courier is
  // passed over and the rest still applies.
  if (courier && !shipment.packaged_at) {
    const { id, name, freight, is_sensitive } = courier
    Object.assign(shipment, { courier_id: id, courier: { name, freight, is_sensitive, warehouse_id: 1 } })
  }
  // Moving a packed shipment to another address costs 3.00, while keeping its own address adds no
  // fee. Existing packages are kept, and `invoice` runs last, when fee and packages are in place.
  if (shipment.packaged_at && !isItsOwn) {
    shipment.addons = [...(shipment.addons ?? []), { addon_id: 6, name: 'Address Change', price: '3.00' }]
    shipment.packages ??= pack(shipment.id, shipments.parcelsIn(shipment), findCourier(shipment.courier_id)!)
    invoice(shipment)
  }
  return c.json({ success: true })
})

changeCalls.post('/edit-billing-address', async (c) => {
  const { shipment, member } = c.var
  const { billing_address_id } = await sent<{ billing_address_id: number }>(c)
  const address = findAddress(member.id, billing_address_id ?? 0)
  if (!shipment.is_allow_edit_billing_address) return refuse(c, 'billing_address_dispatch')
  // As above, the address that the shipment already has passes even when the address book no
  // longer holds it.
  if (!address && shipment.billing_address?.id !== billing_address_id)
    return refuseFields(c, { billing_address_id: [say(c, 'Please select an address.', '请选择地址。')] })
  if (address) shipment.billing_address = addressAsSent(address)
  return c.json({ success: true })
})

changeCalls.post('/buyer', async (c) => {
  const { shipment, member } = c.var
  const { buyer_id } = await sent<{ buyer_id: number }>(c)
  const buyer = profilesOf(member.id).all.find(({ id }) => id === buyer_id)
  if (!buyer) return refuse(c, 'info_incorrect')
  const { id, name, tin_number, id_number, full_address, phone } = buyer
  const document = documentFor(member.id, 'shipment', shipment.id)
  // Once the document is submitted the buyer is fixed. This stands before both writes, so document
  // and shipment cannot come apart here.
  if (document?.submitted_at) return refuse(c, 'cannot_edit_billing_information_less_2_month')
  // The document is updated as well because the shipment's details show its buyer in preference to
  // the shipment's own.
  if (document) Object.assign(document, { buyer, einvoice_buyer_id: id })
  Object.assign(shipment, { buyer: { id, name, tin_number, id_number, full_address, phone } })
  return c.json({ success: true })
})

changeCalls.post('/:kind{apply-(?:discount|coupon)}', async (c) => {
  const { shipment, member } = c.var
  const { code, coupon_id } = await sent<{ code: string; coupon_id: number }>(c)
  const coupons = couponsOf(member.id)
  // An id takes precedence over a typed code. Codes are compared without outer spaces or case, so
  // " abc10 " finds ABC10.
  const coupon = coupons.find(({ id }) =>
    coupon_id ? id === coupon_id : String(id).toUpperCase() === code?.trim().toUpperCase(),
  )
  if (!coupon) return refuse(c, 'discount_not_found')
  if (!mayTakeCoupon(shipment)) return refuse(c, 'already_apply')
  // A subtotal equal to the minimum is enough.
  if (Number(shipment.subtotal) < coupon.minimum) {
    const custom_error = say(
      c,
      `This coupon is for shipments from MYR ${coupon.minimum}.`,
      `此优惠券适用于 MYR ${coupon.minimum} 以上的运单。`,
    )
    return c.json({ custom_error }, 400)
  }
  // A coupon whose id is text is shown by that code; one with a number is shown by its name in the
  // caller's language.
  Object.assign(shipment, {
    discount_id: coupon.discount_id,
    discount: typeof coupon.id === 'string' ? { code: coupon.id } : { name: say(c, ...coupon.name) },
    total_discount_with_no_dropoff: coupon.value,
  })
  invoice(shipment)
  // Removed only after it has been applied, so a refused coupon stays with the member and a used
  // one cannot be applied again.
  coupons.splice(coupons.indexOf(coupon), 1)
  return c.json({ success: true })
})

changeCalls.post('/count-parcel', async (c) => {
  const { track_no } = await sent<{ track_no: string }>(c)
  const isInside = c.var.shipments.parcelsIn(c.var.shipment).some((parcel) => parcel.track_no === track_no)
  return isInside ? c.json({ success: true }) : refuse(c, 'no_parcel')
})

/** Asked for the first time, the video is still being made. */
const exported = new WeakSet<Shipment>()
changeCalls.get('/video', (c) => {
  const { shipment, member } = c.var
  // Has to be read before the shipment is added, or the first request would already find it ready.
  // The set is weak, so it does not keep a removed shipment in memory.
  const isReady = exported.has(shipment)
  exported.add(shipment)
  return c.json({
    status: isReady ? 'success' : 'exporting',
    url: 'data:video/mp4;base64,',
    ask_subscribe: !member.pro_subscription,
    wait_for_export: !isReady,
  })
})

changeCalls.post('/packages/:package/self-update-tracking', (c) => {
  const one = c.var.shipment.packages?.find(({ id }) => id === Number(c.req.param('package')))
  // A package that is not found and a shipment that is not on its way get the same refusal.
  if (!one || c.var.shipment.status !== 'dispatched') return refuse(c, 'cannot_self_update')
  Object.assign(one, { latest_tracking: 'Received by the member 会员已确认收货', latest_tracked_at: now() })
  // The set is declared further down, which works because this runs only on a request, after the
  // module has loaded. It is shared by all members and goes by tracking number.
  received.add(one.track_no)
  return c.json({ success: true })
})
/** Numbers whose receipt a member has confirmed. */
export const received = new Set<string>()

interface Review {
  images: { base64: string }[]
  reviews: string
  rating_f: number | ''
  goods: string
}

changeCalls.post('/reviews/new', async (c) => {
  const { shipment } = c.var
  const { images = [], reviews = '', rating_f = '' } = await sent<Review>(c)
  // Errors are gathered first, so a form without comment and rating hears of both at once.
  const errors: Record<string, string[]> = {}
  if (!reviews.trim()) errors.reviews = [say(c, 'Please write a comment.', '请填写评论。')]
  if (!rating_f) errors.rating_f = [say(c, 'Please choose an emoji.', '请选择表情。')]
  if (Object.keys(errors).length) return refuseFields(c, errors)
  // Only a delivered shipment can be reviewed, and only once. That is also why an id made from the
  // shipment's is enough: 7001 gives 87_001.
  if (shipment.review || shipment.status !== 'delivered') return refuse(c, 'exists')
  shipment.review = {
    id: 80_000 + shipment.id,
    review: reviews,
    created_at: now(),
    rating: Number(rating_f),
    images: images.map(({ base64 }) => ({ url: base64 })),
  }
  return c.json({ success: true })
})
