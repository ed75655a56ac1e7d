import { markRaw, reactive, ref, shallowRef } from 'vue'
import { RowHeights } from './row-heights'
import { useLatest } from './while-here'

/** What every paged answer may say about its end. */
export interface PagedAnswer {
  /** The page asked for lies past the last one. */
  end?: boolean
  /** This page is the last one. */
  halfEnd?: boolean
}

interface PagedListOptions<Row, Answer extends PagedAnswer> {
  load: (page: number) => Promise<Answer>
  rows: (answer: Answer) => Row[] | undefined
  /** Tells rows apart: one that slid to the next page meanwhile is not listed twice. */
  rowKey: (row: Row) => string | number
  /** Whether `halfEnd` on the very first page already ends the list; some lists ask for page 2 all the same. */
  halfEnd?: 'at-once' | 'after-first-page'
  /** Whether the next page is wanted at once; the list shows them all when none is wanted any more. */
  goesOn?: (answer: Answer, nextPage: number) => boolean
  /**
   * Told of every answer that counts; of the last one once its rows are in the list. The list stays busy until a
   * promise given back has resolved.
   */
  answered?: (answer: Answer) => void | Promise<void>
}

/** A list that comes page by page. Only the newest question's answer counts. */
export function usePagedList<Row, Answer extends PagedAnswer = PagedAnswer>(
  options: PagedListOptions<Row, Answer>,
) {
  const latest = useLatest()
  const rows = shallowRef<Row[]>([])
  /** The next page to ask for. */
  const page = ref(1)
  const end = ref(false)
  const busy = ref(false)
  const refreshing = ref(false)
  /** The page that should follow is missing. */
  const failed = ref(false)
  /** The rows are those from before the latest refresh. */
  const refreshFailed = ref(false)

  /** Rows taken out since the list was last asked for as a whole: a page may still hold them. */
  const gone = new Set<string | number>()

  function joined(before: Row[], received: Row[]) {
    const known = new Set([...gone, ...before.map(options.rowKey)])
    return [...before, ...received.filter((row) => !known.has(options.rowKey(row)))]
  }

  /** Pages in a row without anything new. */
  let emptyPages = 0

  /** Pages from the next one on, or from the first one on in place of all rows. Nothing changes until they are there. */
  async function ask(isRenewal = false) {
    const first = isRenewal ? 1 : page.value
    if (first === 1) emptyPages = 0
    if (isRenewal || rows.value.length === 0) gone.clear()
    let next = first
    const received: Row[] = []
    busy.value = true
    failed.value = false
    if (isRenewal) refreshFailed.value = false
    try {
      for (let isWanted = true; isWanted;) {
        const answer = await latest(options.load(next))
        let isOver = Boolean(answer.end)
        // Some may have been taken out while the service was asked.
        let all = joined(isRenewal ? [] : rows.value, received)
        if (!answer.end) {
          const count = all.length
          all = joined(all, options.rows(answer) ?? [])
          received.push(...all.slice(count))
          emptyPages = all.length > count ? 0 : emptyPages + 1
          isOver = Boolean(answer.halfEnd) && (next > 1 || options.halfEnd !== 'after-first-page')
          // A service that never tells the end is not asked for ever.
          isOver ||= emptyPages > 1
          next++
        }
        isWanted = Boolean(options.goesOn?.(answer, next)) && !isOver
        if (!isWanted) {
          const isShorter = !isRenewal && page.value < first
          rows.value = all
          page.value = isShorter ? next - 1 : next
          end.value = isOver && !isShorter
        }
        await options.answered?.(answer)
      }
    } catch {
      refreshFailed.value = isRenewal
      failed.value = !isRenewal || rows.value.length === 0
    }
    busy.value = false
    refreshing.value = false
  }

  /** The next page, unless the list has ended or one is on its way. */
  async function next() {
    if (!end.value && !busy.value) await ask()
  }

  /** From the first page on, for another filter or search: what is still on its way no longer counts. */
  async function restart() {
    page.value = 1
    end.value = false
    refreshing.value = false
    rows.value = []
    await ask()
  }

  /** The first page anew; the rows stay until it is there. */
  async function refresh() {
    if (refreshing.value) return
    refreshing.value = true
    await renew()
  }

  /** The same without a sign of it. */
  const renew = () => ask(true)

  /** Takes a row out that is gone. */
  function remove(row: Row) {
    gone.add(options.rowKey(row))
    rows.value = rows.value.filter((other) => other !== row)
    // One that slid up over the edge of the next page comes with the last page, asked for again.
    if (!end.value) page.value = Math.max(page.value - 1, 1)
  }

  return reactive({
    rows,
    page,
    end,
    busy,
    refreshing,
    failed,
    refreshFailed,
    rowKey: options.rowKey,
    /** For `LongList`. */
    heights: markRaw(new RowHeights()),
    next,
    restart,
    refresh,
    renew,
    remove,
  })
}
