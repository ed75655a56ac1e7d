/*
 * Checks the opening hours at their edges, that open screens follow them when the member returns,
 * and that a failed request leaves the last known status alone. Composables run in effect scopes
 * of their own, as they would in a component.
 */
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { store } from '@/store'
import { isOnline, useCustomerService, useOnline } from './customer-service'

// The 10th and 11th are a weekend, the 12th a Monday and the 16th a Friday. Times are compared by
// hour and minute, so the closing minute still counts as open: 13:00:59 is in, 13:01:00 is out.
test.each([
  ['2026-01-10T09:29:59', false],
  ['2026-01-10T09:30:00', true],
  ['2026-01-10T13:00:59', true],
  ['2026-01-11T13:01:00', false],
  ['2026-01-12T09:29:59', false],
  ['2026-01-12T13:01:00', true],
  ['2026-01-16T20:00:59', true],
  ['2026-01-16T20:01:00', false],
])('customer service at %s is open: %s', (time, open) => expect(isOnline(new Date(time))).toBe(open))

test('everybody who tells the hours looks at them again at each return to the app', async () => {
  // Only the date is faked; the real `setTimeout` is needed below to let the refs catch up.
  vi.useFakeTimers({ now: new Date('2026-01-12T08:00:00'), toFake: ['Date'] })
  const [one, other] = [1, 2].map(() => effectScope().run(useOnline)!)
  const shown = []
  for (const time of ['2026-01-12T11:00:00', '2026-01-12T21:00:00']) {
    vi.setSystemTime(new Date(time))
    store.setResume(true)
    await new Promise((done) => setTimeout(done))
    shown.push([one!.value, other!.value])
  }
  vi.useRealTimers()
  expect(shown).toEqual([
    [true, true],
    [false, false],
  ])
})

test('the last known status stays until an answer comes', async () => {
  // One answer serves both requests, since each picks out just its own field.
  const get = vi
    .spyOn($http, 'get')
    .mockResolvedValue({ crispStatusList: [{ online_status: 1 }], unread_count: 2 })
  const status = effectScope().run(useCustomerService)!
  await Promise.all([status.getCrispStatus(), status.getUnreadMessageCount()])
  get.mockRejectedValue({ status: 0, error: '' })
  await Promise.all([status.getCrispStatus(), status.getUnreadMessageCount()])
  expect(status.crisp_status_list.value).toEqual([{ online_status: 1 }])
  expect(status.unread_message_count.value).toBe(2)
  expect(get.mock.calls.slice(0, 2)).toEqual([
    ['customer-service/get-crisp-status'],
    ['customer-service/get-unread-mesage-count'],
  ])
})
