import type { ReadFailure } from '@/api/failure'
import { errorDialog, lookDialog } from '@/helpers/dialogs'
import { useWayTo } from '@/helpers/way-to'
import { useHere } from '@/helpers/while-here'
import { lazyTrans, t } from '@/i18n'

const key = 'mercato-ordered'

/**
 * Lines leave the cart with their order. Where a checkout is opened for them once more, the member hears that they are
 * ordered, not that they can't be found.
 */
export function useOrdered(cids: unknown) {
  const { isHere } = useHere()
  const toOrders = useWayTo('mercato-order')

  /** The order is placed, or may be. */
  const remember = () => localStorage.setItem(key, String(cids))
  /** They are still in the cart. */
  const forget = () => localStorage.removeItem(key)
  const explains = ({ code = '' }: ReadFailure) =>
    code.startsWith('not_found') && localStorage.getItem(key) === String(cids)

  /** From here it can neither be changed nor placed once more. `named` says which one, to whoever has gone on. */
  function tell(named = (text: string) => text) {
    const title = t('swal.title.system_reminder')
    const text = named(
      lazyTrans(
        '订单已经提交，不能在这里更改。请到订单列表查看并付款。',
        'Your order has been placed, and can’t be changed here any more. You can see and pay it among your orders.',
      ),
    )
    if (isHere()) errorDialog(title, text, t('common.ok'), toOrders)
    else lookDialog(title, text, toOrders)
  }
  return { remember, forget, explains, tell, toOrders }
}
