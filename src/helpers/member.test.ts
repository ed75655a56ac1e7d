import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { session } from '@/session'
import { store } from '@/store'
import { getMemberData } from './member'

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

  answer({})
  await expect(getMemberData()).rejects.toThrow()

  answer({ member: { id: 'LU2' } })
  const late = getMemberData()
  session.start('second')
  await expect(late).rejects.toThrow()
  expect(store.member.id).toBe('LU1')
})
