/*
 * Keeps the messages of one claim current and sends replies to it. `open` loads the whole history
 * and starts the polling; each round asks for what came after `max_time`, appends it to `detail`
 * and plans the next round. A reply that succeeds asks for news at once, so it is shown by the
 * same path as any other message.
 */
import { computed, ref, shallowRef } from 'vue'
import { holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { path, query } from '@/api/path'
import { useAction } from '@/helpers/action'
import { noFile } from '@/helpers/files'
import { useLoading } from '@/helpers/loading'
import { keepCurrent } from '@/helpers/on-show'
import { useHere, useLatest, useTimers } from '@/helpers/while-here'
import { open as openScreen } from '@/navigation'

const pollPause = 30_000

interface PlainMessage {
  user_id?: number | string | null
  title?: string | null
  /** Plain text. */
  content?: string | null
  time: string
}

interface History {
  subtitle?: string
  status?: string
  chats: PlainMessage[]
  max_time?: string
}

interface News {
  end?: boolean
  chats?: PlainMessage[]
  max_time?: string
}

interface ReplyAnswer {
  success?: boolean
  reload?: boolean
  message?: string
}

/** A claim's messages by the older calls: all of them at once, then what is new. */
export function useClaimHistory(id: string) {
  const {
    data: detail,
    failed,
    load,
  } = useLoading(() => holding($http.get<History>(path`tickets/${id}/compensation-show`), 'chats'))
  // Numbered from 1 by position. News is appended at the end, so messages already shown keep their
  // ids.
  const messages = computed(() =>
    (detail.value?.chats ?? []).map((chat, index) => ({ id: index + 1, ...chat })),
  )

  const { after } = useTimers()
  const latest = useLatest()
  // Does nothing until the first timer is set, so it can be called at any time.
  let stopPolling = () => {}

  // The pending timer is dropped first, so that there is never more than one.
  function poll() {
    stopPolling()
    stopPolling = after(pollPause, () => void getNews())
  }

  /** Only the newest question counts, so that no message comes twice. */
  async function getNews() {
    stopPolling()
    const call = path`tickets/${id}` + query({ max_time: detail.value!.max_time })
    const news = await latest($http.get<News>(call)).catch(() => undefined)
    if (!news) return
    if (!news.end && news.chats)
      detail.value = {
        ...detail.value!,
        chats: [...detail.value!.chats, ...news.chats],
        max_time: news.max_time ?? detail.value!.max_time,
      }
    poll()
  }

  keepCurrent(() => detail.value && getNews())

  // Polling starts only if the history was loaded and the claim isn't closed.
  async function open() {
    await load()
    if (detail.value && detail.value.status !== 'closed') poll()
  }

  const reply = ref('')
  const image = shallowRef(noFile())
  const { busy: sending, act } = useAction({ isLasting: true })
  const { isHere } = useHere()
  const look = () => (isHere() ? open() : openScreen('after-sales-detail', { params: { id } }))

  async function send() {
    const answer = await act(async (): Promise<ReplyAnswer> => {
      const call = $http.post<ReplyAnswer>(path`tickets/${id}`, { reply: reply.value, image: image.value })
      // An answer without a word is none of a success.
      return { ...(await orLook(call, look)) }
    })
    // Without a success the text and the picture stay, ready for another try.
    if (!answer?.success) return answer
    reply.value = ''
    image.value = noFile()
    await getNews()
    return answer
  }
  return { detail, failed, messages, reply, image, sending, open, send }
}
