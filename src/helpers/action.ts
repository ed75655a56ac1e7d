import { ref } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { tellFailure } from './dialogs'
import { forThisMember, useLatest } from './while-here'

export interface ActionOptions {
  /**
   * For what changes something: the member hears what came of it wherever they are by then. What follows in the code
   * runs there too, so that a way onwards wants `useHere()`.
   */
  isLasting?: boolean
}

/**
 * What a member's press sends: one request at a time, whatever is tapped meanwhile, and only while the screen is
 * there. Every failure is told; `refused` tells the reasons that the service gives in the screen's own way.
 */
export function useAction({ isLasting = false }: ActionOptions = {}) {
  const timely = isLasting ? forThisMember : useLatest()
  const busy = ref(false)

  /** Nothing when the request failed, or another one is running. */
  async function act<T>(request: () => Promise<T>, refused?: (failure: ReadFailure) => unknown) {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await timely(request())
    } catch (cause) {
      tellFailure(cause, refused)
      return undefined
    } finally {
      busy.value = false
    }
  }

  /** Lets go of what is on its way, where the screen stays and what the press was about has gone. */
  function forget() {
    void timely(new Promise(() => {}))
    busy.value = false
  }
  return { busy, act, forget }
}
