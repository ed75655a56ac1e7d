import { ref } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { lazyTrans, t } from '@/i18n'
import { session } from '@/session'
import { errorDialog, tellFailure } from './dialogs'
import { forThisMember, useLatest } from './while-here'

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
}

const underWay = new Set<string>()
function alone<T>(subject: string, asked: Promise<T>) {
  underWay.add(subject)
  return asked.finally(() => underWay.delete(subject))
}
const tellUnderWay = () =>
  errorDialog(
    t('swal.title.system_reminder'),
    lazyTrans(
      '上一次提交还在处理中，请等结果出来后再提交。',
      'Your last one is still on its way. Please wait for its answer before you send another.',
    ),
    t('common.ok'),
  )

/**
 * What a member's press sends: one request at a time, whatever is tapped meanwhile, and only while the screen is
 * there. Every failure is told; `refused` tells the reasons that the service gives in the screen's own way.
 */
export function useAction({ isLasting = false, once }: ActionOptions = {}) {
  const timely = isLasting ? forThisMember : useLatest()
  const busy = ref(false)

  /** Nothing when the request failed, or another one is running. */
  async function act<T>(request: () => Promise<T>, refused?: (failure: ReadFailure) => unknown) {
    if (busy.value) return undefined
    const subject = once && `${session.token} ${once}`
    if (subject && underWay.has(subject)) return void tellUnderWay()
    busy.value = true
    try {
      return await timely(subject ? alone(subject, request()) : request())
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
