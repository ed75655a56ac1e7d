import { computed, markRaw, reactive, ref, shallowRef } from 'vue'
import { keepCurrent, sincePresses } from './on-show'
import { RowHeights } from './row-heights'
import { useLatest } from './while-here'

/** What every paged answer may say about its end. */
export interface PagedAnswer {
  /** The page asked for lies past the last one. */
  end?: boolean
  /** This page is the last one. */
  halfEnd?: boolean
}

/** For a service that doesn't tell the end: a page that isn't full is the last one. */
export const isLastPage = (rows: unknown[] | null | undefined, full = 15) => (rows?.length ?? full) < full

interface PagedListOptions<Row, Answer extends PagedAnswer> {
  load: (page: number) => Promise<Answer>
  /** A page that lacks its rows, and doesn't say `end`, has failed. One without any row brings an empty list. */
  rows: (answer: Answer) => Row[] | undefined
  /**
   * Tells rows apart: one that slid to the next page meanwhile is not listed twice. Rows without a number of their own
   * go by their place; a renewal then replaces them all at once, since nobody knows which are the same.
   */
  rowKey?: (row: Row) => string | number
  /** Whether `halfEnd` on the very first page already ends the list; some lists ask for page 2 all the same. */
  halfEnd?: 'at-once' | 'after-first-page'
  /** A first page past the end leaves the list open: the member's next scroll asks for it again. */
  staysOpen?: boolean
  /** A refresh that finds nothing leaves the rows as they are. */
  keepsRows?: boolean
  /** Whether the next page is wanted at once; else a renewal asks for as many as there are. */
  goesOn?: (answer: Answer, nextPage: number) => boolean
  /** While this is true, a renewal comes to its end before the next page is asked for. */
  renewsFirst?: () => boolean
  /** What a member does changes nothing in it. */
  isUnchanging?: boolean
  /** How it is asked for anew once something has changed elsewhere, in place of `renew`. */
  renewShown?: () => unknown
  /**
   * Told of every answer that counts, once its rows are in the list. The list stays busy until a promise given back
   * has resolved.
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
  /** What is there stays until it is replaced. */
  const renewing = ref(false)
  /** Rows are missing until the answer comes; a refresh or a renewal leaves those that are there. */
  const waiting = computed(() => busy.value && !refreshing.value && !renewing.value)
  /** The page that should follow is missing. */
  const failed = ref(false)
  /** Nothing is there yet, and something may be by the next scroll. */
  const resting = ref(false)
  /** Some rows are those from before the latest refresh. */
  const refreshFailed = ref(false)

  const places = new WeakMap<object, number>()
  const { rowKey = (row: Row) => places.get(row as object)! } = options
  const keysOf = (some: Row[]) => new Set(some.map(rowKey))
  /** Rows taken out since the list was last asked for as a whole: a page may still hold them. */
  const gone = new Set<string | number>()
  /** How many rows a page brings; 0 until a row taken out makes it matter. */
  let pageLength = 0
  /** Pages in a row without anything new. */
  let emptyPages = 0
  let running = Promise.resolve()
  let lastTurn = 0

  function newRows(answer: Answer, before: Row[]) {
    const received = options.rows(answer)
    if (!Array.isArray(received)) throw new Error('A page without its rows')
    if (!options.rowKey) {
      received.forEach((row, index) => places.set(row as object, before.length + index))
      return received
    }
    const known = keysOf(before)
    return received.filter((row) => !known.has(rowKey(row)) && !gone.has(rowKey(row)))
  }

  /** The rows that a renewal hasn't come to yet: those behind the last one that it brought. */
  function notRenewed(renewed: Row[]) {
    const known = keysOf(renewed)
    const old = new Map(rows.value.map((row, index) => [rowKey(row), index]))
    const places = renewed.flatMap((row) => old.get(rowKey(row)) ?? [])
    return rows.value.slice((places.at(-1) ?? -1) + 1).filter((row) => !known.has(rowKey(row)))
  }

