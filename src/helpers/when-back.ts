import { nextTick, watch } from 'vue'
import { store } from '@/store'

/** Runs each time the member comes back to the app. Ends with its screen. */
export function whenBack(run: () => unknown) {
  // A tick later, so that everybody who is open hears of it.
  const lower = () => void nextTick(() => store.setResume(false))
  // Up since a return that nobody waited for, it would hide the next one.
  if (store.resume) lower()
  watch(
    () => store.resume,
    (isBack) => {
      if (!isBack) return
      lower()
      void run()
    },
  )
}
