/*
 * Runs useParcelList() in a mounted component against a mocked $http.get and checks which pages it
 * asks for and what becomes of rows, ticks, counts and dialogs. Tests load pages with list.next(),
 * change something, and compare the paths that asked() reads off the mock. Coming back is played
 * by keep() and a second openList() with the same history entry, whose renewal then runs until
 * settled(). Time is faked, so the pause before a search passes when a test advances the clock.
 * The mock, localStorage and dialogBoxes are shared, and are emptied before each test.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { renewOnShow } from '@/helpers/on-show'
import { open, replace } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import { session } from '@/session'
import { useParcelList } from './use-parcel-list'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
// beforeEach resets get but not these two, so their calls add up from test to test. Checks
// therefore look at the last call, or clear the mock first when no call is expected.
vi.mock('@/navigation', () => ({ open: vi.fn(), replace: vi.fn() }))

const get = vi.mocked($http.get)
const asked = () => get.mock.calls.map(([path]) => path)
const parcel = (id: number): Parcel => ({ id, track_no: `SF${id}`, status: 'received', member_id: 1 })

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  dialogBoxes.length = 0
  // One parcel per page, with the page number as its id, so rows with the ids 1 and 2 also tell
  // which pages were loaded. mockReset() drops queued one-time answers too, which mockClear() in
  // the tests leaves alone.
  get.mockReset().mockImplementation(async (path) => {
    const page = Number(/page=(\d+)/.exec(path)![1])
    return {
      parcels: [parcel(page)],
      halfEnd: page === 5,
      record: { to_be_claimed: 0, to_be_received: 0, received: 5 },
    }
  })
})
// The first component of a test stays mounted while a second openList() plays the return; both go
// when the test is over.
enableAutoUnmount(afterEach)
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Counts on across the tests, so no two of them share an entry. Passing lastEntry again means
 * going back to the entry opened last.
 */
let lastEntry = 0

/** In a new entry of the history, unless the member comes back to one. */
function openList(entry = ++lastEntry) {
  history.replaceState({ position: entry }, '')
  let parcels!: ReturnType<typeof useParcelList>
  // The composable has to run inside a component's setup. mount() calls setup synchronously, so
  // parcels is assigned before it is returned.
  mount({ setup: () => ((parcels = useParcelList()), () => null) })
  return parcels
}
/**
 * Lets pending promises and timers due now run without moving the clock, so a search pause that
 * has begun is still pending afterwards.
 */
const settled = () => vi.advanceTimersByTimeAsync(0)

test('a member who comes back finds as many pages as before, the filter and the ticks', async () => {
  localStorage.setItem('selected', '2,9')
  localStorage.setItem('parcel-status', 'received')
  localStorage.setItem('parcel-page', '4')
  const { list, selection, currentStatus } = openList()
  await list.next()
  // The stored 4 is the page that would have come next. One next() therefore runs through 1, 2 and
  // 3, and stops because 4 is no longer below 4.
  expect(asked()).toEqual([1, 2, 3].map((page) => `parcels?page=${page}&status=received`))
  expect([currentStatus.value, selection.selected.value]).toEqual(['received', [2, 9]])
  expect(localStorage.length).toBe(0)
  // With pageToReach back at 0, next() loads a single page again.
  await list.next()
  expect(asked()).toHaveLength(4)
})

test('a stored selection without ids is none', () => {
  localStorage.setItem('selected', '')
  localStorage.setItem('parcel-status', 'all')
  expect(openList().selection.selected.value).toEqual([])
})

test('without ticks the list is there at once on the way back, and asked for anew', async () => {
  const { list, keep } = openList()
  await list.next()
  await list.next()
  keep()
  get.mockClear()

  const back = openList(lastEntry)
  // Read before any answer can arrive: these rows come from the kept place. Both are in sight, so
  // neededPage() gave 3 and the renewal covers pages 1 and 2.
  expect(back.list.rows.map(({ id }) => id)).toEqual([1, 2])
  await settled()
  expect(asked()).toEqual(['parcels?page=1', 'parcels?page=2'])
  expect([back.list.page, back.list.busy]).toEqual([3, false])
})

