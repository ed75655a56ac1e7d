import { pickupWindow } from '@/records/local-shipment'
import type { AddressItem } from '@/records/address'
import type { Decimal } from '@/records/money'

/** The sender's side, and the recipient's. */
export type Side = 'from' | 'to'

export const noAddresses = {
  pickup_address_id: null as number | null,
  pickup_zone_id: null as number | null,
  pickup_postal_code: null as string | null,
  dropoff_address_id: null as number | null,
  dropoff_zone_id: null as number | null,
  dropoff_postal_code: null as string | null,
}

/** What is sent, but for the price. */
export const newBooking = () => ({
  ...noAddresses,
  servicetype: null as 'pickup' | 'dropoff' | null,
  pickup_time: pickupWindow().minDate as string | null,
  weight: null as Decimal,
  length: null as Decimal,
  width: null as Decimal,
  height: null as Decimal,
  courier_id: null as number | null,
  is_autotrack: true,
  is_collection: false,
  is_agree: false,
})
export type Booking = ReturnType<typeof newBooking>

/** What travels along while the member adds an address. */
export interface BegunBooking {
  form: Booking
  picking_address?: AddressItem
  dropoff_address?: AddressItem
}
