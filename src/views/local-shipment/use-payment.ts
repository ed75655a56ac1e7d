/*
 * Fetches the invoice of a local shipment and opens the pay page with it. If the answer asks for a
 * pickup charge, a dialog comes first and only its confirmation leads on.
 */
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { LocalShipment } from '@/records/local-shipment'

interface Answer {
  invoice_id?: number
  /** The courier's way to the sender is to be paid too. */
  need_charge?: boolean
}

/** Leads to the pay page, where a pickup may cost something more. */
export function usePayment() {
  const { busy: is_click_pay, act } = useAction()

  async function makePayment({ id }: LocalShipment) {
    const asked = () => $http.get<Answer>(path`local-shipments/${id}/invoice/payment`)
    // Without an answer from act no page opens.
    const answer = await act(() => holding(asked(), 'invoice_id'))
    if (answer) checkPickupFee(answer)
  }

  function checkPickupFee(answer: Answer) {
    if (!answer.need_charge) return selectPaymentMethod(answer)
    // Cancel has no action, so declining the charge leaves the member where they are.
    errorDialog(
      t('common.system_reminder'),
      t('local_shipment_detail.charge_pickup_fee'),
      t('wallet.pay'),
      () => selectPaymentMethod(answer),
      t('common.cancel'),
    )
  }

  // The default turns a missing need_charge into the query text 'false' instead of 'undefined'.
  const selectPaymentMethod = ({ invoice_id, need_charge = false }: Answer) =>
    void open('wallet-topup', { params: { invoice_id }, query: { charge_pickup: String(need_charge) } })

  return { is_click_pay, makePayment }
}
