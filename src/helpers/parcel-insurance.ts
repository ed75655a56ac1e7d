import { accepted, holding } from '@/api/answer'
import { $http } from '@/api/client'
import { readFailure } from '@/api/failure'
import { path } from '@/api/path'
import type { Parcel } from '@/records/parcel'
import { isInsured } from '@/records/parcel-services'

/** The parcels whose last request ended without a clear answer. */
const unsure = new Set<number>()

/**
 * Insures a parcel for the way back, or ends that. One request does both, and turns round whatever there is: after a
 * lost answer the parcel is looked at first, or else the second try would undo the first.
 */
export async function insure({ id }: Parcel, isWanted: boolean): Promise<true> {
  if (unsure.has(id)) {
    const { parcel } = await holding($http.get<{ parcel: Parcel }>(path`parcels/${id}?type=detail`), 'parcel')
    unsure.delete(id)
    if (isInsured(parcel) === isWanted) return true
  }
  unsure.add(id)
  try {
    await accepted($http.post<{ success: boolean }>(path`parcels/${id}/return-shipping-insurance`, {}))
    unsure.delete(id)
  } catch (cause) {
    if (readFailure(cause).code) unsure.delete(id)
    throw cause
  }
  return true
}
