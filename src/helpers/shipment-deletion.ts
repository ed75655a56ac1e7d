import { accepted } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import { isDeletable, showShipmentDeleteButton, type Shipment } from '@/records/shipment'
import { errorDialog, refusalDialog } from './dialogs'
import { deletionsUnderWay } from './under-way'

const { send, isBeingDeleted } = deletionsUnderWay()
export { isBeingDeleted }

/**
 * Deletes a shipment, or cancels one that hasn't been worked on; says why when neither can be. A list gives
 * `removed`, which takes the row out; any other screen gives way to the shipments.
 */
export function deleteShipment(shipment: Shipment, removed: () => void = () => void replace('shipments')) {
  if (isBeingDeleted(shipment)) return
  const name = t('common.shipment')

  async function remove() {
    try {
      await send(shipment, () => $http.delete(path`shipments/${shipment.id}`))
    } catch (cause) {
      return refusalDialog(cause)
    }
    errorDialog(t('swal.title.success'), t('swal.text.deleted', { name }), t('common.ok'), removed)
  }

  async function cancel() {
    try {
      await send(shipment, () =>
        accepted($http.post<{ success: boolean }>(path`shipments/${shipment.id}/cancel`, {})),
      )
    } catch (cause) {
      return refusalDialog(cause)
    }
    errorDialog(t('swal.title.completed'), t('swal.text.cancelled', { name }), t('common.confirm'), removed)
  }

  if (!showShipmentDeleteButton(shipment))
    errorDialog(t('swal.title.oops'), t('swal.text.shipment_cannot_delete'), t('common.ok'))
  else if (isDeletable(shipment))
    errorDialog(
      t('swal.title.confirm_delete_shipment'),
      t('swal.text.confirm_delete_shipment_remind'),
      t('common.confirm'),
      remove,
      t('common.cancel'),
    )
  else
    errorDialog(
      t('swal.title.are_you_sure'),
      t('swal.text.cancel_remind', { name }),
      t('common.confirm'),
      cancel,
      t('common.cancel'),
    )
}
