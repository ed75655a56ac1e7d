import type { ReadFailure } from '@/api/failure'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { goBack, open } from '@/navigation'

/** What a member can do about a refusal. */
const remedies: Record<string, string> = {
  identification_failed: 'identification',
  not_verify_phone: 'phone-verify',
}

/** Without a remedy there is nothing left to do on the screen. */
export function tellWithdrawalRefusal({ code = '' }: ReadFailure) {
  const remedy = remedies[code]
  const title = t('swal.title.oops')
  if (code === 'incorrect_currency') errorDialog(title, refusalText(code), t('common.ok'), goBack)
  else
    errorDialog(
      title,
      refusalText(code),
      t('common.verify_now'),
      () => (remedy ? void open(remedy) : goBack()),
      t('common.cancel'),
      goBack,
    )
}
