/*
 * Checks that a silent renewal neither overwrites a change made on the screen nor brings an answer
 * older than a press. Each test loads once, starts `renew`, changes something while it is under
 * way and then awaits its end. The number of requests shows whether an answer was dropped and
 * asked for again.
 */
import { expect, test, vi } from 'vitest'
import { useLoading } from './loading'
import { writeOnShow } from './on-show'

test('what the member has changed meanwhile stays, until an answer that knows of it', async () => {
  // One answer for `load`, one that `renew` drops because `data` was replaced meanwhile, and one
  // for its second try.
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

test('a heart’s answer goes to the record on view, though that is being asked for anew', async () => {
  let isLiked = false
  const request = vi.fn(async () => ({ isLiked }))
  const { data, load, renew } = useLoading(request)
  await load()
  const renewed = renew()
  const { value: shown } = data
  let answer!: () => void
  writeOnShow(new Promise<void>((resolve) => (answer = resolve)).then(() => void (shown!.isLiked = true)))
  // A timer lets every pending promise step run first: the second answer has come and been
  // dropped, and the third request waits for the press.
  await new Promise((done) => setTimeout(done))
  expect([data.value === shown, request.mock.calls.length]).toEqual([true, 2])
  isLiked = true
  answer()
  await renewed
  expect([data.value, request.mock.calls.length]).toEqual([{ isLiked: true }, 3])
})

test('of two hearts pressed in a row neither is taken away', async () => {
  const hearts = { first: false, second: false }
  const { data, load, renew } = useLoading(async () => ({ ...hearts }))
  await load()
  const press = () => {
    let answer!: () => void
    writeOnShow(new Promise<void>((resolve) => (answer = resolve)))
    return answer
  }
  const first = press()
  const renewed = renew()
  const second = press()
  hearts.first = true
  first()
  // The renewal has waited for the first press only; it must look again and find the second before
  // it asks.
  await new Promise((done) => setTimeout(done))
  hearts.second = true
  second()
  await renewed
  expect(data.value).toEqual({ first: true, second: true })
})
