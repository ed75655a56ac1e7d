import { ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import type { CashbackExchange, CashbackItem, CashbackOrder } from '@/records/cashback'
import type { Decimal } from '@/records/money'

export const categories = [
  { name: 'cashback', icon: 'fas fa-hand-holding-dollar' },
  { name: 'record', icon: 'fas fa-receipt' },
  { name: 'history', icon: 'fas fa-clock-rotate-left' },
  { name: 'transaction', icon: 'fas fa-ticket' },
] as const
export type Category = (typeof categories)[number]['name']

export type CashbackRow = CashbackOrder & CashbackItem & CashbackExchange

export interface Statistics {
  total_commission: Decimal
  total_commission_all: Decimal
  data?: { total_commission_item?: number; total_commission_pending?: Decimal }
}

interface CashbackAnswer extends PagedAnswer, Statistics {
  cashbacks?: CashbackRow[]
  balance?: Decimal
  /** The answer carries the statistics. */
  cashback?: unknown
}

/** The cashback home's tabs, fed by one list. The first two show its first page alone. */
export function useCashback() {
  const currentCategory = ref<Category>('cashback')
  const balance = ref<Decimal>()
  const statistics = ref<Statistics>()
  const { searchinput, search } = usePausedSearch(() => list.restart())

  const list = usePagedList<CashbackRow, CashbackAnswer>({
    load: (page) =>
      $http.get(`cashbacks${query({ page, category: currentCategory.value, search: searchinput.value })}`),
    rows(answer) {
      // The first tab shows no rows: it can do without them where the answer tells anything else.
      const isEnough = currentCategory.value === 'cashback' && ('balance' in answer || 'cashback' in answer)
      return answer.cashbacks ?? (isEnough ? [] : undefined)
    },
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
    answered(answer) {
      const { cashback, data, total_commission, total_commission_all } = answer
      if (cashback) statistics.value = { data, total_commission, total_commission_all }
      // Whoever has earned nothing may be told none: then the tab that shows them says so.
      else if (currentCategory.value === 'cashback')
        statistics.value ??= { total_commission: 0, total_commission_all: 0 }
      balance.value = answer.balance ?? balance.value ?? (currentCategory.value === 'record' ? 0 : undefined)
    },
  })

  function getCashback(category: Category) {
    if (list.waiting || category === currentCategory.value) return
    currentCategory.value = category
    void list.restart()
  }
  void list.next()
  return { list, currentCategory, balance, statistics, search, getCashback }
}
