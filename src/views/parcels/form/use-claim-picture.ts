import { ref } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useLatest } from '@/helpers/while-here'

/** The warehouse's picture of a parcel to claim; nothing waits for it. */
export function useClaimPicture(trackNo?: string) {
  const picture = ref<string | null>()
  const latest = useLatest()

  async function load(trackNo: string) {
    const answer = await latest(
      $http.get<{ claim_parcel_image?: string | null }>(path`parcels/${trackNo}/claim-image`),
    )
    picture.value = answer.claim_parcel_image
  }
  if (trackNo) load(trackNo).catch(() => {})
  return picture
}
