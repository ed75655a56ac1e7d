/*
 * Takes a member from chosen parcels to a stored shipment, and serves the drop-off points and
 * greeting cards used along the way. `/create` checks the parcels and returns the options; the
 * post to `/` checks parcels, address, courier, consent and drop-off in turn, and stores the
 * shipment when all of them pass. The new shipment is waiting and has no packages or invoice yet.
 * Prices of services, extras and drop-off discounts are looked up here by id, while a donation's
 * amount comes from the form.
 */
import { type Context, Hono } from 'hono'
import { premiumsOf } from '../../src/records/insurance'
import { twoDecimals } from '../../src/records/money'
import type { Parcel } from '../../src/records/parcel'
import type { Greetings, SubmissionForm, SubmissionOptions } from '../../src/records/submission'
import { findAddress } from '../addresses/store'
import { now } from '../parcels/days'
import { describe } from '../parcels/describe'
import { travelRefusal } from '../parcels/selection'
import { parcelsOf } from '../parcels/store'
import { refuse, refuseFields, say, sent } from '../state'
import type { ShipmentCall } from './changes'
import { chargedExtras, chargedServices, extrasOffered, servicesOffered } from './extras'
import { addressAsSent } from './seed'
import { couriersTo } from './transport'

/** How parcels become a shipment. */
export const submissionCalls = new Hono<ShipmentCall>()

type Call = Context<ShipmentCall>
/**
 * With `is_checking` set, the form goes through the same checks but nothing is stored.
 */
type Pass = SubmissionForm & { is_checking: boolean }

/**
 * Takes ids joined by commas, such as '12,15'. An id that isn't found keeps its place as
 * undefined, which lets `/create` notice it by comparing lengths. A missing list still gives one
 * entry, since splitting empty text yields an array of one.
 */
const findParcels = (c: Call, ids: unknown) =>
  String(ids ?? '')
    .split(',')
    .map(parcelsOf(c.var.member.id).find)

submissionCalls.get('/create', (c) => {
  const parcels = findParcels(c, c.req.query('parcels'))
  // The first refusal ends the call, and the answer carries that parcel's tracking number so the
  // reader knows which one is meant.
  const refused = parcels.find(travelRefusal)
  if (refused) return c.json({ error: travelRefusal(refused), track_no: refused.track_no }, 400)
  const travelling = parcels.filter((parcel) => parcel !== undefined)
  // Fewer parcels left than ids asked for means that some were not found.
  if (travelling.length < parcels.length) return refuse(c, 'some_not_exist')

  // The freight wished for each parcel. Wishes of 'air' and none give `air` true, `sea` false and
  // `default` true, so several can hold at once.
  const wishes = travelling.map(({ freight }) => freight)
  return c.json({
    parcels: travelling.map((parcel) => describe(c, parcel)),
    warehouse: { id: 1 },
    freight: {
      air: wishes.includes('air'),
      sea: wishes.includes('sea'),
      default: wishes.some((wish) => !wish),
    },
    is_sensitive: travelling.some((parcel) => parcel.is_sensitive),
    is_expired: travelling.some((parcel) => parcel.expired_at) ? 1 : 0,
    custom_options: { auto_disable_autotrack: 0, auto_select_autopay: 0 },
    services: servicesOffered(c),
    other_services: extrasOffered(c),
  } satisfies SubmissionOptions)
})

submissionCalls.post('/', async (c) => {
  const form = (await sent<Pass>(c)) as Pass
  const parcels = findParcels(c, form.parcels)
  const refusal = parcels.map(travelRefusal).find(Boolean)
  if (refusal) return refuse(c, refusal)
  // Looked up among the member's own addresses; a missing id is searched as 0.
  const address = findAddress(c.var.member.id, form.shipping_address_id ?? 0)
  if (!address) return refuseFields(c, { shipping_address_id: ['shipments.select_shipping_address'] })
  // Searches just the couriers available for this address, so an id from the full table isn't
  // enough.
  const courier = couriersTo(c.var.member.id, String(address.id)).find(({ id }) => id === form.courier_id)
  // Checked before the courier itself, so that choosing nothing gets its own message at the field.
  if (!form.courier_id)
    return refuseFields(c, { courier_id: [say(c, 'Please select a delivery method.', '请选择运输方式。')] })
  // The freight has to match the courier's. For sensitive goods, 0 < 1 refuses an ordinary
  // courier, while a courier with 1 takes ordinary goods too.
  if (courier?.freight !== form.freight || courier.is_sensitive < form.is_sensitive)
    return refuse(c, 'courier_not_available')
  if (!form.is_agree)
    return refuseFields(c, {
      is_agree: [say(c, 'Please agree to the terms and conditions.', '请同意条款与条件。')],
    })
  // Where drop-off points exist, the member has to choose one or decline. Until then the answer is
  // a success that opens the dialog, and nothing is stored.
  if (pointsNear(address.postal_code).length && !form.is_dropoff && !form.is_cancel_dropoff)
    return c.json({ success: true, is_open_modal: true })
  // Has to stay above `add`: this is where a check ends without a shipment.
  if (form.is_checking) return c.json({ success: true, is_open_modal: false })

  const { id, name, freight, is_sensitive } = courier
  // The point must be near this address; otherwise there is no discount. Point 31 gives '3.00',
  // whatever amount the form may hold.
  const point = pointsNear(address.postal_code).find((one) => one.id === form.dropoff_id)
  const sentTo = addressAsSent(address)
  // Besides storing the shipment, `add` marks the parcels with its id, which is why they are
  // passed a second time.
  const shipment = c.var.shipments.add(
    {
      ...newShipment(parcels as Parcel[]),
      courier_id: id,
      courier: { name, freight, is_sensitive, warehouse_id: 1 },
      remark: form.remark || null,
      delivery_time: form.delivery_time as 'mon_fri',
      shipping_address: { ...sentTo, delivery_mode: form.delivery_mode },
      billing_address: sentTo,
      is_collection: form.is_collection ? 1 : 0,
      is_autopay: form.is_autopay ? 1 : 0,
      is_donation: form.is_donate ? 1 : 0,
      total_dropoff_discount: point ? twoDecimals(point.total_discount) : null,
      services: chargedServices(c, form.services),
      addons: [...chargedExtras(c, form.other_services, form.donation_amount), ...insurances(c, form)],
    },
    parcels as Parcel[],
  )
  return c.json({ success: true, shipment_id: shipment.id })
})

