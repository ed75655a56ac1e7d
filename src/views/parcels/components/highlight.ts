import { ref, watch } from 'vue'

/** What a chooser highlights: the form's choice, and still the last one once the form has none. */
export function useHighlight(chosen: () => number | string | null | undefined) {
  const highlighted = ref<number>()
  watch(
    chosen,
    (id) => {
      if (id) highlighted.value = Number(id)
    },
    { immediate: true },
  )
  return highlighted
}
