import { $http } from '@/api/client'
import { getMemberData, useMemberLanguage } from '@/helpers/member'
import { onBack } from '@/helpers/back'
import { checkIsCashbackLink } from '@/helpers/clipboard'
import { getNotificationPermission, handlePushPayload, listenForPush } from '@/helpers/push'
import { checkLink, openFromOutside, openOnTop, readAddress } from '@/helpers/links'
import { afterSplash, open, place, router } from '@/navigation'
import { clipboardPatterns } from '@/phone/clipboard'
import {
  $platform,
  installedVersion,
  launchAddress,
  onBackButton,
  onOpenedAddress,
  onResume,
} from '@/phone/device'
import { openOutside } from '@/phone/outside'
import type { PushPayload } from '@/phone/push'
import { Shortcuts, type Intent } from '@/phone/shortcuts'
import { session } from '@/session'
import { settings } from '@/settings'
import { store } from '@/store'

/** The app's shortcuts on the phone's home screen. Each id is the name of the screen that it opens. */
const shortcuts = [
  { id: 'create-parcel', en: 'Add Parcel', zh: '添加包裹', android: 'addparcel', ios: 'shippingbox' },
  { id: 'parcels', en: 'Submit Shipment', zh: '提交运单', android: 'submit', ios: 'paperplane' },
  { id: 'shipments', en: 'View Shipment', zh: '查看运单', android: 'view', ios: 'magnifyingglass' },
  { id: 'wallet-topup', en: 'Topup Wallet', zh: '充值钱包', android: 'topup', ios: 'creditcard' },
]

/** One thing to do at the start: whatever happens to it, the others go on. */
const step = (run: () => unknown) =>
  Promise.resolve()
    .then(run)
    .catch(() => {})

declare global {
  interface Window {
    handleOpenURL: (text: string) => void
  }
}

/** What the app does once the phone is ready. */
export function onDeviceReady() {
  localStorage.removeItem('mercato-cart')
  localStorage.removeItem('mercato-checkout')
  void step(() => onBackButton(onBack))
  void step(listenForPush)
  void step(installShortcuts)
  void step(() => onResume(() => void step(onAppResume)))
  // Some phones call it by its name when the app's own scheme opens the app.
  window.handleOpenURL = (text) => void step(() => handleOpenURL(text))
  void step(listenForAddresses)
  void step(installedVersion)
  void step(settleCountry)
}

async function installShortcuts() {
  const isIos = $platform === 'ios'
  // They follow the phone's language, not the member's.
  const language = navigator.language.startsWith('zh') ? 'zh' : 'en'
  const list = shortcuts.map((shortcut) => ({
    id: shortcut.id,
    label: shortcut[language],
    icon: isIos ? shortcut.ios : shortcut.android,
  }))
  void step(async () => {
    if (isIos || (await Shortcuts.isSupported()).supported) await Shortcuts.set({ shortcuts: list })
  })
  if (isIos) return Shortcuts.addListener('quickAction', ({ type }) => void step(() => openShortcut(type)))
  void step(async () => onShortcutIntent((await Shortcuts.launchIntent()).intent))
  return Shortcuts.addListener('intent', onShortcutIntent)
}

export const onShortcutIntent = (intent?: Intent) =>
  step(() =>
    intent?.action === 'android.intent.action.MAIN'
      ? openLaunchNotification(intent)
      : openShortcut(intent?.action?.replace(`${settings.appId}.`, '')),
  )

/** A notification of the Chinese push service opens the app like its icon does. */
function openLaunchNotification({ categories, extras }: Intent) {
  if (!categories?.includes('android.intent.category.LAUNCHER') || !extras?.extraMap) return undefined
  const payload = JSON.parse(String(extras.extraMap)) as PushPayload
  return '_ALIYUN_NOTIFICATION_ID_' in payload ? handlePushPayload(payload) : undefined
}

async function openShortcut(key: string | undefined) {
  if (!key || !shortcuts.some(({ id }) => id === key)) return
  await router.isReady()
  if (place.name === 'splash') localStorage.setItem('redirectUrl', key)
  else if (session.token) await openOnTop(() => open(key))
}

async function settleCountry() {
  const stored = localStorage.getItem('countryCode')
  if (stored) return store.setCountryCode(stored)
  if (store.countryCode) return
  const { country_code } = await $http.get<{ country_code: string }>('get-country-code')
  if (!store.countryCode) store.setCountryCode(country_code)
}

export async function onAppResume() {
  // The member is back from the phone's notification settings.
  if (localStorage.getItem('openNotificationId')) {
    localStorage.removeItem('openNotificationId')
    void step(() => getNotificationPermission(true))
  }
  if (session.token) {
    void step(checkClipboard)
    store.setResume(true)
    await getMemberData()
    await useMemberLanguage()
  }
}

/** What iOS reports for the text that a shopping app shares. */
const sharePatterns = JSON.stringify(['ProbableWebURL', 'Link', 'FlightNumber'])

async function checkClipboard() {
  // Whoever writes an article copies for the article.
  if (place.name === 'new-article') return
  if ($platform !== 'ios') return void setTimeout(checkIsCashbackLink, 1000)
  const patterns = await clipboardPatterns()
  if (typeof patterns === 'boolean' || JSON.stringify(patterns) === sharePatterns) await checkIsCashbackLink()
}

async function listenForAddresses() {
  let told: string | undefined
  await onOpenedAddress((address) => void step(() => handleOpenURL((told = address))))
  // Some phones tell the address that started the app both ways.
  const launched = await launchAddress()
  if (launched && launched !== told) await handleOpenURL(launched)
}

/** It wins over the first screen's own way, whoever is signed in. */
async function openPasswordReset() {
  await afterSplash()
  await openOnTop(() => open('forget-password'))
}

/** An address opened the app: a link of the web site, or one of the app's own scheme, which only brings referrals. */
export async function handleOpenURL(text: string) {
  const address = readAddress(text)
  if (!address) return
  const { href, protocol, pathname, search, searchParams } = address
  store.setReferralId(searchParams.get('referral'))
  if (!/^https?:$/.test(protocol)) return
  await router.isReady()

  if (href.includes('force-login')) return openOutside(href)
  if (/(reset|forget|forgot)-password|password\/reset/.test(pathname)) return openPasswordReset()
  if (!session.token) return
  const screen = searchParams.has('review_id') ? `/shipments${search}` : checkLink(pathname)
  if (screen) await openFromOutside(screen)
}
