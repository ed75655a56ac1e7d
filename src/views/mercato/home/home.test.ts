/*
 * Checks the home screen as a whole, from submitting words to the requests that go out and the
 * text left in the box. The mocked client gives search requests whatever answer returns, and other
 * requests an empty list of popular items. A test that wants a search to hang or fail replaces
 * answer before lookFor mounts the screen and submits, and then calls fail itself.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import Home from '../index.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: { params: {} }, hasScreen: vi.fn() }))
enableAutoUnmount(afterEach)

const get = vi.mocked($http.get)
const searches = () =>
  get.mock.calls.map(([url]) => url).filter((url) => url.startsWith('shops/search-product'))
let answer: () => Promise<unknown>

beforeEach(() => {
  vi.clearAllMocks()
  dialogBoxes.length = 0
  answer = async () => ({ items: [{ num_iid: 1, title: 'A lamp' }] })
  // answer is read at the time of each request, so replacing the variable is enough and the mock
  // needn't be set again.
  get.mockImplementation((url) =>
    url.startsWith('shops/search-product') ? answer() : Promise.resolve({ popular_items: [] }),
  )
})

async function lookFor(words: string) {
  const screen = mount(Home, { global: { stubs: { AppHeader: true, TabBar: true } } })
  await flushPromises()
  await screen.get('input').setValue(words)
  await screen.get('form').trigger('submit')
  await flushPromises()
  return screen
}
const press = async (screen: Awaited<ReturnType<typeof lookFor>>, text: string) => {
  await screen
    .findAll('button')
    .find((one) => one.text() === text)!
    .trigger('click')
  await flushPromises()
}

test('what the bar marks is what is sent, on another platform too', async () => {
  const screen = await lookFor('lamp')
  await press(screen, 'Price')
  await press(screen, 'Pinduoduo')
  expect(screen.get('.sort-bar [aria-pressed=true]').text()).toBe('Relevance')
  await press(screen, 'Sales')
  await press(screen, '1688')
  // The pattern cuts away everything up to the platform. Price goes out as bid2, is dropped for
  // Pinduoduo, which doesn't offer it, and Sales is carried over to 1688, which does.
  expect(searches().map((url) => url.replace(/.*&source=/, ''))).toEqual([
    'taobao&page=1',
    'taobao&page=1&sort=bid2',
    'PDD&page=1',
    'PDD&page=1&sort=sale',
    '1688&page=1&sort=sale',
  ])
})

// A lost line leaves the words for another try and a refusal empties the box, but not when
// something else has been typed since.
test.each([
  [{ status: 0, error: '' }, undefined, 'lamp'],
  [{ status: 400, error: '{"error":"not_found"}' }, undefined, ''],
  [{ status: 400, error: '{"error":"not_found"}' }, 'desk', 'desk'],
])('after %o, with %s typed meanwhile, the box says "%s"', async (failure, typed, left) => {
  // Does nothing until the search is sent; from then on it rejects that request.
  let fail = () => {}
  answer = () => new Promise((_, reject) => (fail = () => reject(failure)))
  const screen = await lookFor('lamp')
  if (typed) await screen.get('input').setValue(typed)
  fail()
  await flushPromises()
  expect(shownDialog()?.[0]).toBe('Oops...')
  expect(screen.get('input').element.value).toBe(left)
})

test('a search that was cleared away fails without a word', async () => {
  let fail = () => {}
  answer = () => new Promise((_, reject) => (fail = () => reject({ status: 0, error: '' })))
  const screen = await lookFor('lamp')
  // Pressed while the request is still pending, so the failure belongs to a search that nobody
  // waits for.
  await screen.get('[aria-label=Clear]').trigger('click')
  fail()
  await flushPromises()
  expect(shownDialog()).toBeUndefined()
})
