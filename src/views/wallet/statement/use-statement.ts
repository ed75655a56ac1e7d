/*
 * Keeps a paged list of wallet transactions together with the two filters it is asked by. Each
 * request reads the current range and kind, so a filter is set first and the list restarted after.
 * An answer may move the range to begin at the day the service names, which changes the label and
 * the days of later requests.
 */
import dayjs from 'dayjs'
import { computed, ref } from 'vue'
import { $http } from '@/api/client'
import { asDay, choosePeriod, chooseRange, type Period } from '@/components/Modal/date-filter'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import type { StatementLine } from '@/records/statement'

export type LineKind = 'payment' | 'topup' | 'refund'

interface StatementAnswer extends PagedAnswer {
  statements?: StatementLine[]
  /** Where the service lets the first range begin. */
  date?: string | null
}

/** The whole statement, by days and by kind; at first the last thirty days. */
export function useStatement() {
  const range = ref(choosePeriod('last_month'))
  const period = ref<Period>()
  const type = ref<LineKind>()
  // Cleared when an answer is handled, not when a request is sent.
  let isFirst = true

  const list = usePagedList<StatementLine, StatementAnswer>({
    load: (page) =>
      $http.get(
        `wallet/transactions?filter_date=${range.value.filter}&type=${type.value ?? null}&page=${page}` +
          (isFirst ? '&first_load=true' : ''),
      ),
    rows: ({ statements }) => statements,
    halfEnd: 'after-first-page',
    answered({ date, end }) {
      isFirst = false
      // With a date 60 days back, later pages ask from that day to today.
      if (date && !end) range.value = chooseRange({ startDate: asDay(dayjs(date)), endDate: asDay(dayjs()) })
    },
  })

  function filterType(kind: LineKind | null) {
    // Without a kind the query carries the literal text `type=null`.
    type.value = kind ?? undefined
    void list.restart()
  }
  function filterDate(label: string, filter: string, key?: Period) {
    range.value = { label, filter }
    period.value = key
    void list.restart()
  }
  return { list, label: computed(() => range.value.label), period, type, filterType, filterDate }
}
