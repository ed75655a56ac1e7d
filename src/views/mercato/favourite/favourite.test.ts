/*
 * Checks the favourites screen with a mocked client: how the history is split into parts, how a
 * visit or a favourite is deleted, and what is left on show. days makes up the histories, and
 * openHistory mounts the screen and switches to its second tab. Screens are unmounted after each
 * test and the mocks lose their answers before each one, so a test has to set what get and post
 * return before it mounts.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import Favourite from '../favourite.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), goBack: vi.fn(), place: {}, hasScreen: vi.fn() }))
enableAutoUnmount(afterEach)

const get = vi.mocked($http.get)
/**
 * Day 1 holds just the visit with id 1, Day 2 the one with id 2 and so on, so deleting a single
 * visit empties its day.
 */
const days = (count: number) =>
  Array.from({ length: count }, (_, nth) => ({
    date: `Day ${nth + 1}`,
    history: [{ id: nth + 1, product: { source: 'PDD', source_id: '55', price: '9.90' } }],
  }))

async function openHistory(count: number) {
  get.mockImplementation(async (url) =>
    url === 'shops/history' ? { histories: days(count) } : { favourites: { data: [] }, end: true },
  )
  const screen = mount(Favourite, { attachTo: document.body })
  await flushPromises()
  await screen.findAll('[role=tab]')[1]!.trigger('click')
  await flushPromises()
  return screen
}
const shownDays = (screen: Awaited<ReturnType<typeof openHistory>>) =>
  screen.findAll('.day h2').map((day) => day.text())

beforeEach(() => vi.resetAllMocks())

test('the history comes at once and is shown five days at a time', async () => {
  const screen = await openHistory(12)
  expect(shownDays(screen)).toHaveLength(5)
  const { list } = screen.findComponent({ name: 'PagedList' }).props() as { list: { next(): Promise<void> } }
  // Twelve days are shown as 5, then 10, then 12, so two more steps reach the end. The single
  // request counted below proves that the parts are cut from one answer.
  await list.next()
  await list.next()
  await flushPromises()
  expect(shownDays(screen)).toHaveLength(12)
  expect(screen.text()).toContain('--This is the end--')
  expect(get.mock.calls.filter(([url]) => url === 'shops/history')).toHaveLength(1)
})

test('a held product can be deleted by another tap, and its day goes with its last one', async () => {
  vi.mocked($http.post).mockResolvedValue({ success: true })
  const screen = await openHistory(2)
  // Only setTimeout is faked. The hold is then a pointerdown followed by 1500 ms in which no
  // pointerup comes.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  await screen.find('.product').trigger('pointerdown')
  await vi.advanceTimersByTimeAsync(1500)
  vi.useRealTimers()
  const remove = screen.findAll('button').find((one) => one.text() === 'Delete')!
  // The finger that held it lifts where the button has appeared.
  await remove.trigger('click')
  expect($http.post).not.toHaveBeenCalled()

  // This tap begins on the button itself, unlike the bare click before it, and so it counts.
  await remove.trigger('pointerdown')
  await remove.trigger('click')
  await flushPromises()
  expect($http.post).toHaveBeenCalledWith('shops/history/1/remove-history', {})
  expect(shownDays(screen)).toEqual(['Day 2'])
})

test('a favourite goes after the member has read that it is gone', async () => {
  const row = { id: 5, product_id: 77, source: 'taobao', source_id: '68', name: 'A lamp', price: '9.00' }
  // The first request gets the row, and later ones an ended page without rows.
  get.mockResolvedValueOnce({ favourites: { data: [row] } }).mockResolvedValue({ end: true })
  vi.mocked($http.post).mockResolvedValue({ success: true })
  const screen = mount(Favourite, { attachTo: document.body })
  await flushPromises()
  await screen.find('button.delete').trigger('click')
  await flushPromises()
  expect($http.post).toHaveBeenCalledWith('shops/favourite/77/remove-from-favourite', {})
  expect(shownDialog()?.[1]).toBe('Item is removed from favourites')
  // The answer to the removal is in, but the row has to stay until the dialog is confirmed.
  expect(screen.text()).toContain('A lamp')
  await press('ok')
  await flushPromises()
  expect(screen.text()).not.toContain('A lamp')
})

test('two favourites can be removed one after the other on a slow line', async () => {
  // product_id is kept apart from id, 75 against 5, so that the calls below show which of the two
  // is sent.
  const data = [5, 6].map((id) => ({ id, product_id: 70 + id, source_id: `${id}`, name: `Lamp ${id}` }))
  get.mockResolvedValueOnce({ favourites: { data } }).mockResolvedValue({ end: true })
  // A promise that never settles keeps the first removal under way while the second bin is tapped.
  vi.mocked($http.post).mockReturnValue(new Promise(() => {}))
  const screen = mount(Favourite, { attachTo: document.body })
  await flushPromises()
  for (const bin of screen.findAll('button.delete')) await bin.trigger('click')
  expect(vi.mocked($http.post).mock.calls.map(([url]) => url)).toEqual([
    'shops/favourite/75/remove-from-favourite',
    'shops/favourite/76/remove-from-favourite',
  ])
})
