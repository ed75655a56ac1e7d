/*
 * Tests how the member's record reaches the store, how a chosen language survives a lost line, and
 * how a lost answer is read from the record instead. `$http` is mocked, while the session, the
 * store and `localStorage` are the ones the helpers use, so each test starts by emptying the last
 * two.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { session } from '@/session'
import { store } from '@/store'
import { locale } from '@/i18n'
import { changeLanguage, getMemberData, orSeen, useMemberLanguage } from './member'

/**
 * Holds for every later `get` until it is called again, also for the loads that the helpers start
 * by themselves.
 */
const answer = (body: unknown) => vi.spyOn($http, 'get').mockResolvedValue(body)

beforeEach(() => {
  localStorage.clear()
  store.$reset()
})

test('only the member whose session runs comes into the store', async () => {
  session.start('first')
  answer({ member: { id: 'LU1' }, is_pending_claimed: 1 })
  await getMemberData()
  expect([store.member.id, store.is_pending_claimed, store.labels]).toEqual(['LU1', true, undefined])
  // An address offers them to choose from.
  expect(store.buyers).toEqual([])

  answer({})
  await expect(getMemberData()).rejects.toThrow()

  answer({ member: { id: 'LU2' } })
  // The token is read as the load begins; the session that starts next makes its answer a
  // stranger's, and the store keeps LU1.
  const late = getMemberData()
  session.start('second')
  await expect(late).rejects.toThrow()
  expect(store.member.id).toBe('LU1')
})

test('a language chosen without a line stays, and the service is told as soon as there is one', async () => {
  session.start('first')
  // The choice stays in `localStorage` when the post fails, and `changeLanguage` still resolves.
  const told = vi.spyOn($http, 'post').mockRejectedValue({ status: 0 })
  answer({ member: { id: 'LU1', locale: 'en' } })
  await changeLanguage('zh')
  expect(locale.value).toBe('zh')

  await getMemberData()
  told.mockResolvedValue({ success: true })
  answer({ member: { id: 'LU1', locale: 'zh' } })
  await useMemberLanguage()
  expect([locale.value, told.mock.lastCall]).toEqual(['zh', ['locale/zh', {}, { isRepeatable: true }]])

  // From now on the service's word counts again.
  await vi.waitFor(() => expect(store.member.locale).toBe('zh'))
  answer({ member: { id: 'LU1', locale: 'en' } })
  await getMemberData()
  await useMemberLanguage()
  // Two posts in all, the lost one and its repeat: the stored choice is gone by now, so the
  // record's "en" wins and nothing is told.
  expect([locale.value, told.mock.calls.length]).toEqual(['en', 2])
})

const refused = { status: 400, error: '{"error":"x"}' }
const lost = { status: 0, error: '' }
test.each<[string, object, object, unknown]>([
  ['a refusal stays one', refused, { member: { terminated_at: 'soon' } }, refused],
  ['the record shows what was done', lost, { member: { terminated_at: 'soon' } }, 'done'],
  ['the record shows that nothing was', lost, { member: {} }, lost],
  ['nobody knows without the record', lost, {}, { status: 0, error: '', look: expect.any(Function) }],
])('after a failed change %s', async (_, failure, record, outcome) => {
  answer(record)
  const asked = orSeen(Promise.reject(failure), (member) => member.terminated_at && 'done')
  // Turns a rejection into a value, so that one column can hold both results and failures.
  expect(await asked.catch((cause: unknown) => cause)).toEqual(outcome)
})
