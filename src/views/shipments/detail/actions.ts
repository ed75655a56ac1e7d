/*
 * Gathers the actions that a member can take on a shipment. The record is read through current()
 * when an action runs, so an action works on what is known at that moment and not at setup.
 * Several actions just open another screen or pass the record to a helper; autopay is switched
 * here, by asking, posting and then reporting the new value through changed. busy covers both the
 * requests run by act and a deletion under way.
 */
import { computed } from 'vue'
import { accepted, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { cardText } from '@/components/ActionSheet/texts'
import { useAction } from '@/helpers/action'
import { copy } from '@/helpers/clipboard'
import { writeToCustomerService } from '@/helpers/contact'
import { errorDialog } from '@/helpers/dialogs'
import { askForEInvoice } from '@/helpers/einvoice-email'
import { naming } from '@/helpers/sheets'
import { cancelShipment, isBeingDeleted } from '@/helpers/shipment-deletion'
import { lazyTrans, t } from '@/i18n'
import { open } from '@/navigation'
import type { Shipment } from '@/records/shipment'

export type ShipmentActions = ReturnType<typeof useShipmentActions>

/** What the member can do with the shipment on show. */
export function useShipmentActions(
  current: () => Shipment,
  changed: (fields: Partial<Shipment>) => void,
  showInvoice: (id?: number) => void,
  renew: () => void,
) {
  const { act, busy } = useAction({ isLasting: true })
  const go = (name: string) => () => open(name, { params: { id: current().id } })
  // The whole record goes along as JSON text in the query, as it stands at the tap.
  const goWithRecord = (name: string) => () =>
    open(name, { params: { id: current().id }, query: { shipment: JSON.stringify(current()) } })

  function applyAutoPay() {
    // The goal is fixed before the question is asked, so a record that changes meanwhile can't
    // turn the answer into its opposite. With 0 or no value the goal is true.
    const is_autopay = !current().is_autopay
    const switchIt = async () => {
      const named = naming(`#${current().id}`)
      const request = () => accepted($http.post<Success>(path`shipments/${current().id}/autopay`, {}))
      // Sent a second time it would be switched back; it may have been done while the member was still being asked.
      const isDone = Boolean(current().is_autopay) === is_autopay
      // If it is done already, the request is skipped and the success still told; if the request
      // brings no success, the record stays as it was.
      if (!isDone && !(await act(() => orRenew(request(), renew)))) return
      const text = t('swal.text.updated', { name: t('shipments.shipments_details.auto_pay') })
      errorDialog(t('swal.title.completed'), named(text), t('common.confirm'), () => changed({ is_autopay }))
    }
    ask(t(is_autopay ? 'shipments.open_autopay' : 'shipments.close_autopay'), switchIt)
  }

  return {
    busy: computed(() => busy.value || isBeingDeleted(current())),
    cancelShipment: () => cancelShipment(current()),
    applyAutoPay,
    pay: () => open('wallet-topup', { params: { invoice_id: current().invoice?.id } }),
    applyDiscount: go('applyDiscount'),
    review: go('new-review'),
    changeAddress: goWithRecord('edit-address-and-courier'),
    changeBillingAddress: goWithRecord('edit-billing-address'),
    changeBuyer: () =>
      open('einvoice-buyer-list', {
        query: { shipment_id: current().id, buyer_id: current().buyer?.id },
      }),
    view_pdf: (invoice_id = current().invoice?.id) => showInvoice(invoice_id),
    // Needs a shipment that has an einvoice. It runs through the same act, so busy covers it too.
    downloadEInvoice: () => askForEInvoice(current().einvoice!, act),
    copyShipment: () => copy(cardText('shipment', 'copy_shipment', current())),
    copyAddress: () => copy(cardText('recipient', 'copy_recipient', current())),
    contactCustomerService: () => writeToCustomerService(returnProblem(current().id)),
  }
}

type Success = { success?: boolean }

/**
 * Cancelling has no callback, so run starts only when the member confirms.
 */
const ask = (text: string, run: () => Promise<void>) =>
  errorDialog(t('swal.title.are_you_sure'), text, t('common.confirm'), () => void run(), t('common.cancel'))

const returnProblem = (id: number) =>
  lazyTrans(
    `亲您好，我的运单${id}有敏感退件问题，客服可以协助我吗？`,
    `Hello, my shipment ${id} has a sensitive return problem, can the customer service help me?`,
  )
