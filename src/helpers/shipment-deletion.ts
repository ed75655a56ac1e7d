/*
 * Asks before a shipment is deleted or cancelled, sends the request and tells the outcome.
 * `deleteShipment` picks the way from the shipment's state; both ways differ in their question,
 * request and closing words, and meet in `end`. The caller's list, if there is one, decides what
 * follows: its row goes or it is renewed, otherwise the member is led to the shipments.
 */
import { accepted, carriedOut, orLook, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { t } from '@/i18n'
import { returnTo } from '@/navigation'
import { isDeletable, showShipmentDeleteButton, type Shipment } from '@/records/shipment'
import { errorDialog, refusalDialog } from './dialogs'
import { naming } from './sheets'
import { deletionsUnderWay, fromThisScreen } from './under-way'

/** What a list of shipments gives; any other screen gives way to the shipments. */
export interface ShipmentList {
  /** Takes the row out. */
  removed: () => void
  /** Asks for its shipments again: nobody knows what became of this one. */
  renew: () => void
}

const { send, isBeingDeleted } = deletionsUnderWay('shipment')
export { isBeingDeleted }

const toList = () => returnTo('shipments')

/** Deletes a shipment, or cancels one that hasn't been worked on; says why when neither can be. */
export function deleteShipment(shipment: Shipment, list?: ShipmentList) {
  if (isBeingDeleted(shipment)) return
  if (!showShipmentDeleteButton(shipment))
    return errorDialog(t('swal.title.oops'), t('swal.text.shipment_cannot_delete'), t('common.ok'))
  // The button also shows for shipments that can only be cancelled, so what passes the check above
  // but isn't deletable goes that way.
  if (!isDeletable(shipment)) return cancelShipment(shipment, list)

  errorDialog(
    t('swal.title.confirm_delete_shipment'),
    t('swal.text.confirm_delete_shipment_remind'),
    t('common.confirm'),
    () =>
      void end(shipment, list, () => carriedOut($http.delete(path`shipments/${shipment.id}`)), {
        title: t('swal.title.success'),
        text: 'deleted',
        ok: t('common.ok'),
      }),
    t('common.cancel'),
  )
}

export function cancelShipment(shipment: Shipment, list?: ShipmentList) {
  // A function, so that nothing is sent before the member has confirmed.
  const request = () => accepted($http.post<{ success?: boolean }>(path`shipments/${shipment.id}/cancel`, {}))
  errorDialog(
    t('swal.title.are_you_sure'),
    t('swal.text.cancel_remind', { name: t('common.shipment') }),
    t('common.confirm'),
    () =>
      void end(shipment, list, request, {
        title: t('swal.title.completed'),
        text: 'cancelled',
        ok: t('common.confirm'),
      }),
    t('common.cancel'),
  )
}

/**
 * `told.text` is the last part of a text's key: 'deleted' gives 'swal.text.deleted'.
 */
async function end(
  shipment: Shipment,
  list: ShipmentList | undefined,
  request: () => Promise<unknown>,
  told: { title: string; text: string; ok: string },
) {
  const leave = fromThisScreen(toList)
  // Taken before the request: `naming` compares the view of this moment with the one at the
  // answer, and taken later it would miss a change in between.
  const named = naming(shipment.order_no)
  try {
    await send(shipment, () => (list ? orRenew(request(), list.renew) : orLook(request(), toList)))
  } catch (cause) {
    return refusalDialog(cause)
  }
  const text = t(`swal.text.${told.text}`, { name: t('common.shipment') })
  // The row goes, or the screen is left, only when this dialog is confirmed.
  errorDialog(told.title, named(text), told.ok, list?.removed ?? leave)
}
