/*
 * Answers the read-only questions of the parcel form: what can be chosen, which type suits a
 * category, which courier a number belongs to and which numbers a picture shows. Numbers from the
 * path go through `plainTrackNo` first, as they do on registration, so both look up the same
 * spelling.
 */
import { Hono } from 'hono'
import { isToBeClaimed } from '../../src/records/parcel'
import { isDemo } from '../demo'
import { sent } from '../state'
import { couriers } from './couriers'
import { adviceFor, itemsFor } from './items'
import { courierOfNumber, numbersInPicture, plainTrackNo } from './numbers'
import { offers } from './services'
import type { ParcelCall } from './store'

/** Only the demo member has to choose between sea and air. */
export const isFreightAsked = isDemo

/** What helps a member to fill in the parcel form. */
export const formCalls = new Hono<ParcelCall>()

formCalls.get('/parcels/create', (c) =>
  c.json({
    ...offers(c),
    couriers,
    items: itemsFor(c),
    force_parcel_freight: { is_force_parcel: isFreightAsked(c.var.member) },
  }),
)

// Without `item_id` the number is NaN and matches no category; null keeps `type` in the JSON,
// where undefined would vanish.
formCalls.get('/parcels/auto-type', (c) =>
  c.json({ type: adviceFor(Number(c.req.query('item_id'))) ?? null }),
)

formCalls.get('/parcels/:number/auto-courier', (c) =>
  c.json({ courier_id: courierOfNumber(plainTrackNo(c.req.param('number'))) ?? null }),
)

formCalls.get('/parcels/:number/claim-image', (c) => {
  const parcel = c.var.parcels.withNumber(plainTrackNo(c.req.param('number')))
  // The picture is given only while the parcel is still to be claimed.
  return c.json({ claim_parcel_image: parcel && isToBeClaimed(parcel) ? parcel.parcel_image : null })
})

formCalls.post('/parcels/detect-tracking-number', async (c) => {
  const { image = '' } = await sent<{ image: string }>(c)
  return c.json({ similar: numbersInPicture(image) })
})
