/*
 * Turns a booking into a full shipment record, with one package that holds one parcel, and
 * invoices it before handing it back. The record is not stored here; that is left to the caller.
 * `tell` later overwrites the latest news on the shipment's packages.
 */
import { awaitsPickup, type LocalShipment } from '../../src/records/local-shipment'
import { decimal, twoDecimals } from '../../src/records/money'
import type { Address } from '../../src/records/address'
import { zoneOf } from '../addresses/store'
import { dice } from '../parcels/dice'
import { invoice } from '../shipments/charges'
import { addressAsSent } from '../shipments/seed'
import { newShipmentId } from '../shipments/store'
import { isOverSea, priceOf, volumetricOf, type LocalCourier, type Measures } from './couriers'

interface Wanted extends Measures {
  from: Address
  to: Address
  courier: LocalCourier
  /** A day; nothing where the member brings it to a station. */
  pickup_at: string | null
  created_at: string
}

/** A booking as it is kept: invoiced at once, and waiting for its payment. */
export function makeLocalShipment({
  from,
  to,
  courier,
  pickup_at,
  created_at,
  ...measures
}: Wanted): LocalShipment {
  const id = newShipmentId()
  const { length, width, height, weight } = measures
  const price = priceOf(courier, measures, isOverSea(zoneOf(from), zoneOf(to)))
  const volumetric = volumetricOf(measures)
  const track_no = courier.prefix + dice(id).digits(10)
  // The same rule as in `priceOf`, so the two must change together. Measures of 30, 20 and 15 give
  // 9000 / 6000 = 1.5, so a parcel of 1 kg is charged as 2; nothing is charged below 1.
  const charged = Math.max(Math.ceil(Math.max(decimal(weight), volumetric)), 1)
  // A pickup day gains a midnight time, while null stays null. The parcel's `volume` and
  // `volumetric` are null where the volumetric weight is zero, though the package still carries it
  // as a number.
  const shipment: LocalShipment = {
    id,
    order_no: `LL-${id}-${from.postal_code}`,
    status: 'pending',
    warehouse_id: 5,
    courier_id: courier.id,
    courier: { name: courier.name },
    pickup_at: pickup_at && `${pickup_at} 00:00:00`,
    created_at,
    is_paid: false,
    is_continued: true,
    currency_code: 'MYR',
    calculation_unit: 'KG',
    total_tax: '0.00',
    total_pay: null,
    pickup_address: addressAsSent(from),
    shipping_address: addressAsSent(to),
    packages: [
      {
        id: id * 10,
        track_no,
        weight: twoDecimals(decimal(weight)),
        volumetric: twoDecimals(volumetric),
        charged_weight: twoDecimals(charged),
        total_price: price,
        latest_tracking: null,
        latest_tracked_at: null,
        parcels: [
          {
            weight: twoDecimals(decimal(weight)),
            volume: volumetric ? [length, width, height].join('*') : null,
            volumetric: volumetric ? twoDecimals(volumetric) : null,
            quantity: 1,
          },
        ],
      },
    ],
    package_ids: track_no,
    services: [],
    addons: [],
    tracking_images: [],
    ticket: null,
    warehouse: { name_locale: 'Lumora Local' },
  }
  invoice(shipment)
  return shipment
}

/** What the courier tells, first of all that the parcel is still to come. */
export function tell(shipment: LocalShipment, news = awaitsPickup, at?: string | null) {
  // Without `at` the news bears the moment of dispatch, so `dispatched_at` has to be set before
  // this is called.
  for (const one of shipment.packages ?? [])
    Object.assign(one, { latest_tracking: news, latest_tracked_at: at ?? shipment.dispatched_at })
}
