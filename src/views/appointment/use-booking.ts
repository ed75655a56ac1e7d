/*
 * Keeps a booking form in step with the half-hour slots of its chosen day. A change of date clears
 * the time, offers the day's slots at once and then closes those the service reports as taken.
 * Submitting posts a copy of the fields, and the success dialog gets the caller's callback.
 */
import { ref, watch } from 'vue'
import { accepted, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { errorDialog } from '@/helpers/dialogs'
import { useForm } from '@/helpers/form'
import { naming } from '@/helpers/sheets'
import { useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { slotsOf, type Slot } from '@/records/appointment'

/** A call to book, with the half hours that its day still has. */
export function useBooking(booked: () => void) {
  const { form, errors, sending, send } = useForm(
    () => ({
      contact_method: null as string | null,
      date: null as string | null,
      time: null as string | null,
      content: null as number | null,
    }),
    { isLasting: true },
  )
  const time_slot = ref<Slot[]>([])
  const latest = useLatest()

  watch(
    () => form.date,
    async (day) => {
      form.time = null
      time_slot.value = day ? slotsOf(day) : []
      if (!day) return
      const { slots = [] } = await latest(
        $http
          .get<{ slots?: { appointment_at: string }[] }>(`appointments/time-slot?date=${day}`)
          // Whether a slot is free, the service says at the latest when it is booked.
          .catch(() => ({ slots: [] })),
      )
      const taken = slots.map(({ appointment_at }) => appointment_at)
      time_slot.value = slotsOf(day, taken)
      // Slots are on offer while the request is under way, so a time picked meanwhile may turn out
      // to be taken and is dropped.
      if (time_slot.value.some(({ value, disabled }) => disabled && value === form.time)) form.time = null
    },
  )

  async function submit() {
    // The text is joined before the request, so later edits don't alter it: '2099-03-05' and
    // '10:00' give '2099-03-05 10:00', and an empty field adds no blank.
    const named = naming([form.date, form.time].filter(Boolean).join(' '))
    const answer = await send(() =>
      orLook(accepted($http.post<{ success?: boolean }>('appointments', { ...form })), booked),
    )
    if (!answer) return
    errorDialog(t('swal.title.completed'), named(t('swal.title.submitted')), t('common.confirm'), booked)
  }
  return { form, errors, sending, submit, time_slot }
}
