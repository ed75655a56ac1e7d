/*
 * Searches for places 300 ms after the last keystroke and hands the chosen one to the caller.
 * Searching, choosing and closing share one `latest`, so a newer step outdates whatever is still
 * on its way.
 */
import { reactive, ref, shallowRef } from 'vue'
import { systemErrorDialog } from '@/helpers/dialogs'
import { useLatest, useTimers } from '@/helpers/while-here'
import { findPlaces, type Suggestion } from '@/phone/places'
import type { Place } from '@/records/address-place'

/** Offers places while the member types a name. */
export function usePlaceSearch(countries: () => string[], chosen: (place: Place) => void) {
  const latest = useLatest()
  const { after } = useTimers()
  const suggestions = shallowRef<Suggestion[]>([])
  const failed = ref(false)
  let last = ''
  let stopPause = () => {}

  function close() {
    stopPause()
    void latest(Promise.resolve())
    suggestions.value = []
    failed.value = false
  }

  async function ask() {
    failed.value = false
    try {
      suggestions.value = await latest(findPlaces(last, countries()))
    } catch {
      suggestions.value = []
      failed.value = true
    }
  }

  function search(text: string | null) {
    // Runs for empty text too, so clearing the input also clears the suggestions.
    close()
    last = text?.trim() ?? ''
    if (last) stopPause = after(300, ask)
  }

  async function choose(suggestion: Suggestion) {
    // Closing first keeps a pending search from refilling the list.
    close()
    try {
      chosen(await latest(suggestion.take()))
    } catch {
      systemErrorDialog()
    }
  }
  return reactive({ suggestions, failed, search, ask, choose, close })
}
