import { ref, shallowRef, useTemplateRef } from 'vue'
import { orLook } from '@/api/answer'
import { useAction } from '@/helpers/action'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { keepCurrent, sincePresses, writeOnShow } from '@/helpers/on-show'
import { naming, untilNextSheet } from '@/helpers/sheets'
import { useUnsent } from '@/helpers/unsent'
import { lookFor } from '@/helpers/waiting'
import { useHere, useTimers } from '@/helpers/while-here'
import { t } from '@/i18n'
import type { Comment } from '@/records/comment'
import { isOwn } from '@/records/member'
import { store } from '@/store'

export interface CommentsAnswer {
  /** All of them, with the new one. */
  comments: Comment[]
  /** The new comment's id; a reply has none. */
  my_id?: number
}

const showComment = (id?: number) =>
  document.getElementById(`reply-${id}`)?.scrollIntoView({ behavior: 'smooth', block: 'center' })

/** Among the answers, too. */
const findOwn = (comments: Comment[], content: string) =>
  comments
    .flatMap((one) => [one, ...(one.sub_comments ?? [])])
    .findLast((one) => isOwn(store.member, one) && one.content?.trim() === content.trim())

/**
 * Writing comments and replies in the `<CommentField ref="field">` of the template. `renew` asks for all comments: after
 * a lost answer the new one may be among them.
 */
export function useCommenting(
  place: string,
  request: (content: string, answered?: Comment) => Promise<CommentsAnswer>,
  renew: () => Promise<Comment[]>,
  taken: (comments: Comment[]) => void,
) {
  const field = useTemplateRef<{ show(): void; hide(): Promise<void> }>('field')
  const text = ref('')
  const answered = shallowRef<Comment>()
  /** Told for a moment. */
  const isSent = ref(false)
  const { busy: sending, act } = useAction({ isLasting: true })
  const { isHere } = useHere()
  const { after } = useTimers()
  const keepUnsent = useUnsent<string>(place, async (words) => {
    if (text.value) return
    // After a lost answer it may have arrived.
    if (!findOwn(await renew().catch(() => []), words)) text.value = words
  })
  keepCurrent(() => sincePresses(renew).then(taken, () => {}))

  function write(to?: Comment) {
    answered.value = to
    // After the typing it would get the focus back, with the mark for those who move by keys.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    field.value?.show()
  }

  async function send() {
    const to = answered.value
    const words = text.value
    const isSameSheet = untilNextSheet()
    const named = naming(words)
    /** The field may have been opened again by then, to answer somebody else. */
    function leaveField() {
      if (text.value === words) text.value = ''
      if (isSameSheet()) void field.value?.hide()
    }
    const answer = await act(
      () => orLook(request(words, to), () => look(words, named, leaveField)),
      (failure) =>
        failure.status === 422 && (!failure.fields || failure.fields.content)
          ? errorDialog(t('dialog.title.oops'), t('dialog.message.content_empty'), t('common.ok'))
          : tellReason(failure, t('common.ok')),
    )
    if (answer) finish({ ...answer, my_id: to?.id ?? answer.my_id }, leaveField)
    else keepUnsent(words)
  }

  async function look(words: string, named: (text: string) => string, leaveField: () => void) {
    const found = await lookFor(
      renew().then((comments): CommentsAnswer | undefined => {
        const mine = findOwn(comments, words)
        return mine && { comments, my_id: mine.id }
      }),
    )
    if (found && isHere()) finish(found, leaveField)
    else if (found) errorDialog(t('dialog.title.success'), named(t('dialog.message.comment')), t('common.ok'))
  }

  function finish({ comments, my_id }: CommentsAnswer, leaveField: () => void) {
    if (!isHere()) return
    // An answer that is still on its way may be older than the comment.
    writeOnShow(Promise.resolve())
    taken(comments)
    leaveField()
    isSent.value = true
    after(2000, () => {
      isSent.value = false
      showComment(my_id)
    })
  }
  return { text, answered, isSent, sending, write, send }
}
