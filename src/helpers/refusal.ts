import { nextTick } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { t } from '@/i18n'
import { errorDialog, tellReason } from './dialogs'

/**
 * For a form that is longer than the screen: leads to the first refused field. Messages that no field shows are told
 * in a dialog.
 */
export async function showRefusal(failure: ReadFailure) {
  const messages = Object.values(failure.fields ?? {})
  if (messages.length === 0) return tellReason(failure)
  await nextTick()
  const refused = [...document.querySelectorAll('.form-field.is-refused')]
  const shown = refused.map((field) => field.textContent ?? '')
  const others = messages.filter((message) => !shown.some((text) => text.includes(message)))
  if (others.length > 0) errorDialog(t('swal.title.oops'), others.join('\n'), t('common.confirm'))
  refused[0]?.scrollIntoView({ block: 'center' })
}
