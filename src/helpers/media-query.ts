import { onScopeDispose, ref } from 'vue'

/** Whether the screen fits a description such as "(min-width: 768px)", also once the phone is turned. */
export function useMediaQuery(description: string) {
  const query = matchMedia(description)
  const fits = ref(query.matches)
  const look = () => (fits.value = query.matches)
  query.addEventListener('change', look)
  onScopeDispose(() => query.removeEventListener('change', look))
  return fits
}
