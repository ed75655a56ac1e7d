import { expect, test, vi } from 'vitest'
import { useLoading } from './loading'

test('what the member has changed meanwhile stays, until an answer that knows of it', async () => {
  const answers = [{ is_autopay: 0 }, { is_autopay: 0 }, { is_autopay: 1, balance: 5 }]
  const request = vi.fn(async () => answers.shift()!)
  const { data, load, renew } = useLoading<{ is_autopay: number; balance?: number }>(request)
  await load()
  const renewed = renew()
  data.value = { is_autopay: 1 }
  await Promise.resolve()
  expect(data.value.is_autopay).toBe(1)
  await renewed
  expect([data.value, request.mock.calls.length]).toEqual([{ is_autopay: 1, balance: 5 }, 3])
})
