/*
 * Keeps the paged list of shipments together with the tab, the freight filter and the search that
 * decide what is asked for. load reads these values anew for each page, so a changed filter has to
 * be set before list.restart() is called. The answers also carry the unpaid total, which is kept
 * for the unpaid tab alone.
 */
import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import { decimal, type Decimal } from '@/records/money'
import type { Shipment } from '@/records/shipment'

export const statusTabs = [
  { key: 'all', icon: 'fas fa-check' },
  { key: 'waiting', icon: 'fas fa-clock' },
  { key: 'unpaid', icon: 'fas fa-dollar-sign' },
  { key: 'dispatched', icon: 'fas fa-truck-fast' },
  { key: 'cancelled', icon: 'fas fa-ban' },
  { key: 'exception', icon: 'fas fa-circle-exclamation' },
] as const
type StatusTab = (typeof statusTabs)[number]['key']

export const freightFilters = [
  { key: 'all', text: 'shipments.statuses.tab.all' },
  { key: 'air', text: 'shipments.air_freight' },
  { key: 'sea', text: 'shipments.sea_freight' },
] as const
type FreightFilter = (typeof freightFilters)[number]['key']

interface ShipmentsAnswer extends PagedAnswer {
  shipments?: Shipment[]
  total_unpaid?: Decimal
}

/**
 * "air" is passed on as it is, while "all" becomes undefined and so names no filter.
 */
const unlessAll = (filter: string) => (filter === 'all' ? undefined : filter)

/** The member's shipments with their filters and search. */
export function useShipmentList() {
  // list is declared further down; the arrow reads it only when a search starts, by which time it
  // exists.
  const { searchinput, search } = usePausedSearch(() => list.restart())
  const currentStatus = ref<StatusTab>('all')
  const freight_type = ref<FreightFilter>('all')
  const total_unpaid = ref(0)

  const list = usePagedList<Shipment, ShipmentsAnswer>({
    load: (page) =>
      $http.get(
        `shipments${query({
          page,
          status: unlessAll(currentStatus.value),
          search: searchinput.value,
          freight: unlessAll(freight_type.value),
        })}`,
      ),
    rows: (answer) => answer.shipments,
    rowKey: (shipment) => shipment.id,
    halfEnd: 'after-first-page',
    answered(answer) {
      const isUnpaidTab = currentStatus.value === 'unpaid'
      // On the unpaid tab an answer whose total is missing or 0 leaves the last known total
      // standing; on another tab it goes back to 0.
      total_unpaid.value = isUnpaidTab ? decimal(answer.total_unpaid) || total_unpaid.value : 0
    },
  })

  function getShipment(tab: StatusTab) {
    // A tap is ignored while the list is waiting, and so is one on the tab already shown.
    if (list.waiting || tab === currentStatus.value) return
    currentStatus.value = tab
    // A new tab starts without a freight filter; it is reset before the restart so that the first
    // page is asked for without it.
    freight_type.value = 'all'
    void list.restart()
  }

  function filterFreight(option: FreightFilter) {
    freight_type.value = option
    void list.restart()
  }

  return { list, currentStatus, freight_type, total_unpaid, getShipment, filterFreight, search }
}
