/*
 * Asks the service for a goods type when the form's category changes and hands the suggestion back
 * as a ref. A forced suggestion is also written to the form; otherwise `is_sensitive` is left as
 * it is.
 */
import { ref, watch } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import { useLatest } from '@/helpers/while-here'
import type { ParcelFields } from '@/records/parcel-fields'
import { suggestedType } from './rules'

/** Each category brings a suggestion, normal (0) or sensitive (1); some categories insist on theirs. */
export function useGoodsType(form: ParcelFields) {
  const latest = useLatest()
  const suggested = ref<0 | 1>()

  watch(
    () => form.item_id,
    async (item_id) => {
      if (!item_id) return
      try {
        const answer = await latest(
          $http.get<{ type?: string | null }>(`parcels/auto-type${query({ item_id })}`),
        )
        const suggestion = suggestedType(answer.type)
        suggested.value = suggestion.suggested
        // Both forced types contain "normal" or "sensitive", so the suggestion is 0 or 1 here, not
        // undefined.
        if (suggestion.isForced) form.is_sensitive = suggestion.suggested!
      } catch {
        // The member knows best.
      }
    },
  )
  return suggested
}
