/*
 * Asks first and sends only on confirmation: the dialog that names the member's email gets the
 * sending step as its confirm callback. That step posts through the caller's `act` and tells of
 * success in a second dialog.
 */
import { accepted } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { t } from '@/i18n'
import type { Shipment } from '@/records/shipment'
import { store } from '@/store'
import type { useAction } from './action'
import { errorDialog } from './dialogs'
import { naming } from './sheets'

/** Has the label of a local shipment sent to the member's address, after a question. */
export function askForElabel({ id, order_no }: Shipment, act: ReturnType<typeof useAction>['act']) {
  async function send() {
    const named = naming(order_no)
    const answer = await act(() =>
      accepted($http.post<{ success?: boolean }>(path`local-shipments/${id}/send-elabel`, {})),
    )
    // Without a truthy answer from `act` nothing more is shown here.
    if (answer)
      errorDialog(t('swal.title.success'), named(t('swal.text.sent_elabel_success')), t('common.ok'))
  }
  errorDialog(
    t('swal.title.are_you_sure'),
    t('swal.text.download_elabel', { email: store.member.email }),
    t('common.send'),
    () => void send(),
    t('common.cancel'),
  )
}
