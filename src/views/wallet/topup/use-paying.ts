/*
 * Takes a press of the pay button through its checks, a possible question about a donation, and
 * the payment. `submit` can run twice for one payment: it stops at the donation sheet, and
 * `selectedDonation` starts it again. A bank transfer goes to `transfer.report`, any other method
 * to `launch`, which ends in a receipt, a code or a told outcome. A code that ends unpaid leads
 * back to `launch` once.
 */
import { ref, useTemplateRef } from 'vue'
import { errorDialog } from '@/helpers/dialogs'
import { usePayment, type PayForm } from '@/helpers/payment'
import { usePaymentCode } from '@/helpers/payment-code'
import { usePaymentOutcome } from '@/helpers/payment-outcome'
import { rememberMethod } from '@/helpers/remembered-method'
import { useRecordSheet } from '@/helpers/sheets'
import { t } from '@/i18n'
import type { Bill } from '@/records/bill'
import { isTooLittle, roundUpDonation } from '@/records/payment'
import { paidText } from './bill-texts'
import type { Price } from './use-price'
import type { Transfer } from './use-transfer'

type Showable = { show(): void; hide(): Promise<void> }

/** A shop order's shipments are paid by their own invoices. */
function invoicesOf({ invoice, order_shipments }: Bill): Partial<PayForm> {
  // Shipments without an invoice drop out. Invoices 8 and 9 give the `invoice_id` "8, 9", while
  // `ids` lists what those invoices are for.
  const invoices = (order_shipments ?? []).flatMap((shipment) => shipment.invoice ?? [])
  if (invoices.length === 0) return { invoice_id: invoice.id }
  return {
    invoice_id: invoices.map(({ id }) => id).join(', '),
    ids: invoices.map(({ invoiceable_id }) => invoiceable_id!),
  }
}

const alert = (key: string) => errorDialog(t('swal.title.oops'), t(`swal.text.${key}`), t('common.ok'))

/** What the pay button does: from its checks to the receipt, a code to scan, or the word that it failed. */
export function usePaying(price: Price, transfer: Transfer, invoice_id?: number | string) {
  const { busy, isWaiting, pay, forget } = usePayment()
  const tellOutcome = usePaymentOutcome()
  const { bill, credit, method, card, amount, total, donation } = price

  const donationSheet = useTemplateRef<Showable>('donationSheet')
  /** What the member is asked to give; asked once a visit. */
  const donation_amount = ref<string>()
  // It isn't set back after a refused payment, so the next try goes straight on.
  let isAnswered = false

  const { record: actual_payment_id, open: showReceipt } = useRecordSheet<number>('receiptSheet')
  const { code, codeClosed, stopAsking } = usePaymentCode(forget, showReceipt)
  let isRenewed = false

  async function submit() {
    if (!method.value) return alert('select_payment_method')
    if (isTooLittle(method.value, amount.value)) return alert('amount_min_less_2')
    rememberMethod(method.value)
    if (asksForDonation()) return donationSheet.value?.show()
    if (method.value === 'bank_transfer') await transfer.report()
    else await launch()
  }

  // Also fills `donation_amount` for the sheet. The sum is rounded from `total`, not from
  // `amount`; an empty result means there is nothing to ask.
  function asksForDonation() {
    const { shipment } = bill.value ?? {}
    if (isAnswered || !shipment || shipment.is_donation) return false
    donation_amount.value = roundUpDonation(total.value, method.value!, credit.value)
    return Boolean(donation_amount.value)
  }

  function selectedDonation(isAccepted: boolean) {
    // Has to be set before `submit` runs again, or the sheet would come up once more.
    isAnswered = true
    if (isAccepted) donation.value = donation_amount.value
    void donationSheet.value?.hide()
    void submit()
  }

  async function launch() {
    // Method and name are read before the wait, so the outcome is told for what was sent, even if
    // the page's choices have changed since.
    const chosen = method.value!
    const form = {
      amount: amount.value,
      donation_amount: donation.value,
      ...(bill.value && invoicesOf(bill.value)),
    }
    const name = paidText(bill.value, amount.value)
    const outcome = await pay({ method: chosen, form, invoice_id, card: card.value })
    if (!outcome) return
    // Once something is paid, codes handed out earlier needn't be asked about.
    if (outcome.kind === 'paid') stopAsking()
    if (outcome.kind === 'code') code.value = outcome
    else if (outcome.kind === 'paid' && outcome.payment_id) await showReceipt(outcome.payment_id)
    else {
      // The next try begins with what is owed.
      if (outcome.kind !== 'paid' && chosen !== 'recurring') donation.value = undefined
      tellOutcome(outcome, chosen, name)
    }
  }

  /** A code was paid, or has run out: then there's one more. */
  function codeEnded(payment_id?: number) {
    codeClosed(payment_id)
    // `isRenewed` is set before the launch and never cleared, so a second code that runs out isn't
    // replaced.
    if (payment_id || isRenewed) return
    isRenewed = true
    void launch()
  }

  return {
    busy,
    isWaiting,
    submit,
    donation_amount,
    selectedDonation,
    code,
    codeClosed,
    codeEnded,
    actual_payment_id,
  }
}