  /**
   * Pages from the next one on, each shown as it arrives. A renewal asks from the first one on, and the old rows stay
   * until their page is there; it ends before the page `upTo`.
   */
  async function ask(isRenewal: boolean, upTo = 0) {
    const turn = ++lastTurn
    renewing.value = isRenewal && (page.value > 1 || end.value || resting.value)
    let next = isRenewal ? 1 : page.value
    let all = isRenewal ? [] : rows.value
    let empty = next === 1 ? 0 : emptyPages
    if (all.length === 0) gone.clear()
    pageLength = 0
    busy.value = true
    failed.value = false
    resting.value &&= renewing.value
    if (isRenewal) refreshFailed.value = false
    try {
      for (let isWanted = true; isWanted;) {
        const goneBefore = gone.size
        const load = () => options.load(next)
        const answer = await latest(isRenewal ? sincePresses(load) : load())
        all = all.filter((row) => !gone.has(rowKey(row)))
        let isOver = Boolean(answer.end)
        resting.value = false
        if (answer.end && isRenewal && next === 1 && options.keepsRows) all = rows.value
        if (isOver && next === 1 && options.staysOpen) {
          isOver = false
          resting.value = true
        }
        if (!answer.end) {
          const received = newRows(answer, all)
          all = [...all, ...received]
          empty = received.length > 0 ? 0 : empty + 1
          isOver = Boolean(answer.halfEnd) && (next > 1 || options.halfEnd !== 'after-first-page')
          // A service that never tells the end is not asked for ever.
          isOver ||= empty > 1
          next++
        }
        if (gone.size > goneBefore) {
          // A row may have slid up over the edge of this page, or of the one before.
          next = Math.max(next - 2, 1)
          isOver = false
        }
        const goesOn = options.goesOn ? options.goesOn(answer, next) : next < upTo
        isWanted = goesOn && !isOver && !resting.value
        if (isRenewal && isWanted) {
          if (options.rowKey) rows.value = [...all, ...notRenewed(all)]
        } else [rows.value, page.value, end.value, emptyPages] = [all, next, isOver, empty]
        await options.answered?.(answer)
        // What it was told may have made the screen ask for another list.
        if (turn !== lastTurn) return
      }
    } catch {
      // The failure may have made the screen ask for another list, too.
      if (turn !== lastTurn) return
      refreshFailed.value = isRenewal
      failed.value = !isRenewal || rows.value.length === 0
    }
    busy.value = false
    refreshing.value = false
  }

  /**
   * The next page, unless the list has ended; while one is on its way, that one. A renewal that nobody sees gives way to
   * it, and begins anew behind it.
   */
  async function next() {
    const isInTheWay = busy.value && renewing.value && !refreshing.value && !options.renewsFirst?.()
    if (!end.value && (isInTheWay || !busy.value)) {
      running = ask(false)
      if (isInTheWay) void renewShown()
    }
    await running
  }

  /** From the first page on, for another filter or search: what is still on its way no longer counts. */
  async function restart() {
    page.value = 1
    end.value = false
    refreshing.value = false
    rows.value = []
    await (running = ask(false))
  }

  /** The first page anew; the rows stay until it is there. */
  async function refresh() {
    if (refreshing.value) return
    refreshing.value = true
    await (running = ask(true))
  }

  /** As many pages as there are, without a sign of it. */
  const renew = () => (running = ask(true, end.value ? page.value + 1 : page.value))

  /** What is on its way may be older than the change. */
  async function renewShown() {
    while (busy.value) await running
    if (lastTurn > 0) await (options.renewShown ?? renew)()
  }
  if (!options.isUnchanging) keepCurrent(renewShown)

  /** Takes a row out that is gone. Tells whether it was still there: the list may have been renewed since. */
  function remove(row: Row) {
    const key = rowKey(row)
    gone.add(key)
    const others = rows.value.filter((other) => rowKey(other) !== key)
    if (others.length === rows.value.length) return false
    // One that slid up over the edge of the next page comes with the last page, asked for again.
    if (!end.value) {
      pageLength ||= rows.value.length / (page.value - 1)
      page.value = Math.floor(others.length / pageLength) + 1
    }
    rows.value = others
    return true
  }

  return reactive({
    rows,
    page,
    end,
    busy,
    refreshing,
    waiting,
    failed,
    resting,
    refreshFailed,
    rowKey,
    /** For `LongList`. */
    heights: markRaw(new RowHeights()),
    next,
    restart,
    refresh,
    renew,
    remove,
  })
}
