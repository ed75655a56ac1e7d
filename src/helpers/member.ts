import { $http } from '@/api/client'
import { locale, t, useLanguage } from '@/i18n'
import { open } from '@/navigation'
import { $platform, installedVersion } from '@/phone/device'
import { openOutside } from '@/phone/outside'
import { SocialSignIn } from '@/phone/social'
import type { Flag } from '@/records/member'
import { session } from '@/session'
import { settings } from '@/settings'
import { store } from '@/store'
import { errorDialog } from './dialogs'
import { endLiveChat } from './live-chat'
import { closeAllSheets } from './sheets'

interface MemberAnswer extends Pick<
  typeof store,
  | 'member'
  | 'warehouse'
  | 'notices'
  | 'reviews'
  | 'videos'
  | 'community'
  | 'buyers'
  | 'daifu'
  | 'experience'
  | 'job_application_status'
  | 'labels'
> {
  is_pending_claimed: Flag
  parcel_quantity: number
}

/** Loads the member, and what comes with it, into the store. */
export async function getMemberData(): Promise<true> {
  const { token } = session
  const answer = await $http.get<MemberAnswer>('member')
  if (!answer.member) throw new Error('An answer without a member')
  if (session.token !== token) throw new Error('Somebody else has signed in meanwhile')
  store.setMember(answer.member)
  store.setWarehouse(answer.warehouse)
  store.setNotices(answer.notices)
  store.setReviews(answer.reviews)
  store.setVideos(answer.videos)
  store.setCommunity(answer.community)
  store.setBuyers(answer.buyers)
  store.setDaifu(answer.daifu)
  store.setExperience(answer.experience)
  store.setIsPendingClaimed(answer.is_pending_claimed)
  store.setParcelQuantity(answer.parcel_quantity)
  store.setJobApplicationStatus(answer.job_application_status)
  store.setLabels(answer.labels)
  return true
}

/** The member's own language becomes the app's. */
export const useMemberLanguage = () => useLanguage(store.member.locale)

/** Numbers compare as numbers, and only as far as `other` goes: "2.3.5" is not older than "2.3". */
export function isOlder(version: string, other: string | undefined): boolean {
  const own = version.split('.')
  for (const [index, segment] of String(other ?? '')
    .split('.')
    .entries()) {
    const [mine, theirs] = [parseInt(own[index] ?? ''), parseInt(segment)]
    if (theirs > mine) return true
    if (theirs < mine) return false
  }
  return false
}

const storePages = {
  android: `market://details?id=${settings.appId}`,
  ios: `itms-apps://itunes.apple.com/app/id${settings.appStoreNumber}`,
  huawei: settings.appGalleryUrl,
}
const openStorePage = () => void openOutside(storePages[$platform] ?? settings.webUrl)

interface Versions {
  minimum_version?: string
  latest_version?: string
}

/** Asks for an update: once per run for a newer version, again and again below the oldest one that still works. */
export async function checkVersion(): Promise<void> {
  if (store.skipLatestVersion) return
  let installed: string
  let versions: Versions | null
  try {
    installed = await installedVersion()
    versions = await $http.get(`${$platform}-version`)
  } catch {
    return
  }
  // Another check may have settled it meanwhile.
  if (store.skipLatestVersion || !versions) return
  if (isOlder(installed, versions.minimum_version)) {
    errorDialog(
      t('swal.title.update_available'),
      t('common.update_message_1'),
      t('common.update'),
      () => (openStorePage(), void checkVersion()),
    )
    return
  }
  store.setSkipLatestVersion(true)
  if (isOlder(installed, versions.latest_version)) {
    errorDialog(
      t('swal.title.update_available'),
      t('common.update_message_2'),
      t('common.update_now'),
      openStorePage,
      t('common.later_update'),
    )
  }
}

/** Signs out, for every place that does. Waits for nothing: the phone is signed out even without a line. */
export async function logout(openLogin: typeof open = open) {
  $http.post('logout', {}).catch(() => {})
  const isPasteAllowed = localStorage.getItem('allowPaste') !== null
  localStorage.clear()
  localStorage.setItem('defaultLanguage', locale.value)
  if (store.countryCode) localStorage.setItem('countryCode', store.countryCode)
  if (isPasteAllowed) localStorage.setItem('allowPaste', 'true')
  if (store.countryCode === 'MY') SocialSignIn.disconnectGoogle().catch(() => {})
  await endVisit(openLogin)
}

/** However a session ends, nothing of the member's stays open over the login screen. */
export async function endVisit(openLogin: typeof open = open) {
  endLiveChat()
  closeAllSheets()
  await openLogin('login')
}

export const askToLogout = () =>
  errorDialog(
    t('dialog.title.logout'),
    t('dialog.message.logout'),
    t('common.logout'),
    () => void logout(),
    t('common.cancel'),
  )
