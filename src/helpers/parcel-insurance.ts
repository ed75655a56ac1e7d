import { accepted, holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { alone } from '@/api/under-way'
import type { Parcel } from '@/records/parcel'
import { isInsured } from '@/records/parcel-services'

/** The parcels whose insurance was changed, or may have been: what a screen holds of them can be older. */
const changed = new Set<number>()

/**
 * Insures a parcel for the way back, or ends that. One request does both, and turns round whatever there is: before
 * each change but the first the parcel is looked at, or else a second try would undo the first.
 */
export async function insure(parcel: Parcel, isWanted: boolean): Promise<true> {
  await alone(`insurance of parcel ${parcel.id}`, () => turnRound(parcel, isWanted))
  return true
}

async function turnRound(parcel: Parcel, isWanted: boolean) {
  const { id } = parcel
  const known = changed.has(id) ? await asItIs(id) : parcel
  // It may have been done while the member was still being asked.
  if (isInsured(known) === isWanted) return
  changed.add(id)
  await accepted($http.post<{ success: boolean }>(path`parcels/${id}/return-shipping-insurance`, {}))
}

async function asItIs(id: number) {
  return (await holding($http.get<{ parcel: Parcel }>(path`parcels/${id}?type=detail`), 'parcel')).parcel
}
