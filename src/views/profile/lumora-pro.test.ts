/*
 * Opens the subscription screen for a visitor who compares plans and for a subscriber who sees
 * their own, and follows a payment, the tabs, the shipments and the leaderboard. The answer to
 * 'pro-subscriptions' decides which of the two is shown, so tests replace it before `openScreen`.
 * The tab to open is handed over through local storage, which is cleared before each test.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import LumoraPro from './lumora_pro.vue'

vi.mock('@/routes')

/**
 * The price comes as text or as a number, and the screen must write both with two decimals.
 */
const plans = [
  { id: 4, type: 'monthly', total_price: '30.00' },
  { id: 5, type: 'half_yearly', total_price: 162 },
]
const visitor = { is_subscribed: false, pro_subscriptions: plans, pro_subscription_discounts: [] }
/**
 * The end lies far ahead, so that this plan counts as running whenever the tests are run.
 */
const member_pro_subscription = {
  total_price: '99.00',
  expired_at: '2999-01-01 00:00:00',
  pro_subscription: { type: 'yearly' },
}
const subscriber = { is_subscribed: true, member_pro_subscription, total_discount: '7.5' }
const saver = { no: 1, avatar: '', level: 4, name: 'Wei', real_member_id: 'LU7', total_discount: '80.5' }

let service: ReturnType<typeof playService>
beforeEach(async () => {
  localStorage.clear()
  dialogBoxes.length = 0
  service = playService({
    'pro-subscriptions': visitor,
    'pro-subscriptions/leaderboard': { leaderboard: [saver], my_rank: null, total: 1000 },
    'merchant-vouchers?member_type=pro&label=all&page=1': { vouchers: [] },
  })
  await openPath('/profile/lumora-pro')
})
enableAutoUnmount(afterEach)

async function openScreen() {
  const screen = mount(LumoraPro)
  await flushPromises()
  return screen
}
type Screen = Awaited<ReturnType<typeof openScreen>>
const tabsOf = (screen: Screen) => screen.findAll('[role=tab]').map((tab) => tab.text())
const openTab = (screen: Screen) => screen.find('[aria-selected=true]').text()

async function choosePlan(screen: Screen) {
  // Picks the second plan, the half-yearly one, and taps twice. The first tap isn't awaited, so
  // the second comes before the button could be drawn anew.
  await screen.findAll('.option')[1]!.trigger('click')
  const pay = screen.get('.save button')
  void pay.trigger('click')
  await pay.trigger('click')
  await flushPromises()
}

test('a plan is compared, chosen and sent to the pay page, once', async () => {
  service.answers['pro-subscriptions/payment'] = { invoice_id: 77, is_apply_recurring: true }
  const screen = await openScreen()
  expect(screen.get('.save button').attributes('disabled')).toBeDefined()
  // Half a year for 162 is 162 / 6 = 27 a month. Against the 30 of the monthly plan that is 3 /
  // 30, so 10 % saved.
  expect(screen.findAll('.option').map((plan) => plan.text().replace(/\s+/g, ' '))).toEqual([
    'MonthlyRM 30.00Every MonthRM 30.00 / billed monthly',
    'Save 10 % Half-YearlyRM 27.00Every MonthRM 162.00 / billed half-yearly',
  ])
  // Ticking the recurring payment lowers the half-yearly price by a tenth: 162 - 16.20 = 145.80.
  await screen.findAll('input')[0]!.setValue(true)
  expect(screen.text()).toContain('RM 145.80')
  expect(screen.get('.save').text()).toBe('Supports credit/debit card recurring payments')
  await choosePlan(screen)
  // Two taps, one payment: a second one could charge the member twice.
  expect(service.sent).toEqual([
    ['pro-subscriptions/payment', { subscription_id: 5, is_agree: 0, is_recurring: true }],
  ])
  await vi.waitFor(() => expect(place.name).toBe('wallet-topup'))
  expect(place.params).toMatchObject({ invoice_id: 77, is_apply_recurring: true })
})

/**
 * For a payment whose outcome is unknown: the member is sent to look rather than told that it
 * failed, since paying again might pay twice.
 */
const mayBeDone = [
  'System Reminder',
  expect.stringContaining('may have gone through'),
  'Take a look',
  'Close',
]
// The empty answer is treated like the lost one, as it holds neither an invoice nor a reason. In
// each case the chosen plan stays chosen.
test.each([
  [{ is_subscribed: true }, ['Notice', 'You have subscribed Lumora Pro', 'Confirm']],
  [refusing(400, { error: 'select_plan' }), ['Oops...', 'Please select a plan', 'Ok']],
  [refusing(422, { errors: { is_agree: ['Please agree.'] } }), ['Oops...', 'Please agree.', 'Ok']],
  [refusing(0), mayBeDone],
  [{}, mayBeDone],
])('a payment answered with %o', async (answer, dialog) => {
  service.answers['pro-subscriptions/payment'] = answer
  const screen = await openScreen()
  await choosePlan(screen)
  expect(shownDialog()).toEqual(dialog)
  expect(screen.get('.option[aria-pressed=true]').text()).toContain('Half-Yearly')
})

