import { onScopeDispose } from 'vue'
import { useTimers } from './while-here'

const PAUSE = 5000

/**
 * Asks the service again and again whether something that happens outside the app is done. A failure says nothing:
 * the next question may be answered. Ends with its screen.
 */
export function usePoll(pause = PAUSE) {
  const { every } = useTimers()
  let stop: (() => void) | undefined
  let isOver = false

  /** Ends the running poll, if there is one; what it has asked still no longer counts. */
  function end() {
    stop?.()
    stop = undefined
  }
  onScopeDispose(() => {
    isOver = true
    end()
  }, true)

  /**
   * The first question comes after a pause. A slow answer doesn't hold up the next question. Gives what asks once
   * more, at once.
   */
  function poll<Answer extends { success?: unknown } | undefined>(
    ask: () => Promise<Answer>,
    succeeded: (answer: NonNullable<Answer>) => void,
  ) {
    end()
    if (isOver) return undefined
    async function askNow() {
      const answer = await ask().catch(() => undefined)
      if (!answer?.success || stop !== mine) return
      end()
      succeeded(answer)
    }
    const mine = every(pause, askNow)
    stop = mine
    return askNow
  }
  return { poll, end }
}
