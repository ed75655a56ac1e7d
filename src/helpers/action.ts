import { ref } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { tellFailure } from './dialogs'
import { useLatest } from './while-here'

/**
 * What a member's press sends: one request at a time, whatever is tapped meanwhile, and only while the screen is
 * there. Every failure is told; `refused` tells the reasons that the service gives in the screen's own way.
 */
export function useAction() {
  const latest = useLatest()
  const busy = ref(false)

  /** Nothing when the request failed, or another one is running. */
  async function act<T>(request: () => Promise<T>, refused?: (failure: ReadFailure) => unknown) {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await latest(request())
    } catch (cause) {
      tellFailure(cause, refused)
      return undefined
    } finally {
      busy.value = false
    }
  }
  return { busy, act }
}
