/*
 * Keeps the registration form and takes the member from a requested code to the dashboard. The
 * form starts with what the sign-in found out; register sends it, and the token in the answer goes
 * to the entrance, which leads on once the member is loaded. Asking for a code runs beside this as
 * an action of its own, with its own busy state and refusals.
 */
import { computed } from 'vue'
import { $http } from '@/api/client'
import { accepted, expiring, holding, orLook } from '@/api/answer'
import type { ReadFailure } from '@/api/failure'
import { useAction } from '@/helpers/action'
import { SECONDS_BETWEEN_CODES, useCountdown } from '@/helpers/countdown'
import { errorDialog } from '@/helpers/dialogs'
import { useEntrance } from '@/helpers/entrance'
import { useForm } from '@/helpers/form'
import { showRefusal } from '@/helpers/refusal'
import { t, textOr } from '@/i18n'
import { replace } from '@/navigation'
import { store } from '@/store'

/** What the sign-in found out before it led here. */
export interface Known {
  email?: string
  phone_code?: string
  phone?: string
  temp_token?: string
}

interface Answer {
  success?: boolean
  token?: string
}

export function useRegistration({ email, phone_code, phone, temp_token }: Known) {
  const { form, errors, sending, send } = useForm(
    () => ({
      last_name: null as string | null,
      first_name: null as string | null,
      email: email ?? null,
      gender: 'M' as string | null,
      phone_code: phone_code ?? null,
      phone: phone ?? null,
      temp_token: temp_token ?? null,
      otp: null as string | null,
      password: null as string | null,
      confirm_password: null as string | null,
    }),
    { isLasting: true },
  )
  const { busy: isAsking, act } = useAction()
  const { seconds, start } = useCountdown()
  // Replacing the screen means that going back from the dashboard doesn't return to the form.
  const { isEntering, isMemberMissing, enter, loadMember } = useEntrance(() => replace('dashboard'))

  async function getCode() {
    const answer = await act(
      () => accepted($http.post<{ success?: boolean }>('register/code', { email: form.email })),
      refuseCode,
    )
    // The countdown starts only for an accepted request, so after a refusal a code can be asked
    // for again at once.
    if (answer) start(SECONDS_BETWEEN_CODES)
  }

  /** The service words this refusal itself. */
  function refuseCode(failure: ReadFailure) {
    // Object() turns a missing error into an empty object and a plain text into one without these
    // fields, so both take the ordinary way below.
    const { title, message } = Object(failure.body.error)
    if (message) errorDialog(textOr(title, t('swal.title.oops')), message, t('common.ok'))
    else {
      // The code isn't requested through the form's send, so the messages for its fields are set
      // here by hand.
      errors.value = { ...failure.fields }
      void showRefusal(failure)
    }
  }

  async function register() {
    // Read on submitting, since the referrer may be found after the form was set up; without one
    // the key is left out altogether.
    const referral = store.referral_id ? { referral_id: store.referral_id } : {}
    // A function, so the request goes out only when send runs it.
    const asked = () => $http.post<Answer>('register', { ...form, ...referral })
    // Whoever has an account by now can sign in to it.
    const answer = await send(() =>
      orLook(holding(accepted(expiring(asked())), 'token'), () => replace('login')),
    )
    // Without an answer there is no token to enter with, and the form stays as it is for another
    // try.
    if (answer) await enter(answer.token)
  }

  // To the template, sending also covers the entrance, so the form counts as busy from the submit
  // until the member is loaded.
  return {
    form,
    errors,
    sending: computed(() => sending.value || isEntering.value),
    register,
    isAsking,
    seconds,
    getCode,
    isMemberMissing,
    loadMember,
  }
}
