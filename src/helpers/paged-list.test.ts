import { effectScope } from 'vue'
import { expect, test } from 'vitest'
import { usePagedList, type PagedAnswer } from './paged-list'

type Answer = PagedAnswer & { rows?: number[] }

/** A list whose answers the test gives, in any order. */
function listOf(halfEnd?: 'at-once' | 'after-first-page') {
  const asked: { page: number; answer: (answer: Answer) => Promise<void>; fail: () => Promise<void> }[] = []
  const settled = () => new Promise<void>((resolve) => setTimeout(resolve))
  const scope = effectScope()
  const list = scope.run(() =>
    usePagedList<number, Answer>({
      halfEnd,
      rowKey: (row) => row,
      rows: (answer) => answer.rows,
      load: (page) =>
        new Promise((resolve, reject) =>
          asked.push({
            page,
            answer: (answer) => (resolve(answer), settled()),
            fail: () => (reject({ status: 0, error: '' }), settled()),
          }),
        ),
    }),
  )!
  return { list, asked, scope }
}

test('pages are appended until the end', async () => {
  const { list, asked } = listOf()
  void list.next()
  void list.next()
  expect(asked).toHaveLength(1)
  await asked[0]!.answer({ rows: [1, 2] })
  void list.next()
  await asked[1]!.answer({ rows: [3], halfEnd: true })
  void list.next()
  expect(asked.map(({ page }) => page)).toEqual([1, 2])
  expect(list.rows).toEqual([1, 2, 3])
})

test.each([
  ['at-once', true],
  ['after-first-page', false],
] as const)('halfEnd on the first page, %s: ended is %s', async (halfEnd, ended) => {
  const { list, asked } = listOf(halfEnd)
  void list.next()
  await asked[0]!.answer({ rows: [1], halfEnd: true })
  expect(list.end).toBe(ended)
})

test('an answer to an earlier question is dropped, also when it comes last', async () => {
  const { list, asked } = listOf()
  void list.next()
  void list.restart()
  await asked[1]!.answer({ rows: [9] })
  await asked[0]!.answer({ rows: [1] })
  expect(list.rows).toEqual([9])
  expect(list.busy).toBe(false)
})

test('a failed page can be asked for again, and a refresh keeps the rows until its answer', async () => {
  const { list, asked } = listOf()
  void list.next()
  await asked[0]!.fail()
  expect([list.failed, list.busy]).toEqual([true, false])
  void list.next()
  await asked[1]!.answer({ rows: [1] })
  void list.refresh()
  expect(list.rows).toEqual([1])
  await asked[2]!.answer({ rows: [2] })
  expect([list.rows, list.page, list.refreshing]).toEqual([[2], 2, false])
})

test('a refresh that fails leaves the list as it was, and its next page too', async () => {
  const { list, asked } = listOf()
  void list.next()
  await asked[0]!.answer({ rows: [1] })
  void list.refresh()
  await asked[1]!.fail()
  expect([list.failed, list.refreshFailed]).toEqual([false, true])
  void list.next()
  await asked[2]!.answer({ rows: [2] })
  expect(asked[2]!.page).toBe(2)
  expect(list.rows).toEqual([1, 2])
})

test('after a removal the row that slid up to the last page is not missed, and none comes twice', async () => {
  const { list, asked } = listOf()
  void list.next()
  await asked[0]!.answer({ rows: [1, 2] })
  list.remove(1)
  void list.next()
  await asked[1]!.answer({ rows: [2, 3] })
  expect(asked[1]!.page).toBe(1)
  expect(list.rows).toEqual([2, 3])
})

test('a row taken out while a page is on its way stays out, and the one that slid up is not missed', async () => {
  const { list, asked } = listOf()
  void list.next()
  await asked[0]!.answer({ rows: [1, 2] })
  void list.next()
  list.remove(1)
  await asked[1]!.answer({ rows: [4], halfEnd: true })
  expect(list.rows).toEqual([2, 4])
  void list.next()
  await asked[2]!.answer({ rows: [3, 4], halfEnd: true })
  expect(asked[2]!.page).toBe(2)
  expect(list.rows).toEqual([2, 4, 3])
})

test('a list whose end is never told ends with the second page that brings nothing new', async () => {
  const { list, asked } = listOf()
  for (const page of [0, 1, 2]) {
    expect(list.end).toBe(false)
    void list.next()
    await asked[page]!.answer({ rows: [1, 2] })
  }
  expect([list.rows, list.end]).toEqual([[1, 2], true])
})

test('nothing happens once the screen is gone', async () => {
  const { list, asked, scope } = listOf()
  void list.next()
  scope.stop()
  await asked[0]!.answer({ rows: [1] })
  void list.restart()
  await asked[1]!.answer({ rows: [1] })
  expect(list.rows).toEqual([])
})
