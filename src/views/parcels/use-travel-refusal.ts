import { readFailure } from '@/api/failure'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack } from '@/navigation'

/** For a screen that sends parcels: why they can't travel is told, and the member goes back to choose others. */
export function useTravelRefusal() {
  const { whileHere } = useHere()
  return (cause: unknown): Promise<never> => {
    const { status, code, body } = readFailure(cause)
    if (status !== 400 || !code) throw cause
    const text = refusalText(code, { track_no: body.track_no })
    errorDialog(t('swal.title.oops'), text, t('common.confirm'), whileHere(goBack))
    return new Promise(() => {})
  }
}
