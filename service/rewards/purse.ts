/*
 * Keeps the coin history of each member and is where a balance changes together with its record.
 * The demo member starts with a made-up history, others with none, and `moveCoins` adds new
 * records at the head of the same list.
 */
import type { CoinRecord } from '../../src/records/coin'
import { isDemo } from '../demo'
import { shipmentsOf } from '../shipments/store'
import { type KnownMember, perMember } from '../state'
import { hoursAgo } from './pages'

const kinds: Partial<CoinRecord>[] = [
  { record_type: 'check-in', in: 2 },
  { record_type: 'shipment', in: 86 },
  { record_type: 'review', in: 20 },
  { record_type: 'merchant-voucher-code', out: 150, voucher_name: 'Kopi Lama RM 5 off' },
  { record_type: 'check-in', in: 2 },
  { record_type: 'order', in: 34 },
  { record_type: 'redeem-coupon', out: 500 },
  { record_type: 'parcel_photo', out: 30 },
  { record_type: 'expired_parcel', out: 12 },
  { record_type: 'member-cashback', in: 18 },
  { record_type: 'shipment-discount', out: 40 },
  { record_type: 'redeem', out: 300 },
  { record_type: 'notify-expired-point', out: 25 },
]

/** What came into a member's purse and went out of it, newest first. */
export const coinRecordsOf = perMember((member): CoinRecord[] => {
  if (!isDemo(member)) return []
  const shipments = shipmentsOf(member.id).all
  return Array.from({ length: 47 }, (_, nth) => {
    const shipment = shipments[nth % shipments.length]!
    const record = {
      record_id: 960_001 + nth,
      ...kinds[nth % kinds.length]!,
      created_at: hoursAgo(20 + nth * 31),
    }
    // A shipment record takes the id and order number of one of the member's own shipments, so
    // that it points at something that exists.
    return record.record_type === 'shipment'
      ? { ...record, record_id: shipment.id, shipment_order_no: shipment.order_no }
      : record
  }) as CoinRecord[]
})

/** Moves coins and writes it down. False when there are too few. */
export function moveCoins(member: KnownMember, by: number, record: Partial<CoinRecord>): boolean {
  // A missing balance counts as zero. The refusal comes before any write, so a failed move leaves
  // both balance and history as they were.
  const left = (member.point ?? 0) + by
  if (left < 0) return false
  const records = coinRecordsOf(member.id)
  member.point = left
  // The amount is stored without its sign: -150 becomes `out: 150`. Ids grow with the list, so the
  // demo member's 47 records are followed by 960_148.
  if (by !== 0)
    records.unshift({
      record_id: 960_101 + records.length,
      ...record,
      [by > 0 ? 'in' : 'out']: Math.abs(by),
      created_at: hoursAgo(0),
    } as CoinRecord)
  return true
}
