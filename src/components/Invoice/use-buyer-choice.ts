import { carriedOut } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from '@/helpers/action'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { getMemberData } from '@/helpers/member'
import { naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack } from '@/navigation'
import type { BillingProfile } from '@/records/billing-profile'
import type { EInvoice } from '@/records/einvoice'
import { store } from '@/store'

/** What a profile is chosen for: an e-invoice, a shipment, or as the member's default; else they are only kept. */
export interface BuyerPurpose {
  type?: string
  shipment_id?: string | number | null
  /** The profile that is chosen now. */
  buyer_id?: string | number | null
  invoice_id?: string | number | null
  invoice?: Pick<EInvoice, 'id' | 'einvoice_buyer_id'> | null
  /** "address": the host stays after a choice, and asks for the profiles again. */
  from?: string
}

/** What can be done with a member's billing profiles, each time after a question. */
export function useBuyerChoice(purpose: BuyerPurpose, update: () => void) {
  const { busy, act } = useAction({ isLasting: true })
  const { isHere } = useHere()
  const name = () => t('einvoice.buyer')

  const isForDefault = () => purpose.type === 'default_billing'
  const isChoice = () => Boolean(purpose.invoice || purpose.shipment_id || isForDefault())
  /** Numbers from an address are texts. */
  const isSame = (one: unknown, other: unknown) => Boolean(one) && String(one) === String(other)
  const isDefault = ({ id }: BillingProfile) => isSame(store.member.einvoice_buyer_id, id)
  const isCurrent = (buyer: BillingProfile) =>
    isSame(purpose.invoice?.einvoice_buyer_id, buyer.id) ||
    isSame(purpose.buyer_id, buyer.id) ||
    (isForDefault() && isDefault(buyer))

  const ask = (text: string, run: () => Promise<void>) =>
    errorDialog(t('swal.title.system_reminder'), text, t('common.yes'), () => void run(), t('common.no'))

  /** Sends, tells of the success, and goes on with the renewed member. */
  async function change(request: () => Promise<unknown>, success: string, goOn: () => void, name?: string) {
    const named = naming(name)
    const isDone = await act(
      () => carriedOut(request()),
      (failure) => tellReason(failure, t('common.ok')),
    )
    if (!isDone) return
    errorDialog(t('swal.title.completed'), named(success), t('common.ok'), async () => {
      if ((await act(getMemberData)) && isHere()) goOn()
    })
  }

  function select(buyer: BillingProfile) {
    const { shipment_id, invoice_id, invoice, from } = purpose
    const target = shipment_id
      ? path`shipments/${shipment_id}/buyer`
      : isForDefault()
        ? 'account/einvoice/default'
        : path`invoices/${invoice!.id}/buyer`
    const subject = isForDefault() ? name() : `#${shipment_id || invoice_id}`
    return change(
      () => $http.post(target, { buyer_id: buyer.id }),
      t('swal.text.updated', { name: subject }),
      from === 'address' ? update : goBack,
    )
  }

  function choose(buyer: BillingProfile) {
    const isTaken = isForDefault() ? false : isCurrent(buyer)
    if (!isChoice() || isTaken) return
    const question = isForDefault()
      ? t(`einvoice.${isCurrent(buyer) ? 'remove' : 'set'}_as_default`)
      : t('swal.text.select', { name: name() })
    ask(question, () => select(buyer))
  }

  const remove = (buyer: BillingProfile) =>
    ask(t('swal.text.delete', { name: name() }), () =>
      change(
        () => $http.delete(path`invoices/buyers/${buyer.id}`),
        t('swal.text.deleted', { name: name() }),
        update,
        buyer.name,
      ),
    )

  return { busy, isChoice, isCurrent, isDefault, choose, remove }
}
