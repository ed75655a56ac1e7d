/*
 * Answers a tracking query for the signed-in member: a comma-separated list of package numbers
 * goes in, and an object keyed by those numbers comes out. A number is matched against the
 * member's own shipments, local ones first, so one that belongs to nobody here gets an empty
 * object. For the other shipments `track` works out the timeline at each request from the dispatch
 * and delivery dates, which is why it grows as time passes without anything being written.
 */
import { Hono } from 'hono'
import type { Shipment } from '../../src/records/shipment'
import { isCollectionPoint } from '../../src/records/courier'
import { picture, portrait } from '../picture'
import { localShipmentsOf } from '../local-shipments/store'
import { trackLocal } from '../local-shipments/tracking'
import { type SignedIn, say, signedIn } from '../state'
import { received } from './changes'
import { findCourier } from './couriers'
import { shipmentsOf } from './store'

/** What the couriers tell about a package, from the warehouse to the door. */
export const trackingCalls = new Hono<SignedIn>()

trackingCalls.get('/tracking', signedIn, (c) => {
  const shipments = shipmentsOf(c.var.member.id).all
  const locals = localShipmentsOf(c.var.member.id)
  // Empty pieces are dropped, so a missing `nums` gives an empty list, and with it an empty result
  // and no notification bar.
  const numbers = (c.req.query('nums') ?? '').split(',').filter(Boolean)
  const result = Object.fromEntries(
    numbers.map((number) => {
      // The list is split before it is compared, so only whole numbers match: `12` does not find a
      // package `123`.
      const carries = ({ package_ids }: Shipment) => package_ids?.split(',').includes(number)
      const local = locals.find(carries)
      if (local) return [number, trackLocal(local)]
      const shipment = shipments.find(carries)
      return [number, shipment ? track(shipment, number) : {}]
    }),
  )
  const name = say(c, 'Couriers may call from unknown numbers.', '派送员可能会用陌生号码致电。')
  return c.json({ result, notification_bars: numbers.length ? [{ color: 'info', name }] : [] })
})

const hour = 3600

/**
 * `after` counts hours from the dispatch, not from the event before.
 */
type Event = [after: number, status: string | undefined, content: string, location?: string]

const byAir: Event[] = [
  [20, 'flight', 'Estimate Flight Depature 预计航班起飞 - UPS Airline/5X071 Cargo 货运机载送', 'Hong Kong'],
  [26, 'flight', 'Estimated Flight Arrival 预计航班抵达 - 5X071', 'Kuala Lumpur'],
]
const bySea: Event[] = [[60, 'vessel', 'The vessel has left 船已离港', 'Nansha']]

function track(shipment: Shipment, number: string) {
  const courier = findCourier(shipment.courier_id)
  const about = { courier: courier?.name, logo: courier?.logo, is_self_update: received.has(number) }
  if (!shipment.dispatched_at) return { ...about, error: 'not_yet_dispatch' }

  // The first space becomes a `T` to give the ISO form. A date and time without a zone is read as
  // local time.
  const seconds = (date: string) => Math.floor(Date.parse(date.replace(' ', 'T')) / 1000)
  const start = seconds(shipment.dispatched_at)
  const end = shipment.delivered_at ? seconds(shipment.delivered_at) : undefined
  const events: Event[] = [
    [0, 'dispatched', 'Left the warehouse 已离开仓库', 'Dongguan'],
    [6, 'customs', 'Cleared by customs 海关已放行', 'Shenzhen'],
    ...(courier?.freight === 'air' ? byAir : bySea),
    [80, undefined, 'Arrived at the sorting centre 抵达分拣中心', 'Shah Alam'],
  ]
  // Delivery ends the timeline, otherwise the present does. By air, with delivery 70 hours after
  // dispatch, the events at 0, 6, 20 and 26 hours are told and the one at 80 is not.
  const last = end ?? Date.now() / 1000
  const told = events
    .map(([after, ...event]) => [start + after * hour, ...event] as const)
    .filter(([time]) => time < last)
  const tracking = Object.fromEntries(
    told.map(([time, status, content, location]) => [time, { status, content, location }]),
  )
  // Events are kept only if strictly earlier than `last`, so this key cannot overwrite one of
  // them.
  if (end) tracking[end] = { status: 'delivered', content: 'Delivered 已签收', location: undefined }
  const day = (time: number) => new Date(time * 1000).toISOString().slice(0, 10)
  const isCollected = isCollectionPoint(shipment.courier_id)
  // The estimate runs from day 5 to day 8 after dispatch (120 and 192 hours), as UTC dates.
  // `days_difference` is at least 1: ten hours round to 0 days and are lifted to 1.
  return {
    ...about,
    tracking,
    estimated_delivery_date: [day(start + 120 * hour), day(start + 192 * hour)],
    is_delivered: Boolean(end),
    days_difference: Math.max(Math.round((last - start) / hour / 24), 1),
    is_collection: isCollected && !end,
    cage_image: isCollected ? picture(40) : '',
    pickup_location: isCollected
      ? {
          company_name: 'Kedai Melati',
          company: 'Lumora Point',
          courier: 'Lumora',
          full_address: '9G, Jalan Melati 1, 53100 Kuala Lumpur',
          gps: '3.2196,101.7228',
          phone: '60341061234',
          image: picture(140),
        }
      : null,
    courier_location:
      !isCollected && shipment.status !== 'delivered'
        ? {
            courier: courier?.name,
            code: 'KUL01',
            location: 'Shah Alam',
            full_address: '2, Jalan Sungai Kayu Ara 32/40, 40460 Shah Alam',
            phones: ['60355551234', '60355551235'],
            image_url: picture(200),
          }
        : null,
    driver_info:
      shipment.status === 'in_transit'
        ? { pic: portrait(4), name: 'Hafiz', phone: '60123334455', plate_number: 'VEM 2814' }
        : null,
  }
}
