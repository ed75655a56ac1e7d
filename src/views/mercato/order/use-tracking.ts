import { nextTick, ref, shallowRef, useTemplateRef } from 'vue'
import { useRecordSheet } from '@/helpers/sheets'
import type { ShopOrder } from '@/records/order'
import type { Shipment } from '@/records/shipment'

type Showable = { show(): void }

/**
 * Follows an order's shipments: the only one at once, several by a choice. The screen mounts the sheets as `choosing`,
 * `tracking` and `invoice`.
 */
export function useTracking() {
  const choosing = useTemplateRef<Showable>('choosing')
  const invoice = useTemplateRef<Showable>('invoice')
  const { record: shipment, open: track } = useRecordSheet<Shipment | undefined>('tracking')
  /** Those to choose from. */
  const choices = shallowRef<Shipment[]>()
  const invoice_id = ref<number>()

  async function trackOrder({ shipments }: ShopOrder, offered = shipments) {
    if ((shipments?.length ?? 0) < 2) return track(shipments?.[0])
    choices.value = offered ?? []
    await nextTick()
    choosing.value?.show()
  }

  /** The same invoice may have changed since it was last seen. */
  async function view_pdf(id?: number) {
    invoice_id.value = undefined
    await nextTick()
    invoice.value?.show()
    invoice_id.value = id
  }
  return { choosing, shipment, choices, invoice_id, track, trackOrder, view_pdf }
}