test('only the pages in sight are asked for anew; ticked parcels need them all', async () => {
  get.mockImplementation(async (path) => {
    const first = Number(/page=(\d+)/.exec(path)![1]) * 20
    return { parcels: Array.from({ length: 20 }, (_, nth) => parcel(first + nth)) }
  })
  const { list, keep } = openList()
  for (let page = 1; page <= 8; page++) await list.next()
  // Rows are taken to be 200 px high: the member stands on page 2.
  vi.stubGlobal('scrollY', 5000)
  // neededPage() is worked out here. If scrollY plus two window heights lies between 5000 and
  // 8000, the first row beyond it is number 26 to 40 of 160, and ceil(40 / 160 * 8) + 1 makes 3
  // the next page.
  keep()
  get.mockClear()
  const back = openList(lastEntry)
  expect(back.list.rows).toHaveLength(160)
  await settled()
  expect(asked()).toEqual(['parcels?page=1', 'parcels?page=2'])
  await back.list.next()
  // The renewal has cut the 160 rows to the 40 of two pages, so next() goes on with page 3 and not
  // with page 9.
  expect([asked().at(-1), back.list.rows.length]).toEqual(['parcels?page=3', 60])

  // One tick makes neededPage() return list.page, now 4, wherever the member stands. Pages 1 to 3
  // are renewed even at the top of the list.
  back.selection.toggle(back.list.rows[0]!)
  vi.stubGlobal('scrollY', 0)
  get.mockClear()
  back.screen.renew!()
  await settled()
  expect(asked()).toHaveLength(3)
})

test('a filter doesn’t wait for the list to be renewed', async () => {
  const { list, keep } = openList()
  await list.next()
  await list.next()
  keep()
  get.mockClear()
  const back = openList(lastEntry)
  // The request of the renewal is still under way. filterBy() would return early during an
  // ordinary load, but isRestoring lets it through.
  back.filterBy('received')
  await settled()
  // Page 2 of the renewal is not asked for any more, and the late answer to its page 1 adds no
  // row.
  expect(asked()).toEqual(['parcels?page=1', 'parcels?page=1&status=received'])
  expect(back.list.rows).toHaveLength(1)
})

test('ticks come back with place, filter and search, and answer while the list is renewed', async () => {
  const { list, selection, filterBy, searchFor, keep } = openList()
  await list.next()
  filterBy('received')
  searchFor('SF')
  await vi.advanceTimersByTimeAsync(1500)
  for (let page = 2; page <= 4; page++) await list.next()
  list.rows.forEach(selection.toggle)
  keep()
  // keep() carries the ticks in the place itself; it is openParcel() that writes to localStorage.
  expect(localStorage.length).toBe(0)

  // Meanwhile one was deleted and one went into a shipment.
  get.mockClear().mockImplementation(async (path) => {
    const page = Number(/page=(\d+)/.exec(path)![1])
    return { parcels: page === 2 ? [] : [{ ...parcel(page), shipment_id: page === 3 ? 7 : null }] }
  })
  const back = openList(lastEntry)
  expect([back.currentStatus.value, back.searchinput.value]).toEqual(['received', 'SF'])
  // Busy but not locked: isLocked leaves out a load that merely restores the list, so the two
  // toggles below take effect at once.
  expect([back.list.busy, back.selection.isLocked.value]).toEqual([true, false])
  back.selection.toggle(back.list.rows[3]!)
  expect(back.selection.selected.value).toEqual([1, 2, 3])
  back.selection.toggle(back.list.rows[3]!)
  await settled()
  // Parcel 2 is missing although the later 4 is still loaded, and 3 now has a shipment_id, so
  // untickGone() drops both. Parcel 4 was unticked and ticked again meanwhile, and stays.
  expect(back.selection.selected.value).toEqual([1, 4])
  expect(asked()[3]).toBe('parcels?page=4&status=received&search=SF')
})

