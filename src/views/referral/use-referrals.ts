import { computed, ref, shallowRef, watch } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import { usePausedSearch } from '@/helpers/paused-search'
import { place } from '@/navigation'
import {
  noReferrals,
  type CommissionEntry,
  type CommissionWithdrawal,
  type PlatformNames,
  type ReferralSummary,
  type ReferredFriend,
  type ShareProof,
} from '@/records/referral'

export const categories = [
  { name: 'home', icon: 'fas fa-house' },
  { name: 'share', icon: 'fas fa-share-nodes' },
  { name: 'friend', icon: 'fas fa-user-group' },
  { name: 'commission', icon: 'fas fa-sack-dollar' },
  { name: 'withdraw', icon: 'fas fa-building-columns' },
] as const
export type Category = (typeof categories)[number]['name']

export type ReferralRow = ReferredFriend & CommissionEntry & ShareProof & CommissionWithdrawal

type ReferralsAnswer = PagedAnswer &
  Partial<ReferralSummary> & {
    referrals?: ReferralRow[]
    /** The answer tells how the member stands. */
    home?: unknown
    member_detail?: PlatformNames | null
  }

/** The referral programme's tabs, fed by one list. The first two show its first page alone. */
export function useReferrals() {
  const asked = () => categories.find(({ name }) => name === place.params.category)?.name
  const currentCategory = ref<Category>(asked() ?? 'home')
  const summary = shallowRef<ReferralSummary>()
  const member_detail = shallowRef<PlatformNames | null>()
  const type = ref<string>()
  const { searchinput, search } = usePausedSearch(() => list.restart())

  function read(answer: ReferralsAnswer) {
    if (answer.home) summary.value = { ...noReferrals, ...answer } as ReferralSummary
    // Names that are known stay locked, whatever a later answer leaves out.
    if (answer.member_detail) member_detail.value = answer.member_detail
  }

  /** Friends are invited with the member's link, commission is withdrawn as far as it goes: both have to be known. */
  async function findSummary() {
    if (summary.value || !['friend', 'withdraw'].includes(currentCategory.value)) return
    read(
      await holding($http.get<ReferralsAnswer>(`referrals${query({ page: 1, category: 'home' })}`), 'home'),
    )
  }

  const list = usePagedList<ReferralRow, ReferralsAnswer>({
    async load(page) {
      const category = currentCategory.value
      const asked = { page, category, search: searchinput.value, type: type.value }
      const [answer] = await Promise.all([
        $http.get<ReferralsAnswer>(`referrals${query(asked)}`),
        findSummary(),
      ])
      return answer
    },
    // The first tab shows no rows: it can do without them.
    rows: ({ referrals }) => referrals ?? (currentCategory.value === 'home' ? [] : undefined),
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
    answered: read,
  })
  void list.next()

  function show(category: Category) {
    if (category === currentCategory.value) return
    currentCategory.value = category
    void list.restart()
  }
  const getReferral = (category: Category) => list.waiting || show(category)
  // Whoever is led to a tab may be on another one already.
  watch(
    () => place.params,
    () => show(asked() ?? currentCategory.value),
  )

  function filter(chosen?: string) {
    type.value = chosen
    return list.restart()
  }

  const isFiltered = computed(() => ['share', 'withdraw'].includes(currentCategory.value))
  const isSearched = computed(() => ['friend', 'commission'].includes(currentCategory.value))
  return {
    list,
    currentCategory,
    summary,
    member_detail,
    type,
    isFiltered,
    isSearched,
    search,
    filter,
    getReferral,
  }
}
