/*
 * Turns the checkout on show into one placed order and then charges it. pay checks the address and
 * the method, submit places the order or hands back the one placed before, and the outcome of
 * charge goes to follow, which puts a code on show, opens a receipt or tells the outcome in words.
 * placed and placedForm carry the order from one press to the next, while is_click_submit keeps
 * two presses from running at once. After a failed payment pay can run again from the start.
 */
import { nextTick, ref, shallowRef, useTemplateRef } from 'vue'
import { accepted, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { mayBeDone, readFailure } from '@/api/failure'
import { alone } from '@/api/under-way'
import { errorDialog } from '@/helpers/dialogs'
import { bringIntoView } from '@/helpers/into-view'
import { usePayment, type Outcome } from '@/helpers/payment'
import { usePaymentCode } from '@/helpers/payment-code'
import { usePaymentOutcome } from '@/helpers/payment-outcome'
import { rememberMethod } from '@/helpers/remembered-method'
import { naming } from '@/helpers/sheets'
import { forThisMember, useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import { twoDecimals, type Decimal } from '@/records/money'
import { tellProblem, type CheckoutOnShow } from './use-checkout'

interface Placed {
  success?: boolean
  invoice_id: number
  amount: Decimal
}

/** Places the order and pays it. However often a payment is refused, it stays one order. */
export function usePlacing(shown: CheckoutOnShow) {
  const { isHere } = useHere()
  const { pay: charge, forget } = usePayment({ hasReceipts: true })
  const tellOutcome = usePaymentOutcome({ isOver: true })
  /** From the press on until the payment has failed. */
  const is_click_submit = ref(false)
  const placed = shallowRef<Placed>()
  /** What the order was placed with. */
  let placedForm = ''

  const actual_payment_id = ref<number>()
  const receiptSheet = useTemplateRef<{ show(): void }>('receiptSheet')
  /** One that has run out isn't renewed: the order waits in the list. */
  const { code, codeClosed, stopAsking } = usePaymentCode(forget, showReceipt)

  /** What is to be chosen stands in a section of that name. */
  function remind(section: 'choose_address' | 'choose_payment') {
    // The one name is the ending of the translation key and the id of the element to scroll to, so
    // renaming a section means changing both.
    errorDialog(t('swal.title.oops'), t(`mercato_checkout.error.${section}`), t('common.confirm'))
    void bringIntoView(() => document.getElementById(section))
  }

  /** Nothing for an order that is placed otherwise than it's now wanted. */
  async function submit() {
    const { cids, address, freight, method, checked, packaging, checkout, ordered } = shown
    const form = {
      cids,
      shipping_address_id: address.value!.id,
      shipping_freight: freight.value.value,
      payment_method: method.value!,
      check_services: checkout
        .value!.carts.filter(({ id }) => checked.value.includes(id))
        .map(({ id }) => id)
        .join(),
      packaging_services: Object.keys(checkout.value!.packaging_options ?? {}).filter((key) =>
        packaging.value.includes(key),
      ),
    }
    // Any method can pay what was placed already.
    const wanted = JSON.stringify({ ...form, payment_method: undefined })
    // A further press with the same form gets the placed order back without a request. If, say,
    // another packaging has been ticked since, the two strings differ and undefined comes back, so
    // pay charges nothing.
    if (placed.value) return wanted === placedForm ? placed.value : undefined
    const asked = () => $http.post<Placed>('shops/cart/checkout/submit', form)
    placed.value = await forThisMember(
      alone('shop order', () => orLook(holding(accepted(asked()), 'invoice_id'), ordered.toOrders)),
    )
    // Reached only when placing has succeeded. If the request throws, placed stays empty and the
    // next press sends the form anew.
    placedForm = wanted
    ordered.remember()
    return placed.value
  }

  async function pay() {
    const { address, method, ordered, checkout } = shown
    if (is_click_submit.value) return
    if (!address.value) return remind('choose_address')
    if (!method.value) return remind('choose_payment')
    const chosen = method.value
    const named = naming(checkout.value!.carts.map(({ name }) => name).join(', '))
    rememberMethod(chosen)
    // Set before the first await, so that a second tap finds it and returns. The reminders above
    // come earlier and leave the button free.
    is_click_submit.value = true
    try {
      const order = await submit()
      // Without an order the form has changed since it was placed; without isHere the member has
      // left while the request ran. Neither may go on to charge.
      if (!order || !isHere()) {
        is_click_submit.value = false
        return ordered.tell(named)
      }
      const { invoice_id, amount } = order
      if (chosen === 'bank_transfer') return void replace('wallet-topup', { params: { invoice_id } })
      const outcome = await charge({ method: chosen, form: { invoice_id, amount }, invoice_id })
      if (outcome) await follow(outcome, chosen)
    } catch (cause) {
      is_click_submit.value = false
      const failure = readFailure(cause)
      if (ordered.explains(failure)) return ordered.tell(named)
      // Where the request may have been carried out despite the failure, it's remembered just as
      // after a successful placing. The problem is still told below.
      if (mayBeDone(failure)) ordered.remember()
      const isSorry = (it: string) => ['max30', 'not_found', 'min_order'].includes(it)
      tellProblem(cause, (it) => (isSorry(it) ? 'swal.title.sorry' : 'swal.title.oops'))
    }
  }

  // While a code is on show the flag stays set, as the payment is still open. A payment with a
  // payment_id opens its receipt; one without is only told, and keeps the flag set too. Other
  // kinds free the button for another try.
  async function follow(outcome: Outcome, method: string) {
    if (outcome.kind === 'paid') stopAsking()
    if (outcome.kind === 'code') code.value = outcome
    else if (outcome.kind === 'paid' && outcome.payment_id) await showReceipt(outcome.payment_id)
    else {
      // What is paid is not paid again.
      is_click_submit.value = outcome.kind === 'paid'
      tellOutcome(outcome, method, `${t('mercato_order.order')} MYR ${twoDecimals(placed.value!.amount)}`)
    }
  }

  async function showReceipt(payment_id: number) {
    actual_payment_id.value = payment_id
    // Lets Vue render with the new payment_id before the sheet is asked to show itself.
    await nextTick()
    receiptSheet.value?.show()
  }
  return { is_click_submit, placed, pay, code, codeClosed, actual_payment_id }
}
