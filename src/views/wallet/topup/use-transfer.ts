import dayjs from 'dayjs'
import { watch } from 'vue'
import { accepted } from '@/api/answer'
import { $http } from '@/api/client'
import { errorDialog } from '@/helpers/dialogs'
import { noFile } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { showRefusal } from '@/helpers/refusal'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import { dateText, noDate } from '@/records/date-parts'
import type { Price } from './use-price'
import type { WalletAnswer } from './use-bill'

/** The report of a transfer that the member has made at a bank. */
export function useTransfer({ amount, bill }: Price) {
  const { form, errors, sending, send } = useForm(() => ({
    bank_id: null as number | null,
    payer_name: null as string | null,
    paid_at: noDate(),
    image: noFile(),
  }))
  watch(amount, () => delete errors.value.amount)

  function prefill({ banks, last_bank_transfer }: WalletAnswer) {
    if (last_bank_transfer?.remark) form.payer_name = last_bank_transfer.remark
    if (banks?.length === 1) form.bank_id = banks[0]!.id
  }

  /** On the chosen day, at this time of it. */
  const paidAt = () => {
    const day = dateText(form.paid_at)
    return day ? `${day} ${dayjs().format('HH:mm:ss')}` : null
  }

  async function report() {
    const { bank_id, payer_name, image } = form
    const ask = () =>
      accepted(
        $http.post<{ success: boolean }>('wallet/bank-transfer', {
          bank_id,
          amount: amount.value,
          paid_at: paidAt(),
          payer_name,
          image,
          invoice_id: bill.value?.invoice.id,
        }),
      )
    if (!(await send(ask, showRefusal))) return
    errorDialog(
      t('dialog.title.success'),
      t('dialog.message.submit_topup'),
      t('common.ok'),
      () => void replace('wallet'),
    )
  }
  return { form, errors, sending, prefill, report }
}
export type Transfer = ReturnType<typeof useTransfer>