test('the next member on the same phone doesn’t come back to the last one’s list', async () => {
  const { list, keep } = openList()
  await list.next()
  keep()
  session.start('next')
  // The entry is the same as before, so it's the new session that keeps the place from being
  // handed out.
  expect(openList(lastEntry).list.rows).toEqual([])
})

test('"select all" goes on after each failed page, and asks for none twice', async () => {
  const { list, selection } = openList()
  await list.next()
  get.mockRejectedValueOnce({ status: 0, error: '' })
  selection.toggleAll()
  await settled()
  expect([selection.loading_all.value, selection.selected.value]).toEqual([false, []])
  // Page 2 succeeds on the first retry and page 3 fails, which brings up the dialog a second time.
  get.mockResolvedValueOnce({ parcels: [parcel(2)] }).mockRejectedValueOnce({ status: 500, error: '' })
  for (const again of [1, 2]) {
    expect(shownDialog()?.slice(1), `${again}`).toEqual([
      'System error, please try again',
      'Try again',
      'Cancel',
    ])
    // Taking the box off the stack makes sure that the next round sees a new dialog and not this
    // one.
    dialogBoxes.pop()!.okAction!()
    await settled()
  }
  // Page 2 fails and is repeated, then page 3 likewise, and the last retry runs on through 4 to 5,
  // whose halfEnd ends the list. The last character is the whole page number because no filter
  // follows it.
  expect(asked().map((path) => path.at(-1))).toEqual(['1', '2', '2', '3', '3', '4', '5'])
  expect(selection.selected.value).toEqual([1, 2, 3, 4, 5])
})

test.each([
  ['goes on from the pages that are being renewed', false, [1, 2, 3, 4, 5]],
  ['doesn’t mind that they can’t be', true, [1, 3, 4, 5]],
])('"select all" %s', async (_, isLost, pages) => {
  const { list, keep } = openList()
  await list.next()
  await list.next()
  keep()
  get.mockClear()
  // Fails page 1 of the renewal. The two kept rows then remain, and loading goes on at page 3, so
  // page 2 isn't asked for again.
  if (isLost) get.mockRejectedValueOnce({ status: 0, error: '' })
  const { selection } = openList(lastEntry)
  selection.toggleAll()
  await settled()
  expect(asked()).toEqual(pages.map((page) => `parcels?page=${page}`))
  expect(selection.selected.value).toEqual([1, 2, 3, 4, 5])
})

test('what has gone loses its tick, also when the member scrolls on while the list is renewed', async () => {
  const { list, selection } = openList()
  for (const page of [1, 2, 3]) await list.next().then(() => expect(list.rows).toHaveLength(page))
  selection.selected.value = [1, 3]
  // The first one has been sent, so that the others slide up.
  const answer = get.getMockImplementation()!
  // Page 1 now answers with parcel 2, page 2 with parcel 3, and so on. The pattern needs the page
  // number at the end of the path, so this works without filter or search.
  const slidUp = (path: string) => answer(path.replace(/\d+$/, (page) => String(Number(page) + 1)))
  let come!: () => void
  const isThere = new Promise<void>((resolve) => (come = resolve))
  // The first renewed page answers at once and the second waits for come(), so that the call of
  // next() below falls into the middle of the renewal.
  get.mockImplementation(slidUp).mockImplementationOnce(slidUp)
  get.mockImplementationOnce((path) => isThere.then(() => slidUp(path)))
  renewOnShow()
  await settled()
  void list.next()
  await settled()
  come()
  await settled()
  // Of the earlier rows 1, 2 and 3 the last one still loaded is 3, at index 2. Parcel 1 lies
  // before that edge and is gone, so it loses its tick; 3 keeps its own though it moved to page 2.
  expect([list.rows.map(({ id }) => id), selection.selected.value]).toEqual([[2, 3, 4], [3]])
})

