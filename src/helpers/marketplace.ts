import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from './action'
import { tellReason } from './dialogs'
import { openOutside } from '@/phone/outside'

/** Leads to a product's page on the marketplace, by the service's own link. */
export function useMarketplace(okText: () => string) {
  /** A link is being asked for. */
  const { busy: active, act } = useAction()

  async function itemDetail(source_id: string | number) {
    const answer = await act(
      () =>
        holding(
          $http.get<{ item_url: string }>(path`recommends/items/${`taobao-${source_id}`}/redirect`),
          'item_url',
        ),
      (failure) => tellReason(failure, okText()),
    )
    if (answer) await openOutside(answer.item_url).catch(() => {})
  }
  return { active, itemDetail }
}
