import { ref } from 'vue'
import { $http } from '@/api/client'
import { useLatest, useTimers } from '@/helpers/while-here'
import { typedTag } from '@/records/hashtag'

interface Keyword {
  keyword: string
  /** How many posts have it. */
  total: number
}

/** Known keywords that fit the hashtag which is being typed. */
export function useKeywords() {
  const { after } = useTimers()
  const latest = useLatest()
  const keyword_list = ref<Keyword[]>([])
  const show_keyword_list = ref(false)
  const keywords_busy = ref(false)
  /** The typed tag, if nobody has used it yet. */
  const keyword = ref('')
  let stopPause = () => {}

  function close() {
    stopPause()
    show_keyword_list.value = false
    keywords_busy.value = false
    keyword.value = ''
  }

  /** Told of the description after each change by the member. */
  function look(description: string) {
    const tag = typedTag(description)
    if (tag === undefined) return close()
    show_keyword_list.value = true
    stopPause()
    stopPause = after(1500, () => void getKeywords(tag))
  }

  async function getKeywords(tag: string) {
    keyword_list.value = []
    keywords_busy.value = true
    try {
      const asked = $http.get<{ keywords?: Keyword[]; found?: boolean }>(
        `posts/keywords?search=${encodeURIComponent(tag)}`,
      )
      const { keywords, found } = await latest(asked)
      if (!show_keyword_list.value) return
      keyword_list.value = keywords ?? []
      keyword.value = found === false ? tag : ''
    } catch {
      // The tag can be written without any help.
    }
    keywords_busy.value = false
  }

  return { keyword_list, show_keyword_list, keywords_busy, keyword, look, close }
}
