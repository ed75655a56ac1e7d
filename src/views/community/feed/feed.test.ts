/*
 * Mounts the feed's composable in an empty component, with the client mocked and the clock faked,
 * and checks which addresses are asked for and when. The tests call the returned functions, move
 * the clock on and compare the paths that the mock has collected. The pause before a typed search
 * counts as 1500 ms here, so the steps are placed around that bound.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { useFeed } from './use-feed'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))

const get = vi.mocked($http.get)
const asked = () => get.mock.calls.map(([path]) => path)
const pass = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds)

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  get.mockReset().mockResolvedValue({ posts: [{ id: 1 }], cart_quantity: 3 })
})
afterEach(() => vi.useRealTimers())

function openFeed() {
  let feed!: ReturnType<typeof useFeed>
  // The comma expression stores the composable's result and then gives setup a render function
  // that draws nothing. Setup runs during mount, so feed is filled before it is returned.
  mount({ setup: () => ((feed = useFeed()), () => null) })
  return feed
}

test.each([
  ['#abc', 'hash=abc'],
  ['a#b', 'hash=ab'],
  ['桌子 & co', 'search=%E6%A1%8C%E5%AD%90%20%26%20co'],
])('%s is asked for once the typing pauses', async (text, filter) => {
  const { search } = openFeed()
  search('a')
  await pass(1400)
  search(text)
  // The second text starts the pause anew: 1400 ms after "a" and 1499 ms more nothing has been
  // asked, and the next millisecond completes 1500 since the last typing.
  await pass(1499)
  expect(asked()).toEqual([])
  await pass(1)
  expect(asked()).toEqual([`posts?page=1&status=newest&${filter}`])
})

test('a hashtag tapped in a post that it has found searches again', async () => {
  const { searchFor, isWaiting, getPosts } = openFeed()
  for (const time of [1, 2]) {
    searchFor('#lamp')
    // The second time its posts are shown already.
    expect(isWaiting.value).toBe(time === 1)
    // Has no effect in either round: first isWaiting holds it back, then the list's own request
    // does. So the address keeps status=newest.
    getPosts('trending')
    await pass(1500)
    expect(asked()).toEqual(Array(time).fill('posts?page=1&status=newest&hash=lamp'))
    expect(isWaiting.value).toBe(false)
  }
})

test('a search that is closed gives way to all posts, in the order of before', async () => {
  const { list, getPosts, search, closeSearchInput } = openFeed()
  await list.next()
  getPosts('trending')
  await pass()
  search('lamp')
  await pass(1500)
  closeSearchInput()
  // The header tells its emptied field too.
  search('')
  await pass(1500)
  // The request left out is the first page in the order "newest", from list.next().
  expect(asked().slice(1)).toEqual([
    'posts?page=1&status=trending',
    'posts?page=1&status=trending&search=lamp',
    'posts?page=1&status=trending',
  ])
})

test('whoever closes a search and types it again finds its posts still there', async () => {
  const { search, closeSearchInput, isWaiting } = openFeed()
  search('lamp')
  await pass(1500)
  closeSearchInput()
  expect(isWaiting.value).toBe(true)
  search('lamp')
  await pass(1500)
  // The second search comes within the pause that closing began, so no request for all posts goes
  // out and the first one remains the only one.
  expect([isWaiting.value, asked().length]).toEqual([false, 1])
})

test('the cart is counted for other screens, unless the answer says nothing of it', async () => {
  const { list, cart_quantity } = openFeed()
  await list.next()
  get.mockResolvedValue({ end: true })
  await list.next()
  expect([localStorage.getItem('cart_quantity'), cart_quantity.value]).toEqual(['3', 3])
})
