import { computed, watch } from 'vue'
import { $http } from '@/api/client'
import { holding } from '@/api/answer'
import { query } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import { freights, type Courier, type Freight } from '@/records/courier'
import type { Flag } from '@/records/member'

/** What a form says about the way that a shipment takes. */
export interface TransportWishes {
  shipping_address_id?: number | null | ''
  /** Whether sensitive goods travel along. */
  is_sensitive: number | ''
  freight: Freight | ''
  courier_id?: number | null
}

interface Question {
  wishes: TransportWishes
  warehouse_id?: number
  is_expired?: Flag
}

/**
 * The modes and couriers open to an address, asked for anew whenever the wishes change. `courierLost` is called
 * whenever the chosen courier isn't among the new ones, also while none is chosen.
 */
export function useTransport(question: () => Question, courierLost: () => void) {
  const modes = useLoading(() => {
    const { wishes, warehouse_id } = question()
    const values = { address_id: wishes.shipping_address_id, warehouse_id }
    return $http.get<Partial<Record<Freight, Flag>>>(`shipments/freights.json${query(values)}`)
  })
  const couriers = useLoading(async () => {
    const { wishes, warehouse_id, is_expired } = question()
    const { freight, is_sensitive, shipping_address_id: address_id } = wishes
    const values = { address_id, warehouse_id, freight, is_sensitive, is_expired: is_expired || undefined }
    const call = $http.get<{ couriers: Courier[] }>(`shipments/couriers.json${query(values)}`)
    return (await holding(call, 'couriers')).couriers
  })

  const hasPlace = computed(() => {
    const { wishes, warehouse_id } = question()
    return Boolean(wishes.shipping_address_id && warehouse_id)
  })
  const isComplete = computed(() => {
    const { freight, is_sensitive } = question().wishes
    return hasPlace.value && freight !== '' && is_sensitive !== ''
  })

  watch(
    () => [question().wishes.shipping_address_id, question().warehouse_id],
    () => hasPlace.value && modes.load(),
    { immediate: true },
  )
  watch(
    () => {
      const { wishes, warehouse_id, is_expired } = question()
      return [wishes.shipping_address_id, warehouse_id, wishes.freight, wishes.is_sensitive, is_expired]
    },
    async () => {
      if (!isComplete.value) return
      await couriers.load()
      // Nobody knows whether one of the earlier list takes what is wished for now.
      if (couriers.failed.value ? couriers.data.value : !chosen.value) courierLost()
    },
    { immediate: true },
  )

  const list = computed(() =>
    couriers.loading.value || couriers.failed.value ? [] : (couriers.data.value ?? []),
  )
  const offered = computed(() =>
    modes.loading.value ? [] : freights.filter((freight) => modes.data.value?.[freight]),
  )
  const chosen = computed(() => list.value.find(({ id }) => id === question().wishes.courier_id))
  return {
    modes,
    couriers,
    isComplete,
    list,
    offered,
    /** The service has said that nothing travels to the address. */
    isOutOfReach: computed(
      () => hasPlace.value && !modes.loading.value && !modes.failed.value && !offered.value.length,
    ),
    chosen,
  }
}
export type Transport = ReturnType<typeof useTransport>
