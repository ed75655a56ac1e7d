import { accepted } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { lazyTrans, t } from '@/i18n'
import { open, replace, returnTo } from '@/navigation'
import { openOutside } from '@/phone/outside'
import type { PaymentMethod } from '@/records/payment'
import { useAction } from './action'
import { errorDialog, lookDialog, tellFailure, tellReason } from './dialogs'
import { useInsidePage } from './inside-page'
import type { Outcome } from './payment'
import { useHere } from './while-here'

/**
 * Tells the member what came of a payment that ends without a receipt, and leads on. The payment stays behind the
 * screen that links an account, so that the way back leads to it; with `isOver` there is no way back.
 */
export function usePaymentOutcome({ isOver = false } = {}) {
  const { act } = useAction()
  const { isHere, whileHere } = useHere()
  const page = useInsidePage()

  async function renewAccess() {
    const answer = await act(() =>
      accepted($http.get<{ success: boolean; url: string }>('account/cards/update-maybank')),
    )
    if (answer) await page.open(answer.url)
  }

  /** A linked bank refuses in words of its own, and may want its access renewed first. */
  function tellRefusal(failure: ReadFailure, method: PaymentMethod) {
    const { status, code, body } = failure
    if (status !== 422 || !code)
      return tellReason(failure, t(method === 'maybank' ? 'common.confirm' : 'common.ok'))
    if (body.update)
      errorDialog(
        t('swal.title.oops'),
        code,
        t('common.update_now'),
        // The bank's page would open over a screen that is gone; the account's own has the same button.
        () => void (isHere() ? renewAccess() : open('maybank')),
        t('common.cancel'),
      )
    else errorDialog(t('swal.title.oops'), code, t('common.ok'))
  }

  function offerToLink(account: 'tng' | 'maybank') {
    const [key, text] =
      account === 'tng' ? ['toggleTng', 'tng_not_exist'] : ['toggleMaybank', 'm2u_not_exist']
    errorDialog(
      t('swal.title.system_reminder'),
      t(`swal.text.${text}`),
      t('common.confirm'),
      () => {
        localStorage.setItem(key, 'true')
        void (isOver && isHere() ? replace : open)('my-cards')
      },
      t('common.cancel'),
    )
  }

  /** `name` tells whoever has left which payment is meant: another bill may be open by then. */
  return function tellOutcome(outcome: Outcome, method: PaymentMethod, name: string) {
    const named = (text: string) => (isHere() || !name ? text : `${text} (${name.trim()})`)
    if (outcome.kind === 'paid')
      errorDialog(
        t('swal.title.success'),
        named(t('swal.text.payment_success')),
        t('common.ok'),
        whileHere(() => returnTo('wallet')),
      )
    else if (outcome.kind === 'unlinked') offerToLink(outcome.account)
    else if (outcome.kind === 'page')
      lookDialog(
        t('swal.title.system_reminder'),
        named(
          lazyTrans('付款还需要在银行的页面上完成。', 'Your payment waits for you on the bank’s own page.'),
        ),
        () => openOutside(outcome.payment_url),
      )
    else if (outcome.kind === 'failed') tellFailure(outcome.cause, (failure) => tellRefusal(failure, method))
  }
}
