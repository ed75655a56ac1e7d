/*
 * Loads the tracking of one shipment or of given numbers, and lets a member report a package as
 * received. The props decide which numbers are asked for, and a change of props empties the data
 * and loads again. A report goes through a confirmation, then the request, then a fresh load,
 * provided the same shipment is still on show.
 */
import { computed, watch } from 'vue'
import { accepted, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import type { Notice } from '@/components/NotificationBar/notice'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { useLoading } from '@/helpers/loading'
import { t } from '@/i18n'
import type { Shipment } from '@/records/shipment'
import type { ShipmentTracking } from '@/records/shipment-tracking'

interface Answer {
  /** An empty list when nothing is known. */
  result?: Record<string, ShipmentTracking | null> | [] | null
  notification_bars?: Notice[] | null
}

/** The tracking of a shipment's packages, or of the numbers that the host names. */
export function useTracking(props: { shipment?: Shipment; track_no?: string }) {
  // `track_no` goes before the shipment's own packages. With neither, the loader answers {} and
  // sends no request.
  const numbers = computed(() => props.track_no || props.shipment?.package_ids || '')
  const { data, loading, failed, load } = useLoading(async () =>
    numbers.value ? await $http.get<Answer>(`tracking?nums=${encodeURI(numbers.value)}`) : {},
  )
  // It runs on changes only, not at setup, so a caller whose props are there from the start has to
  // call `load` itself.
  watch(
    () => [props.shipment, props.track_no],
    () => {
      // Otherwise the results of the former shipment would stay readable while the new ones load.
      data.value = undefined
      if (props.shipment || props.track_no) void load()
    },
  )

  const { act } = useAction({ isLasting: true, isForMany: true })

  function selfUpdateTracking(number: string) {
    // The shipment is held from the moment of the press, so the request names it even if the props
    // change while the question is open.
    const { shipment } = props
    const one = shipment?.packages?.find(({ track_no }) => track_no === number)
    // Without a shipment, or for a number that is none of its packages, there is no package id to
    // put in the path.
    if (!one) return
    /** Another shipment may stand here by then. */
    const renew = () => {
      if (props.shipment?.id === shipment!.id) void load()
    }
    const confirm = async () => {
      const call = path`shipments/${shipment!.id}/packages/${one.id}/self-update-tracking`
      const request = () => accepted($http.post<{ success?: boolean }>(call, {}))
      const answer = await act(() => orRenew(request(), renew))
      if (!answer) return
      errorDialog(t('swal.title.success'), t('swal.text.updated', { name: number }), t('common.ok'))
      renew()
    }
    errorDialog(
      t('common.system_reminder'),
      t('dialog.message.confirm_received_parcel'),
      t('common.confirm'),
      () => void confirm(),
      t('common.cancel'),
    )
  }

  return {
    results: computed(() =>
      Object.entries(data.value?.result ?? {}).map(([number, known]): [string, ShipmentTracking] => [
        number,
        known ?? {},
      ]),
    ),
    notification_bar: computed(() => data.value?.notification_bars ?? []),
    loading,
    failed,
    load,
    selfUpdateTracking,
    act,
  }
}
