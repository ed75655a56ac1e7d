/*
 * Gives the demo member one shipment for each entry of `fates`, and other members an empty list. A
 * shipment is first made and invoiced like a real booking, then its fate pays it, dates it and
 * sets its status according to its age in days. The entries stand newest first, are worked through
 * from the back, and are turned round again at the end.
 */
import { awaitsPickup, type LocalShipment } from '../../src/records/local-shipment'
import { decimal } from '../../src/records/money'
import { addressesOf } from '../addresses/store'
import { isDemo } from '../demo'
import { daysAgo } from '../parcels/days'
import { warehousePhotos } from '../parcels/pictures'
import { invoice, pay } from '../shipments/charges'
import type { KnownMember } from '../state'
import { localCouriers } from './couriers'
import { makeLocalShipment, tell } from './make'

/** What became of a booking that was made so many days ago. */
type Fate = (shipment: LocalShipment, days: number) => void

const payAll = (shipment: LocalShipment, at: string) => pay(shipment, decimal(shipment.total_price), at)

const paidAnd =
  (fields: Partial<LocalShipment>): Fate =>
  (shipment, days) => {
    // Paying comes first, so the status named in `fields` is the one that stays.
    payAll(shipment, daysAgo(days))
    Object.assign(shipment, fields)
  }

const onTheRoad: Fate = (shipment, days) => {
  // A booking of 6 days ago is dispatched 5 days ago and reaches the sorting centre 4 days ago.
  paidAnd({ status: 'in_transit', dispatched_at: daysAgo(days - 1) })(shipment, days)
  tell(shipment, 'Arrived at the sorting centre 抵达分拣中心', daysAgo(days - 2))
}

const handedOver: Fate = (shipment, days) => {
  paidAnd({ status: 'dispatched', dispatched_at: daysAgo(days) })(shipment, days)
  tell(shipment, awaitsPickup)
}

const delivered: Fate = (shipment, days) => {
  const delivered_at = daysAgo(days - 3)
  paidAnd({ status: 'delivered', dispatched_at: daysAgo(days - 1), delivered_at })(shipment, days)
  tell(shipment, 'Delivered 已签收', delivered_at)
  shipment.tracking_images = [
    {
      image: warehousePhotos[shipment.id % 8]!,
      tracking_name_en: 'Delivered',
      tracking_name_zh: '已签收',
      track_no: shipment.package_ids!,
    },
  ]
}

/** Paid at a moment that decides which kind of invoice there is. */
const paidAt =
  (at: string): Fate =>
  (shipment, days) => {
    delivered(shipment, days)
    // This replaces the dates that `delivered` has just set; the packages still carry the earlier
    // delivery time, which is why `tell` runs again below.
    Object.assign(shipment, { created_at: at, paid_at: at, dispatched_at: at, delivered_at: at })
    if (shipment.pickup_at) shipment.pickup_at = at
    tell(shipment, 'Delivered 已签收', at)
  }

const cancelled: Fate = (shipment, days) =>
  Object.assign(shipment, { status: 'cancelled', cancelled_at: daysAgo(days) })

const withExtras: Fate = (shipment, days) => {
  Object.assign(shipment, {
    services: [{ name: 'Bubble Wrap', unit: 2, price: '3.00' }],
    addons: [{ addon_id: 12, name: 'Remote Area Fee', price: '4.00' }],
    total_discount_with_no_dropoff: '2.00',
    discount_id: 7,
    discount: { code: 'LOCAL2' },
  })
  // The extras came after the first invoice, so it is drawn up again before `onTheRoad` pays the
  // total price.
  invoice(shipment)
  onTheRoad(shipment, days)
}

const fates: [days: number, fate: Fate][] = [
  [0, () => {}],
  [0, (shipment, days) => pay(shipment, 5, daysAgo(days))],
  [1, paidAnd({ status: 'generating' })],
  [1, paidAnd({ status: 'emailed' })],
  [2, paidAnd({ status: 'waiting_pickup' })],
  [2, handedOver],
  [3, handedOver],
  [3, paidAnd({ status: 'packaged' })],
  [4, withExtras],
  [5, cancelled],
  [6, onTheRoad],
  [
    9,
    (shipment, days) => {
      // The full price is paid in here already, so the 10 that follows is paid on top of it.
      delivered(shipment, days)
      pay(shipment, 10, daysAgo(days))
    },
  ],
  ...[12, 16, 19, 25, 31, 44, 58].map((days): [number, Fate] => [days, delivered]),
  [63, cancelled],
  [70, paidAt('2025-07-01 00:00:00')],
  [70, paidAt('2025-06-30 23:59:59')],
]

/** Between the demo member's own door and those of friends and customers; new members have sent nothing yet. */
export function seedLocalShipments(member: KnownMember): LocalShipment[] {
  if (!isDemo(member)) return []
  // The first two addresses send and the rest receive, so the demo member needs at least three in
  // Malaysia; without a third, `others` is empty and there is no receiver.
  const [home, company, ...others] = addressesOf(member.id).filter(({ country }) => country === 'Malaysia')
  const couriers = localCouriers.filter(({ country }) => country === 'Malaysia')
  // The oldest has the lowest number.
  return [...fates.entries()]
    .reverse()
    .map(([nth, [days, fate]]) => {
      // Two in three are collected; entries 1, 4, 7 and so on have no pickup day.
      const isCollected = nth % 3 !== 1
      // Weights run from 1 to 5 kg in half kilograms: entry 3 gives 21 % 9 = 3, so 1 + 1.5 = 2.5.
      // Odd entries also have measures.
      const shipment = makeLocalShipment({
        from: nth % 4 ? home! : company!,
        to: others[(nth * 2) % others.length]!,
        courier: couriers[nth % couriers.length]!,
        pickup_at: isCollected ? daysAgo(days - 1).slice(0, 10) : null,
        created_at: daysAgo(days),
        weight: 1 + ((nth * 7) % 9) / 2,
        ...(nth % 2 ? { length: 30, width: 20, height: 15 } : {}),
      })
      fate(shipment, days)
      return shipment
    })
    .reverse()
}
