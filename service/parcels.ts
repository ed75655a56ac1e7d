/*
 * Answers the calls under `/parcels` for the signed-in member: listing, registering, showing,
 * changing, checking and deleting parcels, and dropping a photo order. The middleware runs first
 * and leaves `member` and `parcels` in `c.var`, from which the handlers here take what they work
 * on. A handler that writes first gathers field errors and refusals and returns at the first it
 * finds, so a refused call makes none of its own changes. Registering and changing both end in
 * `register`, which gets a form that has passed those checks.
 */
import { Hono } from 'hono'
import { deleteRefusal, type Parcel } from '../src/records/parcel'
import { hasUnpaidStorage } from '../src/records/parcel-storage'
import type { ParcelFields } from '../src/records/parcel-fields'
import { now } from './parcels/days'
import { describe } from './parcels/describe'
import { changeRefusal, fieldErrors, registerRefusal } from './parcels/form'
import { formCalls, isFreightAsked } from './parcels/form-calls'
import { listParcels } from './parcels/list'
import { plainTrackNo } from './parcels/numbers'
import { orderCalls } from './parcels/orders'
import { register } from './parcels/registration'
import { checkSiblings, travelRefusal } from './parcels/selection'
import { offers } from './parcels/services'
import { type ParcelCall, withParcels } from './parcels/store'
import { parcelTrackingCalls } from './parcels/tracking'
import { refuse, refuseFields, sent, signedIn } from './state'
import { ticketsOf } from './tickets/store'

export const parcelCalls = new Hono<ParcelCall>()
// Stands above the routes because Hono runs handlers in the order of registration: a route placed
// higher would run without `member` and `parcels`. The pattern matches plain `/parcels` too.
parcelCalls.use('/parcels/*', signedIn, withParcels, async (c, next) => {
  // Marks those that were asked about, or claimed for.
  ticketsOf(c.var.member.id)
  await next()
})
parcelCalls.route('/', formCalls)
parcelCalls.route('/', orderCalls)
parcelCalls.route('/', parcelTrackingCalls)

parcelCalls.get('/parcels', (c) => {
  const answer = listParcels(c.var.parcels.all, c.req.query())
  return c.json({ ...answer, parcels: answer.parcels.map((parcel) => describe(c, parcel)) })
})

parcelCalls.post('/parcels', async (c) => {
  const { member, parcels } = c.var
  const form = await sent<ParcelFields>(c)
  const errors = fieldErrors(c, form, isFreightAsked(member))
  if (errors) return refuseFields(c, errors)
  const known = parcels.withNumber(plainTrackNo(form.track_no))
  const refusal = registerRefusal(form, known)
  if (refusal) return refuse(c, refusal)

  // A known parcel that got past `registerRefusal` is one still to be claimed, so the same object
  // is reused and keeps its id; otherwise a new one starts as `waiting`.
  const parcel: Parcel = known ?? { id: parcels.newId(), track_no: '', status: 'waiting', products: [] }
  // What was bought is looked up among the orders of the parcel's member.
  Object.assign(parcel, { member_id: member.id, added_at: now() })
  register(parcel, form)
  parcels.putFirst(parcel)
  return c.json({ success: true, parcel: describe(c, parcel) })
})

parcelCalls.get('/parcels/:id{\\d+}', (c) => {
  const parcel = c.var.parcels.find(c.req.param('id'))
  if (!parcel) return refuse(c, 'parcel_not_belong')
  const order = parcel.shop_order_id ? { id: parcel.shop_order_id, purchased_at: parcel.added_at } : null
  return c.json({ ...offers(c), parcel: describe(c, parcel), order })
})

parcelCalls.get('/parcels/:id{\\d+}/edit', (c) => {
  const parcel = c.var.parcels.find(c.req.param('id'))
  return parcel ? c.json(describe(c, parcel)) : refuse(c, 'parcel_not_belong')
})

parcelCalls.put('/parcels/:id{\\d+}', async (c) => {
  const { parcels } = c.var
  const parcel = parcels.find(c.req.param('id'))
  if (!parcel) return refuse(c, 'parcel_not_belong')
  const form = await sent<ParcelFields>(c)
  // Freight is asked for at registration only, hence `false` here even for a member who had to
  // choose it then.
  const errors = fieldErrors(c, form, false)
  if (errors) return refuseFields(c, errors)
  const refusal = changeRefusal(parcel, form, parcels.withNumber(plainTrackNo(form.track_no)))
  if (refusal) return refuse(c, refusal)
  register(parcel, form)
  return c.json({ success: true, parcel: describe(c, parcel) })
})

parcelCalls.post('/parcels/checking', async (c) => {
  const { parcels: ids = [] } = await sent<{ parcels: number[] }>(c)
  // `find` is handed over detached, here and in the bulk deletion, so it must work without `this`
  // and ignore the index that `map` passes as well.
  const chosen = ids.map(c.var.parcels.find)
  const refusal = chosen.map(travelRefusal).find(Boolean)
  if (refusal) return refuseFields(c, { parcels: [`swal.text.${refusal}`] })
  return c.json(checkSiblings(chosen as Parcel[]))
})

/** Deletes all of them or none. */
parcelCalls.post('/parcels/delete-bulk-parcel', async (c) => {
  const { parcels } = c.var
  const { ids = '' } = await sent<{ ids: string }>(c)
  // `String` lets a single number through as well as a list: 12 and '12,15' both split. An empty
  // string still yields one entry, '', which is looked up like the others.
  const chosen = String(ids).split(',').map(parcels.find)
  const refusal = chosen.map(deletionRefusal).find(Boolean)
  if (refusal) return refuse(c, refusal)
  parcels.remove(chosen as Parcel[])
  return c.json({ success: true })
})

/**
 * The check for a missing parcel comes first; it also makes the cast before `remove` true, since
 * no undefined entry gets past it.
 */
function deletionRefusal(parcel?: Parcel) {
  if (!parcel) return 'some_not_exist'
  if (parcel.shipment_id) return 'some_in_shipment'
  if (parcel.shop_order_id) return 'parcel_shop_order_cannot_delete'
  return deleteRefusal(parcel) ?? (hasUnpaidStorage(parcel) ? 'parcel_unpaid' : undefined)
}

parcelCalls.post('/parcels/photos/:id{\\d+}/delete', (c) => {
  const id = Number(c.req.param('id'))
  // The id in the path is the photo order's, not the parcel's. A match proves that `parcel_photo`
  // exists, which the `!` below relies on.
  const parcel = c.var.parcels.all.find(({ parcel_photo }) => parcel_photo?.id === id)
  if (!parcel) return refuse(c, 'photo_not_found')
  if (parcel.parcel_photo!.is_paid) return refuse(c, 'paid_cannot_cancel')
  parcel.parcel_photo = null
  return c.json({ success: true })
})
