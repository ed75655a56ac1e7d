import { ref } from 'vue'
import { useTimers } from '@/helpers/while-here'

/** So long a member waits before asking for another code. */
export const SECONDS_BETWEEN_CODES = 30

/** Whole seconds down to 0, right again after the phone has slept. */
export function useCountdown() {
  const { every } = useTimers()
  const seconds = ref(0)
  let stop = () => {}

  function start(from: number) {
    stop()
    seconds.value = from
    const end = Date.now() + from * 1000
    stop = every(1000, () => {
      // Each tick counts for one at least, whatever happens to the phone's clock.
      const left = Math.min(seconds.value - 1, Math.round((end - Date.now()) / 1000))
      seconds.value = Math.max(0, left)
      if (left <= 0) stop()
    })
  }
  return { seconds, start }
}
