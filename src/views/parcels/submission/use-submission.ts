/*
 * Builds one reactive form, joins it with the courier logic and shares both through Vue's
 * injection. `startSubmission` has to run in the setup of a component above those that call
 * `useSubmission`, which then get the same object.
 */
import { inject, provide, reactive, type InjectionKey } from 'vue'
import { newSubmission, type SubmissionOptions } from '@/records/submission'
import { useCourier } from './use-courier'

function createSubmission(options: SubmissionOptions, parcels: string) {
  const form = reactive(newSubmission(options, parcels))
  return { options, form, ...useCourier(form, options) }
}
export type Submission = ReturnType<typeof createSubmission>

const key: InjectionKey<Submission> = Symbol('submission')

export function startSubmission(options: SubmissionOptions, parcels: string) {
  const submission = createSubmission(options, parcels)
  provide(key, submission)
  return submission
}

/** For the screen's sections. */
export const useSubmission = () => inject(key)!
