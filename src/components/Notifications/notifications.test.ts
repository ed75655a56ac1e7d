/*
 * Opens the notification list on a fixed answer of two equal notices and checks the paging, the
 * unread count and what a tap does. A tap on a link in the text goes to the browser, a tap on the
 * card goes to its path, and a path to a post is loaded here without navigating.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { openBrowser } from '@/helpers/links'
import { openPath } from '@/navigation'
import { store } from '@/store'
import NotificationList from './NotificationList.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ openPath: vi.fn(), open: vi.fn(), place: {} }))
// Only `openBrowser` is replaced. The other helpers for links stay real.
vi.mock('@/helpers/links', async (original) => ({ ...(await original<object>()), openBrowser: vi.fn() }))

const get = vi.mocked($http.get)
const shipment = { link: '/shipments/5', text: 'On its <a href="https://map.example/">way</a>' }

beforeEach(() => {
  // One and the same object stands twice, so a list that told rows apart by content would show
  // one. `halfEnd` marks the page as the last.
  get.mockReset().mockResolvedValue({ notifications: [shipment, shipment], halfEnd: true })
  vi.mocked(openPath).mockReset()
})
enableAutoUnmount(afterEach)

async function openList(props = {}) {
  const list = mount(NotificationList, { props, attachTo: document.body })
  await flushPromises()
  return list
}

test('two that read alike are both shown, and a first page can be the last', async () => {
  store.setMember({ id: 'LU1', unread_notifications_count: 3 })
  // Not awaited yet: the unread count has to drop to 0 as the list opens, before the answer is in.
  const opened = openList({ post_only: true })
  expect(store.member).toEqual({ id: 'LU1', unread_notifications_count: 0 })
  const list = await opened
  expect(list.findAll('.notification')).toHaveLength(2)
  expect(list.text()).toContain('--This is the end--')
  // A single request shows that no second page was asked for. The flag `post_only` travels as 1.
  expect(get.mock.calls).toEqual([['notifications?page=1&post_only=1']])
})

test('a tap on a link inside follows that link alone', async () => {
  const list = await openList()
  // The link may turn up later than the first flush, so it is waited for.
  await vi.waitFor(() => expect(list.find('a').exists()).toBe(true))
  await list.find('a').trigger('click')
  expect(openBrowser).toHaveBeenCalledExactlyOnceWith('https://map.example/')
  expect(openPath).not.toHaveBeenCalled()
  await list.find('.whole-card').trigger('click')
  expect(openPath).toHaveBeenCalledExactlyOnceWith('/shipments/5')
})

// The second row has an id of "a b?c". It is cut out between the slashes and encoded to a%20b%3Fc,
// and what follows it, "/comments", is dropped.
test.each([
  ['/posts/1234', 'posts/1234'],
  ['/posts/a b?c/comments', 'posts/a%20b%3Fc'],
])('%s opens the post in place', async (link, path) => {
  // This answers the list alone. The request for the post, sent after the tap, gets the default
  // answer.
  get.mockResolvedValueOnce({ notifications: [{ link, text: 'Liked' }], halfEnd: true })
  const list = await openList()
  await list.find('.whole-card').trigger('click')
  expect(get).toHaveBeenLastCalledWith(path)
  expect(openPath).not.toHaveBeenCalled()
})
