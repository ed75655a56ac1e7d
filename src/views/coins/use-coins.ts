import { computed } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { useLoading } from '@/helpers/loading'
import { getMemberData } from '@/helpers/member'
import { t } from '@/i18n'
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
  success?: boolean
  message?: string
  point?: number
}

/** The member's coins and today's check-in, from the page and from its sheet. */
export function useCoins(showMoreCoins: () => void) {
  const { data, loading, failed, load } = useLoading(() => holding($http.get<Coins>('coins'), 'user_point'))
  /** Later loads leave the page as it is. */
  const isFirst = computed(() => loading.value && !data.value)
  const { busy, act } = useAction()

  const tellChecked = () => errorDialog(t('dialog.title.oops'), t('coin.warning_checked'), t('common.ok'))
  const tellSuccess = (point = 0) =>
    errorDialog(
      t('coin.success_checked.title'),
      t('coin.success_checked.message', { point }),
      t('member_reward.get_more_coins.title'),
      showMoreCoins,
      t('common.ok'),
    )

  /** `answered` comes before anything is told: the sheet makes way. */
  async function checkIn(answered?: () => void) {
    const answer = await act(() => $http.post<CheckInAnswer>('coins/check-in', {}))
    if (!answer) return
    answered?.()
    const isDone = answer.success || answer.message === 'already_check_in'
    if (isDone && data.value) data.value = { ...data.value, is_check_in_today: true }
    if (answer.message === 'already_check_in') tellChecked()
    if (answer.success) getMemberData().catch(() => {})
    const renewed = answer.success || answered ? load() : undefined
    // The page tells it once its balance has grown.
    if (!answered) await renewed
    if (answer.success) tellSuccess(answer.point)
  }

  return { data, failed, load, isFirst, busy, checkIn }
}
