/*
 * Makes up a courier's events from the dates of the parcel itself, so nothing is stored for them.
 * `eventsOf` gives those that have happened by now or by the arrival, and the call puts them under
 * their time in seconds, in the member's language.
 */
import { Hono } from 'hono'
import type { Parcel } from '../../src/records/parcel'
import { say } from '../state'
import { otherCourier } from './couriers'
import { daysAgo } from './days'
import type { ParcelCall } from './store'

/** What couriers in China tell about a parcel on its way to the warehouse. */
export const parcelTrackingCalls = new Hono<ParcelCall>()

type Event = [date: string, status: string | undefined, english: string, chinese: string]

parcelTrackingCalls.get('/parcels/:id{\\d+}/tracking', (c) => {
  const parcel = c.var.parcels.find(c.req.param('id'))
  const events = parcel ? eventsOf(parcel) : []
  // JavaScript orders such whole-number keys upwards, so the oldest event goes out first. Two
  // events in the same second would leave only the later one.
  const list = Object.fromEntries(
    events.map(([date, status, ...texts]) => [seconds(date), { status, content: say(c, ...texts) }]),
  )
  const name = say(
    c,
    'Couriers update their tracking every few hours.',
    '快递公司每隔几小时更新一次物流信息。',
  )
  const isUnderWay = events.length > 0 && !parcel?.received_at
  // Without events the list is an empty array, otherwise an object.
  return c.json({
    list: events.length > 0 ? list : [],
    notification_bars: isUnderWay ? [{ color: 'info', name }] : [],
  })
})

/**
 * With the `T` the date is read as local time, and the Swedish format writes it back in the same
 * shape: nine hours after 2025-03-01 20:00:00 is 2025-03-02 05:00:00.
 */
const seconds = (date: string) => Math.floor(Date.parse(date.replace(' ', 'T')) / 1000)
const later = (date: string, hours: number) => {
  const time = new Date((seconds(date) + hours * 3600) * 1000)
  return time.toLocaleString('sv')
}

function eventsOf({ courier_id, status, added_at, received_at }: Parcel): Event[] {
  if (!added_at || courier_id === otherCourier || status === 'ordered') return []
  const underWay: Event[] = [
    [later(added_at, 1), 'collected', 'Collected from the seller in Hangzhou', '【杭州市】快递员已揽收'],
    [later(added_at, 9), 'transit', 'Left the Hangzhou sorting centre', '【杭州市】已离开杭州转运中心'],
    [
      later(added_at, 26),
      undefined,
      'Arrived at the Dongguan sorting centre',
      '【东莞市】已到达东莞转运中心',
    ],
    [later(added_at, 32), 'delivering', 'Out for delivery to the warehouse', '【东莞市】快件正在派送至仓库'],
  ]
  const end = received_at ?? daysAgo(0)
  // Dates are compared as text, which works because year, month, day and time stand in that order
  // at fixed widths. A parcel received 30 hours after it was added loses the delivery event at 32
  // hours.
  const told = underWay.filter(([date]) => date < end)
  if (received_at)
    told.push([received_at, 'delivered', 'Signed for by the warehouse', '【东莞市】仓库已签收'])
  if (status === 'abandoned')
    told.push([daysAgo(3), 'exception', 'Given up: nobody has asked for it', '包裹长期无人认领，已弃置'])
  return told
}
