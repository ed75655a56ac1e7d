/*
 * Provides two lists of products and the removal of single entries from them. Favourites are
 * fetched page by page with the search text, whereas the history is fetched whole and cut into
 * pages here, from the variable days. Both removals go through sendRemoval first and touch their
 * list only when it returns true.
 */
import { reactive } from 'vue'
import { accepted, holding, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path, query } from '@/api/path'
import { errorDialog, tellFailure, tellReason } from '@/helpers/dialogs'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import { forThisMember } from '@/helpers/while-here'
import { t } from '@/i18n'
import type { Decimal } from '@/records/money'

export interface Favourite {
  id: number
  product_id: number
  source?: string | null
  source_id: string
  name?: string
  image?: string | null
  /** In ringgit. */
  price?: Decimal
}

export interface Visit {
  id: number
  /** Its price is in yuan. */
  product: { source?: string | null; source_id: string; image?: string | null; price?: Decimal }
}

export interface Day {
  date: string
  history: Visit[]
}

/** Tells whether it's done. One needn't wait for the other on a slow line. */
async function sendRemoval(call: string, renew: () => void) {
  // Failures end here: the member is told and the caller gets false, so neither remove nor
  // removeHistory needs a catch.
  try {
    await forThisMember(orRenew(accepted($http.post<{ success?: boolean }>(call, {})), renew))
    return true
  } catch (cause) {
    tellFailure(cause, (refusal) => tellReason(refusal, t('common.ok')))
    return false
  }
}

/** The products that the member likes. */
export function useFavourites() {
  // list is declared further down, so this callback may only run once that statement is through.
  const { searchinput, search } = usePausedSearch(() => list.restart())
  const list = usePagedList<Favourite, PagedAnswer & { favourites?: { data?: Favourite[] } }>({
    load: (page) => $http.get(`shops/favourite${query({ page, search: searchinput.value })}`),
    rows: ({ favourites }) => favourites?.data,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
  })

  async function remove(favourite: Favourite) {
    // The service is called with product_id, while the list knows its rows by id.
    const call = path`shops/favourite/${favourite.product_id}/remove-from-favourite`
    if (!(await sendRemoval(call, list.renew))) return
    // The row is removed in the dialog's callback, so it stays in view until the member has
    // confirmed.
    errorDialog(t('swal.title.success'), t('swal.text.item_removed'), t('common.ok'), () =>
      list.remove(favourite),
    )
  }
  return { list, search, searchinput, remove }
}

const daysAtOnce = 5

/** What the member has looked at. It comes at once, and is shown a few days at a time. */
export function useHistory() {
  let days: Day[] = []

  const list = usePagedList<Day, PagedAnswer & { days: Day[] }>({
    async load(page) {
      // Page 1 fetches the whole history and replaces days; later pages are cut from it without a
      // request.
      if (page === 1) {
        const { histories } = await holding($http.get<{ histories: Day[] }>('shops/history'), 'histories')
        // removeHistory later assigns a shorter history to the day, and only a reactive object
        // makes that show on the screen.
        days = histories.map((day) => reactive(day))
      }
      // With 12 days, page 3 gives shown = 15 and slice(10, 15), which holds the last two; 15 >=
      // 12 then sets halfEnd.
      const shown = page * daysAtOnce
      return { days: days.slice(shown - daysAtOnce, shown), halfEnd: shown >= days.length }
    },
    rows: (answer) => answer.days,
    rowKey: ({ date }) => date,
  })

  async function removeHistory({ date }: Day, { id }: Visit) {
    if (!(await sendRemoval(path`shops/history/${id}/remove-history`, list.renew))) return
    // They may have been asked for anew since.
    const day = days.find((one) => one.date === date)
    if (!day) return
    day.history = day.history.filter((visit) => visit.id !== id)
    if (day.history.length > 0) return
    days = days.filter((other) => other !== day)
    list.remove(day)
  }
  return { list, removeHistory }
}
