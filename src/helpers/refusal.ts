import { nextTick } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { t } from '@/i18n'
import { errorDialog, tellReason } from './dialogs'
import { bringIntoView } from './into-view'

const placesOfMessages = () => [...document.querySelectorAll('.form-field.is-refused, [role="alert"]')]
const shows = (place: Element, message: string) => place.textContent.includes(message)

/** Leads to the first place on the screen that shows one of a form's messages. */
export const leadToMessage = (messages: string[]) =>
  bringIntoView(() => placesOfMessages().find((place) => messages.some((message) => shows(place, message))))

/**
 * How a form tells a refusal: it leads to the first message that stands on the screen, and tells those that no field
 * shows in a dialog.
 */
export async function showRefusal(failure: ReadFailure) {
  const messages = Object.values(failure.fields ?? {})
  if (messages.length === 0) return tellReason(failure)
  await nextTick()
  const places = placesOfMessages()
  const others = messages.filter((message) => !places.some((place) => shows(place, message)))
  if (others.length > 0)
    // Some messages are the keys of texts.
    errorDialog(t('swal.title.oops'), others.map((message) => t(message)).join('\n'), t('common.confirm'))
  await leadToMessage(messages)
}
