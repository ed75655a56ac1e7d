import { errorDialog } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { store } from '@/store'

/** Clubs know their members by their phones. Who has none yet is told. */
export function isPhoneVerified(): boolean {
  if (store.member.is_phone_verified) return true
  errorDialog(t('dialog.title.oops'), t('dialog.message.not_verified_phone'), t('common.ok'))
  return false
}
