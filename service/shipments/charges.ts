/*
 * Splits parcels into packages with a charged weight, adds up what a shipment costs and books
 * payments against it. The order matters: the packages must be on the shipment before `invoice`
 * sums them, and `pay` reads the `total_price` that `invoice` writes. Both change the shipment
 * they are given instead of making a new one.
 */
import { decimal, plainNumber, twoDecimals } from '../../src/records/money'
import type { Parcel } from '../../src/records/parcel'
import type { Package, Shipment } from '../../src/records/shipment'
import { dice } from '../parcels/dice'
import type { DeliveryCourier } from './couriers'

const aPackage = 6
const mostPackages = 5

/** Puts the parcels into boxes, each under a number of the courier's. */
export function pack(shipmentId: number, parcels: Parcel[], { prefix, perKg }: DeliveryCourier): Package[] {
  const chances = dice(shipmentId)
  // 13 parcels make three packages, 40 stop at the limit of five, and an empty list still makes
  // one because of `|| 1`.
  const count = Math.min(Math.ceil(parcels.length / aPackage), mostPackages) || 1
  return Array.from({ length: count }, (_, nth) => {
    // Deals the parcels out in turn: with three packages, the first gets parcels 0, 3, 6 and so
    // on.
    const inside = parcels.filter((_parcel, index) => index % count === nth)
    // A parcel without a weight counts as half a kilogram.
    const weight = plainNumber(inside.reduce((sum, parcel) => sum + (decimal(parcel.weight_in_kg) || 0.5), 0))
    const volumetric = plainNumber(inside.reduce((sum, parcel) => sum + decimal(parcel.volumetric), 0) * 0.8)
    // The larger of the two weights, rounded up to the next half kilogram: 1.2 against 0.9 is
    // charged as 1.5.
    const charged = Math.max(Math.ceil(Math.max(weight, volumetric) * 2) / 2, 0.5)
    const boxes = Math.min(inside.length, 3)
    // `nth` stays below 5, so ten ids for each shipment keep the packages of different shipments
    // apart.
    return {
      id: shipmentId * 10 + nth,
      track_no: prefix + chances.digits(10),
      weight: twoDecimals(weight),
      volumetric: twoDecimals(volumetric),
      charged_weight: twoDecimals(charged),
      total_price: twoDecimals(charged * perKg),
      parcels: [
        {
          weight: twoDecimals(weight / boxes),
          volume: inside.length ? '42*36*28' : null,
          volumetric: twoDecimals(volumetric / boxes),
          quantity: boxes,
        },
      ],
    }
  })
}

/**
 * Services and addons carry a `price`, packages a `total_price`; a missing list adds 0.
 */
const sum = (prices?: { price?: unknown; total_price?: unknown }[] | null) =>
  (prices ?? []).reduce((total, { price, total_price }) => total + Number(price ?? total_price ?? 0), 0)

/** The final charges: from now on there is an invoice. */
export function invoice(shipment: Shipment): Shipment {
  const { packages, services, parcel_services, addons } = shipment
  const [service, addon] = [sum(services) + sum(parcel_services), sum(addons)]
  const subtotal = sum(packages) + service + addon
  const discount = decimal(shipment.total_discount_with_no_dropoff) + decimal(shipment.total_dropoff_discount)
  // A discount above the costs ends at 0, not at a negative total.
  const total = Math.max(subtotal - discount + decimal(shipment.total_tax), 0)
  return Object.assign(shipment, {
    is_invoiced: 1,
    invoice: { id: invoiceId(shipment.id), invoiceable_id: shipment.id },
    service_price: twoDecimals(service),
    addon_price: twoDecimals(addon),
    subtotal: twoDecimals(subtotal),
    total_discount: twoDecimals(discount),
    total_price: twoDecimals(total),
    balance: plainNumber(total - decimal(shipment.total_pay)),
  } satisfies Partial<Shipment>)
}

export const invoiceId = (shipmentId: number) => 830_000 + shipmentId

/** Takes a payment; more than is owed stays as a credit. */
export function pay(shipment: Shipment, amount: number, at: string) {
  const paid = plainNumber(decimal(shipment.total_pay) + amount)
  // With a total of 30.00 and 10.00 paid before, another 50 leaves a balance of -30. An earlier
  // `paid_at` is kept.
  const balance = plainNumber(decimal(shipment.total_price) - paid)
  Object.assign(shipment, { total_pay: twoDecimals(paid), balance })
  if (balance <= 0) Object.assign(shipment, { is_paid: 1, paid_at: shipment.paid_at ?? at })
}
