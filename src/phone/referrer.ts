import { phonePlugin } from './bridge'

/** What the link to the market carried, through which the app was installed. */
export interface Referrer {
  utm_source?: string
  utm_medium?: string
  utm_campaign?: string
}

export interface InstallReferrerPlugin {
  /** Android only. */
  get(): Promise<Referrer>
}

export const InstallReferrer = phonePlugin<InstallReferrerPlugin>('InstallReferrer')
