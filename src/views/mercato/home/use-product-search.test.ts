/*
 * Checks how found products are shown in parts, which of two overlapping searches wins, and how a
 * closed platform is reported. start lines up the answers and runs useProductSearch in an effect
 * scope, so no component has to be mounted. Once the given answers are used up, further requests
 * get an ended page without products.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { $http } from '@/api/client'
import { useProductSearch } from './use-product-search'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
const get = vi.mocked($http.get)
const failed = vi.fn()

/**
 * Counts on from test to test, so that products on different pages never share a key.
 */
let lastId = 0
const page = (count: number, rest: object = {}) => ({
  items: Array.from({ length: count }, () => ({ num_iid: ++lastId, title: 'A lamp' })),
  ...rest,
})
const asked = () => get.mock.calls.map(([url]) => String(url).replace('shops/search-product?', ''))

function start(...answers: object[]) {
  // Also drops prepared answers that an earlier test didn't use.
  get.mockReset()
  for (const answer of answers) get.mockResolvedValueOnce(answer)
  get.mockResolvedValue({ end: true })
  return effectScope().run(() => useProductSearch(failed))!
}
beforeEach(() => failed.mockReset())

test('a page is shown in two steps; with the second one the next page is asked for', async () => {
  const { results, search } = start(page(40, { half: 20 }), page(40, { half: 20, halfEnd: true }))
  search({ words: 'a lamp', source: '1688', sort: '_sale' })
  await flushPromises()
  const counts = [results.rows.length]
  for (let step = 0; step < 4; step++) {
    await results.next()
    counts.push(results.rows.length)
  }
  // Two pages of 40 with a half of 20 each. The search shows 20, the steps lead to 40, 60 and 80,
  // and the last one finds nothing more to show.
  expect(counts).toEqual([20, 40, 60, 80, 80])
  expect(asked()).toEqual([
    'q=a%20lamp&source=1688&page=1&sort=_sale',
    'q=a%20lamp&source=1688&page=2&sort=_sale',
  ])
  expect(results.end).toBe(true)
})

// A half of 20 is more than the 15 products, so they come in one step; a half of 8 gives 8 and
// then 15; without a half the whole page is shown.
test.each([
  [15, 20, [15]],
  [15, 8, [8, 15]],
  [30, undefined, [30]],
])('a page of %i with a half of %s is shown up to %j', async (count, half, expected) => {
  const { results, search } = start(page(count, { half }))
  search({ words: 'lamp', source: 'taobao' })
  await flushPromises()
  const counts = [results.rows.length]
  while (counts.length < expected.length) {
    await results.next()
    counts.push(results.rows.length)
  }
  expect(counts).toEqual(expected)
  expect(new Set(results.rows.map(({ key }) => key)).size).toBe(count)
})

test('only the newest search counts', async () => {
  const { results, search, item_q } = start()
  let answerFirst: (answer: object) => void
  // Takes away the answers set by start, so that the first search can be left pending while the
  // second is answered.
  get.mockReset()
  get.mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
  get.mockResolvedValueOnce(page(3))
  search({ words: 'first', source: 'taobao' })
  search({ words: 'second', source: 'taobao' })
  await flushPromises()
  // Nine products arrive too late and must not replace the three on show.
  answerFirst!(page(9))
  await flushPromises()
  expect([results.rows.length, item_q.value]).toEqual([3, 'second'])
})

test('a platform that is closed is told, also where the answer looks like a success', async () => {
  // The request itself succeeds; only the error field in the answer makes it a failure.
  const { search } = start({ error: 'unactivated' })
  search({ words: 'lamp', source: 'PDD' })
  await flushPromises()
  expect(failed).toHaveBeenCalledWith(expect.anything(), { words: 'lamp', source: 'PDD' })
})
