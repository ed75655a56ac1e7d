/* What the phone does, done by a browser: every plugin's browser version. Never loaded on a phone. */
import { WebPlugin } from '@capacitor/core'
import { settings } from '@/settings'
import { InsideBrowser, Media } from './desk-inside'
import { Contacts, Geolocation, MapDrags } from './desk-position'
import { $platform } from './device'
import './finger'
import type { PingTarget } from './ping'
import type { PushPayload } from './push'
import type { Shortcut } from './shortcuts'
import { phone } from './stand-in'

/**
 * Read once, from the part of the address before the "#". The router moves only in the part after
 * it, so these wishes hold while the page lives.
 */
const wish = new URLSearchParams(location.search)

class App extends WebPlugin {
  async getInfo() {
    return {
      version: wish.get('version') || __PACKAGE_VERSION__,
      name: 'Lumora',
      id: settings.appId,
      build: '1',
    }
  }
  /**
   * Undefined means that no link started the app.
   */
  async getLaunchUrl() {
    return undefined
  }
  async exitApp() {
    phone.exited = true
  }
  /**
   * `notifyListeners` is protected, so this lets outside code send events. With `waitsForTheApp`
   * an event that nobody listens for yet is kept until the first listener comes.
   */
  tell(event: string, data?: unknown, waitsForTheApp = false) {
    this.notifyListeners(event, data, waitsForTheApp)
  }
}

class Ping extends WebPlugin {
  async ping({ targets }: { targets: PingTarget[] }) {
    // Pings go to a bare host, so a port is cut off before comparing: "localhost:8080" silences
    // "localhost". Without a network every target times out.
    const silent = phone.unreachable.map((host) => host.replace(/:\d+$/, ''))
    const isSilent = (host: string) => !navigator.onLine || silent.includes(host)
    return {
      results: targets.map(({ query }) => ({
        response: { status: isSilent(query) ? 'timeout' : 'success' },
      })),
    }
  }
}

class Shortcuts extends WebPlugin {
  async isSupported() {
    return { supported: true }
  }
  async set({ shortcuts }: { shortcuts: Shortcut[] }) {
    phone.shortcuts = shortcuts
  }
  /**
   * A plain start from the launcher, as if no shortcut had been pressed.
   */
  async launchIntent() {
    return {
      intent: { action: 'android.intent.action.MAIN', categories: ['android.intent.category.LAUNCHER'] },
    }
  }
  /**
   * The platforms differ in event and form: iOS gets the bare key as `type`, the others an action
   * made of the app's id, a dot and the key. Both are kept until the app listens.
   */
  press(key: string) {
    if ($platform === 'ios') this.notifyListeners('quickAction', { type: key }, true)
    else this.notifyListeners('intent', { action: `${settings.appId}.${key}` }, true)
  }
}

class Clipboard extends WebPlugin {
  /** What the app copied; another text in `phone.clipboard` was put there to play with. */
  private own = ''

  /**
   * As long as `phone.clipboard` equals the last text written here, the desk's clipboard is asked,
   * since something may have been copied elsewhere since. A differing text was put there by hand
   * and wins.
   */
  async read() {
    const isPlayed = phone.clipboard !== this.own
    return { type: 'text/plain', value: isPlayed ? phone.clipboard : await this.readDesk() }
  }
  async write({ string = '' }: { string?: string }) {
    // Both are set together, or the app's own copy would pass for a text put there to play with.
    phone.clipboard = this.own = string
    // The desk's own clipboard too, where the browser allows it.
    await navigator.clipboard?.writeText(string).catch(() => {})
  }
  /**
   * Falls back to `phone.clipboard` when reading isn't allowed or the browser doesn't know this
   * permission's name. The `await` in the inner return matters: without it a refused read would
   * escape the `catch`.
   */
  private async readDesk() {
    try {
      const { state } = await navigator.permissions.query({ name: 'clipboard-read' as PermissionName })
      // Only a tap may make the browser ask.
      if (state === 'granted' || navigator.userActivation.isActive)
        return await navigator.clipboard.readText()
    } catch {
      // Not allowed.
    }
    return phone.clipboard
  }
}

class ClipboardPatterns extends WebPlugin {
  /**
   * Any http or https link yields all three patterns, other text none. `plugins` is defined
   * further down, which works because it is looked up only when this is called.
   */
  async detect() {
    const { value } = await plugins.Clipboard.read()
    return { patterns: /https?:\/\//.test(value) ? ['ProbableWebURL', 'Link', 'FlightNumber'] : [] }
  }
}

class AppLauncher extends WebPlugin {
  async openUrl({ url }: { url: string }) {
    // Noted before the window opens, so the record stands even if the browser blocks it. `Browser`
    // and `PhoneSettings` write to the same list.
    phone.opened.push(url)
    window.open(url, '_blank', 'noopener')
    return { completed: true }
  }
}

class Browser extends WebPlugin {
  async open({ url }: { url: string }) {
    phone.opened.push(url)
    window.open(url, '_blank', 'noopener')
  }
}

class Share extends WebPlugin {
  async share(what: { dialogTitle?: string; text?: string; url?: string }) {
    phone.shared.push(what)
    return {}
  }
}

/**
 * A scan and its answer may come in either order: `waiting` holds a scan without an answer, `next`
 * an answer without a scan. Never are both set.
 */
class Scanner extends WebPlugin {
  private waiting: ((text?: string) => void) | undefined
  private next: string | undefined

