import dayjs from 'dayjs'
import { computed, ref, watch } from 'vue'
import { accepted, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { errorDialog } from '@/helpers/dialogs'
import type { FileUpload } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { useLoading } from '@/helpers/loading'
import { showRefusal } from '@/helpers/refusal'
import { naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open, returnTo } from '@/navigation'
import { MOST_YUAN, reckon } from '@/records/daifu'
import { decimal, twoDecimals, type Decimal } from '@/records/money'
import { typeName } from '../history/type-name'

/** What every application holds, beside what it is for. */
interface ApplicationFields {
  total_cny: Decimal
  /** The receipt, in the service's own order of fields. */
  image: FileUpload
  member_account_name: string | null
  paid_at: string | null
}

interface Setup {
  balance: Decimal
  exchange_rate: Decimal
  transaction_fee: { title: string; fee: string }[]
}

const noReceipt = () =>
  ({ file_name: null, extension: null, size: null, base64: null }) as unknown as FileUpload

/** Asks the service to pay something in China: what it costs, how it is paid, and the sending. */
export function useApplication<Fields extends object, Answer extends object>(
  setupPath: string,
  fields: () => Fields,
) {
  const setup = useLoading(() => holding($http.get<Setup & Answer>(setupPath), 'balance', 'exchange_rate'))
  void setup.load()

  const { isHere, whileHere } = useHere()
  const { form, errors, sending, send } = useForm(
    (): ApplicationFields & Fields => ({
      ...fields(),
      total_cny: null,
      image: noReceipt(),
      member_account_name: null,
      paid_at: null,
    }),
    { isLasting: true, once: 'pay-for-me' },
  )
  /** Stays until a refusal names the receipt again. */
  const imageError = ref('')

  watch(
    () => form.total_cny,
    (amount) => {
      if (decimal(amount) <= MOST_YUAN) return
      form.total_cny = MOST_YUAN
      errorDialog(t('swal.title.sorry'), t('swal.text.alipay_max', { max: MOST_YUAN }), t('common.confirm'))
    },
  )
  const sums = computed(() =>
    reckon(form.total_cny, setup.data.value?.exchange_rate ?? 0, setup.data.value?.balance ?? 0),
  )

  function refused(failure: ReadFailure) {
    imageError.value = failure.fields?.['image.base64'] ?? imageError.value
    return showRefusal(failure)
  }

  /** `isReceiptRead` resolves once a file that was just chosen is there. */
  async function submit(isReceiptRead: () => Promise<boolean>) {
    const named = naming(`CNY ${twoDecimals(form.total_cny)}`)
    const answer = await send(async () => {
      if (!(await isReceiptRead())) return undefined
      const { due } = sums.value
      // Not kept in the form: a second try is paid at another time.
      const isFromBalance = decimal(setup.data.value!.balance) > due
      const paid_at = form.paid_at || (isFromBalance ? dayjs().format('YYYY-MM-DD H:mm:ss') : null)
      const body = { ...form, paid_at, total_myr_confirmation: twoDecimals(due) }
      const asked = $http.post<{ success?: boolean; type?: string }>('daifu/new-service', body)
      return orLook(accepted(asked), () => open('alipay-transaction'))
    }, refused)
    if (!answer) {
      // The rate or the balance may be another one by now: the next try would be refused for it.
      if (isHere()) void setup.load()
      return
    }
    const text = t('dialog.message.daifu_success', { type: typeName(answer.type) })
    const goHome = whileHere(() => returnTo('alipay-services'))
    errorDialog(t('dialog.title.success'), named(text), t('common.ok'), goHome)
  }

  return {
    form,
    errors,
    imageError,
    sending,
    setup,
    sums,
    submit,
    /** An emptied receipt is as it was at first. */
    setReceipt: (file: FileUpload) => (form.image = file.base64 ? file : noReceipt()),
  }
}

export type ApplicationState = Pick<
  ReturnType<typeof useApplication<object, object>>,
  'form' | 'errors' | 'imageError' | 'sending' | 'setup' | 'sums' | 'submit' | 'setReceipt'
>
