import { computed, ref, shallowRef, watch } from 'vue'
import { systemErrorDialog } from '@/helpers/dialogs'
import { disabledSubmitShipment, type Parcel } from '@/records/parcel'
import { siblingsToTick } from '@/records/parcel-group'
import { selectionTotals } from '@/records/parcel-selection'

interface LoadedParcels {
  rows: Parcel[]
  busy: boolean
  failed: boolean
  next(): Promise<void>
}

/** The parcels that are ticked for a shipment. */
export function useSelection(list: LoadedParcels, restored: number[] = []) {
  /** In the order of their ticking. */
  const selected = shallowRef(restored)
  const selectAll = ref(false)
  /** Every page is being loaded, to tick them all. */
  const loading_all = ref(false)
  /** Every page is there. */
  const selectEnd = ref(false)
  const isLocked = computed(() => list.busy)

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

  async function toggleAll() {
    if (list.busy) return
    if (selectAll.value) return clear()

    loading_all.value = true
    await list.next()
    loading_all.value = false
    if (list.failed) return systemErrorDialog()
    selected.value = selectable.value.map((parcel) => parcel.id)
    selectAll.value = selected.value.length > 0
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
    clear,
    toggleAll,
  }
}

export type Selection = ReturnType<typeof useSelection>
