/*
 * Makes up a courier's tracking answer from the shipment's own times: fixed events at 0, 8 and 20
 * hours after dispatch, and the delivery where there is one. Without a dispatch, it tells only the
 * courier and an error.
 */
import type { LocalShipment } from '../../src/records/local-shipment'
import { localCouriers } from './couriers'

const hour = 3600

/** What the courier tells about a local shipment, from door to door. */
export function trackLocal({ courier_id, dispatched_at, delivered_at, ...shipment }: LocalShipment) {
  const courier = localCouriers.find(({ id }) => id === courier_id)!
  const about = { courier: courier.name, logo: courier.logo.replace('couriers/', '') }
  if (!dispatched_at) return { ...about, error: 'not_yet_dispatch' }

  const seconds = (date: string) => Math.floor(Date.parse(date.replace(' ', 'T')) / 1000)
  const start = seconds(dispatched_at)
  const end = delivered_at ? seconds(delivered_at) : undefined
  const last = end ?? Date.now() / 1000
  const events = [
    [0, 'Picked up 已取件', shipment.pickup_address?.city],
    [8, 'Arrived at the sorting centre 抵达分拣中心', 'Shah Alam'],
    [20, 'Out for delivery 派送中', shipment.shipping_address?.city],
  ] as const
  // Keys are Unix seconds, and events after the pickup count only before the delivery, or before
  // now. Delivered after 10 hours, a shipment shows the sorting centre but never the event at 20
  // hours.
  const tracking = Object.fromEntries(
    events
      .map(([after, content, location]) => [start + after * hour, { content, location }] as const)
      .filter(([time]) => time < last || time === start),
  )
  return {
    ...about,
    tracking: {
      ...tracking,
      ...(end ? { [end]: { status: 'delivered', content: 'Delivered 已签收' } } : {}),
    },
    is_delivered: Boolean(end),
    days_difference: Math.max(Math.round((last - start) / hour / 24), 1),
  }
}
