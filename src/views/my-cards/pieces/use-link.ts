import { ref, shallowRef } from 'vue'
import { $http } from '@/api/client'
import { readFailure } from '@/api/failure'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'

/** What the service tells of a linked account. */
export interface Link {
  login_id?: string
  last_digits?: string
  expired_at?: string
  is_expired?: boolean
  expired_month?: number | string
  expired_year?: number | string
}

const accounts = {
  tng: { call: 'link-tng', wish: 'toggleTng', failure: 'tng_ap_fail' },
  maybank: { call: 'link-maybank', wish: 'toggleMaybank', failure: 'm2u_fail' },
}

/** Whether an account is linked. A payment that lacked it has left the wish to link it at once. */
export function useLink(screen: keyof typeof accounts) {
  const { call, wish, failure: otherwise } = accounts[screen]
  const latest = useLatest()
  const link = shallowRef<Link>()
  const busy = ref(true)
  const failure = ref<string>()
  const isWished = localStorage.getItem(wish) !== null
  localStorage.removeItem(wish)

  async function look() {
    busy.value = true
    failure.value = undefined
    try {
      const { data } = await latest($http.get<{ data?: Link }>(`account/cards/${call}`))
      link.value = data && (data.last_digits || data.expired_at) ? data : undefined
    } catch (cause) {
      const { status, code } = readFailure(cause)
      failure.value = (status === 400 && code) || otherwise
    }
    busy.value = false
  }

  async function start() {
    await look()
    if (isWished && !link.value && !failure.value) toggle()
  }

  /** Leads to the account's own page; after a failure the next press may find it. */
  function toggle() {
    if (!failure.value) return void open(screen)
    errorDialog(t('swal.title.oops'), refusalText(failure.value), t('common.ok'), () => void look())
  }
  return { link, busy, look, start, toggle }
}
