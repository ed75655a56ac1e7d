/*
 * Keeps four tabs, each with its own loader: home and ranking load in one piece, history and
 * events page by page. show opens a tab and starts its loader, while getShipment does so only for
 * a tap that may count. Home and history ask the same address and share the totals that come with
 * it.
 */
import { computed, ref } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import { usePagedList, type PagedAnswer } from '@/helpers/paged-list'
import type { Charity, DonatedShipment, Donor } from '@/records/charity'
import type { Decimal } from '@/records/money'

export const statuses = ['home', 'history', 'event', 'ranking'] as const
export type Tab = (typeof statuses)[number]

interface DonationAnswer extends PagedAnswer {
  shipments?: DonatedShipment[]
  total_donation?: Decimal
  monthly_donation?: Decimal
}

/** What has been donated, by whom, and for what. */
export function useDonations() {
  const currentStatus = ref<Tab>('home')
  // Replaced by each answer for home or history; a total missing from the answer becomes undefined
  // and does not keep its old value.
  const totals = ref<Pick<DonationAnswer, 'total_donation' | 'monthly_donation'>>({})

  async function ask(page: number, status: Tab) {
    const answer = await $http.get<DonationAnswer>(`shipments/donation${query({ page, status })}`)
    const { total_donation, monthly_donation } = answer
    totals.value = { total_donation, monthly_donation }
    return answer
  }

  const home = useLoading(() => ask(1, 'home'))
  const history = usePagedList<DonatedShipment, DonationAnswer>({
    load: (page) => ask(page, 'history'),
    rows: ({ shipments }) => shipments,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
  })
  // The charities come from an address of their own and leave the totals alone.
  const events = usePagedList<Charity, PagedAnswer & { charities?: Charity[] }>({
    load: (page) => $http.get(`charities${query({ page })}`),
    rows: ({ charities }) => charities,
    rowKey: ({ id }) => id,
    halfEnd: 'after-first-page',
  })
  const ranking = useLoading(async () => {
    const asked = $http.get<{ success?: boolean; rankings?: Record<string, Donor[]> }>(
      'shipments/donation-ranking',
    )
    // holding has been told to require the rankings, which is what the "!" rests on.
    return (await holding(asked, 'rankings')).rankings!
  })

  // The keys must match the tabs' names, as show looks the loader up by them. The paged lists
  // begin again at their first page.
  const loads = { home: home.load, history: history.restart, event: events.restart, ranking: ranking.load }
  // Those of the two paged lists that have a request under way.
  const pages = computed(() => [history, events].filter(({ waiting }) => waiting))
  const isLoading = computed(() => home.loading.value || ranking.loading.value)
  // Wider than isWaiting: while a second page of the history loads below rows already shown, busy
  // is true and isWaiting false.
  const busy = computed(() => isLoading.value || pages.value.length > 0)
  /** Nothing of the open tab is there yet. */
  const isWaiting = computed(() => isLoading.value || pages.value.some(({ rows }) => rows.length === 0))

  // Has no guard, so it also loads the tab that is open already.
  function show(tab: Tab) {
    currentStatus.value = tab
    void loads[tab]()
  }
  // A tap is ignored while anything loads and on the tab that is open.
  const getShipment = (tab: Tab) => {
    if (!busy.value && tab !== currentStatus.value) show(tab)
  }

  return { currentStatus, totals, home, history, events, ranking, isWaiting, show, getShipment }
}
