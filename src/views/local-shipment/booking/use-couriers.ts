/*
 * Finds the couriers for the two zones in the booking form and selects one. A change of either
 * address id drops the old list and choice, loads again and puts the first courier into the form.
 * If the service answers with an error object instead of a list, a dialog appears and the caller's
 * notServed runs.
 */
import { computed, watch } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { errorDialog } from '@/helpers/dialogs'
import { useLoading } from '@/helpers/loading'
import { lazyTrans, t } from '@/i18n'
import type { Booking } from './booking'

export interface LocalCourier {
  id: number
  /** A picture's path below "static/". */
  logo?: string | null
}

/** Those that drive between the two addresses. `notServed` is told when nobody ever does. */
export function useCouriers(form: Booking, notServed: () => void) {
  const {
    data: answer,
    loading,
    failed,
    load,
  } = useLoading(async () => {
    // Undefined means that nothing was asked yet, unlike the object with an undefined list below,
    // which means a refusal. getCouriers stays silent on the former.
    if (!form.pickup_zone_id || !form.dropoff_zone_id) return undefined
    const areas = query({
      from_zone_id: form.pickup_zone_id,
      to_zone_id: form.dropoff_zone_id,
      from_postal_code: form.pickup_postal_code,
      to_postal_code: form.dropoff_postal_code,
    })
    const found = await $http.get<LocalCourier[] | { error?: unknown }>(
      `local-shipments/get-couriers.json${areas}`,
    )
    // Highest id first: 3, 9, 5 become 9, 5, 3, and getCouriers selects 9.
    if (Array.isArray(found)) return { list: [...found].sort((one, other) => other.id - one.id) }
    if (!found.error) throw new Error('No list of couriers')
    return { list: undefined }
  })
  const list = computed(() => answer.value?.list)

  async function getCouriers() {
    answer.value = undefined
    form.courier_id = null
    await load()
    // An empty array is still a list: courier_id stays null and no dialog appears.
    if (list.value) form.courier_id = list.value[0]?.id ?? null
    else if (answer.value) refuse()
  }
  // When notServed clears the addresses, this runs once more and ends at the missing zones without
  // a request.
  watch(() => [form.pickup_address_id, form.dropoff_address_id], getCouriers)

  function refuse() {
    errorDialog(
      t('swal.title.oops'),
      lazyTrans('该区域无法支持本地寄件', 'This area does not support local shipments'),
      t('common.ok'),
    )
    notServed()
  }

  return { list, loading, failed, getCouriers }
}
