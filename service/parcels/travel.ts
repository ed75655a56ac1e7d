import type { Parcel } from '../../src/records/parcel'

/** Marks a parcel that is to travel, until it is known with which others. */
export const toTravel = {
  shipment_id: -1,
  plane_direct_delivery_price: null,
  ship_direct_delivery_price: null,
}

const companions = [2, 1, 3, 5, 1, 4, 2, 8]
/** Somebody once moved house. */
const largest = { nth: 24, size: 300 }

/** Parcels that leave together are in one shipment; the latest has the highest number. */
export function joinShipments(parcels: Parcel[]): Parcel[] {
  const groups: Parcel[][] = []
  for (const isGone of [false, true]) {
    const waiting = parcels.filter(
      ({ shipment_id, status }) => shipment_id === -1 && (status === 'dispatched') === isGone,
    )
    while (waiting.length > 0) {
      const nth = groups.length
      const isLargest = nth === largest.nth && waiting.length > largest.size
      groups.push(waiting.splice(0, isLargest ? largest.size : companions[nth % companions.length]))
    }
  }
  for (const [index, group] of groups.entries()) {
    const id = 7000 + groups.length - index
    for (const parcel of group)
      Object.assign(parcel, { shipment_id: id, shipment: { id, order_no: `LS${id}` } })
  }
  return parcels
}
