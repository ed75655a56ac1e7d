import { $http } from '@/api/client'
import { accepted, expiring } from '@/api/answer'
import type { ReadFailure } from '@/api/failure'
import { useAction } from '@/helpers/action'
import { SECONDS_BETWEEN_CODES, useCountdown } from '@/helpers/countdown'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { useEntrance } from '@/helpers/entrance'
import { useForm } from '@/helpers/form'
import { showRefusal } from '@/helpers/refusal'
import { useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import { store } from '@/store'

/** What the sign-in found out before it led here. */
export interface Known {
  email?: string
  phone_code?: string
  phone?: string
  temp_token?: string
}

export function useRegistration({ email, phone_code, phone, temp_token }: Known) {
  const { form, errors, sending, send } = useForm(() => ({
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
  }))
  const { busy: isAsking, act } = useAction()
  const { seconds, start } = useCountdown()
  const { isMemberMissing, enter, loadMember } = useEntrance(() => replace('dashboard'))
  const latest = useLatest()

  async function getCode() {
    const answer = await act(
      () => accepted($http.post<{ success?: boolean }>('register/code', { email: form.email })),
      refuseCode,
    )
    if (answer) start(SECONDS_BETWEEN_CODES)
  }

  /** The service words this refusal itself. */
  function refuseCode(failure: ReadFailure) {
    const { title, message } = Object(failure.body.error)
    if (message) errorDialog(t(title ?? 'swal.title.oops'), message, t('common.ok'))
    else if (failure.fields) errors.value = failure.fields
    else tellReason(failure)
  }

  async function register() {
    const referral = store.referral_id ? { referral_id: store.referral_id } : {}
    const asked = $http.post<{ success?: boolean; token?: string }>('register', { ...form, ...referral })
    const { token } = await latest(accepted(expiring(asked)))
    await enter(token)
  }

  return {
    form,
    errors,
    sending,
    submit: () => send(register, showRefusal),
    isAsking,
    seconds,
    getCode,
    isMemberMissing,
    loadMember,
  }
}
