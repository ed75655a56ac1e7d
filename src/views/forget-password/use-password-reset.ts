/*
 * Leads through a password reset: a code is sent, the code is exchanged for a token, the token
 * allows a new password, and the password signs in. One form object carries the results from step
 * to step, because each request posts all of it. The steps must run in this order, and isCodeSent
 * and isCodeRight tell the screen how far it has come. The sign-in belongs to resetPassword and
 * has no button of its own.
 */
import { computed, ref } from 'vue'
import { accepted, expiring, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { SECONDS_BETWEEN_CODES, useCountdown } from '@/helpers/countdown'
import { errorDialog } from '@/helpers/dialogs'
import { entranceRefusal, useEntrance } from '@/helpers/entrance'
import { useForm } from '@/helpers/form'
import { showRefusal } from '@/helpers/refusal'
import { useHere, useLatest } from '@/helpers/while-here'
import { t, useLanguage } from '@/i18n'
import { open, replace } from '@/navigation'
import { isPendingDeletion } from '@/records/member'
import { store } from '@/store'

interface Form {
  email: string | null
  otp: string | null
  password: string | null
  /**
   * Filled from the answer to the right code, and sent along with the new password.
   */
  temp_token: string | null
  confirm_password: string | null
  /** The address that the code went to. */
  otp_validate_email?: string
}

/** A code sent by e-mail gives leave to set a new password, and that signs in. */
export function usePasswordReset() {
  const { form, errors, sending, send } = useForm<Form>(
    () => ({
      email: null,
      otp: null,
      password: null,
      temp_token: null,
      confirm_password: null,
    }),
    { isLasting: true },
  )
  const { seconds, start } = useCountdown()
  const latest = useLatest()
  const { isHere } = useHere()
  // Copies the form at the moment of the call, so a result has to be stored in it before the next
  // step begins.
  const post = <Answer>(path: string) => expiring($http.post<Answer>(path, { ...form }))

  const isCodeSent = ref(false)
  async function sendCode() {
    const answer = await send(() =>
      latest(accepted(post<{ success?: boolean; email?: string }>('send-email-code'))),
    )
    // Set on failure too: when asking for another code fails, the flag goes back to false.
    isCodeSent.value = Boolean(answer)
    if (!answer) return
    // Kept apart from email, which the member can still change after the code has gone out.
    form.otp_validate_email = answer.email
    start(SECONDS_BETWEEN_CODES)
  }

  const isCodeRight = ref(false)
  async function checkCode() {
    const answer = await send(() =>
      latest(holding(post<{ temp_token?: string }>('forget-password'), 'temp_token')),
    )
    if (!answer) return
    form.temp_token = answer.temp_token!
    isCodeRight.value = true
  }

  /** The password that the service took: a sign-in that failed is tried again without setting it anew. */
  let taken: string | null = null
  async function resetPassword() {
    // With "abc" taken and the sign-in failed, another try with "abc" goes straight to signing in,
    // while "abd" is set first. The check for null matters at the start, when an empty form's null
    // would otherwise equal taken.
    if (taken === null || taken !== form.password) {
      // Whether the new password counts shows at the login.
      const answer = await send(() =>
        orLook(accepted(post<{ success?: boolean }>('reset-password')), () => replace('login')),
      )
      // taken stays as it was, so the next try sets the password again.
      if (!answer) return
      taken = form.password
      errorDialog(t('dialog.title.success'), t('dialog.message.reset_password'), t('common.ok'))
    }
    // Whoever has left the screen while the password was being set is not signed in behind their
    // back.
    if (isHere()) await signIn()
  }

  // The destination is worked out when the callback runs, because store.member has to be that of
  // the sign-in just made.
  const { isEntering, isMemberMissing, enter, loadMember } = useEntrance(() =>
    open(isPendingDeletion(store.member) ? 'recover' : 'dashboard'),
  )

  async function signIn() {
    const asked = () => $http.post<{ data?: { token?: string } } | null>('login?type=email', { ...form })
    const answer = await send(() => latest(asked()), refuseSignIn)
    // Only undefined stops here. An answer of null goes on, and enter then gets undefined as its
    // token.
    if (answer === undefined) return
    // Waited for before entering, so that the next screen opens in the stored language, or in
    // English if none is stored.
    await useLanguage(localStorage.getItem('defaultLanguage') ?? 'en')
    await enter(answer?.data?.token)
  }

  function refuseSignIn(failure: ReadFailure) {
    // Refusals that name fields are shown at those fields; the others become a dialog.
    if (failure.fields) return showRefusal(failure)
    errorDialog(...entranceRefusal(failure), t('common.confirm'))
  }

  return {
    form,
    errors,
    sending: computed(() => sending.value || isEntering.value),
    seconds,
    isCodeSent,
    sendCode,
    isCodeRight,
    checkCode,
    resetPassword,
    isMemberMissing,
    loadMember,
  }
}
