import { computed, nextTick } from 'vue'
import { holding, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { useAction } from '@/helpers/action'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { useLoading } from '@/helpers/loading'
import { keepCurrent } from '@/helpers/on-show'
import { getMemberData } from '@/helpers/member'
import { showSheet } from '@/helpers/sheets'
import { whenBack } from '@/helpers/when-back'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { Club } from '@/records/club'
import type { CheckIns, CoinRecord } from '@/records/coin'

/** What coins buy at a merchant's, or a club gives its members. */
export interface Offer {
  id: number
  banner: string
  name: string
  type?: string
  description?: string
  point: number
  voucher: string
  club_id?: number
}

export interface Coins extends CheckIns {
  user_point: number
  points: CoinRecord[]
  joined_clubs: Club[]
  vouchers: Offer[]
}

interface CheckInAnswer {
  success: boolean
  message?: string
  point?: number
}

/** The member's coins and today's check-in, from the page and from its sheet. */
export function useCoins(showMoreCoins: () => void) {
  const { data, loading, failed, load, renew } = useLoading(() =>
    holding($http.get<Coins>('coins'), 'user_point'),
  )
  keepCurrent(renew)
  // It may be another day.
  whenBack(renew)
  /** Later loads leave the page as it is. */
  const isFirst = computed(() => loading.value && !data.value)
  const { isHere } = useHere()
  const { busy, act } = useAction({ isLasting: true })

  /** Whoever has left the page finds the sheet on the one that opens. */
  async function getMoreCoins() {
    if (isHere()) return showMoreCoins()
    await open('coin')
    await nextTick()
    showSheet('moreCoinsModal')
  }

  const tellRefusal = (text: string) => errorDialog(t('dialog.title.oops'), text, t('common.ok'))
  const tellSuccess = (point = 0) =>
    errorDialog(
      t('coin.success_checked.title'),
      t('coin.success_checked.message', { point }),
      t('member_reward.get_more_coins.title'),
      getMoreCoins,
      t('common.ok'),
    )

  /** `answered` comes before anything is told: the sheet makes way. */
  async function checkIn(answered?: () => void) {
    const answer = await act(() =>
      orRenew(holding($http.post<CheckInAnswer>('coins/check-in', {}), 'success'), load),
    )
    if (!answer) return
    answered?.()
    const isOld = answer.message === 'already_check_in'
    if ((answer.success || isOld) && data.value) data.value = { ...data.value, is_check_in_today: true }
    if (isOld) tellRefusal(t('coin.warning_checked'))
    else if (!answer.success) tellRefusal(refusalText(answer.message))
    if (answer.success) getMemberData().catch(() => {})
    const renewed = answer.success || answered ? load() : undefined
    // The page tells it once its balance has grown.
    if (!answered && isHere()) await renewed
    if (answer.success) tellSuccess(answer.point)
  }

  return { data, failed, load, isFirst, busy, checkIn }
}
