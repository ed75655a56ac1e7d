import { ref } from 'vue'
import { useTimers } from './while-here'

const PAUSE = 1500

/** A header's search: asks once the member has stopped typing, and only if there is something else to ask for. */
export function usePausedSearch(ask: () => unknown) {
  const { after } = useTimers()
  /** What is searched for, also by further pages; what is being typed stays with the header until the pause. */
  const searchinput = ref('')
  let stopPause = () => {}
  function search(text: string) {
    stopPause()
    stopPause = after(PAUSE, () => {
      if (text === searchinput.value) return
      searchinput.value = text
      void ask()
    })
  }
  return { searchinput, search }
}