// A stored tab counts only if the member has it: a visitor has no shipments and lands on Home, as
// does a name that isn't known.
test.each([
  ['promo', visitor, 'Deals'],
  ['merchant_promo', subscriber, 'Deals'],
  ['shipment', subscriber, 'Shipment'],
  ['shipment', visitor, 'Home'],
  ['other', subscriber, 'Home'],
])('the tab "%s" is opened again where the member has it, once', async (stored, answer, tab) => {
  service.answers['pro-subscriptions'] = answer
  localStorage.setItem('lumora-pro-tab', stored)
  expect(openTab(await openScreen())).toBe(tab)
  // The first opening has used up the stored tab, so the next one starts at Home.
  expect(openTab(await openScreen())).toBe('Home')
})

test('who could not be asked for is not taken for somebody without a plan', async () => {
  service.answers['pro-subscriptions'] = refusing(500)
  const screen = await openScreen()
  // Without an answer neither tabs nor a pay button are shown, or a subscriber could be offered a
  // plan they already have.
  expect([tabsOf(screen), screen.find('.save').exists()]).toEqual([[], false])
  service.answers['pro-subscriptions'] = subscriber
  await screen.get('.try-again').trigger('click')
  await flushPromises()
  expect(tabsOf(screen)).toEqual(['Home', 'Deals', 'Shipment', 'Leaderboard'])
  // The `s` flag lets the dot match line breaks between the two parts.
  expect(screen.text()).toMatch(/Price\s*RM 99.00 billed yearly.*01 Jan 2999/s)
})

test('whose plan has ended compares the plans again, though the service still tells the old one', async () => {
  // The date of the end decides, not the presence of a plan: this one ended in 2020, so nothing of
  // it may be shown.
  const ended = { ...member_pro_subscription, expired_at: '2020-01-01', next_update_at: '2019-12-01' }
  service.answers['pro-subscriptions'] = { ...visitor, member_pro_subscription: ended }
  const screen = await openScreen()
  expect(screen.findAll('.option')).toHaveLength(2)
  expect(screen.text()).not.toMatch(/Plan Information|Updated Date|expire/)
})

const row = (id: number) => ({ id, status: 'delivered', order_no: `LS${id}`, total_discount: '1.50' })
const rows = (length: number) => Array.from({ length }, (_, index) => row(index + 1))

// A full page of 15 leaves open whether there is more, so the empty second page brings the end,
// and it is told. 14 are fewer than a page, so the list is complete at once and nothing is said.
test.each([
  [15, true],
  [14, false],
])('%d discounted shipments on the first page; the end is told: %s', async (length, isTold) => {
  service.answers['pro-subscriptions'] = subscriber
  service.answers['pro-subscriptions/shipments?page=1'] = { shipments: rows(length) }
  service.answers['pro-subscriptions/shipments?page=2'] = { shipments: [] }
  localStorage.setItem('lumora-pro-tab', 'shipment')
  const screen = await openScreen()
  // The list is taken from the component's props, because no real scrolling happens here to ask
  // for the next page.
  const list = screen.getComponent({ name: 'PagedList' }).props('list') as { next(): Promise<void> }
  await list.next()
  await list.next()
  expect(screen.text().includes('--This is the end--')).toBe(isTold)
  await screen.get('.paid-shipment').trigger('click')
  await vi.waitFor(() => expect([place.name, place.params.id]).toEqual(['shipments-detail', '1']))
  // Opening a shipment stores the tab, so that the way back leads to the list again.
  expect(localStorage.getItem('lumora-pro-tab')).toBe('shipment')
})

test('the leaderboard invites who has no place yet', async () => {
  const screen = await openScreen()
  // A visitor has no Shipment tab, so the leaderboard is the third one here, not the fourth.
  await screen.findAll('[role=tab]')[2]!.trigger('click')
  expect(screen.text()).toMatch(/MYR 1000.00.*Lv 4.*Wei.*LU7.*80.50.*My Rank.*you have no ranking yet/s)
  // A screen loads its leaderboard for itself, so the empty one needs a new mount. With nobody on
  // it, the member's own rank is left out too.
  service.answers['pro-subscriptions/leaderboard'] = { leaderboard: [], my_rank: null, total: 0 }
  const empty = await openScreen()
  await empty.findAll('[role=tab]')[2]!.trigger('click')
  expect(empty.text()).toContain('leaderboard will show here')
  expect(empty.text()).not.toContain('My Rank')
})
