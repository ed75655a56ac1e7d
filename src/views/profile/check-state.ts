import { ref, watch } from 'vue'
import type { Member } from '@/records/member'
import { store } from '@/store'

/** The member can only wait, or read: there is nothing to type. */
export const isLocked = (state?: string) => state === 'pending' || state === 'verified'

/**
 * How far the check of what the member sent has come. It follows the record, which is loaded anew whenever they come
 * back to the app, until there is a form that they may be filling in.
 */
export function useCheckState<State extends string | undefined>(stateOf: (member: Member) => State) {
  const state = ref(stateOf(store.member))
  watch(
    () => stateOf(store.member),
    (now) => {
      if (isLocked(state.value)) state.value = now
    },
  )
  return state
}
