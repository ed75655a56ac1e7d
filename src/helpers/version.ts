import { ref } from 'vue'
import { $http } from '@/api/client'
import { t } from '@/i18n'
import { $platform, installedVersion } from '@/phone/device'
import { openOutside } from '@/phone/outside'
import { settings } from '@/settings'
import { store } from '@/store'
import { errorDialog } from './dialogs'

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
/** The app's own page in the phone's store. */
export const openStorePage = () => void openOutside(storePages[$platform] ?? settings.webUrl)

interface Versions {
  minimum_version?: string
  latest_version?: string
}

const askVersions = () => $http.get<Versions | null>(`${$platform}-version`)

/** Whether the store has a newer version; false until that is known. */
export function useNewerVersion() {
  const needUpdate = ref(false)
  Promise.all([installedVersion(), askVersions()]).then(
    ([installed, versions]) => (needUpdate.value = isOlder(installed, versions?.latest_version)),
    () => {},
  )
  return needUpdate
}

/** Asks for an update: once per run for a newer version, again and again below the oldest one that still works. */
export async function checkVersion(): Promise<void> {
  if (store.skipLatestVersion) return
  let installed: string
  let versions: Versions | null
  try {
    installed = await installedVersion()
    versions = await askVersions()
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
