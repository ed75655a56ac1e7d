/*
 * Asks the member before an e-invoice is mailed, and sends the request through the caller's `act`
 * only after a yes. The caller's own busy state therefore covers it. The default question is put
 * together at each call, with the address that the store holds then.
 */
import { carriedOut } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { t } from '@/i18n'
import { documentNumber, type EInvoice } from '@/records/einvoice'
import { store } from '@/store'
import type { useAction } from './action'
import { errorDialog, tellReason } from './dialogs'
import { naming } from './sheets'

/** Has an e-invoice sent to the member's address, after a question. */
export function askForEInvoice(
  document: Pick<EInvoice, 'id' | 'invoice_no'>,
  act: ReturnType<typeof useAction>['act'],
  question = `${t('swal.text.send_email')} ${store.member.email ?? ''}`,
) {
  async function send() {
    const named = naming(documentNumber(document))
    const isSent = await act(
      () => carriedOut($http.post(path`invoices/${document.id}/send-einvoice-email`, {})),
      (failure) => tellReason(failure, t('common.ok')),
    )
    // `act` gives undefined after a failure, which has been told by then, or when another request
    // is running, so success is announced only for a real answer.
    if (isSent) errorDialog(t('swal.title.success'), named(t('swal.text.sent_email_success')), t('common.ok'))
  }
  errorDialog(t('swal.title.are_you_sure'), question, t('common.send'), () => void send(), t('common.cancel'))
}
