import { ref } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { exists, t } from '@/i18n'
import { replace } from '@/navigation'
import { session } from '@/session'
import { refusalText, systemErrorDialog } from './dialogs'
import { getMemberData } from './member'
import { closeAllSheets } from './sheets'
import { useHere } from './while-here'

/**
 * The last step of every way in: from the token over the member's data to the first screen. It counts wherever the
 * member is by then, unless somebody else has signed in.
 */
export function useEntrance(openFirstScreen: () => Promise<unknown>) {
  const { isHere } = useHere()
  const isEntering = ref(false)
  /** Signed in, but the member's data did not arrive: it can be asked for again. */
  const isMemberMissing = ref(false)

  async function loadMember() {
    const { token } = session
    isMemberMissing.value = false
    isEntering.value = true
    try {
      await getMemberData()
      await openFirstScreen()
    } catch {
      if (session.token && session.token !== token) return
      closeAllSheets()
      // The service may have ended the session at once.
      if (!session.token) systemErrorDialog()
      else if (isHere()) isMemberMissing.value = true
      else await replace('splash')
    } finally {
      isEntering.value = false
    }
  }

  async function enter(token: string | undefined) {
    if (!token) return systemErrorDialog()
    session.start(token)
    await loadMember()
  }
  return { isEntering, isMemberMissing, enter, loadMember }
}

/** What a refused sign-in says: the keys of a title and a message, or words of the service's own. */
export function entranceRefusal({ body, code }: ReadFailure): [title: string, message: string] {
  const { title, message } = Object(body.error) as Record<string, unknown>
  const say = (text: unknown, otherwise: string) => {
    const isKnown = typeof text === 'string' && (exists(text) || !/^[\w.]*$/.test(text))
    return isKnown ? t(text) : otherwise
  }
  return [say(title, t('swal.title.oops')), say(message, refusalText(code))]
}
