/*
 * Loads the member's local shipments page by page, narrowed by a status and a search text. Both
 * are read when a page is requested, so a change of either has to restart the list.
 */
import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import type { LocalShipment } from '@/records/local-shipment'

export const statuses = ['all', 'unpaid', 'generating', 'dispatched', 'cancelled'] as const
type Status = (typeof statuses)[number]

interface Answer extends PagedAnswer {
  local_shipments?: LocalShipment[]
}

/** The member's local shipments with their filter and search. */
export function useLocalList() {
  const currentStatus = ref<Status>('all')
  // The callback names list before its declaration, which works because it runs only on a later
  // search.
  const { searchinput, search } = usePausedSearch(() => list.restart())

  const list = usePagedList<LocalShipment, Answer>({
    load: (page) => {
      // 'all' exists only on the screen; the request gets no status for it.
      const status = currentStatus.value === 'all' ? undefined : currentStatus.value
      return $http.get(`local-shipments${query({ page, status, search: searchinput.value })}`)
    },
    rows: (answer) => answer.local_shipments,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
  })

  function getLocalShipment(status: Status) {
    // A choice made while the list is waiting is dropped, not kept for later.
    if (list.waiting || status === currentStatus.value) return
    currentStatus.value = status
    void list.restart()
  }

  return { list, currentStatus, getLocalShipment, search }
}
