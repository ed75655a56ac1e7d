import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { readFailure } from '@/api/failure'
import { path } from '@/api/path'
import { tellReason } from '@/helpers/dialogs'
import { useLoading } from '@/helpers/loading'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack } from '@/navigation'
import type { ReceivingBank } from '@/records/bank'
import type { Bill } from '@/records/bill'
import type { Decimal } from '@/records/money'
import type { PaymentMethod } from '@/records/payment'

/** What is known before a payment. */
export interface WalletAnswer {
  credit: Decimal
  total_unpaid_shipment: number
  temporarily_closed_methods?: PaymentMethod[] | null
  banks?: ReceivingBank[] | null
  /** Its remark is the payer's name. */
  last_bank_transfer?: { remark?: string | null } | null
}

/** Asks for the wallet, and for the invoice that is to be paid; without one the wallet is topped up. */
export function useBill(invoice_id?: number | string, ids?: number[]) {
  const { isHere, whileHere } = useHere()
  const askBill = (id: number | string) =>
    holding($http.get<Bill>(path`invoices/${id}/payment` + (ids ? `?ids=${ids.join()}` : '')), 'invoice')

  /** An invoice that is refused, say because it is paid, leaves nothing to do here. */
  function tellRefusal(cause: unknown): never {
    const failure = readFailure(cause)
    if (failure.code && isHere()) tellReason(failure, t('common.ok'), whileHere(goBack))
    throw cause
  }

  return useLoading(async () => {
    const wallet = await holding($http.get<WalletAnswer>('wallet/bank-transfer'), 'credit')
    const bill = invoice_id ? await askBill(invoice_id).catch(tellRefusal) : undefined
    return { wallet, bill }
  })
}
