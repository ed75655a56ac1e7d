import { reactive, ref, watch } from 'vue'
import type { ReadFailure } from '@/api/failure'
import { useAction, type ActionOptions } from './action'
import { showRefusal } from './refusal'

/**
 * A form that is sent to the service: its fields, the first message of each field that the service refused (gone
 * once the field changes), and whether it is on its way.
 */
export function useForm<Form extends object>(initial: () => Form, options?: ActionOptions) {
  const form = reactive(initial()) as Form
  const errors = ref<Record<string, string>>({})
  const { busy: sending, act } = useAction(options)

  watch(
    () => JSON.stringify(form, shortened),
    (now, before) => {
      const [fields, earlier] = [JSON.parse(now), JSON.parse(before)] as Record<string, unknown>[]
      for (const name of Object.keys(fields!)) {
        // Loosely, since typed numbers are texts: 1 and "1" are the same value.
        if (fields![name] != earlier![name]) delete errors.value[name]
      }
    },
    { flush: 'sync' },
  )

  /**
   * Sends once at a time. A refusal's messages stand under their fields, or in a dialog where no field shows them;
   * `refused` tells a refusal in the form's own way.
   */
  const send = <T>(request: () => Promise<T>, refused: (failure: ReadFailure) => unknown = showRefusal) =>
    act(
      () => {
        errors.value = {}
        return request()
      },
      (failure) => {
        errors.value = { ...failure.fields }
        refused(failure)
      },
    )

  const reset = () => {
    Object.assign(form, initial())
    errors.value = {}
  }
  return { form, errors, sending, send, reset }
}

/** A photo in the form need not be read again with every letter that is typed. */
const shortened = (_field: string, value: unknown) =>
  typeof value === 'string' && value.length > 2000 ? `${value.length} ${value.slice(-40)}` : value
