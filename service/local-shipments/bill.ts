/*
 * Works out what is still owed on a local shipment and whether the courier's visit is charged on
 * top, and builds the bill that settles both. The fee is decided when the bill is built, while
 * `settle` reads the balance afresh.
 */
import { balanceOf, pickupDay, type LocalShipment } from '../../src/records/local-shipment'
import { plainNumber, twoDecimals } from '../../src/records/money'
import { now } from '../parcels/days'
import type { Payable } from '../payments/bills'
import { invoice, pay } from '../shipments/charges'
import { localShipmentsOf } from './store'

const PICKUP_FEE = 5

/** The courier's way to a sender's door is charged once a day. */
export function isPickupCharged(memberId: string, shipment: LocalShipment) {
  // Address id and pickup time form the key: of two bookings from one address for the same day,
  // the first one paid bears the fee.
  const door = ({ pickup_address, pickup_at }: LocalShipment) => `${pickup_address?.id} ${pickup_at}`
  const isComing = (other: LocalShipment) =>
    other !== shipment && other.is_paid && !other.cancelled_at && door(other) === door(shipment)
  return Boolean(pickupDay(shipment)) && !localShipmentsOf(memberId).some(isComing)
}

/** A local shipment's invoice, as the pay page pays it. */
export function localShipmentBill(memberId: string, id: number): Payable | undefined {
  const shipment = localShipmentsOf(memberId).find((one) => one.invoice?.id === id)
  if (!shipment) return undefined
  const { id: record_id, order_no, warehouse_id } = shipment
  // An overpaid shipment owes nothing, not a negative sum.
  const owed = plainNumber(Math.max(balanceOf(shipment), 0))
  const pickup_fee = owed && isPickupCharged(memberId, shipment) ? PICKUP_FEE : 0
  return {
    owed,
    pickup_fee,
    tell: () => ({ invoice: { id, for: 'order' }, shipment }),
    line: { record_type: 'shipment', record: { id: record_id, order_no, warehouse_id }, record_id },
    settle() {
      if (pickup_fee) {
        const fee = { addon_id: 32, name: 'Pickup Fee', price: twoDecimals(pickup_fee) }
        shipment.addons = [...(shipment.addons ?? []), fee]
        invoice(shipment)
      }
      // Has to follow the invoice above, so that the balance paid is the one with the fee.
      pay(shipment, balanceOf(shipment), now())
      shipment.status = 'generating'
    },
  }
}
