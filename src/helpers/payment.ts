import { ref } from 'vue'
import { accepted, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { readFailure, type ApiFailure } from '@/api/failure'
import { path } from '@/api/path'
import { alone, mustBeFree } from '@/api/under-way'
import { openOutside } from '@/phone/outside'
import type { Decimal } from '@/records/money'
import { isBank, type PaymentMethod, type SavedCard } from '@/records/payment'
import { useInsidePage } from './inside-page'
import { getMemberData } from './member'
import { usePoll } from './poll'
import { beginHere } from './unfinished'
import { useWayTo } from './way-to'
import { forThisMember, useHere, useLatest } from './while-here'

/** What a payment is asked for with; fields that are absent aren't sent. */
export interface PayForm {
  /** In ringgit, without the method's fee. */
  amount: Decimal
  donation_amount?: string
  /** Several are joined by commas. */
  invoice_id?: number | string
  /** Shipments that are paid along with a shop order. */
  ids?: number[]
}

export interface Charge {
  method: PaymentMethod
  form: PayForm
  /** What the wallet pays. */
  invoice_id?: number | string
  card?: SavedCard
}

export type Outcome =
  /** Where the money came in from outside, there's a receipt under the payment's number. */
  | { kind: 'paid'; payment_id?: number }
  /** To be scanned with another app. */
  | { kind: 'code'; payment_id: number; qr_code: string }
  /** Whoever has left finds the way to the page that takes the money. */
  | { kind: 'page'; payment_url: string }
  | { kind: 'unlinked'; account: 'tng' | 'maybank' }
  /** Or nobody knows: the cause then leads to where it can be seen. */
  | { kind: 'failed'; cause: unknown }

interface Created {
  payment_id: number
  payment_url?: string
}

const unlinked: Record<string, 'tng' | 'maybank'> = { tng_not_exist: 'tng', m2u_not_exist: 'maybank' }

function failed(cause: unknown): Outcome {
  const account = unlinked[readFailure(cause).code ?? '']
  return account ? { kind: 'unlinked', account } : { kind: 'failed', cause }
}

/** One bill is paid once at a time, and so is the wallet filled. */
const subjectOf = ({ invoice_id }: Charge) => `payment of ${invoice_id ?? 'a top-up'}`

/** Banks and cards have a form of their own that the service sends. */
const formPath = (method: PaymentMethod) =>
  isBank(method)
    ? 'wallet/topup/fpx'
    : { card: 'wallet/topup/senangpay', recurring: 'wallet/payment/recurring' }[method]

/**
 * Starts payments, one at a time, and tells what came of each. Whoever leaves the screen meanwhile hears only of money
 * that the app itself has asked for.
 * `hasReceipts`: an invoice paid from a linked account or a saved card ends in a receipt too, not only a top-up.
 */
export function usePayment({ hasReceipts = false } = {}) {
  const latest = useLatest()
  const { isHere } = useHere()
  const toWallet = useWayTo('wallet')
  const { poll, end } = usePoll()
  const page = useInsidePage()
  /** Stays once it is paid: nothing is to be charged again then. */
  const busy = ref(false)
  /** The member has to do something outside the app. */
  const isWaiting = ref(false)

  const create = (url: string, form: object) => holding($http.post<Created>(url, form), 'payment_id')
  /** For what takes money without a word more of the member's. */
  const take = <T>(charge: Charge, asked: () => Promise<T>) =>
    forThisMember(alone(subjectOf(charge), () => orLook(asked(), toWallet)))
  const charged = (url: string, body: object) => accepted($http.post<{ success: boolean }>(url, body))
  const isReceived = (payment_id: number) =>
    $http.get<{ success: boolean }>(path`wallet/topup/${payment_id}/status`)

  /** Resolves when the money is there; rejects when the page to pay on can't be shown. */
  const received = (payment_id: number, shown?: Promise<unknown>) =>
    new Promise<Outcome>((resolve, reject) => {
      isWaiting.value = Boolean(shown)
      poll(
        () => isReceived(payment_id),
        () => {
          page.close()
          resolve({ kind: 'paid', payment_id })
        },
      )
      shown?.catch((cause: unknown) => {
        end()
        reject(cause)
      })
    })

  async function showForm(url: string) {
    const { html } = await latest(holding($http.get<{ html: string }>(url), 'html'))
    await page.openHtml(html)
  }

  async function payFromWallet(charge: Charge): Promise<Outcome> {
    const { ids, donation_amount } = charge.form
    const call = path`invoices/${charge.invoice_id ?? ''}/${ids ? 'multiple-payment' : 'payment'}`
    await take(charge, () => charged(call, { ids, donation_amount }))
    return { kind: 'paid' }
  }

  async function makeCode({ form }: Charge): Promise<Outcome> {
    const asked = $http.post<Created & { success: boolean; qr_code: string }>('wallet/topup/duitnow', form)
    const { payment_id, qr_code } = await latest(holding(accepted(asked), 'payment_id', 'qr_code'))
    return { kind: 'code', payment_id, qr_code }
  }

  /** From a linked account or a saved card: first the payment is made, then the money taken. */
  async function takeAtOnce(charge: Charge): Promise<Outcome> {
    const { form, card } = charge
    const url = card ? path`wallet/topup/tokenization/${card.id}` : 'wallet/topup/tng-ap'
    const { payment_id } = await latest(create(url, form))
    const call = card
      ? path`wallet/topup/tokenization/payment/${payment_id}`
      : path`wallet/topup/tng-ap/${payment_id}`
    const body = card ? { token: card.token, donation_amount: form.donation_amount } : {}
    await take(charge, () => charged(call, body))
    const hasReceipt = isHere() && (hasReceipts || !form.invoice_id)
    return hasReceipt ? received(payment_id) : { kind: 'paid' }
  }

  async function payOnForm(url: string, { method, form }: Charge): Promise<Outcome> {
    const bank = isBank(method) ? { fpx_bank_code: method } : {}
    const { payment_id } = await latest(create(url, { ...form, ...bank }))
    return received(payment_id, showForm(`${url}/${payment_id}`))
  }

  async function payOutside({ method, form }: Charge): Promise<Outcome> {
    const { payment_id, payment_url = '' } = await latest(create(path`wallet/topup/${method}`, form))
    return received(payment_id, openOutside(payment_url))
  }

  /** A linked bank may take the money without a page. */
  async function payFromBank(charge: Charge): Promise<Outcome> {
    const asked = () => create('wallet/topup/maybank', charge.form)
    const { payment_id, payment_url } = await take(charge, asked)
    if (isHere()) return received(payment_id, payment_url ? openOutside(payment_url) : undefined)
    if (payment_url) return { kind: 'page', payment_url }
    const isThere = await forThisMember(
      isReceived(payment_id).then(
        ({ success }) => success,
        () => false,
      ),
    )
    // What isn't there yet may still come: the wallet shows it.
    return isThere ? { kind: 'paid' } : failed({ status: 0, error: '', look: toWallet } satisfies ApiFailure)
  }

  async function launch(charge: Charge): Promise<Outcome> {
    mustBeFree(subjectOf(charge))
    const url = formPath(charge.method)
    if (url) return payOnForm(url, charge)
    if (charge.method === 'wallet') return payFromWallet(charge)
    if (charge.method === 'duitnow') return makeCode(charge)
    if (charge.method === 'maybank') return payFromBank(charge)
    return charge.method === 'tng_ap' || charge.card ? takeAtOnce(charge) : payOutside(charge)
  }

  /** Nothing while another payment is under way. */
  async function pay(charge: Charge): Promise<Outcome | undefined> {
    if (busy.value) return undefined
    busy.value = true
    beginHere()
    const outcome = await launch(charge).catch(failed)
    // The balance is another one, and perhaps the membership.
    if (outcome.kind === 'paid') getMemberData().catch(() => {})
    isWaiting.value = false
    busy.value = outcome.kind === 'paid'
    return outcome
  }

  /** Lets go of the payment that has begun: another one has come in first, and nothing is to be charged again. */
  function forget() {
    void latest(new Promise(() => {}))
    end()
    page.close()
    isWaiting.value = false
    busy.value = true
  }
  return { busy, isWaiting, pay, forget }
}
