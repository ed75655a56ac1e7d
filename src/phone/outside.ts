import type { AppLauncherPlugin } from '@capacitor/app-launcher'
import type { BrowserPlugin } from '@capacitor/browser'
import type { SharePlugin } from '@capacitor/share'
import { settings } from '@/settings'
import { phonePlugin } from './bridge'
import { refused } from './refused'

const AppLauncher = phonePlugin<AppLauncherPlugin>('AppLauncher')
const Browser = phonePlugin<BrowserPlugin>('Browser')
const Share = phonePlugin<SharePlugin>('Share')

const ownDomains = [new URL(settings.webUrl).hostname.replace(/^www\./, ''), settings.shortLinkDomain]

/** Addresses of the service's own sites: a phone that is asked to open one hands it back to this app. */
const isOwn = ({ protocol, hostname }: URL) =>
  /^https?:$/.test(protocol) &&
  ownDomains.some((domain) => hostname === domain || hostname.endsWith(`.${domain}`))

/** Hands an address to the app registered for it, and one of our own to the browser. */
export async function openOutside(url: string): Promise<void> {
  const address = new URL(url)
  if (refused.test(address.protocol)) throw new Error(`Refused to open ${url}`)
  if (isOwn(address)) await Browser.open({ url })
  else await AppLauncher.openUrl({ url })
}

/** The phone's share sheet. */
export const share = (what: { dialogTitle: string; text?: string; url?: string }) => Share.share(what)
