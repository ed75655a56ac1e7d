import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from './action'
import { tellReason } from './dialogs'
import { openOutside } from '@/phone/outside'

/** Leads to a product's page on the marketplace, by the service's own link. `itemDetail` tells whether it has. */
export function useMarketplace(okText: () => string) {
  /** A link is being asked for. */
  const { busy: active, act } = useAction()

  async function itemDetail(source_id: string | number) {
    const call = path`recommends/items/${`taobao-${source_id}`}/redirect`
    const isOpened = await act(
      async () => {
        const { item_url } = await holding($http.get<{ item_url: string }>(call), 'item_url')
        await openOutside(item_url)
        return true
      },
      (failure) => tellReason(failure, okText()),
    )
    return Boolean(isOpened)
  }
  return { active, itemDetail }
}