test('opening a parcel stores what is needed to come back, but only while parcels are ticked', async () => {
  const { list, selection, openParcel } = openList()
  await list.next()
  void openParcel(list.rows[0]!)
  expect(localStorage.length).toBe(0)
  selection.toggle(list.rows[0]!)
  void openParcel(list.rows[0]!)
  // The stored page is list.page, the one to be loaded next: 2 after a single page.
  expect({ ...localStorage }).toEqual({ selected: '1', 'parcel-page': '2', 'parcel-status': 'all' })
  expect(open).toHaveBeenLastCalledWith('parcels-detail', { params: { id: 1 } })
})

test('a search asks once the member pauses; without a hit it offers to add the number', async () => {
  const { list, selection, is_clear, searchFor } = openList()
  await list.next()
  selection.toggle(list.rows[0]!)
  get.mockResolvedValueOnce({ end: true, no_parcel: true, search: 'SF99' })
  searchFor('SF9')
  await vi.advanceTimersByTimeAsync(1400)
  // Starts the pause anew after 1400 ms, so nothing is ever asked for SF9.
  searchFor('SF99')
  await vi.advanceTimersByTimeAsync(1500)
  expect(asked().slice(1)).toEqual(['parcels?page=1&search=SF99'])
  expect([selection.selected.value, is_clear.value]).toEqual([[], true])
  expect(shownDialog()?.slice(2)).toEqual(['Confirm', 'Cancel'])

  // offerToAdd() has emptied the search through searchFor(), which waits its 1500 ms like typed
  // text before the whole list is loaded.
  await vi.advanceTimersByTimeAsync(1500)
  expect(asked().at(-1)).toBe('parcels?page=1')
  dialogBoxes.at(-1)!.okAction!()
  expect(open).toHaveBeenLastCalledWith('create-parcel', { params: { reserve_track_no: 'SF99' } })
})

test('a search that found something offers to add nothing, whatever the page behind it says', async () => {
  const { list, searchFor } = openList()
  await list.next()
  searchFor('SF1')
  await vi.advanceTimersByTimeAsync(1500)
  vi.mocked(open).mockClear()
  // An answer with end set reaches settleEmpty() only while there are no rows. Here one row is
  // loaded, so neither shipment 7 nor the dialog opens.
  get.mockResolvedValueOnce({ end: true, no_parcel: true, shipment_id: 7, search: 'SF1' })
  await list.next()
  expect([shownDialog(), vi.mocked(open).mock.calls, list.rows.length]).toEqual([undefined, [], 1])
})

test('once nothing is left of what a search has found, the whole list is there again', async () => {
  const { list, searchinput, searchFor, screen, keep } = openList()
  await list.next()
  searchFor('SF1')
  await vi.advanceTimersByTimeAsync(1500)
  // counts.received drops from 5 to 4, so the tile stays; it's the empty result of the search that
  // makes removed() call endSearch().
  screen.removed!(list.rows[0]!, 'received')
  await settled()
  expect([searchinput.value, asked().at(-1)]).toEqual(['', 'parcels?page=1'])

  // Sent or deleted on another screen.
  searchFor('SF1')
  await vi.advanceTimersByTimeAsync(1500)
  keep()
  // Answers the renewal on the way back. As isAskedAnew is true and a search is set, settleEmpty()
  // ends the search before it gets to the dialog.
  get.mockResolvedValueOnce({ end: true, no_parcel: true, search: 'SF1' })
  const back = openList(lastEntry)
  await settled()
  expect([shownDialog(), back.searchinput.value, back.list.rows.length]).toEqual([undefined, '', 1])
  expect(back.list.busy).toBe(false)
})

test('a search without a hit says nothing to a member who types on', async () => {
  const { list, searchFor } = openList()
  await list.next()
  let answer!: (nothing: object) => void
  get.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  searchFor('SF')
  await vi.advanceTimersByTimeAsync(1500)
  searchFor('SF5')
  // By now searchinput holds SF5 while searched is still SF, and answered() passes over an empty
  // result when the two differ.
  answer({ end: true, no_parcel: true, search: 'SF' })
  await settled()
  expect(shownDialog()).toBeUndefined()
  await vi.advanceTimersByTimeAsync(1500)
  expect(asked().at(-1)).toBe('parcels?page=1&search=SF5')
})

