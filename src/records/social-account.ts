/** The member's accounts elsewhere: a field for each provider, empty while none is bound. */
export type SocialAccounts = Record<string, unknown>

export interface SocialAccount {
  /** As the service's paths name it. */
  provider: string
  name: string
  icon: string
  isBound: boolean
}

interface Here {
  countryCode: string | null
  isIos: boolean
}

const icons: Record<string, string> = {
  facebook: 'fab fa-facebook-f',
  google: 'fab fa-google',
  apple: 'fab fa-apple',
  wechat: 'fab fa-weixin',
  paypal: 'fab fa-paypal',
  messenger: 'fab fa-facebook-messenger',
  whatsapp: 'fab fa-whatsapp',
}

const unknownInChina = ['facebook', 'google', 'paypal', 'messenger', 'whatsapp']

/** In the order of the answer. */
export const socialAccounts = (answer: SocialAccounts, { countryCode }: Here): SocialAccount[] =>
  Object.entries(answer)
    .map(([field, id]) => {
      const provider = field.split('_')[0]!
      return {
        provider,
        name: provider.charAt(0).toUpperCase() + provider.slice(1),
        icon: icons[provider] ?? 'fas fa-link',
        isBound: Boolean(id),
      }
    })
    .filter(({ provider }) => countryCode !== 'CN' || !unknownInChina.includes(provider))

/** What the member can do with it from here. */
export function socialAction(
  { provider, isBound }: SocialAccount,
  { countryCode, isIos }: Here,
): 'connect' | 'revoke' | undefined {
  const isApple = provider === 'apple'
  if (!isApple && countryCode !== 'MY') return undefined
  if (isBound) return 'revoke'
  return (isApple ? isIos : ['facebook', 'google'].includes(provider)) ? 'connect' : undefined
}
