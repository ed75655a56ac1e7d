/*
 * Drives `usePagedList` with answers that the tests hold back, so that late, crossed, failed and
 * abandoned requests can be played in a chosen order. `listOf` notes each request in `asked`, and
 * a test settles it there, waits, and compares the rows, the flags and the pages asked for.
 * Entries of `asked` count from 0 in the order of asking, pages from 1, so the two soon differ
 * once pages are renewed or repeated. The last two tests bring a `load` of their own, for rows
 * that are objects.
 */
import { effectScope } from 'vue'
import { expect, test } from 'vitest'
import { renewOnShow } from './on-show'
import { usePagedList, type PagedAnswer } from './paged-list'

type Answer = PagedAnswer & { rows?: number[] }

interface Ways {
  halfEnd?: 'at-once' | 'after-first-page'
  goesOn?: () => boolean
  answered?: () => void
}

/** A list whose answers the test gives, in any order. */
function listOf({ halfEnd, goesOn, answered }: Ways = {}) {
  // Nothing is answered by itself: a request stays open until the test calls its `answer` or
  // `fail`.
  const asked: { page: number; answer: (answer: Answer) => Promise<void>; fail: () => Promise<void> }[] = []
  // A timer runs after all pending promise steps, so the list has taken the answer in and sent any
  // request that follows from it.
  const settled = () => new Promise<void>((resolve) => setTimeout(resolve))
  // Stands for the screen: `stop` does what leaving it would do.
  const scope = effectScope()
  const list = scope.run(() =>
    usePagedList<number, Answer>({
      halfEnd,
      goesOn,
      answered,
      rowKey: (row) => row,
      rows: (answer) => answer.rows,
      load: (page) =>
        new Promise((resolve, reject) =>
          asked.push({
            page,
            // Resolves first and then hands back the wait, so `await asked[0]!.answer(…)` goes on
            // only when the list is up to date.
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
  // The first request is still open, so this one asks for nothing.
  void list.next()
  expect(asked).toHaveLength(1)
  await asked[0]!.answer({ rows: [1, 2] })
  void list.next()
  await asked[1]!.answer({ rows: [3], halfEnd: true })
  // The second page said that it was the last, so there is no third request.
  void list.next()
  expect(asked.map(({ page }) => page)).toEqual([1, 2])
  expect(list.rows).toEqual([1, 2, 3])
})

test.each([
  ['at-once', true],
  ['after-first-page', false],
] as const)('halfEnd on the first page, %s: ended is %s', async (halfEnd, ended) => {
  const { list, asked } = listOf({ halfEnd })
  void list.next()
  await asked[0]!.answer({ rows: [1], halfEnd: true })
  expect(list.end).toBe(ended)
})

test('an answer to an earlier question is dropped, also when it comes last', async () => {
  const { list, asked } = listOf()
  void list.next()
  // Asks for page 1 again while the first request is open; from here on only the second one
  // counts.
  void list.restart()
  await asked[1]!.answer({ rows: [9] })
  await asked[0]!.answer({ rows: [1] })
  expect(list.rows).toEqual([9])
  expect(list.busy).toBe(false)
})

test('a screen that asks for another list once it is told of an answer gets just that', async () => {
  // Restarts on the first answer only; without the check on the length each answer would start
  // another request.
  const { list, asked } = listOf({ answered: () => asked.length === 1 && void list.restart() })
  void list.next()
  await asked[0]!.answer({ end: true })
  // The end of the first request must not clear the flag that now belongs to the second.
  expect(list.busy).toBe(true)
  await asked[1]!.answer({ rows: [1] })
  expect([list.rows, list.busy, asked.length]).toEqual([[1], false, 2])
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
  // `page` is the one to be asked for next, so it is 2 after a refresh that brought page 1.
  expect([list.rows, list.page, list.refreshing]).toEqual([[2], 2, false])
})

test('a refresh that fails leaves the list as it was, and its next page too', async () => {
  const { list, asked } = listOf()
  void list.next()
  await asked[0]!.answer({ rows: [1] })
  void list.refresh()
  await asked[1]!.fail()
  // A failed refresh has a flag of its own, so the rows stay usable and `next` still asks for page
  // 2.
  expect([list.failed, list.refreshFailed]).toEqual([false, true])
  void list.next()
  await asked[2]!.answer({ rows: [2] })
  expect(asked[2]!.page).toBe(2)
  expect(list.rows).toEqual([1, 2])
})

test.each<[string, unknown, boolean]>([
  ['without its rows', {}, true],
  ['that is nothing at all', null, true],
  ['that holds something else', { rows: 'none' }, true],
  ['that has no rows', { rows: [] }, false],
  ['past the end', { end: true }, false],
])('a page %s: %o; failed is %s', async (_, answer, failed) => {
  const { list, asked } = listOf()
  void list.next()
  await asked[0]!.answer(answer as Answer)
  // The page moves on to 2 only after an answer with a list of rows, even an empty one. After a
  // failure or past the end it stays 1.
  expect([list.failed, list.page]).toEqual([failed, failed || (answer as Answer).end ? 1 : 2])
})

test('of many pages each is there as it arrives; after one that fails, the list goes on from it', async () => {
  const { list, asked } = listOf({ goesOn: () => true })
  void list.next()
  await asked[0]!.answer({ rows: [1, 2] })
  // With `goesOn` true one `next` asks for page after page: the first rows are shown while the
  // second page is on its way.
  expect([list.rows, list.busy]).toEqual([[1, 2], true])
  await asked[1]!.fail()
  expect([list.rows, list.failed, list.busy]).toEqual([[1, 2], true, false])
  void list.next()
  await asked[2]!.answer({ rows: [3], halfEnd: true })
  // Page 2 comes twice because it failed once; page 1 isn't asked for again.
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 2])
  expect([list.rows, list.end, list.failed]).toEqual([[1, 2, 3], true, false])
})

test('a renewal replaces page by page, and keeps what it couldn’t bring', async () => {
  const { list, asked } = listOf({ goesOn: () => true })
  void list.next()
  await asked[0]!.answer({ rows: [1, 2, 3] })
  await asked[1]!.answer({ rows: [4, 5, 6], halfEnd: true })
  void list.renew()
  // One is new, one has gone, and one has come to the top.
  await asked[2]!.answer({ rows: [9, 6, 1] })
  // 6 and 1 move to the top without being doubled, and 2 and 3 stay for now, since a later page
  // may still bring them.
  expect(list.rows).toEqual([9, 6, 1, 2, 3, 4, 5])
  await asked[3]!.answer({ rows: [3, 4] })
  // The second page begins with 3, so 2 is gone for good, while 5 waits for the page to come.
  expect(list.rows).toEqual([9, 6, 1, 3, 4, 5])
  await asked[4]!.fail()
  // That page fails: 5 stays though nobody confirmed it, and the end that was known before still
  // holds.
  expect([list.rows, list.end, list.failed, list.refreshFailed]).toEqual([
    [9, 6, 1, 3, 4, 5],
    true,
    false,
    true,
  ])
})

/** Three rows a page, as the service has them at this moment. */
const pageOf = (all: number[], page: number): Answer => {
  const rows = all.slice((page - 1) * 3, page * 3)
  // With 8 rows, page 3 holds 7 and 8 and sets `halfEnd`, as 9 >= 8; `end` comes only with the
  // empty page 4.
  return { rows, end: rows.length === 0, halfEnd: page * 3 >= all.length }
}

test.each(['before', 'after'])(
  'a row is taken out while a page is on its way, read %s that: it stays out, and no other is missed',
  async (moment) => {
    const { list, asked } = listOf()
    const all = [1, 2, 3, 4, 5, 6, 7, 8]
    // Without row 2 the service's second page is 5, 6, 7: row 4 has slid to page 1 and would be
    // missed if the list only went forward.
    const left = all.filter((row) => row !== 2)
    void list.next()
    await asked[0]!.answer(pageOf(all, 1))
    void list.next()
    list.remove(2)
    await asked[1]!.answer(pageOf(moment === 'before' ? all : left, 2))
    // The limit on turns makes a list that never ends fail the test instead of hanging it.
    for (let turn = 2; !list.end && turn < 9; turn++) {
      void list.next()
      await asked[turn]!.answer(pageOf(left, asked[turn]!.page))
    }
    // A row that slid may be added late, so order doesn't count. `toSorted` compares as text,
    // which is right for single digits only.
    expect(list.rows.toSorted()).toEqual(left)
  },
)

test('after many were taken out, only the pages that rows slid up to are asked for again', async () => {
  // One `next` brings six pages, 18 rows; after that each page needs its own call.
  const { list, asked } = listOf({ goesOn: () => asked.length < 6 })
  let all = Array.from({ length: 30 }, (_, index) => index + 1)
  void list.next()
  for (let turn = 0; turn < 6; turn++) await asked[turn]!.answer(pageOf(all, turn + 1))
  for (const row of [2, 3, 5, 8]) list.remove(row)
  all = all.filter((row) => ![2, 3, 5, 8].includes(row))
  void list.next()
  await asked[6]!.answer(pageOf(all, asked[6]!.page))
  void list.next()
  await asked[7]!.answer(pageOf(all, asked[7]!.page))
  // 14 rows are left after the removals. At three a page, four pages are full and the fifth holds
  // two known rows and a new one, so the list goes on from page 5. That row and the three of page
  // 6 make 18 again.
  expect([asked[6]!.page, asked[7]!.page, list.end]).toEqual([5, 6, false])
  expect(list.rows).toEqual(all.slice(0, 18))
})

test('a list whose end is never told ends with the second page that brings nothing new', async () => {
  const { list, asked } = listOf()
  for (const page of [0, 1, 2]) {
    // Still open after the first repeated page: a single one without news could come from rows
    // that moved.
    expect(list.end).toBe(false)
    void list.next()
    await asked[page]!.answer({ rows: [1, 2] })
  }
  expect([list.rows, list.end]).toEqual([[1, 2], true])
})

test('a change elsewhere renews all pages without a sign, after what was on its way', async () => {
  const { list, asked, scope } = listOf()
  void list.next()
  await asked[0]!.answer({ rows: [1, 2] })
  void list.next()
  renewOnShow()
  // Page 2 is on its way, so the renewal waits and sends nothing yet.
  expect(asked).toHaveLength(2)
  await asked[1]!.answer({ rows: [3, 4] })
  // The renewal starts from page 1, and `waiting` stays false although `busy` is true.
  expect([asked[2]!.page, list.busy, list.waiting]).toEqual([1, true, false])
  await asked[2]!.answer({ rows: [2, 3] })
  expect(list.rows).toEqual([2, 3, 4])
  await asked[3]!.answer({ rows: [4, 5] })
  // Only the two pages held are asked for again, and the next new one is still page 3.
  expect([list.rows, list.page, list.busy, asked.length]).toEqual([[2, 3, 4, 5], 3, false, 4])
  scope.stop()
})

test('a renewal gives way to the next page, and begins anew behind it', async () => {
  const { list, asked, scope } = listOf()
  for (const page of [0, 1]) {
    void list.next()
    await asked[page]!.answer({ rows: [page] })
  }
  renewOnShow()
  await asked[2]!.answer({ rows: [0] })
  void list.next()
  void list.next()
  // The member's request for page 3 goes out at once, though the renewal's page 2 is still open;
  // the second `next` adds nothing.
  expect([asked[4]!.page, asked.length, list.waiting]).toEqual([3, 5, true])
  await asked[3]!.answer({ rows: [11] })
  await asked[4]!.answer({ rows: [2] })
  // The 11 of the interrupted renewal was dropped, and a new renewal has begun at page 1.
  expect([list.rows, list.waiting, asked[5]!.page]).toEqual([[0, 1, 2], false, 1])
  for (const page of [0, 1, 2]) await asked[5 + page]!.answer({ rows: [10 + page] })
  expect([list.rows, list.page, list.busy, asked.length]).toEqual([[10, 11, 12], 4, false, 8])
  scope.stop()
})

test('a service that never tells the end is not asked for ever, though the list is renewed all the while', async () => {
  const { list, asked, scope } = listOf()
  void list.next()
  await asked[0]!.answer({ rows: [1] })
  renewOnShow()
  for (const page of [1, 2]) {
    void list.next()
    // A renewal's request lies between the member's own, so pages 2 and 3 are entries 2 and 4.
    await asked[2 * page]!.answer({ rows: [] })
  }
  // The two empty pages count together despite the renewals between them, and the second ends the
  // list.
  expect([asked.map(({ page }) => page), list.end]).toEqual([[1, 1, 2, 1, 3, 1], true])
  scope.stop()
})

test('a question that was given up for another one doesn’t fail in its name', async () => {
  const { list, asked } = listOf()
  void list.next()
  // Not awaited yet: the failure is still on its way through the promises when `restart` takes
  // over.
  const failed = asked[0]!.fail()
  // As a screen does that hears of the failure itself, and asks otherwise.
  await Promise.resolve()
  void list.restart()
  await failed
  expect([list.busy, list.failed]).toEqual([true, false])
  await asked[1]!.answer({ rows: [1] })
  expect([list.rows, list.failed]).toEqual([[1], false])
})

test('nothing happens once the screen is gone', async () => {
  const { list, asked, scope } = listOf()
  void list.next()
  scope.stop()
  await asked[0]!.answer({ rows: [1] })
  // Even a restart still sends its request, but neither answer may reach the rows.
  void list.restart()
  await asked[1]!.answer({ rows: [1] })
  expect(list.rows).toEqual([])
})

test('a row that has been renewed since is taken out all the same, and once', async () => {
  const scope = effectScope()
  let rows = [{ id: 1 }, { id: 2 }]
  // Each load gives new objects, as a real answer would, so a row can be found again by its key
  // but not by identity.
  const load = async () => ({ halfEnd: true, rows: rows.map((row) => ({ ...row })) })
  const list = scope.run(() => usePagedList({ load, rows: (answer) => answer.rows, rowKey: ({ id }) => id }))!
  await list.next()
  const [, second] = list.rows
  await list.renew()
  // `second` is the object from before the renewal; its id leads to the copy now in the list.
  expect([list.remove(second!), list.rows]).toEqual([true, [{ id: 1 }]])
  rows = [{ id: 1 }]
  await list.renew()
  expect([list.remove(second!), list.rows]).toEqual([false, [{ id: 1 }]])
  scope.stop()
})

test('rows without a number, of which two may be alike, are renewed all at once, or stay', async () => {
  const scope = effectScope()
  // Two pages for the first load, two for the first renewal, and the rest for the one that fails.
  const pages = ['a a', 'b', 'new a', 'a b', 'new a', '']
  const load = async (): Promise<PagedAnswer & { rows: { text: string }[] }> => {
    const texts = pages.shift()
    if (!texts) throw new Error('a lost line')
    return { rows: texts.split(' ').map((text) => ({ text })) }
  }
  const list = scope.run(() => usePagedList({ load, rows: (answer) => answer.rows }))!
  const shown = () => list.rows.map(({ text }) => text).join(' ')
  await list.next()
  await list.next()
  const renewed = list.renew()
  await Promise.resolve()
  // Without a `rowKey` of its own the list numbers rows by place. Two rows "a" can't be told
  // apart, so nothing is replaced page by page.
  expect([shown(), list.rows.map(list.rowKey)]).toEqual(['a a b', [0, 1, 2]])
  await renewed
  expect([shown(), list.rows.map(list.rowKey)]).toEqual(['new a a b', [0, 1, 2, 3]])
  await list.renew()
  // The "new a" that did arrive is dropped with the failed page, so old and new rows never mix.
  expect([shown(), list.refreshFailed]).toEqual(['new a a b', true])
  scope.stop()
})
