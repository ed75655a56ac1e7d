/*
 * Lets a member send one parcel alone to a pickup point. The GET route gives the form its points,
 * quotes, services and contact details; the POST route checks the parcel again, prices it from the
 * same quotes and adds a shipment to the member's store. Both depend on the middleware for the
 * member and their parcels. The chosen point is remembered on the member and returned the next
 * time the form is opened.
 */
import { Hono } from 'hono'
import type { DirectDeliveryForm, DirectQuotes, PickupLocation } from '../src/records/direct-delivery'
import { decimal, twoDecimals } from '../src/records/money'
import type { Parcel } from '../src/records/parcel'
import { storageFee } from '../src/records/parcel-storage'
import { describe } from './parcels/describe'
import { travelRefusal } from './parcels/selection'
import { type ParcelCall, withParcels } from './parcels/store'
import { findCourier } from './shipments/couriers'
import { chargedServices, servicesOffered } from './shipments/extras'
import { shipmentsOf } from './shipments/store'
import { newShipment } from './shipments/submission'
import { refuse, refuseFields, say, sent, signedIn } from './state'

/** One parcel sent alone, to be collected. */
export const directDeliveryCalls = new Hono<ParcelCall>()
// Bound to this one path, with the sign-in check first, so that both handlers find member and
// parcels in c.var.
directDeliveryCalls.use('/parcels/:id/direct-delivery', signedIn, withParcels)

const point = (
  id: number,
  name: string,
  address_1: string,
  postcode: string,
  city: string,
  province: string,
): PickupLocation => ({
  id,
  name,
  full_address: `${address_1}, ${postcode} ${city}, ${province}, Malaysia`,
  address_1,
  address_2: '',
  postcode,
  city,
  province,
  country: 'Malaysia',
})
/**
 * The form sends one of these ids back as pickup_id, and an id outside this list is refused.
 */
const points = [
  point(41, 'Lumora Point Setapak', '12, Jalan Genting Klang', '53300', 'Kuala Lumpur', 'Kuala Lumpur'),
  point(42, 'Lumora Point SS 15', '12, Jalan SS 15/4', '47500', 'Subang Jaya', 'Selangor'),
  point(43, 'Lumora Point Tebrau', '8, Jalan Austin Heights 3', '81100', 'Johor Bahru', 'Johor'),
]

/** Sensitive goods cost a quarter more. */
function quotes(parcel: Parcel): DirectQuotes[] {
  const quote = (price: Parcel['weight'], more: number) => ({
    weight: decimal(parcel.weight),
    price: twoDecimals(decimal(price) * more),
    currency: 'MYR',
    collection_fee: 1,
  })
  // The order matters: index 0 is the ordinary price and index 1 the sensitive one, and the POST
  // route picks by index. A price of 8.00 gives 8.00 and 10.00.
  return [1, 1.25].map((more) => ({
    air: quote(parcel.plane_direct_delivery_price, more),
    sea: quote(parcel.ship_direct_delivery_price, more),
  }))
}

directDeliveryCalls.get('/parcels/:id/direct-delivery', (c) => {
  const { member, parcels } = c.var
  const parcel = parcels.find(c.req.param('id'))
  const refusal = travelRefusal(parcel)
  // The refusal's own reason goes first; a parcel that wasn't found without such a reason is
  // reported as not belonging to the member.
  if (!parcel || refusal) return refuse(c, refusal ?? 'parcel_not_belong')
  return c.json({
    data: {
      parcel: describe(c, parcel),
      pickup_locations: points,
      member: { currency: 'MYR', direct_delivery: member.direct_delivery ?? null },
      result: quotes(parcel),
      services: servicesOffered(c).filter(({ id }) => id !== 22),
      warehousing_cost: storageFee(parcel) ?? 0,
      name: member.full_name ?? '',
      phone: member.phone_with_no_code ?? '',
    },
    custom_options: { auto_disable_autotrack: 0 },
  })
})

directDeliveryCalls.post('/parcels/:id/direct-delivery', async (c) => {
  const { member, parcels } = c.var
  const parcel = parcels.find(c.req.param('id'))
  // Checked again, since the parcel may have changed after the form was opened, or the form may
  // never have been requested.
  const refusal = travelRefusal(parcel)
  if (!parcel || refusal) return refuse(c, refusal ?? 'parcel_not_belong')
  const form = await sent<DirectDeliveryForm>(c)
  const location = points.find(({ id }) => id === form.pickup_id)
  // The errors here are keys of texts, not sentences in the caller's language.
  if (!location) return refuseFields(c, { pickup_id: ['swal.text.select_pickup_point'] })
  // A missing phone number is reported under name as well, with one text for both.
  if (!form.name || !form.phone) return refuseFields(c, { name: ['swal.text.please_complete_form'] })
  if (!form.is_agree || !form.is_collection)
    return refuseFields(c, { is_agree: ['swal.text.check_pickup_point'] })

  // Anything but air takes the second courier, in line with the quote below, which falls back to
  // sea. Both ids must exist among the couriers, as the result isn't checked.
  const { id, name, freight, is_sensitive } = findCourier(form.freight === 'air' ? 77 : 126)!
  // The price is reckoned here from the parcel and never read from the form.
  const quote = quotes(parcel)[form.is_sensitive ? 1 : 0]![form.freight ?? 'sea']!
  // The point is spread first so that the collector's name replaces the point's own. The form's
  // phone number comes without the country code, hence the 60 in front.
  const address = {
    ...location,
    name: form.name,
    phone_no: `60${form.phone}`,
    address: location.full_address,
    postal_code: location.postcode,
  }
  // The defaults of newShipment come first, and the fields after them override them. Shipping and
  // billing address are one and the same object.
  const shipment = shipmentsOf(member.id).add(
    {
      ...newShipment([parcel]),
      courier_id: id,
      courier: { name, freight, is_sensitive, warehouse_id: 1 },
      remark: form.remark || null,
      pickup_id: location.id,
      is_collection: 1,
      shipping_address: address,
      billing_address: address,
      services: chargedServices(c, form.services ?? []),
      addons: [
        { addon_id: 33, name: say(c, 'Direct Delivery', '直接派送'), price: quote.price },
        {
          addon_id: 1,
          name: say(c, 'Collection Fee', '取件费'),
          price: twoDecimals(decimal(quote.collection_fee)),
        },
      ],
    },
    [parcel],
  )
  // Written after the shipment was added, so a refused form doesn't change the remembered point.
  member.direct_delivery = { pickup_id: location.id }
  return c.json({ success: true, shipment_id: shipment.id })
})
