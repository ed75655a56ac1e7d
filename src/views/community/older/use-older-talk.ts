/*
 * Holds a post's comments together with the two drafts, one for the post and one for the reply
 * field that is open. Both ways of sending go through send, which posts the draft, takes the whole
 * list from the answer and then empties the field. The list starts with samples and is replaced as
 * a whole, never added to.
 */
import { ref } from 'vue'
import { holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import type { CommentsAnswer } from '@/components/Comments/use-commenting'
import { useAction } from '@/helpers/action'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { Comment } from '@/records/comment'
import { sampleComments } from './samples'

/**
 * Without an id, or when the element is not on the screen, nothing is found and nothing scrolls.
 */
const scrollTo = (id?: number) =>
  document.getElementById(`reply-${id}`)?.scrollIntoView({ behavior: 'smooth', block: 'center' })

/** Comments and replies, each written in a field of its own. */
export function useOlderTalk(post: string) {
  const { busy, act } = useAction({ isLasting: true })
  const { isHere } = useHere()
  // Whoever is still on this screen gets the list anew; whoever has left it is taken to the post's
  // own screen.
  const look = () => (isHere() ? renew() : open('community-detail', { params: { id: post } }))
  const results = ref<Comment[]>(sampleComments())
  const comment = ref('')
  const reply = ref('')
  const currentReplyId = ref<number>()

  function showReply({ id }: Comment) {
    // A second tap on the same comment closes its field. The draft is dropped either way, as one
    // ref serves the reply fields of all comments.
    currentReplyId.value = currentReplyId.value === id ? undefined : id
    reply.value = ''
  }

  async function send(call: string, text: typeof comment, answered?: number) {
    // Kept from before the request, to tell afterwards whether the field still holds what was
    // sent.
    const content = text.value
    const named = naming(content)
    const answer = await act(
      () => orLook(holding($http.post<CommentsAnswer>(call, { content: content || null }), 'comments'), look),
      (failure) =>
        failure.status === 422 && (!failure.fields || failure.fields.content)
          ? errorDialog(t('dialog.title.oops'), t('dialog.message.content_empty'), t('common.ok'))
          : tellReason(failure),
    )
    // After a failure the draft stays in its field for another try.
    if (!answer) return
    results.value = answer.comments
    // The member may be writing something else by then, or below another comment.
    if (text.value === content && (!answered || currentReplyId.value === answered)) text.value = ''
    // The scrolling waits for the dialog to be answered, and leads to the comment that the service
    // names as the member's new one.
    errorDialog(t('dialog.title.success'), named(t('dialog.message.comment')), t('common.ok'), () =>
      scrollTo(answer.my_id),
    )
  }
  /** After a lost answer the new one may be there. */
  async function renew() {
    const answer = await act(() => holding($http.get<CommentsAnswer>(path`posts/${post}`), 'comments'))
    if (answer) results.value = answer.comments
  }
  const sendReply = () => send(path`posts/${post}/comment`, comment)
  // The comment's id goes into the address and also to send, which empties the draft only if that
  // comment's field is still the open one.
  const replyComment = ({ id }: Comment) => send(path`posts/${post}/${id}/reply`, reply, id)

  return { busy, results, comment, reply, currentReplyId, showReply, sendReply, replyComment }
}
