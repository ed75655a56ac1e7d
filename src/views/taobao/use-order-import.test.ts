/*
 * Plays the in-app page to the order import. The mocked opener hands over the page's event
 * handlers, and the tests fire load, message and exit events at them. The outcome is read from the
 * scripts run in the page, the posts, the navigation and the store.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { open } from '@/navigation'
import { openInside, insidePage, type PageEvents } from '@/phone/inside'
import { settings } from '@/settings'
import { store } from '@/store'
import { useOrderImport } from './use-order-import'

vi.mock('@/api/client', () => ({ $http: { post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), router: { currentRoute: {} } }))
vi.mock('@/phone/inside', () => ({
  openInside: vi.fn(),
  insidePage: { show: vi.fn(), hide: vi.fn(), run: vi.fn(), runFile: vi.fn() },
}))

const changed = vi.fn()
const closePage = vi.fn()
let page: PageEvents
/**
 * In the order they were run. Each load start adds one, so the reply to a message is found at the
 * end.
 */
const ran = () => vi.mocked(insidePage.run).mock.calls.map(([script]) => script)

async function openMarketplace(address = settings.marketplaceOrdersUrl) {
  let marketplace!: ReturnType<typeof useOrderImport>
  // Called within a component's setup, so that unmounting the screen can close the page.
  const screen = mount({ setup: () => ((marketplace = useOrderImport(changed)), () => null) })
  await marketplace.openMarketplace()
  // `page` is set by the mocked opener, so no event can be fired before the opening has been
  // awaited.
  page.loadStart(address)
  page.loadStop(address)
  return { screen, marketplace }
}
const says = async (message: unknown) => {
  page.message(message)
  await flushPromises()
}

beforeEach(() => {
  vi.clearAllMocks()
  dialogBoxes.length = 0
  vi.mocked(openInside).mockImplementation(async (_address, events) => {
    page = events!
    return closePage
  })
  // Closing fires the exit event, so the composable's own tidying up runs here too.
  closePage.mockImplementation(() => page.exit())
  store.setAutoOpenTaobao(true)
})

test('each page gets the service’s scripts, and the first one ends the automatic opening', async () => {
  await openMarketplace()
  // The ten digits are the time in whole seconds.
  expect(ran()[0]).toMatch(/"https:\/\/www\.lumora\.example\/assets\/js\/taobao-loadstart\.js\?v=\d{10}"/)
  expect(vi.mocked(insidePage.runFile).mock.calls[0]![0]).toMatch(
    /\/assets\/js\/taobao-common\.js\?v=\d{10}$/,
  )
  expect([vi.mocked(insidePage.show).mock.calls.length, store.autoOpenTaobao]).toEqual([1, false])
  // The first load has set `show` to false, so a second one runs its scripts without showing the
  // page again.
  page.loadStop('https://main.m.taobao.com/2')
  expect(insidePage.show).toHaveBeenCalledOnce()
})

test('the page hears which orders are known, as a literal that can’t end its script', async () => {
  await openMarketplace()
  vi.mocked($http.post).mockResolvedValue({ result: { 7: '</script>' } })
  await says({ type: 'taobao_orders', oids: ['7'] })
  expect($http.post).toHaveBeenCalledWith('taobao/status', { oids: ['7'] }, expect.anything())
  // The backslash is part of the expected script: `<` is written as an escape, while `>` stays as
  // it is.
  expect(ran().at(-1)).toBe('updateOrdersStatus({"7":"\\u003c/script>"})')
})

test('a page that has moved on meanwhile hears nothing of them', async () => {
  await openMarketplace()
  // The address changes while the post is pending, and it is checked again once the answer is
  // there. The last script is then the one from the new page's load start.
  vi.mocked($http.post).mockImplementation(async () => {
    page.loadStart('https://evil.example/')
    return { result: { 7: true } }
  })
  await says({ type: 'taobao_orders', oids: ['7'] })
  expect(ran().at(-1)).not.toContain('updateOrdersStatus')
})

test('a picked order leads to the parcel form with all of its numbers', async () => {
  await openMarketplace()
  // `more` isn't a field the import knows, yet it travels on in the query. The two numbers become
  // one text, `A1,B2`.
  vi.mocked($http.post).mockResolvedValue({ order_id: 7, track_no: 'A1', track_nos: ['A1', 'B2'], more: 'x' })
  await says({ type: 'add_parcel', order: { order_id: 7 } })
  expect($http.post).toHaveBeenCalledWith('taobao/new', { order_id: 7 })
  expect(closePage).toHaveBeenCalledOnce()
  const query = { order_id: 7, track_no: 'A1', track_nos: 'A1,B2', more: 'x', setAutoOpenTaobao: 'true' }
  expect(open).toHaveBeenCalledWith('create-parcel', { query })
})

test('one without a number stays in the marketplace, and so does a lost line, without a word', async () => {
  await openMarketplace()
  // The first answer lacks a `track_no` and sends the page back to its list; the second is a
  // failure and runs nothing. With the load start that makes two scripts.
  vi.mocked($http.post).mockResolvedValueOnce({ order_id: 7 }).mockRejectedValueOnce({ status: 0 })
  await says({ type: 'add_parcel', order: {} })
  expect(ran().at(-1)).toBe('backToList()')
  await says({ type: 'add_parcel', order: {} })
  expect([ran().length, dialogBoxes.length]).toEqual([2, 0])
  expect(open).not.toHaveBeenCalled()
})

test('a foreign page can only ask to be closed', async () => {
  // The marketplace's name in the path doesn't make the page the marketplace.
  const { marketplace } = await openMarketplace('https://evil.example/taobao.com')
  await says({ type: 'add_parcel', order: { order_id: 7 } })
  await says({ type: 'taobao_orders', oids: [] })
  expect($http.post).not.toHaveBeenCalled()
  await says({ type: 'close' })
  expect([vi.mocked(insidePage.hide).mock.calls.length, changed.mock.calls.length]).toEqual([1, 1])
  // It's there again at once, without being loaded anew.
  await marketplace.openMarketplace()
  expect(openInside).toHaveBeenCalledOnce()
  // One comes from the first load, the other from the second call, which finds `isOpen` still true
  // because the message only hid the page.
  expect(insidePage.show).toHaveBeenCalledTimes(2)
})

test('closed before its first page was there, it doesn’t come back by itself', async () => {
  mount({ setup: () => (void useOrderImport(changed).openMarketplace(), () => null) })
  await flushPromises()
  // No load was fired, so it is the exit that turns the automatic opening off.
  page.exit()
  expect(store.autoOpenTaobao).toBe(false)
})

test('it closes with its screen', async () => {
  const { screen } = await openMarketplace()
  screen.unmount()
  expect(closePage).toHaveBeenCalledOnce()
  // The mocked closing fires exit here as well, but a screen that has gone isn't told of it.
  expect(changed).not.toHaveBeenCalled()
})
