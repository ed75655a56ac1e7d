import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { isOnline, useCustomerService } from './customer-service'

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

test('the last known status stays until an answer comes', async () => {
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
