import { computed, nextTick, reactive, ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { errorDialog } from '@/helpers/dialogs'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import type { ParcelScreen } from '@/helpers/parcel-deletion'
import { useTimers } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open, replace } from '@/navigation'
import { isToBeClaimed, type Parcel, type ParcelCount } from '@/records/parcel'
import {
  forgetStoredPage,
  keepPlace,
  storedPage,
  storeSelection,
  takePlace,
  takeSelection,
  type ParcelFilter,
} from './place'
import { useSelection } from './use-selection'

interface ParcelsAnswer extends PagedAnswer {
  parcels?: Parcel[]
  record?: Record<ParcelCount, number>
  /** The search found this shipment. */
  shipment_id?: number | null
  /** The search found nothing. */
  no_parcel?: boolean
  search?: string | null
}

/** The member's parcels with their filter and search. */
export function useParcelList() {
  const { after } = useTimers()
  const place = takePlace()
  const stored = takeSelection()

  const currentStatus = ref<ParcelFilter>(stored?.status ?? place?.status ?? 'all')
  const counts = reactive(place?.counts ?? { to_be_claimed: 0, to_be_received: 0, received: 0 })
  const searchinput = ref(place?.search ?? '')
  /** Makes the header empty its search box. */
  const is_clear = ref(false)
  /** The list comes back as long as it was left; 0 once that is done. */
  const pageToReach = ref(place?.neededPage ?? storedPage())
  const isRestoring = computed(() => pageToReach.value > 0)
  /** What the list was asked for; the member may be typing something else. */
  let searched = searchinput.value
  let isAskedAnew = false

  const list = usePagedList<Parcel, ParcelsAnswer>({
    load(page) {
      const status = currentStatus.value === 'all' ? undefined : currentStatus.value
      isAskedAnew = isRestoring.value
      return $http.get(`parcels${query({ page, status, search: searched })}`)
    },
    rows: (answer) => answer.parcels,
    rowKey: (parcel) => parcel.id,
    halfEnd: 'after-first-page',
    renewShown,
    goesOn: (answer, nextPage) => isStillShorter(answer, nextPage) || selection.loading_all.value,
    // Ticks go by what was there before it.
    renewsFirst: () => selection.loading_all.value || selection.selected.value.length > 0,
    answered(answer) {
      Object.assign(counts, answer.record)
      selection.selectEnd.value = list.end || Boolean(answer.halfEnd)
      // Whoever types on is not told what became of half a number.
      if (answer.end && list.rows.length === 0 && searched === searchinput.value) return settleEmpty(answer)
    },
  })
  const selection = useSelection(list, isRestoring, place?.selected ?? stored?.selected)

  function isStillShorter({ end, halfEnd }: PagedAnswer, nextPage: number) {
    const isShorter = isRestoring.value && nextPage < Math.max(pageToReach.value, neededPage())
    if (!end && !halfEnd && isShorter) return true
    stopRestoring()
    return false
  }

  /** The page that follows those in sight, or all while parcels are ticked. What lies further on waits for a scroll. */
  function neededPage() {
    const { rows, page, heights, rowKey } = list
    if (selection.selected.value.length > 0) return page
    const bottom = scrollY + 2 * innerHeight
    let height = 0
    const last = rows.findIndex((row) => (height += heights.of(rowKey(row))) > bottom)
    return last < 0 ? page : Math.ceil(((last + 1) / rows.length) * (page - 1)) + 1
  }

  function stopRestoring() {
    forgetStoredPage()
    pageToReach.value = 0
  }

  function settleEmpty({ shipment_id, no_parcel, search }: ParcelsAnswer): void | Promise<void> {
    // What was found earlier has been sent or deleted since, as the member knows.
    if (isAskedAnew && searched) return endSearch()
    // The way back from it leads to the whole list, not to the same search.
    if (shipment_id) return open('shipments-detail', { params: { id: shipment_id } })
    if (no_parcel) offerToAdd(search)
    // The tile that would take the filter off has gone with the last of them.
    if (currentStatus.value === 'to_be_claimed' && counts.to_be_claimed === 0) {
      currentStatus.value = 'all'
      return list.restart()
    }
    if (currentStatus.value === 'all' && !search)
      return replace('create-parcel', { params: { is_back_dashboard: true } })
  }

  function offerToAdd(track_no: ParcelsAnswer['search']) {
    errorDialog(
      t('swal.title.oops'),
      t('swal.text.no_parcel'),
      t('common.confirm'),
      () => void open('create-parcel', { params: { reserve_track_no: track_no } }),
      t('common.cancel'),
    )
    searchFor('')
    void emptySearchBox()
  }

  let stopClearing = () => {}
  async function emptySearchBox() {
    stopClearing()
    is_clear.value = false
    stopClearing = after(2000, () => (is_clear.value = false))
    // The header hears of every change to true.
    await nextTick()
    is_clear.value = true
  }

  let stopPause = () => {}
  function askForAnother() {
    stopPause()
    searched = searchinput.value
    void list.restart()
  }

  function restart() {
    stopRestoring()
    selection.clear()
    askForAnother()
  }

  function searchFor(text: string) {
    if (text === searchinput.value) return
    searchinput.value = text
    stopPause()
    stopPause = after(1500, restart)
  }

  /** All that the filter holds is shown at once; the ticks stay. */
  function endSearch() {
    searchinput.value = ''
    void emptySearchBox()
    askForAnother()
  }

  function filterBy(status: ParcelCount) {
    // A load that only renews what is there gives way.
    if (list.waiting && !isRestoring.value) return
    currentStatus.value = currentStatus.value === status ? 'all' : status
    restart()
  }

  /** Whatever screen opens on top of the list, the member comes back to the same place. */
  function keep() {
    const { rows, page, end, heights } = list
    const [status, search, selected] = [currentStatus.value, searchinput.value, selection.selected.value]
    const wishes = { status, search, selected, neededPage: neededPage() }
    if (rows.length > 0) keepPlace({ rows, page, end, heights, ...wishes, counts: { ...counts } })
  }

  function openParcel(parcel: Parcel) {
    const { selected } = selection
    if (selected.value.length > 0) storeSelection(selected.value, list.page, currentStatus.value)
    if (isToBeClaimed(parcel)) return open('create-parcel', { params: { track_no: parcel.track_no } })
    return open('parcels-detail', { params: { id: parcel.id } })
  }

  /** For what is deleted or cancelled from a card. */
  const screen: ParcelScreen = {
    selected: selection.selected,
    removed(parcel, count) {
      // A list that was renewed since has counted without it already.
      const wasThere = list.remove(parcel)
      if (count && wasThere) counts[count] = Math.max(counts[count] - 1, 0)
      const wasLast = count && counts[count] === 0
      if (wasLast) currentStatus.value = 'all'
      // Whoever deletes what the search has found need not be told that it's no longer there.
      if (wasLast || (searchinput.value && list.rows.length === 0)) endSearch()
    },
    serviceCancelled: renew,
    renew,
  }

  /** The member stays at the card that was changed. */
  function renew() {
    pageToReach.value = neededPage()
    return list.renew()
  }

  async function renewShown() {
    const { rows } = list
    await renew()
    selection.untickGone(rows)
  }

  if (place) {
    const { rows, page, end, heights } = place
    Object.assign(list, { rows, page, end, heights })
    selection.selectEnd.value = end
    // What the member did elsewhere may have changed them.
    void list.renew().then(() => selection.untickGone(rows))
  }

  return {
    list,
    selection,
    counts,
    currentStatus,
    searchinput,
    is_clear,
    screen,
    searchFor,
    filterBy,
    keep,
    openParcel,
  }
}
