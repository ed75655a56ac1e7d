/*
 * Serves a signed-in member's local shipments over HTTP: listing, quoting, booking, paying,
 * cancelling and sending the label. Quote and booking both go through `drive`, so the price shown
 * and the price checked come from one calculation. The calls below a numeric id share a middleware
 * that finds the shipment in the member's own list and leaves it in `c.var.shipment`; it has to
 * stay registered before them. Shipments are changed in place, so no call writes anything back.
 */
import { Hono } from 'hono'
import { checkCanPay, type LocalShipment } from '../src/records/local-shipment'
import { decimal } from '../src/records/money'
import { hasElabel } from '../src/records/shipment-rules'
import { findAddress, zoneOf } from './addresses/store'
import { isPickupCharged } from './local-shipments/bill'
import { couriersBetween, isOverSea, priceOf } from './local-shipments/couriers'
import { makeLocalShipment } from './local-shipments/make'
import { findLocalShipment, localShipmentsOf } from './local-shipments/store'
import { now } from './parcels/days'
import { pageOf } from './rewards/pages'
import { refuse, refuseFields, say, sent, signedIn, type SignedIn } from './state'

type Call = SignedIn & { Variables: { shipment: LocalShipment } }
export const localShipmentCalls = new Hono<Call>()
localShipmentCalls.use(signedIn)

/**
 * These names stand for a condition instead of a stored status; a name that is not here is
 * compared with `status` itself.
 */
const filters: Record<string, (shipment: LocalShipment) => boolean> = {
  unpaid: checkCanPay,
  dispatched: ({ dispatched_at, cancelled_at }) => Boolean(dispatched_at) && !cancelled_at,
}

localShipmentCalls.get('/', (c) => {
  const { page, status, search = '' } = c.req.query()
  const fits = status ? (filters[status] ?? ((shipment) => shipment.status === status)) : () => true
  const words = search.trim().toLowerCase()
  // Without a search `words` is empty, and every string includes the empty string, so a shipment
  // then passes as soon as one of the four texts is present.
  const found = localShipmentsOf(c.var.member.id).filter(
    (shipment) =>
      fits(shipment) &&
      [
        shipment.order_no,
        shipment.package_ids,
        shipment.pickup_address?.name,
        shipment.shipping_address?.name,
      ].some((text) => text?.toLowerCase().includes(words)),
  )
  const { rows, ...ends } = pageOf(found, page)
  return c.json({ local_shipments: rows, ...ends })
})

localShipmentCalls.get('/get-couriers.json', (c) => {
  const { from_zone_id, to_zone_id } = c.req.query()
  const couriers = couriersBetween(Number(from_zone_id), Number(to_zone_id))
  // Undefined means that nobody may drive there and becomes an error; an empty list is still
  // truthy and goes out as an empty list.
  return c.json(couriers ? couriers.map(({ id, logo }) => ({ id, logo })) : { error: 'area_not_supported' })
})

interface BookingSent {
  pickup_address_id: unknown
  dropoff_address_id: unknown
  courier_id: unknown
  weight: string | null
  length: string | null
  width: string | null
  height: string | null
  servicetype: string
  pickup_time: string
  is_agree: boolean
  price: string
}

/** Both ends, who drives between them, and what it costs. */
function drive(memberId: string, booking: Partial<BookingSent>) {
  const from = findAddress(memberId, Number(booking.pickup_address_id))
  const to = findAddress(memberId, Number(booking.dropoff_address_id))
  if (!from || !to) return undefined
  const zones = [zoneOf(from), zoneOf(to)] as const
  const courier = couriersBetween(...zones)?.find(({ id }) => id === Number(booking.courier_id))
  // Both ends go back even without a courier, so that booking can refuse equal addresses before it
  // refuses the courier.
  if (!courier) return { from, to }
  return { from, to, courier, price: priceOf(courier, booking, isOverSea(...zones)) }
}

localShipmentCalls.get('/get-shipment-price.json', (c) => {
  const found = drive(c.var.member.id, c.req.query())
  return found?.courier ? c.json({ currency: 'MYR', price: found.price }) : refuse(c, 'courier_not_found')
})

localShipmentCalls.post('/', async (c) => {
  const booking = await sent<BookingSent>(c)
  const { weight, servicetype, pickup_time, price } = booking
  const found = drive(c.var.member.id, booking)
  if (!found) return refuse(c, 'invalid_address')
  const { from, to, courier } = found
  // This compares the records, not their ids, so it needs `findAddress` to give the same object
  // for the same id.
  if (from === to) return refuse(c, 'address_must_different')
  if (!courier) return refuse(c, 'courier_not_found')

  const missing = say(c, 'Please fill this in.', '请填写此项。')
  const errors: Record<string, string[]> = {}
  if (!decimal(weight)) errors.weight = [missing]
  // This ceiling holds for the form as a whole; the courier's own limit comes after the field
  // errors. With a courier that takes 50 kg, 60 kg passes here and is then refused as overweight.
  if (decimal(weight) > 500)
    errors.weight = [say(c, 'The weight may not be above 500 KG.', '重量不能超过 500 KG。')]
  if (servicetype === 'pickup' && !pickup_time) errors.pickup_time = [missing]
  if (!booking.is_agree) errors.is_agree = [say(c, 'Please agree to the terms.', '请同意条款。')]
  if (Object.keys(errors).length > 0) return refuseFields(c, errors)
  if (decimal(weight) > courier.limit) return refuse(c, 'overweight')
  // The price that the member agreed to must still be the one worked out now, compared as
  // `decimal` reads both and not as text.
  if (decimal(price) !== decimal(found.price)) return refuse(c, 'price_different')

  const all = localShipmentsOf(c.var.member.id)
  const { length, width, height } = booking
  const shipment = makeLocalShipment({
    ...{ from, to, courier, weight, length, width, height },
    pickup_at: servicetype === 'pickup' ? pickup_time! : null,
    created_at: now(),
  })
  // `makeLocalShipment` stores nothing itself; putting the shipment in front keeps the list latest
  // first.
  all.unshift(shipment)
  return c.json({ success: true, id: shipment.id })
})

localShipmentCalls.use('/:id{\\d+}/*', async (c, next) => {
  const shipment = findLocalShipment(c.var.member.id, c.req.param('id'))
  // The search covers only the caller's own list, so another member's shipment gets the same
  // answer as a number that does not exist.
  if (!shipment) return c.json({ message: 'Not found.' }, 404)
  c.set('shipment', shipment)
  await next()
})

localShipmentCalls.get('/:id{\\d+}', (c) => c.json({ local_shipment: c.var.shipment }))

localShipmentCalls.get('/:id/invoice/payment', (c) => {
  const { shipment, member } = c.var
  if (!checkCanPay(shipment)) return refuse(c, 'already_pay')
  return c.json({ invoice_id: shipment.invoice!.id, need_charge: isPickupCharged(member.id, shipment) })
})

localShipmentCalls.post('/:id/cancel', (c) => {
  const { shipment } = c.var
  // Refused once it is paid or already cancelled, so a second call cannot move `cancelled_at`.
  if (shipment.is_paid || shipment.cancelled_at) return c.json({ success: false, message: 'cannot_cancel' })
  Object.assign(shipment, { status: 'cancelled', cancelled_at: now() })
  return c.json({ success: true })
})

localShipmentCalls.post('/:id/send-elabel', (c) =>
  hasElabel(c.var.shipment) ? c.json({ success: true }) : refuse(c, 'shipment_not_found'),
)
