/*
 * Keeps a paged list of orders that is narrowed by a status and a search text. Both are read when
 * a page is loaded, so a change takes effect by starting the list over.
 */
import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import type { ShopOrder } from '@/records/order'

export const statuses = [
  { key: 'all', icon: 'fas fa-check' },
  { key: 'unpaid', icon: 'fas fa-dollar-sign' },
  { key: 'assigned', icon: 'fas fa-clock' },
  { key: 'dispatched', icon: 'fas fa-truck-fast' },
  { key: 'purchased', icon: 'fas fa-box' },
  { key: 'cancelled', icon: 'fas fa-ban' },
] as const
type Status = (typeof statuses)[number]['key']

/** The member's orders by status and search. */
export function useOrders() {
  const currentStatus = ref<Status>('all')
  // `list` is declared further down; that works because this function runs only once a search is
  // made.
  const { searchinput, search } = usePausedSearch(() => list.restart())

  const list = usePagedList<ShopOrder, PagedAnswer & { orders?: ShopOrder[] }>({
    load(page) {
      // "all" is no status to filter by, so none is passed on.
      const status = currentStatus.value === 'all' ? undefined : currentStatus.value
      return $http.get(`shops/orders${query({ page, status, search: searchinput.value })}`)
    },
    rows: ({ orders }) => orders,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
  })

  function getStatus(status: Status) {
    // Ignored while the list is waiting, or when the status is already chosen.
    if (list.waiting || status === currentStatus.value) return
    currentStatus.value = status
    void list.restart()
  }

  return { list, currentStatus, getStatus, search }
}
