/*
 * Checks the support sheet and the customer service sheet: opening hours, notices, the phone check
 * for appointments, and who is there to answer. Calls, navigation and links to the outside are
 * mocked, and the clock is faked so that hours and delays can be set exactly. `shown` finds the
 * open sheet and `tap` presses a button in it, so a sheet must be open before `tap` is called.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { hasOpenSheet, showSheet } from '@/helpers/sheets'
import { open } from '@/navigation'
import { openOutside } from '@/phone/outside'
import { store } from '@/store'
import CustomerService from './customer_service.vue'
import Support from './ticket.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: {} }))
vi.mock('@/phone/outside', () => ({ openOutside: vi.fn(async () => {}) }))
const get = vi.mocked($http.get)

const options = { attachTo: document.body, global: { stubs: { transition: false } } }
enableAutoUnmount(afterEach)
afterEach(() => void vi.useRealTimers())
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  dialogBoxes.length = 0
  vi.mocked(open).mockClear()
  vi.mocked(openOutside).mockClear()
  get.mockReset().mockResolvedValue({})
})
const shown = () => document.querySelector('.action-sheet.show')
/**
 * The start of the text is enough, so whatever follows a tile's label doesn't matter.
 */
async function tap(text: string) {
  const buttons = [...shown()!.querySelectorAll('button')]
  buttons.find((button) => button.textContent.trim().startsWith(text))!.click()
  await flushPromises()
}

// 12 January 2026 is a Monday, on which 09:30 is the first open minute; the 17th is a Saturday,
// closed by 13:01. Times without a zone are read as local.
test.each([
  ['2026-01-12T09:29', false],
  ['2026-01-12T09:30', true],
  ['2026-01-17T13:01', false],
])('at %s the hotline is called: %s', async (now, isOpen) => {
  vi.setSystemTime(new Date(now))
  mount(Support, options)
  showSheet('ticketModal')
  await flushPromises()
  expect(shown()!.textContent.includes('currently offline')).toBe(!isOpen)
  expect(shown()!.querySelectorAll('.tile-status.online')).toHaveLength(isOpen ? 4 : 0)
  await tap('Call')
  expect(hasOpenSheet()).toBe(false)
  // Out of hours a dialog comes first, and accepting it opens the chat in place of the phone call.
  if (!isOpen) dialogBoxes.at(-1)!.okAction!()
  expect(vi.mocked(openOutside).mock.calls.flat()).toEqual([
    isOpen ? 'tel://+60355500100' : 'https://lmra.example/whatsapp',
  ])
})

test('an answer that holds nothing leaves the sheet without notices', async () => {
  // The notices come from this call, and an answer of null must not stop the sheet from working.
  get.mockResolvedValue(null)
  mount(Support, options)
  showSheet('ticketModal')
  await flushPromises()
  await tap('Enquiry')
  expect(vi.mocked(open).mock.calls[0]![0]).toBe('ticket')
})

test('an appointment needs a verified phone; who answers is shown once the sheet has gone', async () => {
  // Both sheets are mounted, because a tile of the first opens the second.
  mount(Support, options)
  mount(CustomerService, options)
  store.setMember({ is_phone_verified: 0 } as never)
  showSheet('ticketModal')
  await flushPromises()
  await tap('Appointment')
  expect(shownDialog()![1]).toBe('You have not verified your phone number')
  vi.useRealTimers()
  await press('ok')
  expect(vi.mocked(open).mock.calls).toEqual([['phone-verify']])

  vi.useFakeTimers()
  showSheet('ticketModal')
  await flushPromises()
  await tap('Customer Service')
  // The second sheet opens after exactly 350 ms: at 349 the first has gone and none is open, and
  // one more millisecond brings the next.
  vi.advanceTimersByTime(349)
  expect(hasOpenSheet()).toBe(false)
  vi.advanceTimersByTime(1)
  expect(hasOpenSheet()).toBe(true)
})

test('who answers: nobody is said after five seconds; each tab asks anew; the wait is told once it is known', async () => {
  const sheet = mount(CustomerService, options)
  sheet.vm.show()
  await flushPromises()
  expect(shown()!.textContent).toContain('Loading')
  // The default answer `{}` names nobody, so "Loading" gives way to "No Record" once five seconds
  // have passed.
  vi.advanceTimersByTime(5000)
  await flushPromises()
  expect(shown()!.textContent).toContain('No Record')

  // Told apart by path: the unread count, or the list of who answers. The nickname is empty, so
  // the full name has to be shown.
  get.mockImplementation(async (call) =>
    call.includes('unread')
      ? { unread_count: 12 }
      : { crispStatusList: [{ nickname: '', full_name: 'siti hajar', online_status: 0 }] },
  )
  await tap('Crisp')
  // The first call comes from opening the sheet, the other two from the "Crisp" tab.
  expect(get.mock.calls.flat()).toEqual([
    'customer-service/get-extension-status',
    'customer-service/get-unread-mesage-count',
    'customer-service/get-crisp-status',
  ])
  for (const text of ['12 letter', 'About 10 min', 'siti hajar', 'Offline'])
    expect(shown()!.textContent).toContain(text)
  void sheet.vm.hide()
  expect(sheet.emitted('action')).toEqual([['ticket'], [null]])
})
