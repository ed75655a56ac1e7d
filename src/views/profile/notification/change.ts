import { computed, getCurrentScope, ref } from 'vue'
import { carriedOut } from '@/api/answer'
import { tellFailure } from '@/helpers/dialogs'

/**
 * A setting that the service keeps: it shows the member's wish at once, sends one change after another, and goes back
 * to what the service holds when the last one was refused.
 */
export function useKeptSetting<Value>(initial: Value, send: (value: Value) => Promise<unknown>) {
  const screen = getCurrentScope()!
  const shown = ref(initial)
  let held = initial
  let wishes = 0
  let queue = Promise.resolve()

  async function carryOut(value: Value, wish: number) {
    try {
      await carriedOut(send(value))
      held = value
    } catch (cause) {
      if (screen.active) tellFailure(cause)
    }
    if (wish === wishes) shown.value = held
  }

  return computed({
    get: () => shown.value as Value,
    set(value) {
      shown.value = value
      const wish = ++wishes
      queue = queue.then(() => carryOut(value, wish))
    },
  })
}
