/*
 * Signs in through Facebook, Google or Apple. The provider gives a proof, which is posted with the
 * store's referral id, if there is one, and the token in the answer goes to the shared enter.
 */
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { tellFailure } from '@/helpers/dialogs'
import { askApple, askFacebook, askGoogle, tellSocialRefusal, type Provider } from '@/helpers/social'
import { useLatest } from '@/helpers/while-here'
import { store } from '@/store'
import type { SignIn } from './sign-in'

const ask: Record<Provider, () => Promise<object | undefined>> = {
  facebook: askFacebook,
  google: askGoogle,
  // Only the authorization code is passed on, under the name code.
  apple: async () => ({ code: (await askApple()).authorizationCode }),
}

export function useSocialSignIn({ whileBusy, enter }: SignIn) {
  const latest = useLatest()

  async function signInWith(provider: Provider) {
    // A rejection counts like an empty proof: nothing is sent or told, and whileBusy releases the
    // form.
    const proof = await latest(ask[provider]()).catch(() => undefined)
    if (!proof) return
    const referral = store.referral_id ? { referral_id: store.referral_id } : {}
    let answer: { token?: string } | null
    try {
      answer = await latest($http.post(path`login/${provider}`, { ...proof, ...referral }))
    } catch (cause) {
      return tellFailure(cause, (failure) => tellSocialRefusal(failure, provider))
    }
    // Outside the try, so a failure in enter is not told as the provider's refusal.
    await enter(answer?.token)
  }
  return (provider: Provider) => whileBusy(() => signInWith(provider))
}
