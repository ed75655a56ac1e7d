import { errorDialog } from '@/helpers/dialogs'
import { t, textOr } from '@/i18n'
import { moment } from '@/records/moment'

const texts = 'recommend_share.transaction_history'
/** Whatever isn't decided is still open. */
export const reviewText = (status: string) => textOr(`${texts}.${status}`, t(`${texts}.pending`))

interface Reviewed {
  status: string
  approved_at?: string | null
  reason?: string | null
}

/** How the service has judged a proof or a withdrawal; nothing while it has not. */
export function tellReview({ status, approved_at, reason }: Reviewed) {
  const told = { approved_at: moment(approved_at), remark: reason ?? '' }
  const texts: Record<string, [title: string, body: string]> = {
    approve: ['approved', 'referral_approved'],
    success: ['approved', 'referral_withdraw_approved'],
    reject: ['rejected', 'referral_rejected'],
    cancelled: ['rejected', 'referral_rejected'],
  }
  const [title, body] = texts[status] ?? []
  if (title) errorDialog(t(`swal.title.${title}`), t(`swal.text.${body}`, told), t('common.ok'))
}
