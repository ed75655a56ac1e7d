import type { Decimal } from './money'
import type { Shipment } from './shipment'

/** What members' donations were spent on. */
export interface Charity {
  id: number
  name?: string
  /** A place that a map finds. */
  venue?: string
  evented_at?: string | null
  total_amount?: Decimal
  total_participant?: number
  event_images?: { thumb?: string[]; ori?: (string | null)[] } | null
  url?: string
  /** From the members, from the service, and from this member. */
  user_amount?: Decimal
  lumora_amount?: Decimal
  my_contribution?: Decimal
  /** HTML. */
  description_en?: string | null
  description_zh?: string | null
  description_ms?: string | null
  receipt_images?: { ori?: string[] } | null
}

/** A shipment that a donation travelled with. */
export interface DonatedShipment extends Pick<Shipment, 'id' | 'status' | 'order_no' | 'courier'> {
  donation?: Decimal
  /** Known once the money has been spent. */
  charity_shipment?: { charity_id: number } | null
}

export interface Donor {
  avatar?: string | null
  level?: number | null
  name?: string
  member_id?: string | number | null
  amount?: Decimal
}
