import { shallowRef } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { t } from '@/i18n'
import { withdrawDialogs } from './dialogs'
import { getMemberData } from './member'
import type { Outcome } from './payment'
import { usePoll } from './poll'

export const askAboutCode = (payment_id: number) =>
  $http.get<{ success: boolean }>(path`wallet/topup/duitnow/${payment_id}/status`)

/**
 * The code on view, which another app scans. One that has run out or was closed may be paid yet: its screen goes on
 * asking about it until anything is paid. `forget` lets go of whatever else has begun to be paid meanwhile.
 */
export function usePaymentCode(forget: () => void, showReceipt: (payment_id: number) => unknown) {
  const code = shallowRef<Extract<Outcome, { kind: 'code' }>>()
  const outOfSight: number[] = []
  const { poll, end: stopAsking } = usePoll()

  async function askFor(payment_id: number) {
    const answer = await askAboutCode(payment_id).catch(() => undefined)
    return { payment_id, success: answer?.success }
  }
  const findPaid = async () => (await Promise.all(outOfSight.map(askFor))).find(({ success }) => success)

  /** With its number it is paid; without one it is only out of sight. */
  function codeClosed(payment_id?: number) {
    if (!code.value) return
    if (payment_id) return paid(payment_id)
    outOfSight.push(code.value.payment_id)
    code.value = undefined
    poll(findPaid, (found) => paid(found.payment_id))
  }

  function paid(payment_id: number) {
    getMemberData().catch(() => {})
    stopAsking()
    forget()
    code.value = undefined
    // "Please try it again" no longer holds.
    withdrawDialogs(t('swal.text.duitnow_expired'))
    void showReceipt(payment_id)
  }
  return { code, codeClosed, stopAsking }
}
