import { ref } from 'vue'
import { $http } from '@/api/client'
import { useAction } from '@/helpers/action'
import { errorDialog, systemErrorDialog, tellReason } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import { passOf, stepAfter, type PassAnswer, type Step, type SubmissionForm } from '@/records/submission'

/**
 * The way of the form to a shipment: the service checks it, the member reads and decides what comes up, and only the
 * final pass creates the shipment.
 */
export function usePasses(
  form: SubmissionForm,
  ask: { delivery(): void; pickupPoint(): void; notice(): void },
) {
  const { busy, act } = useAction()
  /** A pass waits for the wishes for the delivery. */
  const awaitsDelivery = ref(false)
  let isCreated = false
  /** Only what the service has checked becomes a shipment. */
  let checkedCourier: number | null

  const steps: Record<Step, () => void> = {
    'pickup-point': ask.pickupPoint,
    notice: ask.notice,
    created() {
      isCreated = true
      const text = t('swal.text.created', { name: t('common.shipment') })
      errorDialog(t('swal.title.success'), text, t('common.ok'), () => void replace('shipments'))
    },
    refused: systemErrorDialog,
  }

  async function submit(is_checking: boolean) {
    if (isCreated) return
    if (!form.shipping_address_id)
      return errorDialog(t('swal.title.oops'), t('shipments.select_shipping_address'), t('common.ok'))
    if (!form.delivery_mode || !form.delivery_time) {
      awaitsDelivery.value = true
      return ask.delivery()
    }
    if (is_checking) checkedCourier = form.courier_id
    const answer = await act(
      () => $http.post<PassAnswer>('shipments', passOf(form, is_checking)),
      (failure) => tellReason(failure, t('common.ok')),
    )
    if (answer) steps[stepAfter(answer, is_checking)]()
  }

  return {
    busy,
    awaitsDelivery,
    check: () => submit(true),
    create: () => submit(form.courier_id !== checkedCourier),
  }
}
