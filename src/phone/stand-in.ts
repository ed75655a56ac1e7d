/*
 * `window.phone` plays the phone's part in a browser. It is there with the first script; what it drives, the
 * plugins' browser versions, comes a moment later and never on a phone.
 */
import type { Pin, Place } from '@/records/address-place'
import { isPhone } from './bridge'
import type { BrowserPlugins } from './browser'
import { $platform } from './device'
import type { PushPayload } from './push'
import type { Referrer } from './referrer'
import type { Shortcut } from './shortcuts'

const browser = isPhone ? undefined : import('./browser')
const use = (run: (plugins: BrowserPlugins) => void) => void browser?.then(({ plugins }) => run(plugins))

export const phone = {
  resume: () => use(({ App }) => App.tell('resume')),
  pause: () => use(({ App }) => App.tell('pause')),
  /** A page inside the app takes the back button for itself. */
  back: () =>
    use(({ App, InsideBrowser }) =>
      phone.inside ? InsideBrowser.close() : App.tell('backButton', { canGoBack: true }),
    ),
  /** A web link or an address of the app's own scheme opens the app. */
  openLink: (url: string) => use(({ App }) => App.tell('appUrlOpen', { url }, true)),
  /** Presses a home-screen shortcut. */
  shortcut: (key: string) => use(({ Shortcuts }) => Shortcuts.press(key)),
  /** The running scan, or else the next one, reads this text. */
  scan: (text: string) => use(({ Scanner }) => Scanner.answer(text)),
  /** The member taps a notification. */
  push: (payload: PushPayload) => use(({ AliyunPush }) => AliyunPush.tap(payload)),
  /** A message arrives while the app is open. */
  message: (payload: PushPayload) =>
    use(({ FirebaseMessaging, HuaweiPush }) =>
      ($platform === 'huawei' ? HuaweiPush : FirebaseMessaging).receive(payload),
    ),
  clipboard: '',
  /** Hosts that time out. */
  unreachable: [] as string[],
  /** Latitude and longitude, or a promise of them; null: refused; "off": no position service. */
  position: '3.1579,101.7116' as string | null | Promise<string | null>,
  /** The next contact that is picked; null: none. */
  contact: { name: 'Aisyah', phone: '012-345 6789' } as { name?: string; phone?: string } | null,
  /** What the place search knows, and the map; each comes with the first question. */
  places: undefined as Place[] | undefined,
  pins: undefined as Pin[] | undefined,
  /** Drags the map until this position lies under the pin. */
  dragMap: (position: string) => use(({ MapDrags }) => MapDrags.drag(position)),

  /** The address on show inside the app; empty while none is open, or it's hidden. */
  inside: '',
  /** The page inside the app. */
  page: {
    /** It loads this address. */
    goes: (address: string) => use(({ InsideBrowser }) => InsideBrowser.goes(address)),
    /** A script in it posts this. */
    says: (message: unknown) => use(({ InsideBrowser }) => InsideBrowser.says(message)),
    /** The member closes it. */
    closes: () => use(({ InsideBrowser }) => InsideBrowser.close()),
    /** What has run in it so far: pieces of script, and addresses of script files. */
    ran: [] as string[],
  },
  /** The pictures saved in the photo album; null: none can be saved. */
  album: [] as string[] | null,

  /** The link through which the app was installed. */
  referrer: {} as Referrer,
  /** The member calls off what Facebook, Google or Apple ask. */
  cancelsSignIn: false,

  /** What the app asked of the phone. */
  shortcuts: [] as Shortcut[],
  opened: [] as string[],
  /** Notifications of the app's own. */
  notified: [] as { title: string; body: string; url: unknown }[],
  shared: [] as unknown[],
  exited: false,
  googleDisconnected: false,
}

declare global {
  interface Window {
    phone?: typeof phone
  }
}
if (!isPhone) window.phone = phone
