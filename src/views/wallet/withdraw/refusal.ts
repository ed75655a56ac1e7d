import type { ReadFailure } from '@/api/failure'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack, open } from '@/navigation'

/** What a member can do about a refusal. */
const remedies: Record<string, string> = {
  identification_failed: 'identification',
  not_verify_phone: 'phone-verify',
}

/** Without a remedy there is nothing left to do on the screen. */
export function useWithdrawalRefusal() {
  const { whileHere } = useHere()
  const leave = whileHere(goBack)

  return function tellRefusal({ code = '', body }: ReadFailure) {
    const remedy = remedies[code]
    const [title, text] = [t('swal.title.oops'), refusalText(code, body)]
    if (code === 'incorrect_currency') errorDialog(title, text, t('common.ok'), leave)
    else
      errorDialog(
        title,
        text,
        t('common.verify_now'),
        remedy ? () => void open(remedy) : leave,
        t('common.cancel'),
        leave,
      )
  }
}
