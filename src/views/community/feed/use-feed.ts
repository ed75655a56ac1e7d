import { reactive, ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import type { Post } from '@/records/post'

export const statuses = [
  { key: 'newest', icon: 'fas fa-wand-magic-sparkles' },
  { key: 'trending', icon: 'fas fa-fire' },
] as const
type Status = (typeof statuses)[number]['key']

interface Answer extends PagedAnswer {
  posts?: Post[]
  cart_quantity?: number
}

const filterBy = (text: string) => (text.includes('#') ? { hash: text.replace('#', '') } : { search: text })

/** Everybody's posts in one of two orders, perhaps only those with a hashtag or some words. */
export function useFeed() {
  const currentStatus = ref<Status>('newest')
  const { searchinput, search: searchAfterPause } = usePausedSearch(() => {
    isWaiting.value = false
    void list.restart()
  })
  /** Another search is about to begin: until then nothing else is asked for. */
  const isWaiting = ref(false)
  const cart_quantity = ref(0)

  const list = usePagedList<Post, Answer>({
    load: (page) =>
      $http.get(`posts${query({ page, status: currentStatus.value, ...filterBy(searchinput.value) })}`),
    rows: ({ posts }) => posts?.map((post) => reactive(post)),
    rowKey: ({ id }) => id,
    answered(answer) {
      if (answer.cart_quantity === undefined) return
      cart_quantity.value = answer.cart_quantity
      localStorage.setItem('cart_quantity', JSON.stringify(answer.cart_quantity))
    },
  })

  function getPosts(status: Status) {
    if (list.waiting || isWaiting.value || status === currentStatus.value) return
    currentStatus.value = status
    void list.restart()
  }

  /** Typed by the member. */
  function search(text: string) {
    searchAfterPause(text)
    // Back to what the list still holds.
    if (text === searchinput.value) isWaiting.value = false
  }
  /** Not typed: the old posts make room at once. */
  function searchFor(text: string) {
    if (text === searchinput.value) void list.restart()
    else isWaiting.value = true
    searchAfterPause(text)
  }
  const closeSearchInput = () => {
    if (searchinput.value) searchFor('')
  }

  return {
    list,
    currentStatus,
    searchinput,
    isWaiting,
    cart_quantity,
    getPosts,
    search,
    searchFor,
    closeSearchInput,
  }
}
