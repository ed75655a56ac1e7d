/*
 * Holds the form in which a member reports a bank transfer, and sends it. `prefill` takes what the
 * wallet's answer already tells, and `report` has the template's form confirm that it is ready
 * before it posts. The amount and the invoice aren't fields here: they are read from the price
 * when the request is made.
 */
import dayjs from 'dayjs'
import { useTemplateRef, watch } from 'vue'
import { accepted, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { errorDialog } from '@/helpers/dialogs'
import { noFile } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { naming } from '@/helpers/sheets'
import { useWayTo } from '@/helpers/way-to'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { returnTo } from '@/navigation'
import { dateText, noDate } from '@/records/date-parts'
import { paidText } from './bill-texts'
import type { Price } from './use-price'
import type { WalletAnswer } from './use-bill'

/** The report of a transfer that the member has made at a bank, in the template's `<BankTransfer ref="transferForm">`. */
export function useTransfer({ amount, bill }: Price) {
  const { whileHere } = useHere()
  const toWallet = useWayTo('wallet')
  const transferForm = useTemplateRef<{ ready(): Promise<boolean> }>('transferForm')
  const { form, errors, sending, send } = useForm(
    () => ({
      bank_id: null as number | null,
      payer_name: null as string | null,
      paid_at: noDate(),
      image: noFile(),
    }),
    { isLasting: true, once: 'transfer' },
  )
  // The amount changes outside this form, so its error has to be removed here.
  watch(amount, () => delete errors.value.amount)

  function prefill({ banks, last_bank_transfer }: WalletAnswer) {
    if (last_bank_transfer?.remark) form.payer_name = last_bank_transfer.remark
    // Only a single bank is chosen beforehand; among several the member has to pick.
    if (banks?.length === 1) form.bank_id = banks[0]!.id
  }

  /** On the chosen day, at this time of it. */
  const paidAt = () => {
    const day = dateText(form.paid_at)
    // Without a chosen day null is sent, not a bare time.
    return day ? `${day} ${dayjs().format('HH:mm:ss')}` : null
  }

  async function report() {
    // Named before the wait, so the message speaks of the sum as it was on sending.
    const named = naming(paidText(bill.value, amount.value))
    const answer = await send(async () => {
      const isReady = await transferForm.value!.ready()
      return isReady ? orLook(accepted(ask()), toWallet) : undefined
    })
    // A form that isn't ready ends here too, without a success message.
    if (!answer) return
    errorDialog(
      t('dialog.title.success'),
      named(t('dialog.message.submit_topup')),
      t('common.ok'),
      whileHere(() => returnTo('wallet')),
    )
  }

  function ask() {
    const { bank_id, payer_name, image } = form
    return $http.post<{ success: boolean }>('wallet/bank-transfer', {
      bank_id,
      amount: amount.value,
      paid_at: paidAt(),
      payer_name,
      image,
      invoice_id: bill.value?.invoice.id,
    })
  }
  return { form, errors, sending, prefill, report }
}
export type Transfer = ReturnType<typeof useTransfer>
