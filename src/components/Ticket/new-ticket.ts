import { useTemplateRef } from 'vue'
import { holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { mayBeDone, type ApiFailure } from '@/api/failure'
import { alone } from '@/api/under-way'
import { errorDialog } from '@/helpers/dialogs'
import type { Photo } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { renewOnShow } from '@/helpers/on-show'
import { hasOpenSheet, naming, untilNextView } from '@/helpers/sheets'
import { conversationAbout, type ConversationKind } from '@/helpers/tickets'
import { lookFor } from '@/helpers/waiting'
import { t } from '@/i18n'
import { open, replace } from '@/navigation'
import type { Subject, SubjectType } from '@/records/ticket'

interface Answer {
  id: number
  /** The service refuses. */
  error?: unknown
  message?: string
}

async function begun(asked: Promise<Answer>) {
  const answer = await asked
  return answer?.error ? answer : holding(Promise.resolve(answer), 'id')
}

/** What was sent without an answer: it may have begun. A form that is opened anew must know it too. */
const unanswered = new Set<string>()

/**
 * An enquiry or a claim that is being written, with the `<PhotoField ref="photo">` of the template. Once sent, its
 * conversation takes the screen's place.
 */
export function useNewTicket<Form extends { image: Photo }>(
  kind: ConversationKind,
  initial: () => Form,
  hide: () => Promise<unknown>,
) {
  const photo = useTemplateRef<{ ready(): Promise<boolean> }>('photo')
  const { form, errors, sending, send, reset } = useForm(initial, { isLasting: true })
  let isHere = () => true

  async function submit(type: SubjectType, record: Subject) {
    // The sheet may outlive the screen that it was opened on, and another form may stand in it by then.
    isHere = untilNextView()
    const named = naming(record.track_no ?? record.order_no ?? `#${record.id}`)
    const sent = `${kind} ${type} ${record.id}`
    const answer = await send(() => alone(sent, () => begin(type, record, sent)))
    if (answer?.error) errorDialog(t('dialog.title.error'), answer.message ?? '', t('common.ok'))
    else if (answer && isHere()) await openConversation(answer.id)
    else if (answer) tellSent(answer.id, named(t('swal.title.submitted')))
  }

  async function begin(type: SubjectType, record: Subject, sent: string): Promise<Answer | undefined> {
    if (!(await photo.value!.ready())) return undefined
    const known = unanswered.has(sent) && (await existing(type, record))
    unanswered.delete(sent)
    if (known) return known
    const body = { ...form, is_new: true, type, id: record.id }
    const asked = orLook(begun($http.post<Answer>('tickets', body)), () => look(type, record))
    return asked.catch((cause: ApiFailure) => {
      if (mayBeDone(cause)) unanswered.add(sent)
      throw cause
    })
  }

  /** Whoever can't be asked for it mustn't be kept from sending; without a line nothing can be sent anyway. */
  const existing = (type: SubjectType, record: Subject) =>
    conversationAbout(kind, type, record).catch((cause: ApiFailure) => {
      if (!cause.status) throw cause
      return undefined
    })

  function tellSent(id: number, text: string) {
    // The record leads to its conversation from now on, and nothing is left to be sent twice.
    renewOnShow()
    reset()
    // Whoever is writing the next one by then isn't led away from it.
    if (hasOpenSheet()) return errorDialog(t('swal.title.completed'), text, t('common.close'))
    errorDialog(
      t('swal.title.completed'),
      text,
      t('common.view_detail'),
      () => void openConversation(id),
      t('common.close'),
    )
  }

  function openConversation(id: number) {
    void hide()
    return (isHere() ? replace : open)('ticket-detail', { params: { id, type: kind } })
  }

  async function look(type: SubjectType, record: Subject) {
    const found = await lookFor(conversationAbout(kind, type, record))
    if (found) await openConversation(found.id)
  }
  return { form, errors, sending, submit }
}
