import { expect, test, vi } from 'vitest'
import { missing } from './older'

type Methods = Record<string, (...values: unknown[]) => unknown>
const brought = (owner: object) => missing.find(([one]) => one === owner)![1] as Methods

// Each row gives the method, its owner, what it is called on and its arguments. No result is
// written down: the runtime's own answer is the measure. For instance, `-4` on three entries looks
// at index -1 and gives undefined, and `NaN` counts as 0 and gives "a".
test.each<[string, object, unknown, unknown[]]>([
  ['at', Array.prototype, ['a', 'b', 'c'], [-1]],
  ['at', Array.prototype, ['a', 'b', 'c'], [-4]],
  ['at', Array.prototype, ['a', 'b', 'c'], [NaN]],
  ['at', String.prototype, 'abc', [1.5]],
  ['findLast', Array.prototype, [1, 2, 3, 4], [(one: number, nth: number) => one % 2 && nth > 0]],
  ['findLast', Array.prototype, [1, 2], [() => false]],
  ['hasOwn', Object, Object, [{ text: undefined }, 'text']],
  ['hasOwn', Object, Object, [{ text: undefined }, 'toString']],
  ['canParse', URL, URL, ['https://item.example/a?id=1']],
  ['canParse', URL, URL, ['https://%']],
  ['canParse', URL, URL, ['../a', 'https://item.example']],
])('"%s" gives on an older phone what it gives on others', (name, owner, self, values) => {
  const own = (owner as Methods)[name]!
  expect(brought(owner)[name]!.apply(self, values)).toEqual(own.apply(self, values))
})

test('on an older phone, too, a request ends when it is aborted or its time is up', () => {
  // Must come before the first `timeout`, or its 50 ms would run on the real clock.
  vi.useFakeTimers()
  const { timeout, any } = brought(AbortSignal) as unknown as typeof AbortSignal
  const abort = new AbortController()
  const [both, late] = [any([abort.signal, timeout(50)]), any([new AbortController().signal, timeout(50)])]
  expect([both.aborted, late.aborted]).toEqual([false, false])
  abort.abort()
  // The last signal is made from one that was aborted before, and has to be aborted from the
  // start.
  expect([both.aborted, late.aborted, any([abort.signal]).aborted]).toEqual([true, false, true])
  vi.advanceTimersByTime(50)
  expect(late.aborted).toBe(true)
})
