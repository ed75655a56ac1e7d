import type { ReadFailure } from '@/api/failure'
import { exists, t } from '@/i18n'
import { SocialSignIn } from '@/phone/social'
import { errorDialog, refusalText } from './dialogs'

export const providers = { facebook: 'Facebook', google: 'Google', apple: 'Apple' }
export type Provider = keyof typeof providers

/** What proves to the service who the member is there; nothing when the member said no. */
export async function askFacebook() {
  const permissions = ['public_profile', 'email', 'user_friends']
  const { status, accessToken } = await SocialSignIn.facebook({ permissions })
  return status === 'connected' ? { access_token: accessToken } : undefined
}
export const askGoogle = async () => ({ access_token: (await SocialSignIn.google()).accessToken })
export const askApple = () => SocialSignIn.apple({ requestedScopes: [0, 1] })

/** Why an account of a provider's is not taken. */
export function tellSocialRefusal({ code }: ReadFailure, provider: Provider) {
  const key = `auth.failed_type.${code}`
  const text = exists(key) ? t(key, { name: providers[provider] }) : refusalText()
  errorDialog(t('swal.title.oops'), text, t('common.confirm'))
}
