import { ref } from 'vue'
import { $http } from '@/api/client'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import type { WholeArticle } from '@/records/article'
import type { Faq, HelpHit } from '@/records/help'

interface SearchAnswer {
  faqs?: Faq[]
  articles?: WholeArticle[]
  /** Sent back as they came. */
  remaining_records: number
  faqs_end: boolean
  end: boolean
  searchWords?: string | string[] | null
}

/** A phone shows fewer at a time than a tablet. */
const recordsPerPage = () => (innerWidth <= 575 ? 10 : 20)

/**
 * Finds questions and articles. They come in two runs of pages: the questions, then, once those have ended, the
 * articles from page 1 on.
 */
export function useHelpSearch(wanted: () => string) {
  const searchWords = ref<SearchAnswer['searchWords']>()
  const newRun = () => ({ page: 1, remaining_records: 0, faqs_end: false })
  let run = newRun()

  async function load(page: number): Promise<PagedAnswer & { hits: HelpHit[] }> {
    if (page === 1) run = newRun()
    const mine = run
    const answer = await $http.post<SearchAnswer>(
      'general-search',
      {
        records_per_page: recordsPerPage(),
        search: wanted(),
        page: mine.page,
        remaining_records: mine.remaining_records,
        faqs_end: mine.faqs_end,
        end: false,
      },
      { isRepeatable: true },
    )
    const { faqs = [], articles = [], remaining_records, faqs_end, end } = answer
    const isSecondRun = !mine.faqs_end && faqs_end
    Object.assign(mine, { page: isSecondRun ? 1 : mine.page + 1, remaining_records, faqs_end })
    if (mine === run) searchWords.value = answer.searchWords
    return {
      hits: [
        ...faqs.map((faq) => ({ kind: 'faq' as const, ...faq })),
        ...articles.map((article) => ({ kind: 'article' as const, ...article })),
      ],
      halfEnd: end,
    }
  }

  const list = usePagedList<HelpHit, PagedAnswer & { hits: HelpHit[] }>({
    load,
    isUnchanging: true,
    rows: ({ hits }) => hits,
    rowKey: ({ kind, id }) => `${kind} ${id}`,
  })
  return { list, searchWords }
}
