import { ref } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from './action'
import { tellReason } from './dialogs'
import { openOutside } from '@/phone/outside'

/** Leads to a product's page on the marketplace, by the service's own link. */
export function useMarketplace(okText: () => string) {
  const { act } = useAction()
  /** A link is being asked for. */
  const active = ref(false)

  async function itemDetail(source_id: string | number) {
    active.value = true
    const answer = await act(
      () =>
        holding(
          $http.get<{ item_url: string }>(path`recommends/items/${`taobao-${source_id}`}/redirect`),
          'item_url',
        ),
      (failure) => tellReason(failure, okText()),
    )
    active.value = false
    if (answer) await openOutside(answer.item_url).catch(() => {})
  }
  return { active, itemDetail }
}
