/*
 * Sends the real router through the history of one document and reads the outcome from `place`,
 * `screensBehind` and the dialog boxes. Router, history and waiting parameters belong to the
 * module and live on from test to test, so each test first opens the splash screen and judges only
 * what it puts on top of that. Moves are awaited one by one, except where a test is about moves
 * that overlap.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { dialogBoxes } from './helpers/dialogs'
import { press, shownDialog } from './helpers/dialogs.testing'
import { keepCurrent } from './helpers/on-show'
import {
  hasScreen,
  open,
  openPath,
  place,
  replace,
  returnTo,
  router,
  screenKey,
  screenProps,
  screensBehind,
} from './navigation'
import { screens } from './routes'

// Vitest lifts this above the imports, so `./navigation` already builds its router from the
// replaced table.
vi.mock('./routes')

/**
 * `router.back()` returns nothing to wait for, so the end of the move is caught by a hook that
 * removes itself. Hooks run in the order they were added: those of `./navigation` have updated
 * `place` before this one resolves.
 */
const back = () =>
  new Promise<void>((resolve) => {
    const stop = router.afterEach(() => (stop(), resolve()))
    router.back()
  })

// Adds to the history and doesn't clear it: entries of earlier tests still lie behind this splash
// screen.
beforeEach(() => openPath('/'))

// Rows are looked up by name and the first match wins, so a second row of the same name would
// never be found.
test('the table names each screen once', () => {
  expect(new Set(screens.map(({ name }) => name)).size).toBe(screens.length)
})

// Fixed words must win over parameters: "/community/bookmarks" is not a record called "bookmarks".
// Under "/mercato/order/" the same kind of word is an order number, and "taobao-123.html" yields
// only "123".
test.each([
  ['/parcels/add', 'create-parcel', {}],
  ['/parcels/submit-parcel', 'submit-parcel', {}],
  ['/parcels/15', 'parcels-detail', { id: '15' }],
  ['/help-center/faq/3', 'faq-detail', { id: '3' }],
  ['/help-center/shipping/air', 'help-center-detail-info', { handle: 'shipping', info_handle: 'air' }],
  ['/community/bookmarks', 'community-bookmark', {}],
  ['/community/bookmarks/7', 'community-bookmark-detail', { id: '7' }],
  ['/community/7', 'community-detail', { id: '7' }],
  ['/mercato/order/order-tracking', 'order-detail', { order_no: 'order-tracking' }],
  ['/recommends/items/taobao-123.html', 'taobao_item_detail', { id: '123' }],
])('%s opens %s', async (path, name, params) => {
  await openPath(path)
  expect([place.name, place.params]).toEqual([name, params])
})

// An unknown name is sent to "/-/no-such-screen", which no row matches, so the place has no name.
test('a screen that only its name reaches, and addresses without a screen', async () => {
  await open('order-tracking')
  expect(place.name).toBe('order-tracking')
  expect([hasScreen('/notices/abc'), hasScreen('/notices/a/b')]).toEqual([true, false])
  await open('no-such-screen')
  expect(place.name).toBeUndefined()
})

// `id` is in the path and comes out as the string "5", while `product_id` travels beside it and
// stays the number 9. The last opening finds "register" already current: the router refuses it as
// a duplicate, and the new email must arrive all the same.
test('parameters that are not in the path travel once and are gone on going back', async () => {
  await open('register', { params: { email: 'a@b.c' } })
  expect(place.params).toEqual({ email: 'a@b.c' })
  await open('parcels-detail', { params: { id: 5, product_id: 9 }, query: { tab: 'photo' } })
  expect([place.params, place.query]).toEqual([{ id: '5', product_id: 9 }, { tab: 'photo' }])
  await back()
  expect([place.name, place.params]).toEqual(['register', {}])
  await open('register', { params: { email: 'd@e.f' } })
  expect(place.params).toEqual({ email: 'd@e.f' })
})

// Each opening has its own number in its history entry. The second "wallet-topup" finds nothing
// under its number, and two steps back the first one still finds invoice 42 under its own.
test('a screen whose row says so finds its parameters again, and another opening has its own', async () => {
  await open('wallet-topup', { params: { invoice_id: 42 } })
  await open('applyDiscount', { params: { id: 3 } })
  await open('wallet-topup')
  expect(place.params).toEqual({})
  await back()
  await back()
  expect([place.name, place.params]).toEqual(['wallet-topup', { invoice_id: 42 }])
})

// The first return is one step back, so "wallet" is next behind. In the second half "address-book"
// is no longer behind, so it takes the place of "add-address", and "wallet" again comes next.
test('a screen that is returned to lies on the way back once', async () => {
  await open('wallet')
  await open('address-book')
  await open('add-address')
  await returnTo('address-book')
  expect(place.name).toBe('address-book')
  await back()
  expect(place.name).toBe('wallet')
  await open('add-address')
  await returnTo('address-book')
  expect(place.name).toBe('address-book')
  await back()
  expect(place.name).toBe('wallet')
})

// Screens are matched by their resolved path, so record 6 is passed over. From "wallet" the way to
// record 5 is three steps back, which leaves only the splash screen behind it.
test('a record is returned to over what was done with it, and not another one', async () => {
  for (const id of [5, 6]) await open('parcels-detail', { params: { id } })
  await open('edit-parcel', { params: { id: 5 } })
  await open('wallet')
  await returnTo('parcels-detail', { params: { id: 5 } })
  expect(place.params).toEqual({ id: '5' })
  await back()
  expect(place.name).toBe('splash')
})

