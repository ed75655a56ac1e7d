/*
 * Loads a shipment and its shop order. An order that is missing, null or an empty list becomes
 * undefined, so that callers have a single case to check for none.
 */
import { $http } from '@/api/client'
import { holding } from '@/api/answer'
import { path } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import type { ShopOrder } from '@/records/order'
import type { Shipment } from '@/records/shipment'

interface Answer {
  shipment: Shipment
  /** An empty list stands for none. */
  order?: ShopOrder | [] | null
}

export function useShipment(id: string | number) {
  return useLoading(async () => {
    const { shipment, order } = await holding($http.get<Answer>(path`shipments/${id}`), 'shipment')
    return { shipment, order: order && !Array.isArray(order) ? order : undefined }
  })
}
