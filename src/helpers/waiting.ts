import { computed, shallowRef } from 'vue'
import { lazyTrans, t } from '@/i18n'
import { router } from '@/navigation'
import { errorDialog, tellFailure } from './dialogs'
import { forThisMember } from './while-here'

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

/**
 * The look that follows a lost answer, for forms that stay as they are meanwhile: finds what was sent, or tells that
 * it hasn't arrived.
 */
export async function lookFor<T>(asked: Promise<T | undefined>): Promise<T | undefined> {
  try {
    const found = await forThisMember(waiting(asked))
    if (found) return found
    const text = lazyTrans(
      '还没有收到，你可以再次提交。',
      'Nothing has arrived yet. You can submit it again.',
    )
    errorDialog(t('swal.title.system_reminder'), text, t('common.ok'))
  } catch (cause) {
    tellFailure(cause)
  }
  return undefined
}
