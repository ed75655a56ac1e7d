/*
 * Takes a sign-in from the service's answer to the first screen. A token goes to enter, and the
 * callback given to useEntrance then chooses between recover and the dashboard. A temp_token leads
 * to register instead, after a question if a similar account was found. Callers pass failures to
 * tellRefusal, and isBusy covers each run from start to end.
 */
import { ref } from 'vue'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { errorDialog } from '@/helpers/dialogs'
import { entranceRefusal, useEntrance } from '@/helpers/entrance'
import { useMemberLanguage } from '@/helpers/member'
import { showRefusal } from '@/helpers/refusal'
import { useLatest } from '@/helpers/while-here'
import { exists, loadAllTexts, t } from '@/i18n'
import { replace } from '@/navigation'
import { isPendingDeletion } from '@/records/member'
import { store } from '@/store'
import type { Phone } from '@/records/phone-number'

interface Credentials extends Phone {
  email: string | null
  password: string | null
}

interface Answer {
  data?: { token?: string }
  /** The number has no account yet: this token lets its owner complete one. */
  temp_token?: string
  /**
   * True asks the member first whether to use the similar account; false or missing goes straight
   * to register.
   */
  is_phone_found?: boolean
}

export type SignIn = ReturnType<typeof useSignIn>

/** What every way of signing in shares, up to the member's first screen. */
export function useSignIn(offerEmail: (phone: Phone) => void) {
  const latest = useLatest()
  const isBusy = ref(false)
  const { isMemberMissing, enter, loadMember } = useEntrance(async () => {
    await useMemberLanguage()
    if (isPendingDeletion(store.member)) await replace('recover')
    else await replace('dashboard', { query: { login: 'true' } })
  })

  // The flag falls after a failure too, and the error still reaches the caller. It is no counter:
  // the first run to end clears it, so runs should not overlap.
  async function whileBusy(run: () => Promise<void>) {
    isBusy.value = true
    try {
      await run()
    } finally {
      isBusy.value = false
    }
  }

  async function request(kind: 'phone' | 'email', form: Credentials) {
    const answer = await latest($http.post<Answer | null>(`login?type=${kind}`, form))
    // A null body is read as an empty object, so enter is called with an undefined token.
    const { data, temp_token, is_phone_found } = answer ?? {}
    if (!temp_token) return enter(data?.token)

    const { phone_code, phone } = form
    const register = () => replace('register', { params: { phone_code, phone, temp_token } })
    if (!is_phone_found) return register()
    // The choice is not awaited: the request ends, and isBusy falls, while the dialog is still
    // open.
    errorDialog(
      t('swal.title.system_reminder'),
      t('swal.text.similar_account_found'),
      t('common.continue_register'),
      () => void register(),
      t('common.login_account'),
      () => offerEmail({ phone_code, phone }),
    )
  }

  /** Tells what is not said under the form's fields. */
  async function tellRefusal(failure: ReadFailure, email: string | null, told?: () => void) {
    if (failure.fields) return showRefusal(failure)
    // Object() turns a missing error into {}, so message is undefined and nothing throws.
    const { message } = Object(failure.body.error)
    if (message === 'auth.invalid') return replace('register', { params: { email } })
    // The message may be the key of a text that is not loaded yet. A failed load is ignored,
    // because the dialog has to appear either way.
    if (!exists(message)) await loadAllTexts().catch(() => {})
    errorDialog(...entranceRefusal(failure), t('common.ok'), told)
  }

  return {
    isBusy,
    isMemberMissing,
    whileBusy,
    enter,
    tellRefusal,
    request: (kind: 'phone' | 'email', form: Credentials) => whileBusy(() => request(kind, form)),
    tryAgain: () => whileBusy(loadMember),
  }
}
