import { phonePlugin } from './bridge'

export interface SocialSignInPlugin {
  facebook(options: { permissions: string[] }): Promise<{ status: string; accessToken?: string }>
  google(): Promise<{ accessToken: string }>
  /** Scope 0 asks for the full name, 1 for the e-mail address. */
  apple(options: { requestedScopes: number[] }): Promise<{ authorizationCode: string; identityToken: string }>
  disconnectGoogle(): Promise<void>
}

export const SocialSignIn = phonePlugin<SocialSignInPlugin>('SocialSignIn')
