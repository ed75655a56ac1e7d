/*
 * Loads one order and joins its two halves: the lines that name parcels, and the parcels listed
 * beside them. The raw answer stays in `data`, while `groups` is worked out from it again whenever
 * it changes.
 */
import { computed } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import { keepCurrent } from '@/helpers/on-show'
import type { Decimal } from '@/records/money'
import type { OrderLine, ShopOrder } from '@/records/order'
import type { Parcel } from '@/records/parcel'
import type { Shipment } from '@/records/shipment'

export interface OrderDetail {
  order: ShopOrder
  /** The lines in groups; what each is called is not shown. */
  products: Record<string, OrderLine[] | null> | OrderLine[][]
  shipments?: Shipment[] | null
  parcels?: Parcel[] | null
  checking_services?: { price?: Decimal }[] | null
  packaging_services?: { id: number; type: string; price?: Decimal }[] | null
}

/** An order with all that belongs to it; its lines hold their parcels. */
export function useOrder(order_no: string) {
  const { data, failed, load, renew } = useLoading(() =>
    holding($http.get<OrderDetail>(path`shops/orders/${order_no}`), 'order'),
  )
  keepCurrent(renew)
  const groups = computed(() => {
    const parcels = data.value?.parcels ?? []
    // An empty list makes `flatMap` drop a parcel that the answer doesn't hold: of 71 and 99, with
    // only 71 known, one is left.
    const whole = ({ id }: Parcel) => parcels.find((parcel) => parcel.id === id) ?? []
    // `Object.values` takes both shapes, object or list. Lines are copied, so the answer itself
    // isn't changed.
    return Object.values(data.value?.products ?? {}).map((lines) =>
      (lines ?? []).map((line) => ({ ...line, parcels: (line.parcels ?? []).flatMap(whole) })),
    )
  })
  return { data, groups, failed, load }
}
