import type { FirebaseMessagingPlugin } from '@capacitor-firebase/messaging'
import type { LocalNotificationsPlugin } from '@capacitor/local-notifications'
import type { PluginListenerHandle } from '@capacitor/core'
import { phonePlugin } from './bridge'
import { $platform } from './device'

/** What a message from the service carries: where it leads, and perhaps more. */
export type PushPayload = Record<string, unknown>

/** Huawei's own messages, which only its phones have. */
export interface HuaweiPushPlugin {
  init(): Promise<void>
  getToken(): Promise<{ token?: string }>
  /** It came while the app is open: `data` is the payload's JSON text. */
  addListener(event: 'message', run: (message: HuaweiMessage) => void): Promise<PluginListenerHandle>
  addListener(event: 'opened', run: (event: { extras?: PushPayload }) => void): Promise<PluginListenerHandle>
}

export interface HuaweiMessage {
  title?: string
  body?: string
  data?: string
}

/** The messages that reach phones in mainland China. */
export interface AliyunPushPlugin {
  init(): Promise<void>
  getDeviceId(): Promise<{ deviceId?: string }>
  addListener(
    event: 'push',
    run: (event: { eventType?: string; extras?: PushPayload }) => void,
  ): Promise<PluginListenerHandle>
}

export interface PhoneSettingsPlugin {
  /** The app's page in the phone's notification settings. */
  openNotifications(): Promise<void>
}

const Firebase = phonePlugin<FirebaseMessagingPlugin>('FirebaseMessaging')
const Huawei = phonePlugin<HuaweiPushPlugin>('HuaweiPush')
const Aliyun = phonePlugin<AliyunPushPlugin>('AliyunPush')
const Notifications = phonePlugin<LocalNotificationsPlugin>('LocalNotifications')
const PhoneSettings = phonePlugin<PhoneSettingsPlugin>('PhoneSettings')

const isHuawei = $platform === 'huawei'

const payloadOf = ({ notification }: { notification: { data?: unknown } }) =>
  (notification.data ?? {}) as PushPayload

/** Each service is set up by itself: one that fails, or never answers, keeps no other from being heard. */
const setUp = (asked: Promise<unknown>) => void asked.catch(() => {})

/** The member tapped a notification, whichever service brought it. */
export function onNotificationTapped(run: (payload: PushPayload) => void) {
  const runOpened = ({ eventType, extras }: { eventType?: string; extras?: PushPayload }) => {
    if (eventType === 'openNotification') run(extras ?? {})
  }
  setUp(Aliyun.addListener('push', runOpened))
  setUp(Aliyun.init())
  if (isHuawei) setUp(Huawei.addListener('opened', ({ extras }) => run(extras ?? {})))
  else setUp(Firebase.addListener('notificationActionPerformed', (event) => run(payloadOf(event))))
}

/** A message came while the app is open. Only Huawei's are left to the app to be shown. */
export function onMessage(run: (payload: PushPayload, shown?: HuaweiMessage) => void) {
  if (!isHuawei) return setUp(Firebase.addListener('notificationReceived', (event) => run(payloadOf(event))))
  const runMessage = (message: HuaweiMessage) => {
    const payload = readPayload(message.data)
    if (payload) run(payload, message)
  }
  setUp(Huawei.addListener('message', runMessage))
  setUp(Huawei.init())
}

function readPayload(text = '{}') {
  try {
    return JSON.parse(text) as PushPayload | null
  } catch {
    return null
  }
}

export const askToNotify = async () => (await Firebase.requestPermissions()).receive === 'granted'

/** What the service reaches this phone by. */
export async function pushAddress(isInChina: boolean) {
  if (isHuawei) {
    await Huawei.init()
    return { gcm_token: (await Huawei.getToken()).token, platform: 'huawei' }
  }
  if (isInChina) return { gcm_token: (await Aliyun.getDeviceId()).deviceId, platform: `aliyun-${$platform}` }
  return { gcm_token: (await Firebase.getToken()).token, platform: $platform }
}

export const forgetPushToken = () => Firebase.deleteToken()

export const openNotificationSettings = () => PhoneSettings.openNotifications()

const channelId = 'lumora'
let lastId = 0

/** Shows a notification of the app's own. */
export async function notify({ title = '', body = '' }: HuaweiMessage, url: unknown) {
  if ($platform !== 'ios') await Notifications.createChannel({ id: channelId, name: 'Lumora' })
  await Notifications.schedule({ notifications: [{ id: ++lastId, title, body, channelId, extra: { url } }] })
}
