import { shallowReactive, watch } from 'vue'
import { session } from '@/session'

const unsent = shallowReactive(new Map<string, unknown>())

/**
 * For words that couldn't be sent: whoever has left the place they were written at finds them there again. Gives what
 * keeps them.
 */
export function useUnsent<Words>(place: string, giveBack: (words: Words) => void) {
  const key = `${session.token} ${place}`
  watch(
    () => unsent.get(key),
    (words) => {
      if (words !== undefined && unsent.delete(key)) giveBack(words as Words)
    },
    { immediate: true },
  )
  return (words: Words) => void unsent.set(key, words)
}
