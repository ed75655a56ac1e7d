import { $http } from '@/api/client'
import { systemErrorDialog } from '@/helpers/dialogs'
import { useInsidePage } from '@/helpers/inside-page'
import { open } from '@/navigation'
import { insidePage } from '@/phone/inside'
import { isMarketplace, readMessage, scriptLiteral } from '@/records/taobao'
import { settings } from '@/settings'
import { store } from '@/store'

/** What the service tells of an order that the member has picked. */
interface Imported {
  order_id?: string | number | null
  track_no?: string | null
  track_nos?: string[]
}

/** A script of the service's own web site, always the newest. */
const scriptAddress = (name: string) =>
  `${settings.webUrl}/assets/js/taobao-${name}.js?v=${Math.floor(Date.now() / 1000)}`

const addScript = (address: string) =>
  `(() => { const script = document.createElement('script'); script.src = ${scriptLiteral(address)}; document.head.appendChild(script) })()`

/**
 * The marketplace's own order list over the app. The service's scripts in it tell which orders are on show, and which one
 * the member picks. While it covers the app, a call that fails stays silent: the page is as it was.
 */
export function useOrderImport(changed: () => unknown) {
  let isOpen = false
  /** The page is to be shown once it has loaded for the first time. */
  let show = false
  let address = ''

  const page = useInsidePage({
    loadStart(url) {
      address = url
      insidePage.run(addScript(scriptAddress('loadstart')))
    },
    loadStop(url) {
      address = url
      insidePage.runFile(scriptAddress('common'))
      if (!show) return
      insidePage.show()
      show = false
      store.setAutoOpenTaobao(false)
    },
    message(data) {
      const message = readMessage(data)
      if (message?.type === 'close') {
        insidePage.hide()
        changed()
      }
      // Whoever else's page it is has no orders to tell.
      if (!message || !isOnMarketplace()) return
      if (message.type === 'taobao_orders') void tellStatus(message.oids)
      if (message.type === 'add_parcel') void addParcel(message.order)
    },
    exit() {
      isOpen = show = false
      // Closed before its first page was there, it needn't come back by itself.
      store.setAutoOpenTaobao(false)
      changed()
    },
  })

  const isOnMarketplace = () => isOpen && isMarketplace(address, settings.marketplaceOrdersUrl)

  /** The page may have become somebody else's while the service was answering. */
  const run = (script: string) => isOnMarketplace() && insidePage.run(script)

  async function tellStatus(oids: unknown) {
    const answer = await $http
      .post<{ result?: unknown }>('taobao/status', { oids }, { isRepeatable: true })
      .catch(() => undefined)
    if (answer?.result) run(`updateOrdersStatus(${scriptLiteral(answer.result)})`)
  }

  let isAdding = false
  async function addParcel(order: Record<string, unknown>) {
    if (isAdding) return
    isAdding = true
    const answer = await $http.post<Imported>('taobao/new', order).catch(() => undefined)
    isAdding = false
    if (!answer || !isOpen) return
    if (!answer.order_id || !answer.track_no) return run('backToList()')
    page.close()
    const query = { ...answer, track_nos: answer.track_nos?.join(','), setAutoOpenTaobao: 'true' }
    await open('create-parcel', { query: query as Record<string, string> })
  }

  async function openMarketplace() {
    if (isOpen) return insidePage.show()
    isOpen = show = true
    try {
      await page.open(settings.marketplaceOrdersUrl)
    } catch {
      isOpen = show = false
      systemErrorDialog()
    }
  }
  return { openMarketplace }
}
