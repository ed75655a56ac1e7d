import { ref } from 'vue'
import { useTimers } from './while-here'

const PAUSE = 1500

/** A header's search: asks once the member has stopped typing. */
export function usePausedSearch(ask: () => unknown) {
  const { after } = useTimers()
  const searchinput = ref('')
  let stopPause = () => {}
  function search(text: string) {
    searchinput.value = text
    stopPause()
    stopPause = after(PAUSE, ask)
  }
  return { searchinput, search }
}
