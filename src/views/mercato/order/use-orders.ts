import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { useTimers } from '@/helpers/while-here'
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
  const { after } = useTimers()
  const currentStatus = ref<Status>('all')
  let searchinput = ''

  const list = usePagedList<ShopOrder, PagedAnswer & { orders?: ShopOrder[] }>({
    load(page) {
      const status = currentStatus.value === 'all' ? undefined : currentStatus.value
      return $http.get(`shops/orders${query({ page, status, search: searchinput })}`)
    },
    rows: ({ orders }) => orders,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
  })

  function getStatus(status: Status) {
    if (list.busy || status === currentStatus.value) return
    currentStatus.value = status
    void list.restart()
  }

  let stopPause = () => {}
  function search(text: string) {
    searchinput = text
    stopPause()
    stopPause = after(1500, list.restart)
  }
  return { list, currentStatus, getStatus, search }
}
