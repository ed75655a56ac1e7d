/*
 * Adds services and insurance to parcels that are registered already. Both calls take the parcel
 * from the member's own list in `c.var.parcels`, ask for a reason to refuse, and only then write
 * into the parcel object itself, so later calls see the change.
 */
import { Hono } from 'hono'
import type { Parcel } from '../../src/records/parcel'
import { insurancePremium, isInsurable, isInsured } from '../../src/records/parcel-services'
import type { ParcelFields } from '../../src/records/parcel-fields'
import { refuse, sent } from '../state'
import { checking, vacuumPacking, woodenFrame } from './ordered-services'
import { photoTemplates } from './services'
import type { ParcelCall } from './store'

/** Services that a registered parcel gets afterwards, one at a time. */
export const orderCalls = new Hono<ParcelCall>()

type Order = Pick<ParcelFields, 'parcel_photo' | 'parcel_wood' | 'parcel_vacuum_service'>

orderCalls.post('/parcels/:id{\\d+}/add-service', async (c) => {
  const parcel = c.var.parcels.find(c.req.param('id'))
  const order = await sent<Order>(c)
  // `changeRefusal` has to come first: it answers for a missing parcel, so `orderRefusal` and the
  // lines below can count on having one. The whole order is checked before anything is written, so
  // a refused order changes nothing.
  const refusal = changeRefusal(parcel) ?? orderRefusal(parcel!, order)
  if (refusal) return refuse(c, refusal)

  const { id, received_at } = parcel!
  if (order.parcel_photo) parcel!.parcel_photo = checking(id, Number(order.parcel_photo))
  // A frame for a parcel that has arrived is `unpaid` at once, with its price and invoice;
  // otherwise it starts as `processing`, without them.
  if (order.parcel_wood) parcel!.parcel_wood = woodenFrame(id, received_at ? 'unpaid' : 'processing')
  if (order.parcel_vacuum_service) parcel!.parcel_vacuum_service = vacuumPacking(id)
  return c.json({ success: true })
})

/** Adds the insurance, or takes it off. */
orderCalls.post('/parcels/:id{\\d+}/return-shipping-insurance', (c) => {
  const parcel = c.var.parcels.find(c.req.param('id'))
  const refusal = changeRefusal(parcel)
  if (refusal) return refuse(c, refusal)
  // Only adding asks `isInsurable`. An insured parcel can drop its insurance whatever that says.
  if (!isInsured(parcel) && !isInsurable(parcel!)) return refuse(c, 'not_support_return_shipping_insurance')
  parcel!.return_shipping_insurance = isInsured(parcel) ? null : insurancePremium(parcel!)
  return c.json({ success: true })
})

/**
 * The first reason that holds is the answer; undefined means that the parcel may be changed.
 */
function changeRefusal(parcel?: Parcel) {
  if (!parcel) return 'parcel_not_belong'
  if (!parcel.member_id) return 'assign_member'
  if (parcel.shipment_id) return 'parcel_in_shipment_cannot_change'
  return parcel.shop_order_id ? 'parcel_shop_order_cannot_change' : undefined
}

/**
 * The template is looked up before anything else because `checking` throws on an unknown one. A
 * service that the parcel has already is refused, not replaced.
 */
function orderRefusal(parcel: Parcel, { parcel_photo, parcel_wood, parcel_vacuum_service }: Partial<Order>) {
  if (parcel_photo && !photoTemplates.some(({ id }) => id === Number(parcel_photo))) return 'photo_not_found'
  if (parcel_photo && parcel.parcel_photo) return 'check_service_processing'
  if (parcel_wood && parcel.parcel_wood) return 'some_had_wood'
  return parcel_vacuum_service && parcel.parcel_vacuum_service ? 'contact_cs_to_cancel' : undefined
}
