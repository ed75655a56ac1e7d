import { accepted } from '@/api/answer'
import { $http } from '@/api/client'
import { passOf, type PassAnswer, type SubmissionForm } from '@/records/submission'

/** Sends a submission to be checked, or to become a shipment. A check is passed unless its answer says no. */
export async function sendPass(form: SubmissionForm, is_checking: boolean): Promise<PassAnswer> {
  const answer = await $http.post<PassAnswer | null>('shipments', passOf(form, is_checking))
  const { is_open_modal, success, error } = answer ?? {}
  const isPassed = is_open_modal || (is_checking && (success ?? !error))
  return isPassed ? { ...answer } : accepted(Promise.resolve(answer!))
}
