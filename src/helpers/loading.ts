import { ref, shallowRef, type Ref } from 'vue'
import { sincePresses } from './on-show'
import { useLatest } from './while-here'

/** What a screen asks for when it opens: `data` once it's there, `failed` when a tap should ask again. */
export function useLoading<T>(request: () => Promise<T>) {
  const latest = useLatest()
  const data: Ref<T | undefined> = shallowRef()
  const loading = ref(false)
  const failed = ref(false)

  let running = Promise.resolve()

  async function ask() {
    loading.value = true
    failed.value = false
    try {
      const answer = await latest(request())
      // An answer that holds nothing at all is none.
      if (answer === null) failed.value = true
      else data.value = answer
    } catch {
      failed.value = true
    }
    loading.value = false
  }
  const load = () => (running = ask())

  /** Once more, without a sign of it: for `keepCurrent`. */
  async function renew() {
    // What is on its way may be older than the change.
    while (loading.value) await running
    if (data.value === undefined || failed.value) return load()
    const before = data.value
    const answer = await latest(sincePresses(request)).catch(() => null)
    if (answer === null) return
    // It may be older than what the member has changed meanwhile.
    if (data.value !== before) return renew()
    data.value = answer
  }
  return { data, loading, failed, load, renew }
}
