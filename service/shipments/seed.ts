/*
 * Rebuilds a member's shipments from the parcels that carry a shipment id. Parcels are grouped by
 * that id, the first parcel of a group tells the stage and age, and a kind from the matching list
 * sets the details. Packed shipments then go through packing, invoicing and, unless still unpaid,
 * payment, in that order.
 */
import type { Parcel } from '../../src/records/parcel'
import type { Shipment, ShipmentAddress } from '../../src/records/shipment'
import { addressesOf } from '../addresses/store'
import type { Address } from '../../src/records/address'
import { daysAgo } from '../parcels/days'
import { warehousePhotos } from '../parcels/pictures'
import type { KnownMember } from '../state'
import { invoice, pack, pay } from './charges'
import { deliveryCouriers, findCourier } from './couriers'
import { early, late, type Kind, underWay } from './kinds'

/** The shipments that a member's parcels travel in, the latest first. */
export function seedShipments(member: KnownMember, parcels: Parcel[]): Shipment[] {
  // Parcels without a shipment id are left out; the others are collected under their id, in their
  // given order.
  const groups = new Map<number, Parcel[]>()
  for (const parcel of parcels)
    if (parcel.shipment_id)
      groups.set(parcel.shipment_id, [...(groups.get(parcel.shipment_id) ?? []), parcel])
  // Counts per list how many shipments have used it, with the list itself as the key.
  const turns = new Map<Kind[], number>()
  // The couriers serve Malaysia and Singapore, so Chinese addresses can't receive a shipment.
  const addresses = addressesOf(member.id).filter(({ country }) => country !== 'China')
  const shipments = [...groups].map(([id, inside]) => {
    const days = daysSinceShipped(inside[0]!)
    // Age matters just for dispatched parcels: 26 days is still under way, 27 is late.
    const stage = inside[0]!.status === 'dispatched' ? (days > 26 ? late : underWay) : early
    const turn = turns.get(stage) ?? 0
    turns.set(stage, turn + 1)
    // The id picks the address, so the same id and address list give the same result.
    const address = addresses.length ? addressAsSent(addresses[id % addresses.length]!) : homeOf(member)
    // After the last kind the list starts again: with seven early kinds, the eighth early shipment
    // gets the first one.
    return make(id, inside, address, days, stage[turn % stage.length]!)
  })
  return shipments.sort((one, other) => other.id - one.id)
}

/** The parcel's own dates tell when it left the warehouse. */
function daysSinceShipped({ received_at, duration }: Parcel) {
  // The `T` turns the date into the ISO form that `Date.parse` understands. Needs a parcel that
  // was received.
  const days = Math.floor((Date.now() - Date.parse(received_at!.replace(' ', 'T'))) / 86_400_000)
  // Received 30 days ago with a `duration` of 5 means it left 25 days ago.
  return Math.max(days - (duration ?? 0), 0)
}

/**
 * A copy, so replacing a field in the address book later leaves the shipment's address as it was.
 * Empty parts are dropped before joining, which avoids doubled commas.
 */
export const addressAsSent = (address: Address): ShipmentAddress => ({
  ...address,
  phone_no: address.phone,
  address: [address.address_1, address.address_2, address.postal_code, address.city]
    .filter(Boolean)
    .join(', '),
})

/**
 * Used when the member has no address outside China.
 */
const homeOf = (member: KnownMember): ShipmentAddress => ({
  id: 5001,
  name: member.full_name ?? '',
  phone: member.phone,
  phone_no: member.phone,
  address_1: '18, Jalan Melur 2',
  postal_code: '53100',
  city: 'Kuala Lumpur',
  province: 'Kuala Lumpur',
  country: 'Malaysia',
  address: '18, Jalan Melur 2, 53100, Kuala Lumpur',
})

/** What every shipment has, at the stage that its kind tells. */
function make(id: number, parcels: Parcel[], address: ShipmentAddress, days: number, kind: Kind): Shipment {
  const fitting = deliveryCouriers.filter(({ country }) => country === (address.country ?? 'Malaysia'))
  const special = kind({ id, days })
  // A kind may name its courier; otherwise the id picks one that serves the address's country.
  const courier = findCourier(special.courier_id) ?? fitting[id % fitting.length]!
  const { freight, is_sensitive, name } = courier
  const shipment: Shipment = {
    id,
    order_no: `LS${id}`,
    warehouse_id: 1,
    courier_id: courier.id,
    courier: { name, freight, is_sensitive, warehouse_id: 1 },
    status: 'dispatched',
    remark: id % 4 ? null : 'Please call before you come.',
    shipping_address: address,
    // Some leave it to the account's own name.
    billing_address: id % 6 ? address : null,
    is_allow_edit_billing_address: 1,
    calculation_unit: 'KG',
    currency_code: 'MYR',
    is_continued: 1,
    services: [],
    parcel_services: [],
    addons: [],
    debit_notes: [],
    goods: parcels.flatMap((parcel) =>
      (parcel.products ?? []).map(({ image, name, price }) => ({ id: parcel.id, image, name, price })),
    ),
    created_at: daysAgo(days + 3),
    assigned_at: daysAgo(days + 2),
    picked_at: daysAgo(days + 1),
    packaged_at: daysAgo(days + 1),
    dispatched_at: daysAgo(days),
    ...special,
  }
  // Not packed yet, so there is nothing to weigh or charge.
  if (!shipment.packaged_at) return shipment
  // Must come before `invoice`, or the donation would be missing from the total. Id 18 gives 1 +
  // 2, so '3.00'.
  if (id % 9 === 0) shipment.addons!.push({ addon_id: 34, name: 'Donation', price: `${1 + (id % 4)}.00` })
  shipment.packages = pack(id, parcels, courier).map((one) => ({
    ...one,
    latest_tracking: shipment.delivered_at
      ? 'Delivered 已签收'
      : 'Arrived at the sorting centre 抵达分拣中心',
    latest_tracked_at: shipment.delivered_at ?? daysAgo(Math.max(days - 1, 0)),
  }))
  shipment.package_ids = shipment.packages.map(({ track_no }) => track_no).join()
  shipment.packaging_attachments ??= [warehousePhotos[id % 8]!, warehousePhotos[(id + 3) % 8]!]
  // Needs the packages from above, and `pay` below needs the total it sets.
  invoice(shipment)
  // Undefined means that the kind says nothing, and the dispatch date is used; null means unpaid
  // and must not fall back.
  const paid_at = special.paid_at === undefined ? shipment.dispatched_at : special.paid_at
  // Pays what is left: 50 of 300.00 when 250.00 was paid before.
  if (paid_at) pay(shipment, Number(shipment.total_price) - Number(shipment.total_pay ?? 0), paid_at)
  return shipment
}
