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
  const { busy: sending, act, forget } = useAction(options)
  let resets = 0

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
  function send<T>(request: () => Promise<T>, refused: (failure: ReadFailure) => unknown = showRefusal) {
    const before = resets
    return act(
      () => {
        errors.value = {}
        return request()
      },
      (failure) => {
        if (resets === before) errors.value = { ...failure.fields }
        refused(failure)
      },
    )
  }

  /** Begins anew, also while the last one is on its way: that one's refusal doesn't stand under the new fields. */
  function reset() {
    resets++
    forget()
    Object.assign(form, initial())
    errors.value = {}
  }
  return { form, errors, sending, send, reset }
}

/** A photo in the form need not be read again with every letter that is typed. */
const shortened = (_field: string, value: unknown) =>
  typeof value === 'string' && value.length > 2000 ? `${value.length} ${value.slice(-40)}` : value
