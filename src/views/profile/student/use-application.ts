/*
 * Holds the student application form, either filled from the application that runs or blank for a
 * new one. Submitting waits for the photos, posts the form and renews the member, whose state then
 * decides again what the form shows. Dates are edited as parts beside the form and are written
 * into it only on submitting.
 */
import { computed, ref, useTemplateRef, watch } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import type { PickedPhoto } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { orSeen } from '@/helpers/member'
import { showRefusal } from '@/helpers/refusal'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { returnTo } from '@/navigation'
import { dateText, noDate, readDate } from '@/records/date-parts'
import { applicationState } from '@/records/member'
import { store } from '@/store'
import { isLocked, useCheckState } from '../check-state'
import { reloadMember } from '../updated'

interface Answer {
  success?: boolean
  message?: string
}

/**
 * An application to be known as a student: the one that runs, or a new one, with the `<PhotoTiles ref="photos">` of
 * the template.
 */
export function useApplication() {
  const state = useCheckState(applicationState)
  // Only a locked state shows the stored application; in other states the fields start from null.
  const running = computed(() => (isLocked(state.value) ? store.member.member_student : undefined))

  const { form, errors, sending, send, reset } = useForm(
    () => ({
      institution: running.value?.university ?? null,
      course: running.value?.course ?? null,
      started_at: null as string | null,
      expired_at: null as string | null,
      images: [] as PickedPhoto[],
    }),
    { isLasting: true },
  )
  const { isHere } = useHere()
  const photos = useTemplateRef<{ ready(): Promise<boolean> }>('photos')
  const started = ref(noDate())
  const graduation = ref(noDate())
  watch(
    running,
    (application) => {
      // The two dates live outside the form, so a reset alone would leave those of the former
      // application standing.
      reset()
      started.value = readDate(application?.started_at)
      graduation.value = readDate(application?.expired_at)
    },
    { immediate: true },
  )

  /** Stays until a later refusal says something else about the photos. */
  const image_error = ref('')

  async function submit() {
    // Date parts that give no text are sent as null.
    form.started_at = dateText(started.value) ?? null
    form.expired_at = dateText(graduation.value) ?? null
    const answer = await send(async () => {
      // Photos that don't get ready end the attempt without a request: undefined makes submit
      // return below without a dialog.
      if (!(await photos.value!.ready())) return undefined
      // A member whose application is seen to be pending counts as a success of the same shape as
      // the service's answer; for another state the callback gives false.
      const answer = await orSeen(
        holding($http.post<Answer>('account/student', { ...form }), 'success'),
        (member) => applicationState(member) === 'pending' && { success: true },
      )
      // The argument is built before the reload starts, so it keeps what was typed even if the
      // renewed member makes the watcher reset the form.
      if (answer.success === true) await reloadMember(waiting())
      return answer
    }, refuse)
    if (!answer) return
    if (answer.success !== true)
      return errorDialog(t('swal.title.oops'), refusalText(answer.message), t('common.ok'))
    errorDialog(t('swal.title.completed'), t('swal.text.verify_student'), t('common.ok'))
    // The success is told wherever the member is by now, but only someone still on this screen is
    // led away.
    if (isHere()) void returnTo('profile')
  }

  async function refuse(failure: ReadFailure) {
    image_error.value = failure.fields?.images ?? image_error.value
    await showRefusal(failure)
  }

  // Stands in for the member's data when the reload fails. It is merged one level deep, so
  // member_student has to be complete; fields left null become empty text.
  const waiting = () => ({
    is_student: 0,
    member_student: {
      status: 'pending' as const,
      university: form.institution ?? '',
      course: form.course ?? '',
      started_at: form.started_at ?? '',
      expired_at: form.expired_at ?? '',
    },
  })

  return { state, running, form, errors, sending, started, graduation, image_error, submit }
}
