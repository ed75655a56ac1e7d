import { getCurrentScope, ref, type Ref } from 'vue'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { errorDialog, systemErrorDialog, tellFailure } from '@/helpers/dialogs'
import { showRefusal } from '@/helpers/refusal'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import { readPhone, type Phone } from '@/records/phone-number'
import { SECONDS_BETWEEN_CODES, useCountdown } from '@/helpers/countdown'

type Answer = { success?: boolean; message?: string } | null

/** Asks for a code by SMS to the number in the form. */
export function useOneTimeCode(form: Phone & { input: string | null }, errors: Ref<Record<string, string>>) {
  const screen = getCurrentScope()!
  const { seconds, start } = useCountdown()
  const isSending = ref(false)
  const isSent = ref(false)

  async function sendCode() {
    if (seconds.value > 0) return
    isSending.value = true
    errors.value = {}
    Object.assign(form, readPhone(form.input))
    // Asked twice, both answers count: each tells of a code that is on its way.
    try {
      const answer = await $http.post<Answer>('login/code', { ...form })
      if (screen.active) read(answer)
    } catch (cause) {
      if (!screen.active) return
      isSent.value = false
      tellFailure(cause, refuse)
    }
    isSending.value = false
  }

  function read(answer: Answer) {
    if (answer?.success === true) {
      isSent.value = true
      start(SECONDS_BETWEEN_CODES)
    } else if (answer?.message === 'not_certified') {
      errorDialog(t('dialog.title.warning'), t('dialog.message.not_certified'), t('common.ok'))
    } else {
      isSent.value = false
      systemErrorDialog()
    }
  }

  function refuse(failure: ReadFailure) {
    errors.value = { ...failure.fields }
    // The service knows no member with this number, and tells so in these words only.
    if (errors.value.phone === 'The selected phone is invalid.') void replace('register')
    else void showRefusal(failure)
  }

  return { seconds, isSending, isSent, sendCode }
}
