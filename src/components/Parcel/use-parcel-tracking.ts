/*
 * Loads a parcel's tracking and offers it as steps and notices, empty lists standing in where the
 * answer has none. The caller starts it with load; forget drops the answer, which makes isLoaded
 * false again.
 */
import { computed } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import type { Notice } from '@/components/NotificationBar/notice'
import { useLoading } from '@/helpers/loading'
import type { Parcel } from '@/records/parcel'
import { trackingSteps, type TrackingList } from '@/records/tracking'

interface Answer {
  list?: TrackingList | null
  notification_bars?: Notice[] | null
}

/** What is known about a parcel's way to the warehouse. */
export function useParcelTracking(parcel: () => Parcel | null | undefined) {
  // The parcel must be there by the time load is called. A null answer becomes {}, so it still
  // counts as loaded.
  const { data, loading, failed, load } = useLoading(
    async () => (await $http.get<Answer | null>(path`parcels/${parcel()!.id}/tracking`)) ?? {},
  )
  return {
    steps: computed(() => trackingSteps(data.value?.list)),
    notification_bar: computed(() => data.value?.notification_bars ?? []),
    isLoaded: computed(() => Boolean(data.value) && !loading.value),
    failed,
    load,
    forget: () => (data.value = undefined),
  }
}
