import { ref, shallowRef, type Ref } from 'vue'
import { useLatest } from './while-here'

/** What a screen asks for when it opens: `data` once it's there, `failed` when a tap should ask again. */
export function useLoading<T>(ask: () => Promise<T>) {
  const latest = useLatest()
  const data: Ref<T | undefined> = shallowRef()
  const loading = ref(false)
  const failed = ref(false)

  async function load() {
    loading.value = true
    failed.value = false
    try {
      const answer = await latest(ask())
      // An answer that holds nothing at all is none.
      if (answer === null) failed.value = true
      else data.value = answer
    } catch {
      failed.value = true
    }
    loading.value = false
  }
  return { data, loading, failed, load }
}
