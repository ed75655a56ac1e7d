import dayjs from 'dayjs'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { lazyTrans, t } from '@/i18n'
import { afterSplash, hasScreen, open, router } from '@/navigation'
import {
  askToNotify,
  forgetPushToken,
  notify,
  onMessage,
  onNotificationTapped,
  openNotificationSettings,
  pushAddress,
  type HuaweiMessage,
  type PushPayload,
} from '@/phone/push'
import { session } from '@/session'
import { store } from '@/store'
import { errorDialog, lookDialog, withdrawDialogs } from './dialogs'
import { openBrowser, openFromOutside, openOnTop, readAddress } from './links'
import { hasOpenSheet } from './sheets'
import { beginHere, isUnfinished } from './unfinished'

const isScreen = (redirect: string) => redirect.startsWith('/') && hasScreen(redirect)

/** Follows a message into the app. Tells whether it named a place there. */
export async function checkNotification({ redirect, url }: PushPayload): Promise<boolean> {
  if (typeof redirect !== 'string' || !redirect) return false
  await afterSplash()
  if (!session.token) return true
  if (redirect === 'MobileLoginRequest') await openSignInRequest(url)
  else if (isScreen(redirect)) await openFromOutside(redirect)
  return true
}

/** Another device asks to be let in: its token is the address' second part. */
async function openSignInRequest(url: unknown) {
  try {
    // Older web views take the host of an app's own address for a part of its path.
    const token = decodeURIComponent(readAddress(String(url))!.href.split(/[/?#]/)[4]!)
    const { hash } = await holding($http.get<{ hash: string }>(path`auth/mobile/${token}/approve`), 'hash')
    await openOnTop(() => open('qrlogin', { params: { token, hash, type: 'mobile' } }))
  } catch {
    errorDialog(t('swal.title.oops'), t('auth.mobile.fail'), t('common.confirm'))
  }
}

/** What a tap on a notification leads to. */
export async function handlePushPayload(payload: PushPayload) {
  if (await checkNotification(payload)) return
  if (typeof payload.url !== 'string') return
  await afterSplash()
  await openBrowser(payload.url)
}

export const localNotification = (message: HuaweiMessage, url: unknown) => notify(message, url)

async function follow(payload: PushPayload, shown?: HuaweiMessage) {
  if (!shown) return handlePushPayload(payload)
  if (!(await checkNotification(payload))) await localNotification(shown, payload.url)
}

/** Whether it would take the member to another screen, or out of the app. */
function leadsAway({ redirect, url }: PushPayload, shown?: HuaweiMessage) {
  if (typeof redirect !== 'string' || !redirect) return !shown && typeof url === 'string'
  if (redirect === 'MobileLoginRequest') return true
  if (!isScreen(redirect)) return false
  // The screen that is open is only renewed, as a conversation is by its answer; its sheets would close.
  return router.resolve(redirect).path !== router.currentRoute.value.path || hasOpenSheet()
}

/** Nobody has tapped it: whoever is filling in a form, or paying, is asked first. */
async function receive(payload: PushPayload, shown?: HuaweiMessage) {
  if (!session.token || !isUnfinished() || !leadsAway(payload, shown)) return follow(payload, shown)
  const text = lazyTrans('您有一条新消息。', 'A new message has come in for you.')
  // One question is enough, however many come.
  withdrawDialogs(text)
  lookDialog(t('swal.title.system_reminder'), text, () => follow(payload, shown).catch(() => {}))
}

/** For the whole run. */
export function listenForPush() {
  onNotificationTapped((payload) => void handlePushPayload(payload).catch(() => {}))
  onMessage((payload, shown) => void receive(payload, shown).catch(() => {}))
  addEventListener('input', beginHere, true)
}

const SNOOZE_DAYS = 3
const snooze = () => localStorage.setItem('allowNotification', dayjs().add(SNOOZE_DAYS, 'day').toISOString())

/** Asks whether the service may notify, and then either registers the phone or, if it may not, reminds. */
export async function getNotificationPermission(register: boolean) {
  if (await askToNotify()) return register ? registerPhone() : undefined
  if (register) return snooze()
  const snoozed = localStorage.getItem('allowNotification')
  if (snoozed && dayjs(snoozed).isAfter(dayjs())) return
  localStorage.removeItem('allowNotification')
  errorDialog(
    t('swal.title.alert'),
    t('swal.text.allow_notification'),
    t('common.ok'),
    () => {
      localStorage.setItem('openNotificationId', 'true')
      openNotificationSettings().catch(() => {})
    },
    t('common.cancel'),
    snooze,
  )
}

async function registerPhone() {
  const address = await pushAddress(store.countryCode === 'CN')
  if (address.gcm_token) await $http.post('app/token/gcm', address, { isRepeatable: true })
}

/** The service no longer reaches this phone by its token. */
export async function renewPushToken() {
  // An old token that stays does no harm; a phone that isn't registered hears nothing.
  await forgetPushToken().catch(() => {})
  await getNotificationPermission(true)
}