// The query isn't in the old entry's address, so that entry is replaced after the step back. The
// last step, to "splash", shows that this added no entry.
test('a screen that is returned to gets what it is asked for now, beside what it keeps', async () => {
  await open('local-shipment')
  await open('add-local-shipment')
  await returnTo('local-shipment', { params: { category: 'share' }, query: { tab: 'list' } })
  expect([place.name, place.params, place.query]).toEqual([
    'local-shipment',
    { category: 'share' },
    { tab: 'list' },
  ])
  // Invoice 42 is laid over the parameters kept for this entry, so `ids` survives although the
  // return doesn't name it.
  await open('wallet-topup', { params: { invoice_id: 42, ids: [7] } })
  await open('my-cards')
  await returnTo('wallet-topup', { params: { invoice_id: 42 } })
  expect(place.params).toEqual({ invoice_id: 42, ids: [7] })
  // "local-shipment" doesn't keep its parameters, so `category` is gone, while the query is part
  // of the address and stays.
  await back()
  expect([place.params, place.query]).toEqual([{}, { tab: 'list' }])
  await back()
  expect(place.name).toBe('splash')
})

// Nothing waits for the two returns. The second finds "wallet" already current and goes back no
// further, and "notice" is pushed only once the first has arrived. Just the two nearest names are
// compared, because earlier tests left more behind.
test('what is opened on the way back to a screen lies on top of it', async () => {
  for (const name of ['wallet', 'wallet-topup', 'receipt']) await open(name)
  void returnTo('wallet')
  void returnTo('wallet')
  await open('notice')
  expect([place.name, screensBehind().slice(0, 2)]).toEqual(['notice', ['wallet', 'splash']])
})

// `handle` is filled in from the address being left; `article` isn't in the path and travels as
// the object it is.
test('a path parameter that is not given comes from the current screen', async () => {
  await open('help-center-detail', { params: { handle: 'shipping' } })
  await replace('help-center-detail-info', { params: { info_handle: 'air', article: { title: 'Air' } } })
  expect(place.params).toEqual({ handle: 'shipping', info_handle: 'air', article: { title: 'Air' } })
})

// A row that reads parameters ignores `ids` in the query, one that reads the query ignores the
// `id` parameter, and one without a rule gives nothing. Declarations are tried both as an object
// and as a list of names.
test('a screen gets as props what it declares, from where its row says', async () => {
  await open('wallet-topup', { params: { invoice_id: 42, type: 'x' }, query: { ids: '1' } })
  expect(screenProps({ invoice_id: Number, ids: Array })).toEqual({ invoice_id: 42 })
  await open('edit-billing-address', { params: { id: 3 }, query: { shipment: '{"id":3}' } })
  expect(screenProps(['shipment', 'id'])).toEqual({ shipment: '{"id":3}' })
  await open('shipments-detail', { params: { id: 3 } })
  expect(screenProps(['id'])).toEqual({})
})

// All three ways end in the router's refusal of a duplicate, and each must renew once. The scope
// made by hand stands for that of a mounted component.
test('a screen that is opened while it is open asks anew for what it shows', async () => {
  const renew = vi.fn()
  const scope = effectScope()
  await open('wallet')
  scope.run(() => keepCurrent(renew))
  await open('wallet')
  await openPath('/wallet')
  await returnTo('wallet')
  expect(renew).toHaveBeenCalledTimes(3)
  scope.stop()
})

// Keys are only compared with each other, since the number in them keeps counting through all
// tests. Going back reads the old number from the history entry, which gives the first key again.
test('one that keeps its parameters is another visit each time, which back leads to', async () => {
  const key = () => screenKey(router.currentRoute.value)
  await open('wallet-topup', { params: { invoice_id: 42 } })
  const paying = key()
  await open('wallet-topup')
  expect([place.params, key() === paying]).toEqual([{}, false])
  await back()
  expect([place.params, key() === paying]).toEqual([{ invoice_id: 42 }, true])
})

// The box is skipped in three cases: one with the same reload action is open, the current screen
// has changed since the move began, or the dashboard fails to open from a first screen.
test('a screen whose files are out of reach is told in one box, unless the member has gone on or can try again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const reload = vi.spyOn(location, 'reload').mockImplementation(() => {})
  const fail = () => Promise.reject(new TypeError('Failed to fetch'))
  router.addRoute({ path: '/gone', component: fail })
  const lose = vi.fn()
  // Loading hangs until the test calls `lose`, which by then is the promise's own `reject`.
  router.addRoute({
    path: '/slow',
    component: () => new Promise((_, reject) => lose.mockImplementation(reject)),
  })
  // The router also rejects the push itself when a screen fails to load; only the box matters
  // here.
  const tap = (path: string) => openPath(path).catch(() => {})

  await open('wallet')
  await tap('/gone')
  await tap('/gone')
  expect(dialogBoxes).toHaveLength(1)
  expect(shownDialog()).toEqual(['Oops...', 'System error, please try again', 'Reload', 'Close'])
  await press('cancel')
  expect(reload).not.toHaveBeenCalled()
  await tap('/gone')
  await press('ok')
  expect(reload).toHaveBeenCalledOnce()

  const slow = tap('/slow')
  // The router asks for the component only after its earlier guards, so `lose` can do nothing
  // until then.
  await vi.waitFor(() => expect(lose.getMockImplementation()).toBeDefined())
  await open('notice')
  lose(new TypeError('Failed to fetch'))
  await slow
  expect([place.name, dialogBoxes.length]).toEqual(['notice', 0])

  await openPath('/')
  // A guard that throws reaches the same error handler as a screen that can't be loaded. It is
  // taken away again at once, as it would stop every later move.
  const letIn = router.beforeEach(fail)
  await tap('/dashboard')
  letIn()
  expect(dialogBoxes).toHaveLength(0)
})
