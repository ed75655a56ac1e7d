import { onMounted } from 'vue'
import { startLiveChat } from '@/helpers/live-chat'
import { getNotificationPermission } from '@/helpers/push'
import { checkVersion } from '@/helpers/version'
import { place } from '@/navigation'
import { askForCamera } from '@/phone/camera'

/** Whoever has just signed in is registered at once; all others are only reminded. */
async function askPermissions() {
  await askForCamera()
  await getNotificationPermission(place.query.login === 'true')
}

/** What is due whenever the first of the member's screens opens. */
export function useStartUp() {
  startLiveChat()
  onMounted(() => {
    void checkVersion()
    askPermissions().catch(() => {})
  })
}
