/*
 * Describes the variety among seeded shipments as small functions, each returning just the fields
 * that differ from an ordinary dispatched shipment. They are grouped in three lists by stage; the
 * seeding code picks a list, takes its kinds in turn and spreads the result over its defaults. A
 * field that is left out therefore keeps the default, and a field that is null removes it.
 */
import type { Shipment } from '../../src/records/shipment'
import { daysAgo } from '../parcels/days'
import { warehousePhotos } from '../parcels/pictures'

/** What is special about a shipment that left, or will leave, so many days ago. `paid_at` null: still to be paid. */
export type Kind = (about: { id: number; days: number }) => Partial<Shipment>

/**
 * The nulls are needed: without the key, the default date would stay on the shipment.
 */
const notYet = (...dates: (keyof Shipment)[]) => Object.fromEntries(dates.map((date) => [date, null]))

const beforeDispatch = notYet('dispatched_at')
/**
 * Each step back also clears the later dates. Without `packaged_at` a seeded shipment gets no
 * packages, invoice or payment.
 */
const beforePacking = { ...beforeDispatch, ...notYet('packaged_at') }
/**
 * Clears all four dates. The 'assigned' kind can't use this, as it has to keep `assigned_at`.
 */
const beforePicking = { ...beforePacking, ...notYet('picked_at', 'assigned_at') }

/** In the warehouse. */
export const early: Kind[] = [
  () => ({ status: 'ready', ...beforePicking }),
  () => ({ status: 'packaged', paid_at: null, ...beforeDispatch }),
  () => ({ status: 'waiting', ...beforePicking }),
  () => ({ status: 'assigned', ...beforePacking, picked_at: null }),
  () => ({ status: 'picked', ...beforePacking }),
  () => ({ status: 'packaging', ...beforePacking }),
  () => ({
    status: 'packaged',
    paid_at: null,
    is_continued: 0,
    is_apply_reprint: 1,
    ...beforeDispatch,
  }),
]

const handling = { service_id: 2, name: 'Reinforced Packing', price: '3.00', unit: 1 }
const greeting = { addon_id: 26, name: 'Greeting Card', price: '1.00' }
/**
 * These objects are shared between shipments, but each kind puts them into a new array. That
 * matters because seeding may push a donation into `addons`.
 */
const handlingCharge = { addon_id: 1, name: 'Collection Fee', price: '1.00' }

/** On the way. */
export const underWay: Kind[] = [
  () => ({ addons: [handlingCharge], is_autopay: 1 }),
  () => ({ status: 'in_transit', services: [handling], addons: [greeting, handlingCharge] }),
  () => ({ is_cod: 1, paid_at: null, addons: [{ addon_id: 36, name: 'Cash on Delivery', price: '2.00' }] }),
  () => ({ courier_id: 126, paid_at: null, pickup_id: 3, total_dropoff_discount: '2.00' }),
  () => ({
    status: 'transit',
    total_discount_with_no_dropoff: '5.00',
    discount_id: 1,
    discount: { code: 'HELLO5' },
  }),
  ({ id }) => ({ debit_notes: [{ total_price: '12.00', status: 'unpaid', pay_id: 835_000 + id }] }),
  () => ({ paid_at: null, total_pay: '10.00' }),
  ({ id }) => ({ shop_order_id: id }),
  () => ({ total_pay: '250.00' }),
]

/**
 * The second photo is added from day 27 on. The remainder wraps round the photos: id 23 shows
 * photo 7 first and then photo 1.
 */
const photosOnTheWay = (id: number, days: number) => [
  {
    image: warehousePhotos[id % 8]!,
    tracking_name_en: 'Checked',
    tracking_name_zh: '已清点',
    cage_location: null,
    track_no: `LS${id}`,
  },
  ...(days > 26
    ? [
        {
          image: warehousePhotos[(id + 2) % 8]!,
          tracking_name_en: 'Delivered',
          tracking_name_zh: '已签收',
          cage_location: null,
          track_no: `LS${id}`,
        },
      ]
    : []),
]

/**
 * Arrival is ten days after leaving: a shipment that left 30 days ago arrived 20 days ago. The
 * lower bound of 0 keeps the date out of the future. Every third id has a video.
 */
const delivered: Kind = ({ id, days }) => ({
  status: 'delivered',
  delivered_at: daysAgo(Math.max(days - 10, 0)),
  tracking_images: photosOnTheWay(id, days),
  is_video: id % 3 ? 0 : 1,
})

/**
 * Built on `delivered`, so a change there reaches reviewed shipments as well. The review's id
 * follows from the shipment's: 20 gives 80020.
 */
const reviewed: Kind = (about) => ({
  ...delivered(about),
  review: {
    id: 80_000 + about.id,
    review: 'Well packed, and two days earlier than promised.',
    rating: 3,
    images: [{ url: warehousePhotos[4]! }],
  },
})

/**
 * Sets a fixed payment time, which seeding uses in place of the dispatch date.
 */
const paidOn =
  (paid_at: string): Kind =>
  (about) => ({ ...reviewed(about), paid_at })

/** Arrived, or lost for good. */
export const late: Kind[] = [
  delivered,
  reviewed,
  delivered,
  () => ({ status: 'cancelled', cancelled_at: daysAgo(28), paid_at: null, ...beforePicking }),
  () => ({ status: 'exception', exception: 'reject', paid_at: null }),
  // The last day of PDF invoices, and the first one of e-invoices.
  paidOn('2025-06-30 23:59:59'),
  paidOn('2025-07-01 00:00:00'),
  () => ({ status: 'exception', exception: 'lost' }),
  ...Array<Kind>(12).fill(reviewed),
  () => ({ status: 'exception', exception: 'destroy' }),
]