/** What every shipment has on its first day. */
export const newShipment = (parcels: Parcel[]) => ({
  warehouse_id: 1,
  status: 'waiting' as const,
  is_allow_edit_billing_address: 1 as const,
  calculation_unit: 'KG',
  currency_code: 'MYR',
  is_continued: 1 as const,
  parcel_services: [],
  debit_notes: [],
  goods: parcels.flatMap((parcel) =>
    (parcel.products ?? []).map(({ image, name, price }) => ({ id: parcel.id, image, name, price })),
  ),
  created_at: now(),
})

/**
 * Turns the chosen insurances into addon lines. Premiums of 0 are dropped while they are still
 * numbers; the rest become text with two decimals afterwards.
 */
function insurances(c: Call, form: Pass) {
  const { fragile_insurance: fragile, missing_insurance: missing, special_missing_insurance: allItems } = form
  const premiums = premiumsOf({ fragile, missing, allItems })
  return [
    { addon_id: 38, name: say(c, 'Fragile Insurance', '易碎险'), price: premiums.fragile },
    { addon_id: 21, name: say(c, 'Missing Insurance', '丢失险'), price: premiums.missing },
  ]
    .filter(({ price }) => price > 0)
    .map((one) => ({ ...one, price: twoDecimals(one.price) }))
}

/** Only one town has them so far. */
const pointsNear = (postalCode: string) =>
  postalCode === '47500'
    ? [
        {
          id: 31,
          company_name: 'Lumora Point SS 15',
          distance: 0.8,
          address: '12, Jalan SS 15/4, 47500 Subang Jaya, Selangor',
          total_discount: 3,
        },
        {
          id: 32,
          company_name: 'Kedai Runcit Harmoni',
          distance: 2.4,
          address: 'G-3, Jalan USJ 9/5, 47620 Subang Jaya, Selangor',
          total_discount: 2.5,
        },
      ]
    : []

// An unknown address gives an empty list and not an error.
submissionCalls.get('/get-sendy-dropoff', (c) => {
  const address = findAddress(c.var.member.id, c.req.query('address_id') ?? '')
  return c.json({ dropoff_locations: address ? pointsNear(address.postal_code) : [] })
})

/** A card with room for words. */
function blankCard(hue: number) {
  // Draws three circles in the top left corner. Turning by 180 degrees about 150, 210, the middle
  // of the 300 by 420 card, puts the same group in the opposite corner.
  const corner = (turn: number) =>
    `<g transform="rotate(${turn} 150 210)"><circle cx="20" cy="20" r="62" fill="hsl(${hue} 70% 80%)"/><circle cx="66" cy="30" r="26" fill="hsl(${hue + 30} 75% 72%)"/><circle cx="26" cy="78" r="14" fill="hsl(${hue - 25} 70% 70%)"/></g>`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 420" width="600" height="840"><path fill="hsl(${hue} 60% 97%)" d="M0 0h300v420H0z"/>${corner(0)}${corner(180)}</svg>`
  // The encoding is needed because the percent signs in the colours would otherwise be read as
  // escapes in the address.
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}
/**
 * Drawn once on loading. The ids start at 1, as `/show-greeting` treats a `template_id` of 0 as
 * not filled in.
 */
const designs = [345, 40, 150, 210].map((hue, index) => ({ id: index + 1, image: blankCard(hue) }))

submissionCalls.get('/get-greeting-template', (c) => c.json({ template: designs }))

submissionCalls.post('/show-greeting', async (c) => {
  const card = await sent<Greetings>(c)
  const missing = say(c, 'Please fill this in.', '请填写此项。')
  // Collects all empty fields first, so the member sees every gap at once and not one per attempt.
  const empty = (['sender', 'receiver', 'message', 'template_id'] as const).filter((field) => !card[field])
  if (empty.length) return refuseFields(c, Object.fromEntries(empty.map((field) => [field, [missing]])))
  const template = designs.find(({ id }) => id === card.template_id)
  return c.json({ success: true, template: { image: template?.image } })
})
