import { errorDialog } from '@/helpers/dialogs'
import { getMemberData } from '@/helpers/member'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack, returnTo, screensBehind } from '@/navigation'
import type { Member } from '@/records/member'
import { session } from '@/session'
import { store } from '@/store'

/** Screens that send a member to set a password first. */
const needPassword = ['account-deletion', 'change-email']

/**
 * Tells what was changed, by the key of its name. Whoever is still here is led to the profile home, or back to what they
 * were about.
 */
export function useFinishedUpdate() {
  const { isHere } = useHere()
  return (name: string) => {
    const text = t('dialog.message.update', { type: t(name) })
    errorDialog(t('dialog.title.success'), text, t('common.ok'))
    if (!isHere()) return
    if (needPassword.includes(String(screensBehind()[0]))) goBack()
    else void returnTo('profile')
  }
}

/** After a change that stands: what the service knows now is kept here too, should the member not load just then. */
export async function reloadMember(changed: Member) {
  try {
    await getMemberData()
  } catch (cause) {
    if (!session.token) throw cause
    store.setMember({ ...store.member, ...changed })
  }
}
