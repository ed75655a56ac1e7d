/*
 * Posts a comment on a review, or an answer to one of its comments, through one shared send. Each
 * kind has its own box, and a box is emptied or given an error only while it still holds what was
 * sent, because the member can go on writing while the request is under way. A refusal ends up
 * either in errors, below the box, or in a dialog.
 */
import { ref } from 'vue'
import { accepted, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import type { ReadFailure } from '@/api/failure'
import { useAction } from '@/helpers/action'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { Comment } from '@/records/comment'

/** Writing to a review, or an answer to what others wrote. `written` is told once it is there. */
export function useTalk(review_id: () => number, written: () => void) {
  const { act, busy } = useAction({ isLasting: true })
  const { isHere } = useHere()
  const look = () => (isHere() ? written() : open('review-detail', { params: { id: review_id() } }))
  const comment = ref('')
  const reply = ref('')
  /** The comment whose answer is being written. */
  const currentReplyId = ref<number>()
  const errors = ref<{ comment?: string; reply?: string }>({})

  function showReply({ id }: Comment) {
    // Opening the same comment again also empties the box and takes its error away.
    currentReplyId.value = id
    reply.value = ''
    errors.value = {}
  }

  async function send(
    place: 'comment' | 'reply',
    call: string,
    body: { id?: number; review_id: number; content: string },
  ) {
    const box = place === 'comment' ? comment : reply
    /** The member may be writing something else by then, or below another comment. */
    const holdsIt = () => box.value === body.content && (!body.id || currentReplyId.value === body.id)
    errors.value = {}
    const named = naming(body.content)
    const answer = await act(
      () => orLook(accepted($http.post<{ success?: boolean }>(call, body)), look),
      (failure) => refused(failure, isHere() && holdsIt() ? place : undefined),
    )
    // Without a success the text stays in its box, so that it can be corrected and sent again.
    if (!answer) return
    if (holdsIt()) box.value = ''
    errorDialog(t('dialog.title.success'), named(t('dialog.message.comment')), t('common.ok'))
    written()
  }

  // Field errors go below the box if a place is given; without one they are told by tellReason
  // like other failures. An answer with sec gets its own text: {"sec":42} is told as 42 seconds
  // left.
  function refused(failure: ReadFailure, place?: 'comment' | 'reply') {
    const { fields, body } = failure
    // The service calls the text by either name.
    if (fields && place)
      errors.value = { [place]: fields.content ?? fields.comment ?? Object.values(fields)[0] }
    else if (body.sec === undefined) tellReason(failure)
    else {
      const text = t('dialog.message.avoid_spam', { sec: body.sec })
      errorDialog(t('dialog.title.avoid_spam'), text, t('common.ok'))
    }
  }

  const sendComment = () =>
    send('comment', path`reviews/${review_id()}/comment`, {
      review_id: review_id(),
      content: comment.value,
    })

  async function replyComment({ id }: Comment) {
    if (!reply.value) return
    // The id in the body also makes holdsIt compare currentReplyId; a plain comment has no id, so
    // there the text alone decides.
    const body = { id, review_id: review_id(), content: reply.value }
    await send('reply', path`reviews/${review_id()}/${id}/reply`, body)
  }

  return { busy, comment, reply, currentReplyId, errors, showReply, sendComment, replyComment }
}
