import { ref, type Ref } from 'vue'
import { $http } from '@/api/client'
import { readFailure } from '@/api/failure'
import { errorDialog } from '@/helpers/dialogs'
import { useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import { readPhone, type Phone } from './account'
import { useCountdown } from './countdown'
import { systemErrorDialog } from './sign-in'

const SECONDS_BETWEEN_CODES = 30

/** Asks for a code by SMS to the number in the form. */
export function useOneTimeCode(form: Phone & { input: string | null }, errors: Ref<Record<string, string>>) {
  const latest = useLatest()
  const { seconds, start } = useCountdown()
  const isSending = ref(false)
  const isSent = ref(false)

  async function sendCode() {
    if (isSending.value || seconds.value > 0) return
    isSending.value = true
    errors.value = {}
    Object.assign(form, readPhone(form.input))
    try {
      read(await latest($http.post('login/code', { ...form })))
    } catch (cause) {
      isSent.value = false
      refuse(readFailure(cause).fields)
    }
    isSending.value = false
  }

  function read({ success, message }: { success?: boolean; message?: string }) {
    if (success === true) {
      isSent.value = true
      start(SECONDS_BETWEEN_CODES)
    } else if (message === 'not_certified') {
      errorDialog(t('dialog.title.warning'), t('dialog.message.not_certified'), t('common.ok'))
    } else {
      isSent.value = false
      systemErrorDialog()
    }
  }

  function refuse(fields: Record<string, string> | undefined) {
    if (!fields) return systemErrorDialog()
    errors.value = fields
    // The service knows no member with this number, and tells so in these words only.
    if (fields.phone === 'The selected phone is invalid.') void replace('register')
  }

  return { seconds, isSending, isSent, sendCode }
}
