import { computed, shallowRef } from 'vue'
import { router } from '@/navigation'

/** Where the member waits for an answer that nothing on the screen tells of. */
const waitingOn = shallowRef<object>()
let latest: Promise<unknown>

/** Shown by the app's frame. Whoever goes to another screen meanwhile no longer waits. */
export const isWaiting = computed(() => waitingOn.value === router.currentRoute.value)

export async function waiting<T>(asked: Promise<T>): Promise<T> {
  latest = asked
  waitingOn.value = router.currentRoute.value
  try {
    return await asked
  } finally {
    if (latest === asked) waitingOn.value = undefined
  }
}
