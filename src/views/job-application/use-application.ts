/*
 * Holds a job application while it is filled in, sends it and tells the member how it went. A
 * submit hands send to the shared action, which passes what send throws to refuse; the outcomes
 * that send returns are turned into dialogs and navigation by submit. The résumé comes from its
 * own composable and is part of the form.
 */
import { reactive, ref, watch } from 'vue'
import { holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { readFailure, type ReadFailure } from '@/api/failure'
import { useAction } from '@/helpers/action'
import { errorDialog, systemErrorDialog } from '@/helpers/dialogs'
import type { FileUpload } from '@/helpers/files'
import { showRefusal } from '@/helpers/refusal'
import { naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t, textOr } from '@/i18n'
import { goBack, open } from '@/navigation'
import type { Decimal } from '@/records/money'
import { store } from '@/store'
import { useResume } from './use-resume'

const emptyApplication = (resume: FileUpload) => ({
  full_name: null as string | null,
  contact_number: null as string | null,
  email: null as string | null,
  gender: null as string | null,
  age: null as Decimal,
  marital_status: null as string | null,
  address: '',
  job_type: null as string | null,
  highest_education_status: null as string | null,
  /** A stream or a course, as it was offered. */
  education_background: null as unknown,
  position_applied: null as string | null,
  availability: null as string | null,
  expected_salary: null as Decimal,
  working_experience: '',
  resume,
})
export type Application = ReturnType<typeof emptyApplication>

export function useApplication() {
  const { resume, resumeUpload, whenRead } = useResume()
  // The résumé is already reactive, so the form holds that same object, and content read later
  // shows up in it.
  const form = reactive(emptyApplication(resume))
  /** These stay until the next refusal: what was wrong can be read while it is put right. */
  const errors = ref<Record<string, string>>({})
  const { busy: sending, act } = useAction({ isLasting: true })
  const { isHere, whileHere } = useHere()

  // A background belongs to its level. It is emptied at once, not on the next tick, so that one
  // set right after the level isn't wiped.
  watch(
    () => form.highest_education_status,
    () => (form.education_background = null),
    { flush: 'sync' },
  )

  /** Some refusals end the matter: the service says no more than that it failed. */
  async function send() {
    // Until the reading is done, the résumé's base64 is null.
    await whenRead()
    try {
      const asked = $http.post<{ success?: boolean }>('job-applications/submit', form)
      const { success } = await orLook(holding(asked, 'success'), () => open('job-application-history'))
      return success === true ? 'sent' : 'unclear'
    } catch (cause) {
      const { body } = readFailure(cause)
      // Returned, not thrown, so that refuse doesn't handle it too.
      if (body.success === false || body.success === 0) return 'refused'
      throw cause
    }
  }

  async function submit() {
    // Taken before the wait, so the message names the position as it was on submitting.
    const job = form.position_applied
    const named = naming(job && textOr(`job_application.position_applied.${job}`, job))
    const outcome = await act(send, refuse)
    if (outcome === 'refused')
      errorDialog(
        t('dialog.title.error'),
        t('swal.text.please_try_again_later'),
        t('common.ok'),
        whileHere(goBack),
      )
    if (outcome === 'unclear') systemErrorDialog()
    if (outcome !== 'sent') return
    store.setJobApplicationStatus('submitted')
    const name = t('job_application.title')
    errorDialog(t('swal.title.success'), named(t('swal.text.submitted', { name })), t('common.confirm'))
    // The member may have left while it was sent; going back then would move them off another
    // page.
    if (isHere()) goBack()
  }

  function refuse(failure: ReadFailure) {
    // A failure that names no fields leaves the earlier messages standing.
    errors.value = failure.fields ?? errors.value
    return showRefusal(failure)
  }
  return { form, errors, sending, submit, resumeUpload }
}
