/*
 * Supplies the variations that make sample parcels differ, grouped by where a parcel is: on the
 * way, in the warehouse or gone. A `Kind` takes a parcel and a number of days and returns only the
 * fields that differ, leaving it to the caller to merge them. Fields that depend on each other,
 * such as the storage dates, are returned together so that they agree.
 */
import type { Parcel, ParcelProduct } from '../../src/records/parcel'
import { insurancePremium } from '../../src/records/parcel-services'
import { freeStorageDays } from '../../src/records/parcel-storage'
import { otherCourier } from './couriers'
import { daysAgo } from './days'
import { goods, type Goods } from './goods'
import { numbered } from './numbers'
import { checking, vacuumPacking, woodenFrame } from './ordered-services'
import { warehousePhotos } from './pictures'
import { toTravel } from './travel'

/** What is special about a parcel to which something last happened so many days ago. */
export type Kind = (parcel: Parcel, days: number) => Partial<Parcel>

export const inSeveralPackages: Kind = () => ({ products: [] })

/** In storage for so many days, up to today or to the day on which the parcel left. */
export function stored(duration: number, leftDaysAgo = 0) {
  // Counted back from the day of leaving: `stored(10, 5)` was received 15 days ago and left 5 days
  // ago.
  const received_at = daysAgo(leftDaysAgo + duration)
  // Days beyond the free ones. `expired_at` thus falls `freeStorageDays` after the receipt, and
  // stays null while the duration is within them.
  const overdue = duration - freeStorageDays
  return {
    received_at,
    received_date: received_at.slice(0, 10),
    duration,
    expired_at: overdue > 0 ? daysAgo(leftDaysAgo + overdue) : null,
  }
}

/** The warehouse knows the member from the label, and nothing else. */
export const unclaimed = {
  member_id: null,
  item_id: null,
  price: null,
  quantity: null,
  remark: null,
  products: [],
}

const noDirectDelivery = { plane_direct_delivery_price: null, ship_direct_delivery_price: null }

/**
 * The quantity comes from the length of the name, so it lies between 1 and 3 and is the same for
 * the same goods each time.
 */
const productOf = ({ image, name, price, website }: Goods): ParcelProduct => ({
  image,
  name,
  price,
  quantity: 1 + (name.length % 3),
  website,
})

/** Bought in the service's own shop: one thing with a way and a check of its own, and one without. */
function ofTheShop(shop_order_id: number): Partial<Parcel> {
  // The remainder keeps both picks inside the list, and the step of 5 makes them differ: with 18
  // goods, order 20 takes rows 2 and 7.
  const lines = [goods[shop_order_id % goods.length]!, goods[(shop_order_id + 5) % goods.length]!]
  const products = lines.map(({ image, name, price, website, attributes }, index) => ({
    image,
    name,
    product: { source: website },
    sku_properties_name: attributes,
    remark: index ? null : 'Please check the size',
    quantity: index + 1,
    product_price: price,
    shipping_fee: index ? '0.00' : '8.00',
    service: index ? null : { price: '0.00' },
  }))
  // The goods stand under `trades`, and `products` is emptied so that a merge doesn't leave other
  // goods beside them.
  return { shop_order_id, products: [], trades: [{ products }] }
}

/** From before, and from the first moment of, the day since which there are e-invoices. */
export const ofSummer2025: Kind[] = ['2025-06-30 23:59:59', '2025-07-01 00:00:00'].map(
  (paid_at) =>
    ({ id }) => ({
      status: 'abandoned',
      added_at: '2025-06-20 10:12:00',
      received_at: '2025-06-24 15:40:00',
      received_date: '2025-06-24',
      duration: null,
      expired_at: null,
      ...noDirectDelivery,
      parcel_photo: {
        ...checking(id, 1, 'complete'),
        ...timesAround(paid_at),
        complete_at: '2025-07-02 11:05:00',
      },
      parcel_wood: { ...woodenFrame(id, 'paid'), ...timesAround(paid_at) },
      parcel_vacuum_service: { ...vacuumPacking(id, 'paid'), paid_at },
    }),
)

