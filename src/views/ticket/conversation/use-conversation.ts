import { computed, ref, shallowRef } from 'vue'
import { $http } from '@/api/client'
import { readFailure } from '@/api/failure'
import { path } from '@/api/path'
import { holding, orLook } from '@/api/answer'
import { useAction } from '@/helpers/action'
import { noFile, type FileUpload } from '@/helpers/files'
import { useLoading } from '@/helpers/loading'
import { keepCurrent } from '@/helpers/on-show'
import { plainText } from '@/helpers/texts'
import { useUnsent } from '@/helpers/unsent'
import { lookFor } from '@/helpers/waiting'
import { whenBack } from '@/helpers/when-back'
import { useHere, useLatest, useTimers } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open as openScreen } from '@/navigation'
import { withoutRepeats, type ChatMessage, type Conversation } from '@/records/ticket'

const pollPause = 30_000

interface Newer {
  end?: boolean
  chats?: ChatMessage[]
  max_time?: string
  status?: string
}

interface Older {
  end?: boolean
  chats?: ChatMessage[]
  min_time?: string
}

interface ReplyAnswer {
  success?: boolean
  /** The conversation has changed: it's to be opened anew. */
  reload?: boolean
  message?: string
}

/** What the member has written, and not sent yet. */
export interface Draft {
  reply: string
  image: FileUpload
}

/** Reads a conversation, keeps asking for news while it's open, and answers. */
export function useConversation(id: string, type: string, toEnd: () => void, draft?: Draft) {
  const call = path`tickets/${id}/${type}`
  /** The service takes its times back as an address has them: only what can't stand there is written otherwise. */
  const since = (name: 'min_time' | 'max_time') => `${call}?${name}=${encodeURI(ticket.value?.[name] ?? '')}`

  const {
    data: ticket,
    loading,
    failed,
    load,
  } = useLoading(() => holding($http.get<Conversation>(call), 'chats'))
  const isClosed = computed(() => ticket.value?.status === 'closed')
  const change = (fields: Partial<Conversation>) => (ticket.value = { ...ticket.value!, ...fields })

  const { after } = useTimers()
  const latestPoll = useLatest()
  let stopPolling = () => {}

  function startPolling() {
    stopPolling()
    stopPolling = after(pollPause, poll)
  }

  async function poll() {
    // A failure ends it, until the member answers.
    const answer = await latestPoll($http.get<Newer>(since('max_time'))).catch(() => undefined)
    if (!answer) return
    const hasNews = take(answer)
    change({ status: answer.status })
    if (isClosed.value) return
    startPolling()
    if (hasNews) toEnd()
  }

  function take({ end, chats = [], max_time }: Newer) {
    if (end) return false
    change({
      chats: withoutRepeats([...ticket.value!.chats, ...chats]),
      max_time: max_time ?? ticket.value!.max_time,
    })
    return chats.length > 0
  }

  keepCurrent(() => ticket.value && poll())
  // While the phone slept, one question without a line has ended it. The line may still be on its way back.
  whenBack(() => {
    if (!ticket.value || isClosed.value) return
    startPolling()
    void poll()
  })

  async function open() {
    await load()
    if (ticket.value && !isClosed.value) startPolling()
    toEnd()
  }

  const moreData = ref(true)
  const isLoading = ref(false)
  const latestOlder = useLatest()

  async function loadOlder() {
    if (!moreData.value || isLoading.value || !ticket.value) return
    isLoading.value = true
    // Another look at the top asks again.
    const answer = await latestOlder($http.get<Older>(since('min_time'))).catch(() => undefined)
    isLoading.value = false
    if (answer?.end) moreData.value = false
    else if (answer?.chats)
      change({
        chats: withoutRepeats([...answer.chats, ...ticket.value.chats]),
        min_time: answer.min_time ?? ticket.value.min_time,
      })
  }

  const reply = ref(draft?.reply ?? '')
  const image = shallowRef(draft?.image ?? noFile())
  const { busy: sending, act } = useAction({ isLasting: true })
  const { isHere } = useHere()
  /** The service has its own ways to write a line's end. */
  const unspaced = (text: string) => text.replace(/\s/g, '')
  const isSaying = (words: string) => (chat: ChatMessage) =>
    Boolean(chat.user_id) && unspaced(plainText(chat.content ?? '')) === unspaced(words)
  const keepUnsent = useUnsent<Draft>(call, async (unsent) => {
    if (reply.value || image.value.base64) return
    const { chats } = await $http.get<Newer>(call).catch((): Newer => ({}))
    // After a lost answer it may have arrived.
    if (!chats?.some(isSaying(unsent.reply))) [reply.value, image.value] = [unsent.reply, unsent.image]
  })

  /** Empties the box as soon as the service has the reply, whatever becomes of the next request. */
  async function post(): Promise<ReplyAnswer> {
    const news = since('max_time')
    const sent = $http.post<ReplyAnswer>(call, { reply: reply.value, image: image.value })
    const words = reply.value
    const answer = await orLook(sent, () => look(news, words)).catch((cause): ReplyAnswer => {
      const { status, fields } = readFailure(cause)
      const isAboutReply = !fields || 'reply' in fields || 'image' in fields
      if (![400, 422].includes(status) || !isAboutReply) throw cause
      return { message: t('dialog.message.reply_empty') }
    })
    // An answer without a word is none of a success.
    if (!answer?.success) return { ...answer }
    empty()
    const newer = await (ticket.value ? $http.get<Newer>(since('max_time')) : load()).catch(() => undefined)
    if (newer) take(newer)
    return answer
  }
  function empty() {
    reply.value = ''
    image.value = noFile()
  }

  /** After a lost answer: the reply is among the news since then, or it hasn't arrived. */
  async function look(news: string, words: string) {
    if (!isHere()) return openScreen('ticket-detail', { params: { id, type } })
    if (!ticket.value) return open()
    const newer = await lookFor(
      $http.get<Newer>(news).then((it) => (it?.chats?.some(isSaying(words)) ? it : undefined)),
    )
    if (!newer) return
    take(newer)
    if (reply.value === words) empty()
    toEnd()
  }

  /** Nothing when the line was lost, which the member has been told. */
  async function send() {
    const draft = { reply: reply.value, image: image.value }
    const answer = await act(post)
    if (!answer?.success) keepUnsent(draft)
    else if (ticket.value && isHere()) {
      startPolling()
      toEnd()
    }
    return answer
  }

  return {
    ticket,
    loading,
    failed,
    isClosed,
    isLoading,
    reply,
    image,
    sending,
    open,
    loadOlder,
    send,
    /** The member's stars. */
    rated: (rating: number) => change({ rating }),
  }
}
