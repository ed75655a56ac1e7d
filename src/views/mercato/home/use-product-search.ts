import { computed, reactive, ref } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { useLatest } from '@/helpers/while-here'
import type { ProductCard } from './product-card'

interface FoundProduct {
  num_iid: string | number
  title?: string
  pic_url?: string | null
  price?: string | number
  detail_url?: string
}

interface SearchAnswer extends PagedAnswer {
  items?: FoundProduct[]
  /** How many are shown at first; the rest of the page follows as the member scrolls. */
  half?: number
  error?: string
}

export interface Search {
  words: string
  source: string
  sort?: string
}

/** What a platform finds for some words. `failed` is told why a search has brought nothing at all. */
export function useProductSearch(failed: (cause: unknown, search: Search) => void) {
  const latest = useLatest()
  const current = ref<Search>()
  /** The words of what is shown. */
  const item_q = ref<string>()
  /** How many rows are shown after each step. */
  const steps = ref<number[]>([])
  const shown = ref(0)
  /** Tmall's goods are listed as Taobao's. */
  let listedSource = ''

  const list = usePagedList<ProductCard, SearchAnswer>({
    async load(page) {
      const search = current.value!
      const { words: q, source, sort } = search
      try {
        const answer = await latest(
          $http.get<SearchAnswer>(`shops/search-product${query({ q, source, page, sort })}`),
        )
        if (answer.error) throw { status: 400, error: JSON.stringify(answer) }
        return answer
      } catch (cause) {
        // Nobody waits for it any more once it's cleared.
        if (page === 1 && search === current.value) failed(cause, search)
        throw cause
      }
    },
    rows: ({ items }) => items?.map(asCard),
    rowKey: ({ key }) => key,
    halfEnd: 'after-first-page',
    isUnchanging: true,
    answered({ half }) {
      const before = steps.value.at(-1) ?? 0
      const total = list.rows.length
      item_q.value = current.value?.words
      steps.value = [...steps.value, ...[before + (half || total), total].filter((step) => step <= total)]
      if (shown.value === 0) reveal()
    },
  })

  const asCard = ({ num_iid, title, pic_url, price, detail_url }: FoundProduct): ProductCard => ({
    key: num_iid,
    source: listedSource,
    source_id: String(num_iid),
    image: pic_url,
    name: title || '-',
    price,
    link: detail_url,
  })

  const reveal = () => (shown.value = steps.value.find((step) => step > shown.value) ?? shown.value)

  /** The next part of a page; with its last part the next page is asked for. */
  async function next() {
    if (list.busy) return
    reveal()
    if (shown.value === list.rows.length) await list.next()
  }

  function search(wanted: Search) {
    current.value = wanted
    listedSource = wanted.source === 'tmall' ? 'taobao' : wanted.source
    steps.value = []
    shown.value = 0
    void list.restart()
  }

  function clear() {
    current.value = undefined
    item_q.value = undefined
    steps.value = []
    shown.value = 0
  }

  const results = reactive({
    rows: computed(() => list.rows.slice(0, shown.value)),
    end: computed(() => list.end && shown.value === list.rows.length),
    busy: computed(() => list.busy),
    failed: computed(() => list.failed),
    next,
  })
  return { results, current, item_q, search, clear }
}
