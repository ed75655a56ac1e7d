import { ref } from 'vue'
import { session } from '@/session'
import { systemErrorDialog } from './dialogs'
import { getMemberData } from './member'
import { closeAllSheets } from './sheets'
import { useLatest } from './while-here'

/** The last step of every way in: from the token over the member's data to the first screen. */
export function useEntrance(openFirstScreen: () => Promise<unknown>) {
  const latest = useLatest()
  /** Signed in, but the member's data did not arrive: it can be asked for again. */
  const isMemberMissing = ref(false)

  async function loadMember() {
    isMemberMissing.value = false
    try {
      await latest(getMemberData())
      await openFirstScreen()
    } catch {
      closeAllSheets()
      // The service may have ended the session at once.
      if (session.token) isMemberMissing.value = true
      else systemErrorDialog()
    }
  }

  async function enter(token: string | undefined) {
    if (!token) return systemErrorDialog()
    session.start(token)
    await loadMember()
  }
  return { isMemberMissing, enter, loadMember }
}
