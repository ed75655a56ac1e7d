import { accepted, holding } from '@/api/answer'
import { $http } from '@/api/client'
import { readFailure } from '@/api/failure'
import { path } from '@/api/path'
import { alone } from '@/api/under-way'
import type { Parcel } from '@/records/parcel'
import { isInsured } from '@/records/parcel-services'

/** The parcels whose last request ended without a clear answer. */
const unsure = new Set<number>()

/**
 * Insures a parcel for the way back, or ends that. One request does both, and turns round whatever there is: after a
 * lost answer the parcel is looked at first, or else the second try would undo the first.
 */
export async function insure(parcel: Parcel, isWanted: boolean): Promise<true> {
  // It may have been done while the member was still being asked.
  if (isInsured(parcel) !== isWanted)
    await alone(`insurance of parcel ${parcel.id}`, () => turnRound(parcel, isWanted))
  return true
}

async function turnRound({ id }: Parcel, isWanted: boolean) {
  if (unsure.has(id)) {
    const { parcel } = await holding($http.get<{ parcel: Parcel }>(path`parcels/${id}?type=detail`), 'parcel')
    unsure.delete(id)
    if (isInsured(parcel) === isWanted) return
  }
  unsure.add(id)
  try {
    await accepted($http.post<{ success: boolean }>(path`parcels/${id}/return-shipping-insurance`, {}))
    unsure.delete(id)
  } catch (cause) {
    if (readFailure(cause).code) unsure.delete(id)
    throw cause
  }
}
