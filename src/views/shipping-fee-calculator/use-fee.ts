import { ref, shallowRef } from 'vue'
import { $http } from '@/api/client'
import { useLatest, useTimers } from '@/helpers/while-here'
import type { Fee } from '@/records/shipping-fee'

/** Typing pauses for so many milliseconds before the fee is asked for. */
const PAUSE = 500

/** The fee for what `question` tells, if that is enough to ask. Only the newest answer counts. */
export function useFee(question: () => object | undefined) {
  const latest = useLatest()
  const { after } = useTimers()
  const fee = shallowRef<Fee>()
  const loading = ref(false)
  const failed = ref(false)
  let stopWaiting = () => {}

  /** Also one that is still being reckoned. */
  function forget() {
    stopWaiting()
    void latest(Promise.resolve())
    fee.value = undefined
    loading.value = failed.value = false
  }

  async function ask() {
    forget()
    const body = question()
    if (!body) return
    loading.value = true
    try {
      fee.value = await latest($http.post<Fee>('calculator/get-price', body, { isRepeatable: true }))
    } catch {
      failed.value = true
    }
    loading.value = false
  }

  function getPrice() {
    stopWaiting()
    stopWaiting = after(PAUSE, () => void ask())
  }
  return { fee, loading, failed, getPrice, forget }
}
