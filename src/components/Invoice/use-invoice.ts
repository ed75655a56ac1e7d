import { computed } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import type { InvoiceDetail } from '@/records/invoice'

/** The invoice with an id, and all that it bills. */
export function useInvoice(id: () => string | number | null | undefined) {
  const { data, loading, failed, load } = useLoading(() =>
    holding($http.get<InvoiceDetail>(path`invoices/${id()!}`), 'invoice'),
  )
  const detail = computed(() => (id() ? data.value : undefined))
  return {
    detail,
    loading,
    failed,
    load() {
      // Another invoice's sums never stand under this one's number.
      data.value = undefined
      return id() ? load() : undefined
    },
  }
}
