import { reactive, ref, watch } from 'vue'
import { readFailure, type ReadFailure } from '@/api/failure'

/**
 * A form that is sent to the service: its fields, the first message of each field that the service refused (gone
 * once the field changes), and whether it is on its way.
 */
export function useForm<Form extends object>(initial: () => Form) {
  const form = reactive(initial()) as Form
  const errors = ref<Record<string, string>>({})
  const sending = ref(false)

  watch(
    () => JSON.stringify(form),
    (now, before) => {
      const [fields, earlier] = [JSON.parse(now), JSON.parse(before)] as Record<string, unknown>[]
      for (const name of Object.keys(fields!)) {
        // Loosely, since typed numbers are texts: 1 and "1" are the same value.
        if (fields![name] != earlier![name]) delete errors.value[name]
      }
    },
    { flush: 'sync' },
  )

  /** Sends once at a time. On a refusal the fields' messages are set and `refused` is told the rest. */
  async function send<T>(request: () => Promise<T>, refused: (failure: ReadFailure) => void = () => {}) {
    if (sending.value) return undefined
    sending.value = true
    errors.value = {}
    try {
      return await request()
    } catch (cause) {
      const failure = readFailure(cause)
      errors.value = { ...failure.fields }
      refused(failure)
      return undefined
    } finally {
      sending.value = false
    }
  }

  const reset = () => {
    Object.assign(form, initial())
    errors.value = {}
  }
  return { form, errors, sending, send, reset }
}
