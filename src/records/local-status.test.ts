/*
 * Checks which status text a local shipment gets from its dates and its first package's tracking.
 * The last three rows fall back to the shipment's own status: the parcel still waits, has no news,
 * or has news but no dispatch date.
 */
import { expect, test } from 'vitest'
import { localStatus } from './local-status'

const scanned = (latest_tracking: string | null) => [{ id: 1, track_no: '', latest_tracking }]
const dispatched_at = '2026-01-02 10:00:00'

test.each([
  [{ cancelled_at: dispatched_at, delivered_at: dispatched_at }, 'cancelled'],
  [{ delivered_at: dispatched_at }, 'delivered'],
  [{ dispatched_at, packages: scanned('Sorting centre') }, 'in_transit'],
  [{ dispatched_at, packages: scanned('Waiting for pick up parcel 等待领取包裹') }, 'dispatched'],
  [{ dispatched_at, packages: scanned(null) }, 'dispatched'],
  [{ packages: scanned('Sorting centre') }, 'dispatched'],
])('a local shipment with %o is %s', (fields, key) => {
  expect(localStatus({ id: 1, status: 'dispatched', ...fields }).key).toBe(`local_shipment.statuses.${key}`)
})
