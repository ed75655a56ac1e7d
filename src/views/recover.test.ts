/*
 * Walks through the recovery of an account marked for deletion, from the button and its
 * confirmation to the message and the screen that follow. The phone's http layer is mocked, so the
 * handling of answers above it takes part in each case. Every test begins signed in, on the
 * recovery screen, with terminated_at set.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { press } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import * as http from '@/phone/http'
import { store } from '@/store'
import Recover from './recover.vue'

vi.mock('@/phone/http')
vi.mock('@/routes')

beforeEach(async () => {
  dialogBoxes.length = 0
  localStorage.setItem('token', 'abc')
  store.setMember({ id: 'LU1', terminated_at: '2030-01-01' })
  vi.mocked(http.isHttpReady).mockReturnValue(true)
  await openPath('/recover')
})
// A screen left mounted would react when the next test changes the member in the store.
enableAutoUnmount(afterEach)

test('an account that was recovered elsewhere goes on to the dashboard', async () => {
  mount(Recover)
  // A member without terminated_at has nothing left to recover, and the screen is already mounted
  // when that becomes known.
  store.setMember({ id: 'LU1' })
  await vi.waitFor(() => expect(place.name).toBe('dashboard'))
})

test.each<[object | undefined, string[], string]>([
  [{ success: true, member: { id: 'LU1' } }, ['Account is recovered'], 'dashboard'],
  [{ account_deleted: true }, ['Your account is permanently deleted and cannot be recovered'], 'recover'],
  [{ success: false }, ['This account is not required deleted'], 'recover'],
  [undefined, [expect.stringContaining('may have gone through')], 'recover'],
])('a confirmed recovery answered with %o', async (answer, texts, screen) => {
  const body = JSON.stringify(answer)
  // The row with undefined turns into a status 500 without a body, as JSON.stringify(undefined)
  // gives undefined; its outcome is unknown, so the message claims neither success nor failure.
  vi.mocked(http.send).mockReturnValue({
    id: 1,
    answer: Promise.resolve({ status: answer ? 200 : 500, body }),
  })
  await mount(Recover).get('.btn-success').trigger('click')
  // The first ok confirms the recovery, after which the outcome's message is the only box left.
  await press('ok')
  expect([dialogBoxes.map((box) => box.body), place.name]).toEqual([texts, screen])
  // The mark goes only with a success; the other answers leave it, and the member stays here.
  expect(Boolean(store.member.terminated_at)).toBe(screen === 'recover')

  // Only an account that is gone for good signs out.
  await press('ok')
  expect(localStorage.getItem('token')).toBe(answer && 'account_deleted' in answer ? null : 'abc')
})
