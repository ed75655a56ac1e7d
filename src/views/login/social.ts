import { $http } from '@/api/client'
import { path } from '@/api/path'
import type { ReadFailure } from '@/api/failure'
import { errorDialog, refusalText, tellFailure } from '@/helpers/dialogs'
import { useLatest } from '@/helpers/while-here'
import { exists, t } from '@/i18n'
import { SocialSignIn } from '@/phone/social'
import { store } from '@/store'
import type { SignIn } from './sign-in'

const names = { facebook: 'Facebook', google: 'Google', apple: 'Apple' }
export type Provider = keyof typeof names

/** What proves to the service who the member is there; nothing when the member said no. */
const ask: Record<Provider, () => Promise<object | undefined>> = {
  async facebook() {
    const permissions = ['public_profile', 'email', 'user_friends']
    const { status, accessToken } = await SocialSignIn.facebook({ permissions })
    return status === 'connected' ? { access_token: accessToken } : undefined
  },
  google: async () => ({ access_token: (await SocialSignIn.google()).accessToken }),
  apple: async () => ({ code: (await SocialSignIn.apple({ requestedScopes: [0, 1] })).authorizationCode }),
}

export function useSocialSignIn({ whileBusy, enter }: SignIn) {
  const latest = useLatest()

  async function signInWith(provider: Provider) {
    const proof = await latest(ask[provider]()).catch(() => undefined)
    if (!proof) return
    const referral = store.referral_id ? { referral_id: store.referral_id } : {}
    let answer: { token?: string } | null
    try {
      answer = await latest($http.post(path`login/${provider}`, { ...proof, ...referral }))
    } catch (cause) {
      return tellFailure(cause, ({ code }) => tellRefusal(code, names[provider]))
    }
    await enter(answer?.token)
  }
  return (provider: Provider) => whileBusy(() => signInWith(provider))
}

function tellRefusal(code: ReadFailure['code'], name: string) {
  const key = `auth.failed_type.${code}`
  errorDialog(t('swal.title.oops'), exists(key) ? t(key, { name }) : refusalText(), t('common.confirm'))
}