/**
 * Declared below its use, which works because the kinds call it only when they run. Called while
 * `ofSummer2025` is being built, it would throw. It is spread after the service's own fields, so
 * these times win.
 */
const timesAround = (paid_at: string) => ({ processed_at: '2025-06-29 09:30:00', paid_at })

/**
 * The empty first entry stands for an ordinary parcel with nothing special about it. Entries that
 * need the parcel's id use it to give services, numbers and shop orders values of their own.
 */
export const onTheWay: Kind[] = [
  () => ({}),
  ({ id }, days) => ({ parcel_photo: checking(id, 2, 'pending', days) }),
  () => ({ freight: 'sea', remark: '海运慢慢来，不急' }),
  // A marketplace order's number in place of the courier's.
  ({ id }) => ({ ...numbered(`441709382${String(id).padStart(10, '0')}`), courier_id: otherCourier }),
  ({ id }) => ({ parcel_wood: woodenFrame(id) }),
  () => ({ services: [{ service_id: 1 }, { service_id: 3 }] }),
  ({ id }) => ({ status: 'ordered', ...ofTheShop(id) }),
]

/**
 * `unclaimed` and `toTravel` are handed out as the same object each time, so a caller must copy
 * their fields and not write to the result. The insured entry also sets category 1, because only
 * some categories can be insured. The entry stored for 47 days brings its own receipt and expiry,
 * with `added_at` four days before the receipt.
 */
export const inTheWarehouse: Kind[] = [
  () => ({}),
  () => unclaimed,
  ({ id }, days) => ({ parcel_photo: checking(id, 2, 'complete', days) }),
  inSeveralPackages,
  () => ({ request_pay_amount: '18.00' }),
  () => ({ ...stored(47), status: 'received', added_at: daysAgo(51), expired_parcel: null }),
  ({ id }, days) => ({ parcel_wood: woodenFrame(id, 'unpaid', days) }),
  ({ id }, days) => ({ parcel_vacuum_service: vacuumPacking(id, 'paid', days) }),
  () => ({ parcel_ai_identify: { image: warehousePhotos[2] } }),
  ({ id }, days) => ({ parcel_photo: checking(id, 1, 'paid', days) }),
  ({ id }) => ({ parcel_vacuum_service: vacuumPacking(id) }),
  () => ({ stock: 12, stock_unit: 'carton', stock_pallet: 1 }),
  (parcel) => ({ item_id: 1, return_shipping_insurance: insurancePremium(parcel) }),
  ({ id }, days) => ({ parcel_wood: woodenFrame(id, 'paid', days), freight: 'sea' }),
  ({ id }, days) => ({ parcel_vacuum_service: vacuumPacking(id, 'unpaid', days) }),
  () => ({ stock: 3, stock_text: '2 box + 1 carton' }),
  ({ id }, days) => ({ parcel_photo: checking(id, 3, 'complete', days) }),
  () => ({ products: [3, 12, 4].map((nth) => productOf(goods[nth]!)) }),
  ({ id }, days) => ({ parcel_wood: woodenFrame(id, 'refund', days) }),
  ({ id }) => ofTheShop(id),
  () => toTravel,
]

const dispatched: Kind = () => ({ status: 'dispatched', ...toTravel })

/**
 * The filling sets the proportions: of 44 entries 41 are dispatched, and destroyed, abandoned and
 * `no_order` have one each. Repeating one function is harmless, as each call builds a new object.
 */
export const gone: Kind[] = [
  dispatched,
  (_, days) => ({ status: 'destroyed', destroyed_at: daysAgo(days), ...noDirectDelivery }),
  () => ({ status: 'abandoned', ...noDirectDelivery }),
  () => ({ status: 'no_order', ...noDirectDelivery }),
  ...Array<Kind>(40).fill(dispatched),
]
