/*
 * Holds the state of one checkout: the lines handed over are sent to the service, and its answer,
 * together with freight, inspection, packaging and payment method, gives the sums on show. The
 * lines come from the navigation parameters or else from local storage, and are stored again only
 * once the service has accepted them. `load` must run first; until it has an answer the totals are
 * zero. A failed load is explained by a dialog, which for goods already ordered leads to the
 * orders and for some refusals back to the cart.
 */
import { computed, ref, shallowRef } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { readFailure } from '@/api/failure'
import { errorDialog, refusalText, tellFailure, tellReason } from '@/helpers/dialogs'
import { rememberedMethod } from '@/helpers/remembered-method'
import { useHere, useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { place, returnTo } from '@/navigation'
import type { AddressItem } from '@/records/address'
import { checkoutTotals, freights, type Checkout, type Freight } from '@/records/checkout'
import { decimal, plainNumber } from '@/records/money'
import { isBank, transactionFee, type PaymentMethod } from '@/records/payment'
import { named } from '../refusal'
import { useOrdered } from './ordered'

interface HandedOver {
  cids?: number[] | ''
  quantity?: Record<string, number> | ''
}

/** The lines outlast a trip to another screen, which the parameters don't. */
const key = 'mercato-checkout'
function handedOver(): HandedOver {
  const { cids, quantity } = place.params as HandedOver
  // One part is enough; the other goes out as an empty string. The stored lines count only when
  // both are missing.
  if (cids || quantity) return { cids: cids ?? '', quantity: quantity ?? '' }
  try {
    // A stored `null` parses without an error, hence the second fallback.
    return (JSON.parse(localStorage.getItem(key) ?? '{}') ?? {}) as HandedOver
  } catch {
    return {}
  }
}

/** Why nothing can be bought, under the title that its code has here. */
export const tellProblem = (
  cause: unknown,
  titleOf: (code: string) => string,
  then?: (code: string) => unknown,
) =>
  tellFailure(cause, (refusal) => {
    const { code, body } = named(refusal)
    // `then` is left to the dialog and only runs for a refusal with a code.
    if (code) errorDialog(t(titleOf(code)), refusalText(code, body), t('common.confirm'), () => then?.(code))
    else tellReason(refusal)
  })

export type CheckoutOnShow = ReturnType<typeof useCheckout>

/** What is to be bought, how it's sent and checked, and what that comes to. */
export function useCheckout() {
  const latest = useLatest()
  const { isHere } = useHere()
  const lines = handedOver()
  const ordered = useOrdered(lines.cids)
  const checkout = shallowRef<Checkout>()
  const failed = ref(false)

  const address = shallowRef<AddressItem>()
  const freight = shallowRef<Freight>(freights[0])
  /** Lines whose goods are inspected, and the extra packaging. */
  const checked = ref<number[]>([])
  const packaging = ref<string[]>([])
  const method = ref<PaymentMethod>()

  const totals = computed(() =>
    checkout.value
      ? checkoutTotals(checkout.value, {
          checked: checked.value,
          freight: freight.value,
          packaging: packaging.value,
        })
      : { checks: 0, total: 0, whole: 0 },
  )
  /** The method's fee is reckoned before packaging. */
  const payAmount = computed(() => {
    const { total, whole } = totals.value
    // Gives 0 while there is nothing to pay. With a total of 100, packaging of 20 and a fee of 3
    // it comes to 123.
    return whole && plainNumber(whole + transactionFee(method.value, total))
  })

  function chooseMethod(chosen?: PaymentMethod) {
    method.value = chosen
    if (!isBank(chosen)) localStorage.removeItem('is_fpx')
  }

  async function load() {
    failed.value = false
    try {
      const asked = $http.post<Checkout>('shops/cart/checkout', lines, { isRepeatable: true })
      const answer = await latest(holding(asked, 'carts'))
      localStorage.setItem(key, JSON.stringify(lines))
      // The service still found the lines, so they can't have left with an order.
      ordered.forget()
      // Compared as numbers: as text, 99.99 would pass for more than 100.00.
      const isCovered = decimal(answer.credit) >= decimal(answer.final_total)
      const remembered = rememberedMethod()
      if (isCovered) chooseMethod('wallet')
      else method.value = remembered
      checkout.value = answer
    } catch (cause) {
      failed.value = true
      // Asked first, because the same code would otherwise be told as missing goods and lead back
      // to the cart.
      if (ordered.explains(readFailure(cause))) return ordered.tell()
      const leadsBack = ['max30', 'not_found_product', 'min_order']
      tellProblem(
        cause,
        () => 'swal.title.oops',
        (code) => leadsBack.includes(code) && isHere() && void returnTo('shopping-cart'),
      )
    }
  }

  return {
    cids: lines.cids,
    ordered,
    checkout,
    failed,
    address,
    freight,
    checked,
    packaging,
    method,
    totals,
    payAmount,
    chooseMethod,
    load,
  }
}
