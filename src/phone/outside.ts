import type { AppLauncherPlugin } from '@capacitor/app-launcher'
import type { SharePlugin } from '@capacitor/share'
import { phonePlugin } from './bridge'
import { refused } from './refused'

const AppLauncher = phonePlugin<AppLauncherPlugin>('AppLauncher')
const Share = phonePlugin<SharePlugin>('Share')

/** Hands an address to the system browser, or to the app registered for its scheme. */
export const openOutside = async (url: string) => {
  if (refused.test(new URL(url).protocol)) throw new Error(`Refused to open ${url}`)
  return AppLauncher.openUrl({ url })
}

/** The phone's share sheet. */
export const share = (what: { dialogTitle: string; text?: string; url: string }) => Share.share(what)
