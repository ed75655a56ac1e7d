import { onMounted } from 'vue'
import { startLiveChat } from '@/helpers/live-chat'
import { checkVersion } from '@/helpers/version'

/** What is due whenever the first of the member's screens opens. */
export function useStartUp() {
  startLiveChat()
  onMounted(checkVersion)
}
