import { ref } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { alone } from '@/api/under-way'
import { tellFailure } from './dialogs'
import { forThisMember, useHere, useLatest } from './while-here'

export interface ActionOptions {
  /**
   * For what changes something: the member hears what came of it wherever they are by then. What follows in the code
   * runs there too, so that a way onwards wants `useHere()`.
   */
  isLasting?: boolean
  /**
   * What may be on its way only once, whatever screen sent it: whoever left a slow line and begins anew would do it
   * twice.
   */
  once?: string
  /** For presses that are each about something else, such as one package after another: none waits for the last. */
  isForMany?: boolean
}

/**
 * What a member's press sends: one request at a time, whatever is tapped meanwhile, and only while the screen is
 * there. Every failure is told; `refused` tells the reasons that the service gives in the screen's own way.
 */
export function useAction({ isLasting = false, once, isForMany = false }: ActionOptions = {}) {
  const { isHere } = useHere()
  const latest = useLatest()
  const timely = <T>(asked: Promise<T>) => (isLasting ? forThisMember(asked, isHere) : latest(asked))
  const busy = ref(false)
  let turn = 0

  /** Nothing when the request failed, or another one is running. */
  async function act<T>(request: () => Promise<T>, refused?: (failure: ReadFailure) => unknown) {
    if (busy.value && !isForMany) return undefined
    busy.value = true
    const mine = ++turn
    const send = async () => (once ? alone(once, request) : request())
    // It ends with the request, also where nobody hears of the answer any more.
    const asked = send().finally(() => {
      if (mine === turn) busy.value = false
    })
    try {
      return await timely(asked)
    } catch (cause) {
      tellFailure(cause, refused)
      return undefined
    }
  }

  /** Lets go of what is on its way, where the screen stays and what the press was about has gone. */
  function forget() {
    void timely(new Promise(() => {}))
    turn++
    busy.value = false
  }
  return { busy, act, forget }
}