  async scan() {
    // A scan still open ends without a text, so its caller doesn't wait for ever.
    this.waiting?.()
    // Compared with undefined, so that an empty text counts as an answer too.
    if (this.next !== undefined) {
      const text = this.next
      this.next = undefined
      return { text }
    }
    return { text: await new Promise<string | undefined>((resolve) => (this.waiting = resolve)) }
  }
  /**
   * Without a scan waiting, a second answer replaces the first.
   */
  answer(text: string) {
    if (this.waiting) this.waiting(text)
    else this.next = text
    // Otherwise the next answer would go to a promise that is already settled, and be lost.
    this.waiting = undefined
  }
}

class Camera extends WebPlugin {
  async requestPermissions() {
    return { camera: 'granted' }
  }
  /** A picture file stands for the photo. */
  async takePhoto() {
    return { saved: false, webPath: URL.createObjectURL(await chooseFile()) }
  }
  /**
   * The same file chooser as for a photo, so the list has one picture, and cancelling rejects here
   * too.
   */
  async chooseFromGallery() {
    return { results: [await this.takePhoto()] }
  }
}

/**
 * The input is never put into the page; clicking it is enough. Browsers open the chooser only
 * shortly after a tap.
 */
function chooseFile(): Promise<File> {
  return new Promise((resolve, reject) => {
    const chooser = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*' })
    chooser.onchange = () =>
      chooser.files?.[0] ? resolve(chooser.files[0]) : reject(new Error('no picture'))
    // Closing the chooser fires no change event, so without this the caller would wait for ever.
    chooser.oncancel = () => reject(new Error('cancelled'))
    chooser.click()
  })
}

/**
 * `phone.cancelsSignIn` makes each of the three sign-ins fail in its own way: Facebook resolves
 * with another status and no token, Google and Apple reject.
 */
class SocialSignIn extends WebPlugin {
  async facebook() {
    // The one that tells by its answer that the member said no.
    if (phone.cancelsSignIn) return { status: 'unknown' }
    return { status: 'connected', accessToken: 'facebook-from-a-desk' }
  }
  async google() {
    this.ask()
    return { accessToken: 'google-from-a-desk' }
  }
  async apple() {
    this.ask()
    return { authorizationCode: 'apple-from-a-desk', identityToken: 'apple-from-a-desk' }
  }
  async disconnectGoogle() {
    phone.googleDisconnected = true
  }
  /**
   * Called inside async methods, so the throw reaches the app as a rejected promise.
   */
  private ask() {
    if (phone.cancelsSignIn) throw new Error('cancelled')
  }
}

class InstallReferrer extends WebPlugin {
  async get() {
    return phone.referrer
  }
}

class FirebaseMessaging extends WebPlugin {
  async requestPermissions() {
    // "?notifications=denied" in the address plays a member who refuses; any other value grants.
    return { receive: wish.get('notifications') === 'denied' ? 'denied' : 'granted' }
  }
  async getToken() {
    return { token: 'firebase-from-a-desk' }
  }
  async deleteToken() {}
  receive(data: PushPayload) {
    this.notifyListeners('notificationReceived', { notification: { data } }, true)
  }
}

class HuaweiPush extends WebPlugin {
  async init() {}
  async getToken() {
    return { token: 'huawei-from-a-desk' }
  }
  /**
   * Title and body stand on their own and the rest becomes one JSON string: a payload with title,
   * body and url "/a" arrives with `data` as {"url":"/a"}.
   */
  receive({ title, body, ...data }: PushPayload) {
    this.notifyListeners('message', { title, body, data: JSON.stringify(data) }, true)
  }
}

class AliyunPush extends WebPlugin {
  async init() {}
  async getDeviceId() {
    return { deviceId: 'aliyun-from-a-desk' }
  }
  /**
   * Plays the tap on a notification, not its arrival; the extras go along as an object, unlike
   * Huawei's string.
   */
  tap(extras: PushPayload) {
    this.notifyListeners('push', { eventType: 'openNotification', extras }, true)
  }
}

class LocalNotifications extends WebPlugin {
  async createChannel() {}
  async schedule({
    notifications,
  }: {
    notifications: { title: string; body: string; extra: { url: unknown } }[]
  }) {
    // Lifts `url` out of `extra`, so each record is flat. The answer lists no notifications,
    // whatever was scheduled.
    phone.notified.push(...notifications.map(({ title, body, extra }) => ({ title, body, url: extra.url })))
    return { notifications: [] }
  }
}

class PhoneSettings extends WebPlugin {
  async openNotifications() {
    phone.opened.push('settings:notifications')
  }
}

/**
 * One instance of each, made when the module loads, so state such as a waiting scan is shared by
 * all callers. The keys are the only names that `phonePlugin` accepts: a new plugin needs its row
 * here first.
 */
export const plugins = {
  App: new App(),
  Ping: new Ping(),
  Shortcuts: new Shortcuts(),
  Clipboard: new Clipboard(),
  ClipboardPatterns: new ClipboardPatterns(),
  AppLauncher: new AppLauncher(),
  Browser: new Browser(),
  Share: new Share(),
  Scanner: new Scanner(),
  Camera: new Camera(),
  SocialSignIn: new SocialSignIn(),
  InstallReferrer: new InstallReferrer(),
  FirebaseMessaging: new FirebaseMessaging(),
  HuaweiPush: new HuaweiPush(),
  AliyunPush: new AliyunPush(),
  LocalNotifications: new LocalNotifications(),
  PhoneSettings: new PhoneSettings(),
  Geolocation: new Geolocation(),
  Contacts: new Contacts(),
  MapDrags: new MapDrags(),
  InsideBrowser: new InsideBrowser(),
  Media: new Media(),
}
/**
 * The bridge imports only this type, which leaves no import behind at run time.
 */
export type BrowserPlugins = typeof plugins

// Hiding the tab stands for sending the app to the background. Only changes count: a page that
// opens hidden isn't paused by this.
document.addEventListener('visibilitychange', () => (document.hidden ? phone.pause() : phone.resume()))
