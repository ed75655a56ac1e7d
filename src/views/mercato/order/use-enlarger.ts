import { nextTick, ref, useTemplateRef } from 'vue'

/** Shows a picture large. The screen mounts its sheet as `enlarger`. */
export function useEnlarger() {
  const enlarger = useTemplateRef<{ show(): void }>('enlarger')
  const attachment = ref('')
  async function enlarge(photo: string) {
    attachment.value = photo
    await nextTick()
    enlarger.value?.show()
  }
  return { attachment, enlarge }
}
