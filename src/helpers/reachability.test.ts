/*
 * Drives the connection watch with fake timers and a mocked ping, and reads the banner after every
 * pause. One test runs through all the answers in turn, because the watch goes on from one cycle
 * to the next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { ping } from '@/phone/ping'
import { store } from '@/store'
import { useReachability } from './reachability'

vi.mock('@/phone/ping')

const scope = effectScope()
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

const answers = (api: string, search: string) => [
  { response: { status: api } },
  { response: { status: search } },
]

test('the banner follows each cycle; a failed ping hides it, and only a missing one ends the watch', async () => {
  const { show_conn_status, conn_description, loopPing } = scope.run(useReachability)!
  const cycle = async () => {
    await vi.advanceTimersByTimeAsync(3000)
    return show_conn_status.value && conn_description.value
  }
  loopPing()
  // One millisecond short of the pause: the first cycle then runs from 2999 to 5999 and holds just
  // the ping at 3000, the second the one at 6000.
  await vi.advanceTimersByTimeAsync(2999)
  expect(ping).not.toHaveBeenCalled()

  vi.mocked(ping).mockResolvedValue(answers('timeout', 'timeout'))
  expect(await cycle()).toBe('No Internet Connection')
  vi.mocked(ping).mockResolvedValue(answers('timeout', 'success'))
  expect(await cycle()).toBe('Server is busy')
  vi.mocked(ping).mockRejectedValue(new Error('lost'))
  expect(await cycle()).toBe(false)
  store.setCountryCode('CN')
  vi.mocked(ping).mockResolvedValue(answers('success', 'timeout'))
  expect(await cycle()).toBe(false)
  expect(vi.mocked(ping).mock.lastCall![0].map(({ query }) => query)).toEqual(['localhost', 'www.baidu.com'])

  // The calls so far are forgotten, so a single call over two cycles shows that the watch has
  // ended.
  vi.mocked(ping).mockRejectedValue({ code: 'UNIMPLEMENTED' }).mockClear()
  await cycle()
  await cycle()
  expect(ping).toHaveBeenCalledOnce()
})
