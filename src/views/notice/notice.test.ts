/*
 * Drives the list of notices and the three sheets that an article can open: survey, subscription
 * and red packet. `service.answers` is keyed by path, and a sheet loads from the same path that it
 * later sends to, so a test first opens the sheet, lets it load, and only then replaces the entry
 * with the answer to the sending. `service.sent` collects what was sent, refused attempts
 * included. Store, dialogs and service start afresh before each test.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { playService, refusing } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import { store } from '@/store'
import Notices from './index.vue'
import Angpao from '@/components/Article/sheets/angpao.vue'
import SubscriptionSheet from '@/components/Article/sheets/subscription.vue'
import SurveySheet from '@/components/Article/sheets/survey.vue'

vi.mock('@/routes')
// Only what the screen asks for counts, not when a list is near its end.
vi.mock('@/helpers/near-end', () => ({ useNearEnd: () => {} }))

let service: ReturnType<typeof playService>
beforeEach(async () => {
  dialogBoxes.length = 0
  store.$reset()
  store.setLabels({ all: 'All', holiday: 'Holiday' })
  service = playService({})
  await openPath('/notices')
})
enableAutoUnmount(afterEach)
afterEach(() => void vi.useRealTimers())

/**
 * Searches the whole document and not the mounted wrapper. That is why each sheet must be
 * unmounted after its test: a leftover one could be found first.
 */
const inSheet = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
const button = (text: string) => inSheet('button').find((it) => it.textContent!.includes(text))!

test('notices are asked for by label and by what was typed last', async () => {
  // Only these are faked; other scheduling keeps its real clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const asked: string[] = []
  vi.mocked($http.get).mockImplementation(async (path) => {
    asked.push(path)
    return { articles: [], halfEnd: true } as never
  })
  const screen = mount(Notices)
  await flushPromises()
  const labels = screen.findAll('.labels button')
  await labels[1]!.trigger('click')
  // A second tap on the chosen label takes it off again, so the third request has no `label`.
  await labels[1]!.trigger('click')
  const header = screen.findComponent({ name: 'AppHeader' })
  header.vm.$emit('search', 'a')
  vi.advanceTimersByTime(1000)
  // Typing again starts the wait of 1500 ms anew. The first "a" would have been due at 1500, but
  // nothing is asked until 1000 + 1500 = 2500, and then only for the last text, with its spaces
  // and `&` encoded.
  header.vm.$emit('search', 'a & b')
  vi.advanceTimersByTime(1499)
  expect(asked).toHaveLength(3)
  vi.advanceTimersByTime(1)
  expect(asked).toEqual([
    'articles/notices?page=1&label=all',
    'articles/notices?page=1&label=holiday',
    'articles/notices?page=1',
    'articles/notices?page=1&search=a%20%26%20b',
  ])
})

test('whoever comes back to the notices finds the label that they chose', async () => {
  const first = mount(Notices)
  await first.findAll('.labels button')[1]!.trigger('click')
  await vi.waitFor(() => expect(place.query.label).toBe('holiday'))
  first.unmount()
  // The second screen shares nothing with the first but the place, whose query still has
  // `label=holiday`.
  expect(mount(Notices).get('.labels [aria-pressed=true]').text()).toBe('Holiday')
})

const survey = { name: 'Day', questions: [{ type: 'mcq', title: 'How?', options: ['Air'] }] }

test('a survey is refused by question, sent, and asked for anew the next time', async () => {
  service.answers['member/survey/7'] = { survey, answers: [] }
  const sheet = mount(SurveySheet)
  sheet.vm.open('member/survey/7')
  await flushPromises()
  const submit = async () => {
    // A dispatched event skips the browser's own check of required fields, so an unanswered survey
    // does reach the service.
    inSheet('#surveyModal form')[0]!.dispatchEvent(new Event('submit'))
    await flushPromises()
  }
  // `num` is put into the message as the number of the question. The 422 further down names no
  // number and gets the general text.
  service.answers['member/survey/7'] = refusing(400, { error: 'is_required', num: 1 })
  await submit()
  expect(shownDialog()![1]).toBe('Question 1 is required, please provide your answers')
  await press('ok')
  service.answers['member/survey/7'] = refusing(422, { errors: { question: ['x'] } })
  await submit()
  expect(shownDialog()![1]).toBe('Please fill in all required forms')
  await press('ok')

  service.answers['member/survey/7'] = {}
  inSheet('#surveyModal input')[0]!.click()
  await submit()
  // `options` holds the index of the chosen option, 0 for "Air", not its text.
  expect(service.sent.at(-1)).toEqual(['member/survey/7', { question: [{ options: 0, other_content: '' }] }])
  await press('ok')
  // The survey now comes with answers, so the sheet shows it without a submit button.
  service.answers['member/survey/7'] = { survey, answers: { opt0: 0 } }
  sheet.vm.open('member/survey/7')
  await flushPromises()
  expect(inSheet('#surveyModal [type=submit]')).toEqual([])
})

