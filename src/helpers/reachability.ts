import { ref } from 'vue'
import { t } from '@/i18n'
import { ping as pingHosts } from '@/phone/ping'
import { settings } from '@/settings'
import { store } from '@/store'
import { useTimers } from './while-here'

const PAUSE = 3000

/** Watches whether the service, and anything at all, can be reached. The app's frame shows the banner. */
export function useReachability() {
  const show_conn_status = ref(false)
  const conn_description = ref('')
  const { after } = useTimers()

  const loopPing = () => after(PAUSE, ping)

  async function ping() {
    const apiHost = new URL(settings.apiUrl, location.href).hostname
    const searchHost = store.countryCode === 'CN' ? settings.pingChinaHost : settings.pingWorldHost
    const rest = { retry: 3, version: 'v4' } as const
    const results = await pingHosts([
      { query: apiHost, timeout: 1, ...rest },
      { query: searchHost, timeout: 2, ...rest },
    ]).catch((failure: { code?: string }) => (failure.code === 'UNIMPLEMENTED' ? 'missing' : undefined))
    // Without a ping facility there is nothing to repeat; a ping that failed says nothing, but the next one may.
    if (results === 'missing') return
    loopPing()
    const [api, search] = (results ?? []).map((result) => result.response?.status === 'timeout')
    show_conn_status.value = Boolean(api)
    if (api) conn_description.value = t(search ? 'common.connection_fail' : 'common.server_busy')
  }

  return { show_conn_status, conn_description, loopPing }
}
