import { onMounted } from 'vue'
import { startLiveChat } from '@/helpers/live-chat'
import { getNotificationPermission } from '@/helpers/push'
import { checkVersion } from '@/helpers/version'
import { place } from '@/navigation'
import { askForCamera } from '@/phone/camera'
import { session } from '@/session'

/** The sign-in that has been seen to. Its address lies in the history, and comes back with the member. */
let seen: string | null = null

function hasJustSignedIn() {
  const isNew = place.query.login === 'true' && seen !== session.token
  if (isNew) seen = session.token
  return isNew
}

/** Whoever has just signed in is registered at once; all others are only reminded. */
async function askPermissions(register: boolean) {
  await askForCamera()
  await getNotificationPermission(register)
}

/** What is due whenever the first of the member's screens opens. */
export function useStartUp() {
  startLiveChat()
  onMounted(() => {
    void checkVersion()
    askPermissions(hasJustSignedIn()).catch(() => {})
  })
}
