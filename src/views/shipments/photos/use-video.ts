import { shallowRef } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { errorDialog } from '@/helpers/dialogs'
import { useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'
import { store } from '@/store'

interface Video {
  status: string
  url?: string | null
  /** Only the first seconds: the rest is for members of the paid edition. */
  ask_subscribe?: boolean
  /** Only the first seconds so far. */
  wait_for_export?: boolean
}

export type PackingVideo = ReturnType<typeof useVideo>

/** The video of the packing, asked for once, when it's first looked at. */
export function useVideo(shipmentId: string | number) {
  const latest = useLatest()
  const video = shallowRef<Video>({ status: 'pending' })
  let isAsked = false

  async function load() {
    if (isAsked) return
    isAsked = true
    try {
      video.value = await latest($http.get<Video>(path`shipments/${shipmentId}/video`))
    } catch {
      // The screen has its photos all the same; the next look at them asks again.
      isAsked = false
    }
  }

  const title = () => t('swal.title.system_reminder')
  const tellWaiting = () => errorDialog(title(), t('video.wait_for_export'), t('common.ok'))
  const offerSubscription = () =>
    errorDialog(
      title(),
      t('video.subscribe_lumora_pro'),
      t('shipping_fee_calculator.subscribe'),
      () => void open('lumora-pro'),
      t('common.ok'),
      () => {},
    )

  /** Why there are only some seconds: members of the paid edition have nothing to subscribe to. */
  const explain = () => (store.member.pro_subscription ? tellWaiting() : offerSubscription())

  function ended() {
    if (video.value.ask_subscribe) offerSubscription()
    else if (video.value.wait_for_export) tellWaiting()
  }
  return { video, load, explain, ended }
}