test('another survey takes the old one away, also when it does not come', async () => {
  service.answers['member/survey/7'] = { survey, answers: [] }
  const sheet = mount(SurveySheet)
  sheet.vm.open('member/survey/7')
  await flushPromises()
  // The look-up of the second survey fails. The form of the first must be gone all the same, or
  // its answers could be sent for the wrong survey.
  service.answers['member/survey/8'] = refusing(0)
  sheet.vm.open('member/survey/8')
  await flushPromises()
  expect(inSheet('#surveyModal form')).toEqual([])
  expect(button('Try again')).toBeTruthy()
})

test('a package is subscribed once all terms are ticked, and leads to its payment', async () => {
  const data = { subscription: { name_locale: 'Saver', price: '30.00' }, addresses: [] }
  service.answers['member/subscriptions/3'] = { data }
  mount(SubscriptionSheet).vm.open('member/subscriptions/3')
  await flushPromises()
  const submit = async () => {
    inSheet('#subscriptionModal form')[0]!.dispatchEvent(new Event('submit'))
    await flushPromises()
  }
  const boxes = inSheet('#subscriptionModal [type=checkbox]')
  // Ticks every box but the first, so exactly one term is marked as missing and nothing is sent.
  boxes.slice(1).forEach((box) => box.click())
  await submit()
  expect([service.sent, inSheet('#subscriptionModal .missing').length]).toEqual([[], 1])
  boxes[0]!.click()
  // A refusal inside a successful answer. The sheet stays usable, and the next `submit` sends
  // again.
  service.answers['member/subscriptions/3'] = { success: false, message: 'full' }
  await submit()
  expect(shownDialog()![1]).toBe('Quota of people is totally full')
  service.answers['member/subscriptions/3'] = { success: true, is_paid: false, invoice_id: 885_101 }
  await submit()
  // There are no addresses to choose from, so `address_id` is null. The payment is already open
  // while the dialog still shows.
  expect(service.sent.at(-1)).toEqual(['member/subscriptions/3', { address_id: null }])
  expect([shownDialog()![1], place.name, place.params]).toEqual([
    'Subscribed Successfully',
    'wallet-topup',
    { invoice_id: 885_101 },
  ])
})

// Whoever has left is not taken to the payment unasked: the message names the package, and an
// unpaid one offers "Pay Now". In the paid row the member is on the coupons already, and ok leads
// to no payment.
test.each([
  ['isn’t paid yet', false, ['Subscribed Successfully (Saver)', 'Pay Now', 'Cancel'], 'wallet-topup'],
  ['is paid', true, ['Subscribed Successfully (Saver)', 'Ok'], 'coupon'],
])('whoever has left the notice of a package that %s hears of it there', async (_, is_paid, told, screen) => {
  let answer!: (told: object) => void
  const data = { subscription: { name_locale: 'Saver', price: '30.00' }, addresses: [] }
  service.answers['member/subscriptions/3'] = { data }
  const sheet = mount(SubscriptionSheet)
  sheet.vm.open('member/subscriptions/3')
  await flushPromises()
  inSheet('#subscriptionModal [type=checkbox]').forEach((box) => box.click())
  // The answer is held back until the sheet is gone and another screen is open.
  service.answers['member/subscriptions/3'] = () => new Promise((resolve) => (answer = resolve))
  inSheet('#subscriptionModal form')[0]!.dispatchEvent(new Event('submit'))
  await flushPromises()
  sheet.unmount()
  await openPath('/coupon')
  answer({ success: true, is_paid, invoice_id: 885_101 })
  await flushPromises()
  expect(shownDialog()!.slice(1)).toEqual(told)
  await press('ok')
  await flushPromises()
  expect(place.name).toBe(screen)
})

test('a red packet is claimed once, two seconds after the tap; a lost line can be tried again', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  service.answers['get-angpao'] = { status: 0 }
  mount(Angpao).vm.open()
  await flushPromises()
  const packet = () => inSheet('.packet')[0]!
  packet().click()
  // A second tap during the two seconds must not start a second claim: one request is sent at 2000
  // ms, none at 1999.
  packet().click()
  vi.advanceTimersByTime(1999)
  expect(service.sent).toEqual([])
  vi.advanceTimersByTime(1)
  await flushPromises()
  // `get-coupon` has no answer yet, so the claim ends without a clear outcome. The message warns
  // that it may have worked, and the packet can be tapped again.
  expect([service.sent.length, shownDialog()![1]]).toEqual([
    1,
    expect.stringContaining('this may have gone through'),
  ])

  service.answers['get-coupon'] = { success: true }
  packet().click()
  vi.advanceTimersByTime(2000)
  await flushPromises()
  expect(shownDialog()![0]).toBe('CNY Angpao')
  // After a success the packet is spent. This tap adds nothing, and the two requests below are the
  // failed and the successful one.
  packet().click()
  vi.advanceTimersByTime(2000)
  expect(service.sent).toEqual([
    ['get-coupon', {}],
    ['get-coupon', {}],
  ])
  dialogBoxes.at(-1)!.okAction!()
  await flushPromises()
  expect(place.name).toBe('coupon')
})