test('a member without any parcel is led to the form, and sees no empty list before it', async () => {
  get.mockResolvedValue({ end: true, search: '' })
  // A navigation that never finishes. The list waits for what answered() returns, so it stays
  // busy; for the same reason next() below must not be awaited.
  vi.mocked(replace).mockReturnValueOnce(new Promise(() => {}))
  const { list } = openList()
  void list.next()
  await settled()
  expect(replace).toHaveBeenCalledWith('create-parcel', { params: { is_back_dashboard: true } })
  expect(list.busy).toBe(true)
})

test('once the last parcel under a filter is deleted, all are shown, whatever was searched', async () => {
  get.mockResolvedValue({
    parcels: [parcel(1)],
    record: { to_be_claimed: 0, to_be_received: 1, received: 5 },
  })
  const { list, counts, currentStatus, filterBy, searchFor, screen } = openList()
  await list.next()
  filterBy('to_be_received')
  // Ignored, because the load for the first tile is still waiting and isn't a restoring one.
  filterBy('received')
  await settled()
  expect(currentStatus.value).toBe('to_be_received')
  searchFor('SF1')
  await vi.advanceTimersByTimeAsync(1500)

  screen.removed!(list.rows[0]!, 'to_be_received')
  // Checked before settled(), since the record in the next answer sets the count back to 1.
  expect(counts.to_be_received).toBe(0)
  await settled()
  expect(asked().slice(1)).toEqual([
    'parcels?page=1&status=to_be_received',
    'parcels?page=1&status=to_be_received&search=SF1',
    'parcels?page=1',
  ])
})

test('whoever comes back from the last parcel to be claimed finds all parcels', async () => {
  const record = { to_be_claimed: 1, to_be_received: 0, received: 5 }
  get.mockResolvedValue({ parcels: [parcel(1)], record })
  const { list, filterBy, keep } = openList()
  await list.next()
  filterBy('to_be_claimed')
  await settled()
  keep()

  // The filtered list is empty and its count is 0. answered() copies the counts before
  // settleEmpty() reads them, which is how it knows to switch to all parcels.
  get.mockImplementation(async (path) => ({
    ...(path.includes('status') ? { end: true } : { parcels: [parcel(1)] }),
    record: { ...record, to_be_claimed: 0 },
  }))
  const back = openList(lastEntry)
  await settled()
  expect([back.currentStatus.value, back.list.rows.length, back.list.busy]).toEqual(['all', 1, false])
})

test('after a cancelled service the list is asked for anew, and the member stays where they are', async () => {
  const { list, screen } = openList()
  await list.next()
  await list.next()
  get.mockClear()
  screen.serviceCancelled!()
  // The old rows stay in place until the renewal has its answers.
  expect(list.rows).toHaveLength(2)
  await settled()
  expect(asked()).toEqual(['parcels?page=1', 'parcels?page=2'])
  expect(list.rows).toHaveLength(2)
})

test('what is being typed outlives a renewal, and is searched for once, also with another tile', async () => {
  const { list, selection, searchFor, searchinput, filterBy } = openList()
  await list.next()
  get.mockClear()
  searchFor('SF9')
  renewOnShow()
  await settled()
  // A renewal asks with searched, not with the text in the box, so SF9 is left out until the pause
  // is over.
  expect([asked(), searchinput.value]).toEqual([['parcels?page=1'], 'SF9'])

  filterBy('received')
  await settled()
  // filterBy() has already searched for SF9 and stopped the pause. A timer still running would ask
  // a second time and clear this tick.
  selection.selected.value = [1]
  await vi.advanceTimersByTimeAsync(2000)
  expect(asked()).toEqual(['parcels?page=1', 'parcels?page=1&status=received&search=SF9'])
  expect(selection.selected.value).toEqual([1])
})
