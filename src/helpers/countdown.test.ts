/*
 * Runs the countdown on fake timers, in an effect scope that stands for its screen. Advancing the
 * timers moves the clock along with them, while setting the system time moves the clock alone, as
 * a sleeping phone or a changed clock would.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useCountdown } from './countdown'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function countDown() {
  const scope = effectScope()
  return { ...scope.run(useCountdown)!, leave: () => scope.stop() }
}

test('counts whole seconds down to 0 and stops there, also when started anew', () => {
  const { seconds, start } = countDown()
  start(30)
  vi.advanceTimersByTime(12_000)
  expect(seconds.value).toBe(18)
  start(30)
  vi.advanceTimersByTime(29_000)
  expect(seconds.value).toBe(1)
  vi.advanceTimersByTime(5_000)
  expect(seconds.value).toBe(0)
  expect(vi.getTimerCount()).toBe(0)
})

test('is right after the phone has slept, and a clock set back prolongs nothing', () => {
  const { seconds, start } = countDown()
  start(30)
  vi.setSystemTime(Date.now() + 20_000)
  vi.advanceTimersByTime(1000)
  // 30 seconds less 20 asleep and 1 ticked leaves 9.
  expect(seconds.value).toBe(9)
  vi.setSystemTime(Date.now() - 3_600_000)
  // By the clock more than an hour is left now, so each tick takes off just one: nine ticks bring
  // 9 to 0.
  vi.advanceTimersByTime(9_000)
  expect(seconds.value).toBe(0)
})

test('ends with its screen', () => {
  const { start, leave } = countDown()
  start(30)
  leave()
  expect(vi.getTimerCount()).toBe(0)
})
