import { computed, nextTick, onBeforeUnmount, ref } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { errorDialog, refusalDialog } from '@/helpers/dialogs'
import { scanner } from '@/helpers/scanner'
import { t } from '@/i18n'
import type { Parcel } from '@/records/parcel'
import { store } from '@/store'

/** Pixels below the screen's top at which a counted parcel comes to stand. */
const headroom = 132

/** Counts the parcels of a delivery: ticked, typed or scanned. The back button ends it. */
export function useCount(shipment: () => { id: number; parcels?: Parcel[] | null }) {
  const counted = ref(new Set<string>())
  /** What is typed into the bar. */
  const count_parcel = ref('')
  const total = computed(() => shipment().parcels?.length ?? 0)
  const tell = (title: string, text: string) => errorDialog(title, text, t('common.ok'))

  function countParcel() {
    counted.value = new Set()
    count_parcel.value = ''
    store.setIsOpenCountParcel(true)
  }

  async function checkCountParcel(trackNo: string, mode: 'checkbox' | 'input' | 'scanner') {
    if (!trackNo) return
    count_parcel.value = ''
    if (!shipment().parcels?.some(({ track_no }) => track_no === trackNo))
      return tell(t('swal.title.oops'), t('swal.text.no_parcel'))
    if (counted.value.has(trackNo)) {
      if (mode === 'checkbox') return void counted.value.delete(trackNo)
      return tell(t('dialog.title.is_check'), t('dialog.message.is_check', { track_no: trackNo }))
    }

    counted.value.add(trackNo)
    if (mode === 'scanner') void report(trackNo)
    await nextTick()
    if (mode !== 'checkbox') show(trackNo)
    if (counted.value.size === total.value) tell(t('dialog.title.all_check'), t('dialog.message.all_check'))
  }

  /** The service hears of scanned labels. Whatever it says, the parcel is there. */
  const report = (track_no: string) =>
    $http
      .post(path`shipments/${shipment().id}/count-parcel`, { track_no })
      .catch((cause: unknown) => refusalDialog(cause, t('common.ok')))

  function show(trackNo: string) {
    const box = document.getElementById(`checkbox-${trackNo}`)
    if (box) scrollBy({ top: box.getBoundingClientRect().top - headroom, behavior: 'smooth' })
  }

  onBeforeUnmount(() => store.setIsOpenCountParcel(false))

  return {
    isOn: computed(() => store.isOpenCountParcel),
    counted,
    count_parcel,
    total,
    countParcel,
    checkCountParcel,
    scan: () => scanner('countParcel', checkCountParcel),
  }
}
export type Count = ReturnType<typeof useCount>
