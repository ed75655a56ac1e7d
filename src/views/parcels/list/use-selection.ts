import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { lazyTrans, t } from '@/i18n'
import { disabledSubmitShipment, type Parcel } from '@/records/parcel'
import { siblingsToTick } from '@/records/parcel-group'
import { selectionTotals } from '@/records/parcel-selection'

interface LoadedParcels {
  rows: Parcel[]
  end: boolean
  busy: boolean
  refreshing: boolean
  failed: boolean
  next(): Promise<void>
}

/** The parcels that are ticked for a shipment. While the list is only being restored, they can be ticked too. */
export function useSelection(
  list: LoadedParcels,
  isRestoring: Readonly<Ref<boolean>>,
  restored: number[] = [],
) {
  /** In the order of their ticking. */
  const selected = shallowRef(restored)
  const selectAll = ref(false)
  /** Every page is being loaded, to tick them all. */
  const loading_all = ref(false)
  /** Every page is there. */
  const selectEnd = ref(false)
  const isLocked = computed(() => list.refreshing || (list.busy && !isRestoring.value))

  const ids = computed(() => new Set(selected.value))
  const isTicked = (parcel: Parcel) => ids.value.has(parcel.id)
  const selectable = computed(() => list.rows.filter((parcel) => !disabledSubmitShipment(parcel)))

  const loaded = computed(() => new Map(list.rows.map((parcel) => [parcel.id, parcel])))
  /** They stay known when a refresh takes their page away. */
  const ticked = computed<Parcel[]>((before = []) => {
    const known = new Map(before.map((parcel) => [parcel.id, parcel]))
    return selected.value.flatMap((id) => loaded.value.get(id) ?? known.get(id) ?? [])
  })
  const totals = computed(() => selectionTotals(selected.value, ticked.value))

  watch([selected, selectable, selectEnd], ([now], [before]) => {
    const count = now.length
    if (now !== before && count < selectable.value.length) selectAll.value = false
    if (selectEnd.value && count > 0 && count === selectable.value.length) selectAll.value = true
  })

  function toggle(parcel: Parcel) {
    if (isTicked(parcel)) return untick(parcel.id)
    const ticks = [...selected.value, parcel.id]
    selected.value = selectAll.value ? ticks : [...ticks, ...siblingsToTick(parcel, ticks)]
  }

  function untick(id: number) {
    selected.value = selected.value.filter((other) => other !== id)
  }

  function clear() {
    selected.value = []
    selectAll.value = false
    loading_all.value = false
  }

  function toggleAll() {
    if (isLocked.value) return
    if (selectAll.value) clear()
    else void tickAll()
  }

  /** Goes on where it stopped, when a page has failed. */
  async function tickAll() {
    loading_all.value = true
    if (!list.end) {
      // The first load may be one that was on its way already, and ends too early.
      do await list.next()
      while (!list.end && !list.failed)
    }
    loading_all.value = false
    if (!list.end) return offerToGoOn()
    selected.value = selectable.value.map((parcel) => parcel.id)
    selectAll.value = selected.value.length > 0
  }

  function offerToGoOn() {
    errorDialog(
      t('swal.title.oops'),
      refusalText(),
      lazyTrans('重试', 'Try again'),
      () => void tickAll(),
      t('common.cancel'),
    )
  }

  /** Unticks those of the earlier rows that went into a shipment meanwhile, or are no longer there. */
  function untickGone(earlier: Parcel[]) {
    // New parcels may have pushed the last ones over the edge of the list.
    const edge = list.end ? earlier.length : earlier.map(({ id }) => loaded.value.has(id)).lastIndexOf(true)
    const gone = earlier.filter(({ id, shipment_id }, index) => {
      const now = loaded.value.get(id)
      return now ? now.shipment_id && !shipment_id : index < edge
    })
    const ids = new Set(gone.map(({ id }) => id))
    selected.value = selected.value.filter((id) => !ids.has(id))
  }

  return {
    selected,
    selectAll,
    selectEnd,
    loading_all,
    isLocked,
    totals,
    isTicked,
    toggle,
    untick,
    untickGone,
    clear,
    toggleAll,
  }
}

export type Selection = ReturnType<typeof useSelection>
