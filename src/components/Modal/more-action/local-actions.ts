/*
 * Lists what the member can do with a local shipment and carries out its cancellation. The list is
 * computed from `shipmentOf()`, so it follows the shipment on show, while tracking, the invoice
 * and the aftermath of a cancellation are handed to the host. Cancelling runs from a question
 * through the request to a dialog that tells the outcome.
 */
import { computed } from 'vue'
import { orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { askForElabel } from '@/helpers/elabel'
import { naming } from '@/helpers/sheets'
import { directTicket } from '@/helpers/tickets'
import { waiting } from '@/helpers/waiting'
import { t } from '@/i18n'
import type { Shipment } from '@/records/shipment'
import { hasElabel, hasPdfInvoice, isTrackable } from '@/records/shipment-rules'
import type { MoreAction } from './shipment-actions'

interface Host {
  track(): void
  showInvoice(): void
  cancelled(): void
}

/** What can be done with a shipment that a local courier carries. */
export function useLocalActions(shipmentOf: () => Shipment, { track, showInvoice, cancelled }: Host) {
  const { act } = useAction({ isLasting: true, isForMany: true })

  const askToCancel = () =>
    errorDialog(
      t('dialog.title.confirm'),
      t('dialog.message.remind_cancel_shipment'),
      t('common.confirm'),
      () => void cancel(),
      t('common.cancel'),
    )

  async function cancel() {
    const { id, order_no } = shipmentOf()
    // Taken before the request, so the success dialog is built from the order that was cancelled
    // even if `shipmentOf()` gives another by then.
    const named = naming(order_no)
    const request = async () => {
      const answer = await $http.post<{ success?: boolean; message?: string } | null>(
        path`local-shipments/${id}/cancel`,
        { id },
      )
      // Turns an unexpected answer, an empty one included, into a failure. `{ message:
      // 'cannot_cancel' }` is let through, because it gets a dialog of its own below.
      if (!answer?.success && answer?.message !== 'cannot_cancel') throw { status: 200, error: '' }
      return answer
    }
    const answer = await act(() => waiting(orRenew(request(), cancelled)))
    // Without an answer there is no outcome to tell, so neither dialog below appears.
    if (!answer) return
    if (!answer.success)
      return errorDialog(t('dialog.title.oops'), t('dialog.message.cannot_cancel'), t('common.ok'))
    cancelled()
    errorDialog(t('dialog.title.success'), named(t('dialog.message.shipment_cancel')), t('common.ok'))
  }

  return computed((): MoreAction[] => {
    const shipment = shipmentOf()
    // The first item decides by truthiness whether the row is shown and is then dropped. The order
    // here is the order of the menu.
    const rows: [isShown: unknown, text: string, icon: string, run: () => unknown][] = [
      [!shipment.cancelled_at && !shipment.is_paid, 'fab.cancel_shipments', 'fas fa-ban', askToCancel],
      [true, 'fab.submit_enquiry', 'fas fa-circle-question', () => directTicket('shipment', shipment)],
      [hasPdfInvoice(shipment), 'fab.download_invoice', 'fas fa-file-invoice-dollar', showInvoice],
      [hasElabel(shipment), 'fab.download_elabel', 'fas fa-download', () => askForElabel(shipment, act)],
      [isTrackable(shipment), 'fab.tracking_parcel', 'fas fa-truck', track],
    ]
    return rows.filter(([isShown]) => isShown).map(([, text, icon, run]) => ({ text, icon, run }))
  })
}
