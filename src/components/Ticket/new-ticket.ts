import { useTemplateRef } from 'vue'
import { $http } from '@/api/client'
import { errorDialog } from '@/helpers/dialogs'
import type { Photo } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { showRefusal } from '@/helpers/refusal'
import { t } from '@/i18n'
import { replace } from '@/navigation'
import type { Subject, SubjectType } from '@/records/ticket'

interface Answer {
  id: number
  /** The service refuses. */
  error?: unknown
  message?: string
}

/**
 * An enquiry or a claim that is being written, with the `<PhotoField ref="photo">` of the template. Once sent, its
 * conversation takes the screen's place.
 */
export function useNewTicket<Form extends { image: Photo }>(
  conversation: 'tickets' | 'after-sales',
  initial: () => Form,
  hide: () => Promise<unknown>,
) {
  const photo = useTemplateRef<{ ready(): Promise<boolean> }>('photo')
  const { form, errors, sending, send } = useForm(initial)

  async function submit(type: SubjectType, { id }: Subject) {
    const answer = await send(async () => {
      const isReady = await photo.value!.ready()
      return isReady ? $http.post<Answer>('tickets', { ...form, is_new: true, type, id }) : undefined
    }, showRefusal)
    if (!answer) return
    if (answer.error) return errorDialog(t('dialog.title.error'), answer.message ?? '', t('common.ok'))
    void hide()
    await replace('ticket-detail', { params: { id: answer.id, type: conversation } })
  }
  return { form, errors, sending, submit }
}
