import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { useTimers } from '@/helpers/while-here'
import type { LocalShipment } from '@/records/local-shipment'

export const statuses = ['all', 'unpaid', 'generating', 'dispatched', 'cancelled'] as const
type Status = (typeof statuses)[number]

interface Answer extends PagedAnswer {
  local_shipments?: LocalShipment[]
}

/** The member's local shipments with their filter and search. */
export function useLocalList() {
  const { after } = useTimers()
  const currentStatus = ref<Status>('all')
  let searchinput = ''

  const list = usePagedList<LocalShipment, Answer>({
    load: (page) => {
      const status = currentStatus.value === 'all' ? undefined : currentStatus.value
      return $http.get(`local-shipments${query({ page, status, search: searchinput })}`)
    },
    rows: (answer) => answer.local_shipments,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
  })

  function getLocalShipment(status: Status) {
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

  return { list, currentStatus, getLocalShipment, search }
}
