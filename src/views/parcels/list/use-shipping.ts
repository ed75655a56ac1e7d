/*
 * Takes parcels from the list to a shipment form, or explains in a dialog why they can't go.
 * Ticked parcels are first checked by the server, which may point out related ones left unticked;
 * a single parcel for direct delivery is judged here without a request.
 */
import { accepted } from '@/api/answer'
import { $http } from '@/api/client'
import { useAction } from '@/helpers/action'
import { errorDialog, refusalText, tellReason } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import { forgottenSubParcels, type SelectionCheck } from '@/records/parcel-group'
import {
  directDeliveryRefusal,
  isTooLargeForDirectDelivery,
  type DirectDeliveryMode,
} from '@/records/parcel-selection'
import type { Selection } from './use-selection'

/** The two ways from the list to a shipment: the ticked parcels together, or one parcel alone. */
export function useShipping({ selected, untick }: Selection) {
  const { busy: is_disabled, act } = useAction()

  const refuse = (text: string, okAction?: () => void) =>
    errorDialog(t('swal.title.oops'), text, t('common.ok'), okAction)

  async function submitParcel() {
    // Taken once, so the form opens with the very ids that were checked, even if ticks change
    // while the answer is awaited.
    const parcels = selected.value
    const openSubmission = () => void open('submit-parcel', { query: { parcels: parcels.join() } })
    const check = await act(
      () => accepted($http.post<SelectionCheck>('parcels/checking', { parcels })),
      (failure) => tellReason(failure, t(failure.fields ? 'common.ok' : 'common.confirm')),
    )
    // check is undefined after a refusal, and then nothing opens.
    if (check?.unselected_related?.length) askAboutForgotten(check, openSubmission)
    else if (check) openSubmission()
  }

  function submitDirectDelivery(parcel: Parcel, type: DirectDeliveryMode) {
    if (isTooLargeForDirectDelivery(parcel, type)) return refuse(t('parcel.pickup_price_exceed_50'))
    const reason = directDeliveryRefusal(parcel)
    // The parcel loses its tick once the member confirms; a parcel that is too large, refused
    // above, keeps it.
    if (reason) return refuse(refusalText(reason), () => untick(parcel.id))
    void open('direct-delivery-form', { params: { id: parcel.id, type } })
  }

  return { is_disabled, submitParcel, submitDirectDelivery }
}

function askAboutForgotten(check: SelectionCheck, goOn: () => void) {
  errorDialog(
    t('swal.title.submit_parcel_wl'),
    forgottenText(check),
    t('common.continue'),
    goOn,
    t('common.back'),
  )
}

function forgottenText(check: SelectionCheck) {
  const groups = forgottenSubParcels(check)
  const [first] = groups
  // Without groups the plain numbers are listed. The assertion holds because submitParcel() asks
  // only when unselected_related has entries.
  if (!first) return t('swal.text.submit_parcel_wl', { unselected: check.unselected_related!.join(', ') })
  if (groups.length === 1) return t('swal.text.submit_parcel_wl_single', { ...first })
  const track_nos = groups.map(({ track_no }) => track_no).join(', #')
  return t('swal.text.submit_parcel_wl_multiple', { track_nos })
}
