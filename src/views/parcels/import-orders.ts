import { returnTo } from '@/navigation'
import { store } from '@/store'

/** Leads to the marketplace orders, which can be added as parcels; the marketplace itself opens at once. */
export function importOrders() {
  store.setAutoOpenTaobao(true)
  void returnTo('taobao')
}
