import { accepted, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { mayBeDone, type ApiFailure, type ReadFailure } from '@/api/failure'
import { tellReason } from './dialogs'
import { useWayTo } from './way-to'
import { passOf, type PassAnswer, type SubmissionForm } from '@/records/submission'

/** Sends a submission to be checked, or to become a shipment. A check is passed unless its answer says no. */
export async function sendPass(form: SubmissionForm, is_checking: boolean): Promise<PassAnswer> {
  const answer = await $http.post<PassAnswer | null>('shipments', passOf(form, is_checking))
  const { is_open_modal, success, error } = answer ?? {}
  const isPassed = is_open_modal || (is_checking && (success ?? !error))
  return isPassed ? { ...answer } : accepted(Promise.resolve(answer!))
}

/**
 * For the request that makes a shipment. Once an answer was lost, a refusal most likely means that the shipment is there:
 * it leads on to the shipments. One about the form's fields says nothing of the kind.
 */
export function useCreation(okText?: string) {
  const toShipments = useWayTo('shipments')
  let mayBeThere = false
  return {
    create: <T>(asked: Promise<T>) =>
      orLook(asked, toShipments).catch((cause: ApiFailure) => {
        mayBeThere ||= mayBeDone(cause)
        throw cause
      }),
    refused: (failure: ReadFailure) =>
      tellReason(failure, okText, mayBeThere && !failure.fields ? toShipments : undefined),
  }
}
