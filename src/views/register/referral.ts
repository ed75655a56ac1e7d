import { $platform } from '@/phone/device'
import { InstallReferrer } from '@/phone/referrer'
import { store } from '@/store'

/** What the installation told, also when it named nobody: the phone is asked once. */
const TOLD = 'referral_id'

/** Who sent this member, when the app was installed through a friend's link. */
export async function findReferral() {
  if (store.referral_id || $platform !== 'android') return
  const told = localStorage.getItem(TOLD) ?? (await askPhone())
  store.setReferralId(told)
  localStorage.setItem(TOLD, told)
}

async function askPhone() {
  const { utm_source, utm_medium, utm_campaign } = await InstallReferrer.get()
  return (utm_source === 'lumora' && utm_medium === 'referral' && utm_campaign) || 'none'
}
