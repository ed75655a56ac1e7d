import type { Shipment } from './shipment'

/** What the first scan says before the courier has come. */
const notCollected = 'Waiting for pick up parcel 等待领取包裹'

/** How a local shipment is marked: its status, as its dates and its first package tell it. */
export function localStatus(shipment: Shipment): { key: string; chip: string } {
  const { cancelled_at, delivered_at, dispatched_at, packages, status } = shipment
  const tracking = packages?.[0]?.latest_tracking
  const key = (name: string) => `local_shipment.statuses.${name}`
  if (cancelled_at) return { key: key('cancelled'), chip: 'chip-red' }
  if (delivered_at) return { key: key('delivered'), chip: 'chip-green' }
  if (dispatched_at && tracking && tracking !== notCollected)
    return { key: key('in_transit'), chip: 'chip-green' }
  return { key: key(status ?? ''), chip: 'chip-orange' }
}
