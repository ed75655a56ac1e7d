/*
 * Keeps the price in step with the booking form. A change to an address, the courier or a measure
 * clears the last price and starts a load that waits a second before asking. A newer load first
 * ends the pause of the older one, so quick typing leads to one request.
 */
import { watch } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import { useTimers } from '@/helpers/while-here'
import type { Booking } from './booking'

interface PriceAnswer {
  currency?: string
  price?: string | number
}

const measures = ['weight', 'length', 'width', 'height'] as const

/** What the drive costs. Any change takes the price away, and asks for the new one once the member pauses. */
export function usePrice(form: Booking) {
  const { after } = useTimers()
  let stopPause = () => {}
  const pause = () => new Promise<void>((resolve) => (stopPause = after(1000, resolve)))

  const { data, loading, failed, load } = useLoading(async () => {
    // Comes before the check, so that taking away an address also ends a pause begun for the old
    // values.
    stopPause()
    if (!form.pickup_address_id || !form.dropoff_address_id || !form.courier_id) return undefined
    await pause()
    // Read after the pause, so the request carries the form as it stands then.
    const { length, width, height, pickup_address_id, dropoff_address_id, courier_id, weight } = form
    const values = { length, width, height, pickup_address_id, dropoff_address_id, courier_id, weight }
    // Missing values travel as the text 'null': weight 2 without a length gives weight 2 and
    // length 'null'.
    const texts = Object.entries(values).map(([name, value]) => [name, value ?? 'null'])
    return holding(
      $http.get<PriceAnswer>(`local-shipments/get-shipment-price.json${query(Object.fromEntries(texts))}`),
      'price',
    )
  })

  function getPrice() {
    // An emptied input leaves '', which would slip past the ?? above and not be sent as 'null'.
    for (const measure of measures) if (form[measure] === '') form[measure] = null
    data.value = undefined
    void load()
  }
  watch(
    () => [
      form.pickup_address_id,
      form.dropoff_address_id,
      form.courier_id,
      ...measures.map((name) => form[name]),
    ],
    getPrice,
  )

  return { answer: data, loading, failed, getPrice }
}
