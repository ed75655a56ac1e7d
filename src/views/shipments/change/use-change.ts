import { accepted, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { isChanging, settled } from '@/api/under-way'
import { stateText } from '@/helpers/state-text'
import { useAction } from '@/helpers/action'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack, returnTo } from '@/navigation'
import type { Shipment } from '@/records/shipment'

/** The record that the shipment's own screen hands over. */
export function readShipment(text: unknown): Shipment | undefined {
  try {
    const shipment = JSON.parse(String(text)) as Shipment | null
    return shipment?.id ? shipment : undefined
  } catch {
    return undefined
  }
}

export const shipmentSubtitle = ({ id, status }: Shipment) =>
  `#${id} - ${stateText(`shipments.shipments_details.${status}`, status ?? '')}`

/** Sends a change of the shipment; what was changed is seen on the screen before. */
export function useChange(id: string | number) {
  const { busy, act } = useAction({ isLasting: true })
  const { whileHere } = useHere()
  const toShipment = () => returnTo('shipments-detail', { params: { id } })

  const address = path`shipments/${id}`
  /** Another change is on its way, so that the record that was handed over is old: the shipment shows the new one. */
  const isOld = isChanging(address)
  if (isOld) void settled(address).then(whileHere(toShipment))

  async function send(kind: 'edit-address-and-courier' | 'edit-billing-address', form: object) {
    const named = naming(`#${id}`)
    const request = () => accepted($http.post<{ success?: boolean }>(`${address}/${kind}`, form))
    const answer = await act(
      () => orLook(request(), toShipment),
      (failure) => tellReason(failure, t('common.ok')),
    )
    if (answer)
      errorDialog(
        t('dialog.title.success'),
        named(t('dialog.message.update_success')),
        t('common.ok'),
        whileHere(goBack),
      )
  }
  return { isOld, busy, send }
}
