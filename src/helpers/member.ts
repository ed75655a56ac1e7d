import { orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { mayBeDone, readFailure } from '@/api/failure'
import { locale, t, useLanguage, type Language } from '@/i18n'
import { replace } from '@/navigation'
import { SocialSignIn } from '@/phone/social'
import type { Flag, Member } from '@/records/member'
import { session } from '@/session'
import { store } from '@/store'
import { dialogBoxes, errorDialog } from './dialogs'
import { renewPushToken } from './push'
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
  /** The service can no longer notify this phone. */
  refresh_token?: boolean
}

/** Loads the member, and what comes with it, into the store. */
export async function getMemberData(): Promise<true> {
  const { token } = session
  const answer = await $http.get<MemberAnswer>('member')
  if (!answer.member) throw new Error('An answer without a member')
  if (session.token !== token) throw new Error('Somebody else has signed in meanwhile')
  store.setMember(answer.member)
  store.setWarehouse(answer.warehouse ?? {})
  store.setNotices(answer.notices)
  store.setReviews(answer.reviews)
  store.setVideos(answer.videos)
  store.setCommunity(answer.community)
  store.setBuyers(answer.buyers ?? [])
  store.setDaifu(answer.daifu)
  store.setExperience(answer.experience)
  store.setIsPendingClaimed(answer.is_pending_claimed)
  store.setParcelQuantity(answer.parcel_quantity)
  store.setJobApplicationStatus(answer.job_application_status)
  store.setLabels(answer.labels)
  if (answer.refresh_token) renewPushToken().catch(() => {})
  return true
}

/**
 * For a change that the member's own record shows. When its answer is lost, the record is loaded anew, and `seen` reads
 * from it what the answer would have said: nothing when the change wasn't made.
 */
export async function orSeen<Answer>(
  asked: Promise<Answer>,
  seen: (member: Member) => Answer | false | undefined,
): Promise<Answer> {
  try {
    return await asked
  } catch (cause) {
    if (!mayBeDone(readFailure(cause))) throw cause
    // The first screen loads the member, too, and knows where they belong.
    await orLook(getMemberData(), () => replace('splash'))
    const answer = seen(store.member)
    if (!answer) throw cause
    return answer
  }
}

/** The language that the member chose and the service may not know yet. */
const UNTOLD_LANGUAGE = 'untoldLanguage'

/** The member's own language becomes the app's. A choice made on a lost line counts more, and is told now. */
export function useMemberLanguage() {
  const chosen = localStorage.getItem(UNTOLD_LANGUAGE)
  if (chosen) void tellLanguage(chosen)
  return useLanguage(chosen ?? store.member.locale)
}

/** The app changes at once; the service's texts follow as soon as it knows. */
export async function changeLanguage(language: Language) {
  localStorage.setItem(UNTOLD_LANGUAGE, language)
  await useLanguage(language)
  await tellLanguage(language)
}

async function tellLanguage(language: string) {
  const { token } = session
  try {
    await $http.post(`locale/${language}`, {}, { isRepeatable: true })
    if (session.token !== token) return
    await getMemberData()
  } catch {
    // The next start or return to the app tries again.
    return
  }
  if (localStorage.getItem(UNTOLD_LANGUAGE) === language) localStorage.removeItem(UNTOLD_LANGUAGE)
}

/** Signs out, for every place that does. Waits for nothing: the phone is signed out even without a line. */
export async function logout() {
  $http.post('logout', {}).catch(() => {})
  const isPasteAllowed = localStorage.getItem('allowPaste') !== null
  localStorage.clear()
  localStorage.setItem('defaultLanguage', locale.value)
  if (store.countryCode) localStorage.setItem('countryCode', store.countryCode)
  if (isPasteAllowed) localStorage.setItem('allowPaste', 'true')
  if (store.countryCode === 'MY') SocialSignIn.disconnectGoogle().catch(() => {})
  await endVisit()
}

/** However a session ends, nothing of the member's stays open over the login screen. */
export async function endVisit() {
  endLiveChat()
  closeAllSheets()
  dialogBoxes.length = 0
  await replace('login')
}

export const askToLogout = () =>
  errorDialog(
    t('dialog.title.logout'),
    t('dialog.message.logout'),
    t('common.logout'),
    () => void logout(),
    t('common.cancel'),
  )
