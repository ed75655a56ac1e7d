import { Capacitor } from '@capacitor/core'
import type { AppPlugin } from '@capacitor/app'
import { ref } from 'vue'
import { isPhone, phonePlugin } from './bridge'

export type Platform = 'android' | 'ios' | 'huawei'

function findPlatform(): Platform {
  if (/huawei/i.test(navigator.userAgent || navigator.vendor)) return 'huawei'
  const id = isPhone ? Capacitor.getPlatform() : new URLSearchParams(location.search).get('platform')
  return id === 'ios' || id === 'huawei' ? id : 'android'
}

export const $platform = findPlatform()

const App = phonePlugin<AppPlugin>('App')

/** The app's version: "1.0.0" until the phone has reported the installed one. */
export const $version = ref('1.0.0')

/** The app's name on this phone. */
export const $appName = ref('Lumora')

let asked: Promise<string> | undefined

/** The version that the phone reports; asked once, and again only after a failure. */
export function installedVersion(): Promise<string> {
  asked ??= App.getInfo().then(
    (info) => {
      $appName.value = info.name
      return ($version.value = info.version)
    },
    (failure: unknown) => {
      asked = undefined
      throw failure
    },
  )
  return asked
}

/** iOS lets no app close itself. */
export const exitApp = () => App.exitApp().catch(() => {})

/** The phone's back button. */
export const onBackButton = (run: () => void) => App.addListener('backButton', run)
/** The app goes to the background. Gives what ends it. */
export function onPause(run: () => void) {
  const listening = App.addListener('pause', run)
  return () =>
    void listening.then(
      (listener) => listener.remove(),
      () => {},
    )
}
/** The app comes back to the foreground. */
export const onResume = (run: () => void) => App.addListener('resume', run)
/** An address opened the app: a web link or one of the app's own scheme. */
export const onOpenedAddress = (run: (address: string) => void) =>
  App.addListener('appUrlOpen', ({ url }) => run(url))
/** The address that started the app, if one did. */
export const launchAddress = async () => (await App.getLaunchUrl())?.url
