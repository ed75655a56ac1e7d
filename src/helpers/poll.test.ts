/*
 * Drives `usePoll` with a fake clock and counts questions and successes. Each poll runs in an
 * effect scope of its own, whose stop stands for leaving the screen. Answers that must come late
 * are held back by keeping their `resolve` and calling it after the event in question.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { usePoll } from './poll'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('it asks every five seconds, through failures and refusals, until the first success', async () => {
  const { poll } = effectScope().run(() => usePoll())!
  // The first question is rejected, the second answered without success, and from the third on the
  // answer is a success.
  const ask = vi
    .fn(() => Promise.resolve({ success: true }))
    .mockRejectedValueOnce({ status: 0 })
    .mockResolvedValueOnce({ success: false })
  const succeeded = vi.fn()
  poll(ask, succeeded)
  const counts = []
  // Just short of the first pause nothing is asked; 1 ms later the first question goes out. The
  // last 60 seconds would hold twelve more, and none comes.
  for (const pause of [4999, 1, 5000, 5000, 60_000]) {
    await vi.advanceTimersByTimeAsync(pause)
    counts.push([ask.mock.calls.length, succeeded.mock.calls.length])
  }
  expect(counts).toEqual([
    [0, 0],
    [1, 0],
    [2, 0],
    [3, 1],
    [3, 1],
  ])
})

test.each(['the screen is left', 'another poll begins'])(
  'an answer that comes after %s counts no more',
  async (event) => {
    const scope = effectScope()
    const { poll } = scope.run(() => usePoll())!
    let answer!: (value: { success: boolean }) => void
    const succeeded = vi.fn()
    poll(() => new Promise<{ success: boolean }>((resolve) => (answer = resolve)), succeeded)
    await vi.advanceTimersByTimeAsync(5000)
    if (event === 'the screen is left') scope.stop()
    else poll(() => Promise.resolve({ success: false }), succeeded)
    answer({ success: true })
    await vi.advanceTimersByTimeAsync(20_000)
    expect(succeeded).not.toHaveBeenCalled()
  },
)

test('two slow answers are one success, and a left screen starts no poll', async () => {
  const scope = effectScope()
  const { poll } = scope.run(() => usePoll())!
  const answers: ((value: { success: boolean }) => void)[] = []
  const succeeded = vi.fn()
  poll(() => new Promise<{ success: boolean }>((resolve) => answers.push(resolve)), succeeded)
  await vi.advanceTimersByTimeAsync(10_000)
  // The first answer ends the poll, so the second finds that `stop` is no longer its own.
  answers.forEach((answer) => answer({ success: true }))
  await vi.advanceTimersByTimeAsync(0)
  expect([answers.length, succeeded.mock.calls.length]).toEqual([2, 1])

  scope.stop()
  const ask = vi.fn(() => Promise.resolve({ success: true }))
  poll(ask, succeeded)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(ask).not.toHaveBeenCalled()
})
