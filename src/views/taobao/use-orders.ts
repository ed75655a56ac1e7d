/*
 * Loads the imported orders page by page and offers them grouped by month. The paged list holds
 * the rows, and the groups, their heads and the month-wise rows are computed from it, so a further
 * page or a removal reaches all of them. Deleting runs from a confirmation through the request to
 * the removal of the rows.
 */
import { computed, shallowRef } from 'vue'
import { carriedOut, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path, query } from '@/api/path'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import { naming } from '@/helpers/sheets'
import { t } from '@/i18n'
import { monthGroups, type ImportedOrder } from '@/records/taobao'

interface Answer extends PagedAnswer {
  taobao_orders?: ImportedOrder[]
  items?: { id: number; name: string }[]
}

/** The orders that were imported so far, month by month. */
export function useOrders() {
  const items = shallowRef<{ id: number; name: string }[]>([])
  // `list` is set up further down, so this callback may run only after that.
  const { searchinput, search } = usePausedSearch(() => list.restart())

  const list = usePagedList<ImportedOrder, Answer>({
    load: (page) => $http.get(`taobao/orders${query({ page, search: searchinput.value })}`),
    rows: ({ taobao_orders }) => taobao_orders ?? [],
    rowKey: ({ order_id }) => order_id,
    halfEnd: 'after-first-page',
    // An answer without `items` keeps the earlier ones; an empty array replaces them.
    answered: (answer) => void (items.value = answer.items ?? items.value),
  })

  // No group may be empty: the map below takes its key from the first order of each.
  const groups = computed(() => monthGroups(list.rows))
  /** The month that begins with an order. */
  const heads = computed(() => new Map(groups.value.map((group) => [group.orders[0]!.order_id, group])))
  /** The same list, each month's orders together. */
  const rows = computed(() => groups.value.flatMap(({ orders }) => orders))
  const byMonth = computed(() => ({ ...list, rows: rows.value }))

  const { busy, act } = useAction({ isLasting: true })

  const deleteOrder = ({ order_id }: ImportedOrder) =>
    errorDialog(
      t('common.system_reminder'),
      t('taobao.delete_order_confirm'),
      t('common.confirm'),
      () => void forget(order_id),
      t('common.cancel'),
    )

  async function forget(order_id: ImportedOrder['order_id']) {
    const named = naming(String(order_id))
    const asked = () => carriedOut($http.post(path`taobao/${order_id}`, {}))
    // Without a truthy result the rows stay and no success is told.
    if (!(await act(() => orRenew(asked(), list.renew)))) return
    // `filter` makes an array of its own, so removing rows doesn't disturb the walk through them.
    list.rows.filter((order) => order.order_id === order_id).forEach(list.remove)
    const text = t('swal.text.deleted', { name: t('dashboard.order') })
    errorDialog(t('swal.title.completed'), named(text), t('common.confirm'))
  }

  return { list, byMonth, heads, items, search, busy, deleteOrder }
}
