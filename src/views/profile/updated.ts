import { errorDialog } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { returnTo } from '@/navigation'

/** Tells what was changed, by the key of its name, and leaves for the profile home. */
export function finishUpdate(name: string) {
  const text = t('dialog.message.update', { type: t(name) })
  errorDialog(t('dialog.title.success'), text, t('common.ok'))
  returnTo('profile')
}
