import { computed, ref } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { bringIntoView } from '@/helpers/into-view'
import { naming } from '@/helpers/sheets'
import { sendPass, useCreation } from '@/helpers/submission-pass'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { returnTo } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import { stepAfter, type Step, type SubmissionForm } from '@/records/submission'

const refuse = (text: string) => errorDialog(t('swal.title.oops'), t(text), t('common.ok'))
/** What is missing may stand two screens above or below the button. Its place bears the field's name. */
const leadTo = (field = '') =>
  void bringIntoView(() => document.getElementById(field)?.closest('label, section'))

/**
 * The way of the form to a shipment: the service checks it, the member reads and decides what comes up, and only the
 * final pass creates the shipment.
 */
export function usePasses(
  form: SubmissionForm,
  parcels: Parcel[],
  ask: { delivery(): void; pickupPoint(): void; notice(): void },
) {
  const checking = useAction()
  const creating = useAction({ isLasting: true, once: 'shipment' })
  const busy = computed(() => checking.busy.value || creating.busy.value)
  const { isHere, whileHere } = useHere()
  /** The way back leads past the form: its parcels may have left. */
  const { create, refused: tellRefusal } = useCreation(t('common.ok'))
  /** A pass waits for the wishes for the delivery. */
  const awaitsDelivery = ref(false)
  let isCreated = false
  let named: ReturnType<typeof naming>
  /** Only what the service has checked becomes a shipment. */
  let checkedCourier: number | null

  const steps: Record<Step, () => void> = {
    // Whoever has left hears that there is no shipment yet.
    'pickup-point': () => (isHere() ? ask.pickupPoint() : refuse('swal.text.select_pickup_point')),
    notice: ask.notice,
    created() {
      isCreated = true
      const text = t('swal.text.created', { name: t('common.shipment') })
      const goOn = whileHere(() => returnTo('shipments'))
      errorDialog(t('swal.title.success'), named(text), t('common.ok'), goOn)
    },
  }

  function refused(failure: ReadFailure) {
    tellRefusal(failure)
    leadTo(Object.keys(failure.fields ?? {})[0])
  }

  async function submit(is_checking: boolean) {
    if (isCreated || busy.value) return
    if (!form.shipping_address_id) {
      refuse('shipments.select_shipping_address')
      return leadTo('shipping_address_id')
    }
    if (!form.delivery_mode || !form.delivery_time) {
      awaitsDelivery.value = true
      return ask.delivery()
    }
    if (is_checking) checkedCourier = form.courier_id
    named = naming(parcels.map(({ track_no }) => track_no).join(', '))
    const answer = is_checking
      ? await checking.act(() => sendPass(form, true), refused)
      : await creating.act(() => create(sendPass(form, false)), refused)
    if (answer) steps[stepAfter(answer, is_checking)]()
  }

  return {
    busy,
    awaitsDelivery,
    check: () => submit(true),
    create: () => submit(form.courier_id !== checkedCourier),
  }
}
