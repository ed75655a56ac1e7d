/*
 * Mounts the three help screens with the HTTP client and the navigation mocked, so that what
 * counts is which calls they make and which places they open. The place object is shared with the
 * mocked navigation: a test sets its params before mounting, as if the member had arrived with
 * them. Timers are faked, and a search goes out only when a test lets its pause of 1500 ms run to
 * the end.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { open, returnTo } from '@/navigation'
import Article from './article.vue'
import Category from './category.vue'
import Home from './index.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
/**
 * Calls to vi.mock are moved above the imports, so the object its factory hands out has to be
 * hoisted as well, or it wouldn't exist yet.
 */
const place = vi.hoisted(() => ({ params: {} as Record<string, unknown> }))
vi.mock('@/navigation', () => ({ open: vi.fn(), returnTo: vi.fn(), goBack: vi.fn(), place }))
const get = vi.mocked($http.get)
const post = vi.mocked($http.post)

/**
 * The test library replaces transitions by stubs unless told not to; false keeps the real ones.
 */
const options = { attachTo: document.body, global: { stubs: { transition: false } } }
const category = { handle: 'parcel', icon: 'fas fa-box', name: 'Parcel Guide' }
const article = { id: 3, category_handle: 'shipping', handle: 'remote-area', title: 'Remote areas' }

beforeEach(() => {
  // Only these two are faked; other ways of scheduling work go on in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  dialogBoxes.length = 0
  place.params = {}
  vi.mocked(open).mockClear()
  vi.mocked(returnTo).mockClear()
  // Resetting drops the calls as well as the answers a former test queued, and the list of
  // categories becomes the answer to any get.
  get.mockReset().mockResolvedValue([category])
  post.mockReset()
})
afterEach(() => void vi.useRealTimers())
enableAutoUnmount(afterEach)

type Screen = ReturnType<typeof mount>
/**
 * Types the text without waiting for the pause, so that a test can type again before the search
 * goes out.
 */
async function search(screen: Screen, text: string) {
  if (!screen.find('.search-bar').exists()) await screen.find('#search').trigger('click')
  await screen.find('.search-bar input').setValue(text)
  await flushPromises()
}
async function pass(milliseconds: number) {
  await vi.advanceTimersByTimeAsync(milliseconds)
  await flushPromises()
}
const sent = () => post.mock.calls.map(([, body]) => body)

test('a search finds questions first, then articles from page 1 on; without a text the categories are back', async () => {
  const screen = mount(Home, options)
  await flushPromises()
  await search(screen, 'fre')
  // One millisecond short of the pause, so the next text replaces this one: 'fre' is missing from
  // the requests checked below.
  await pass(1499)
  await search(screen, 'freight')
  const found = { remaining_records: 4, faqs_end: false, end: false, searchWords: ['freight'] }
  // Two pages of questions and one of articles. The second answer sets faqs_end, which moves the
  // search on to the articles; the third sets end.
  post
    .mockResolvedValueOnce({
      ...found,
      faqs: [{ id: 1, category_id: 5, question: 'Sea freight?', answer: '' }],
    })
    .mockResolvedValueOnce({ ...found, faqs: [{ id: 2, question: 'Air?', answer: '' }], faqs_end: true })
    .mockResolvedValueOnce({ ...found, articles: [article], faqs_end: true, end: true })
  await pass(1500)
  const list = screen.findComponent({ name: 'PagedList' }).props('list') as { next(): Promise<void> }
  // Counts requests instead of calling next a fixed number of times, so a page the list asks for
  // by itself is not asked for twice.
  while (post.mock.calls.length < 3) await list.next()
  await flushPromises()
  const same = { records_per_page: 20, search: 'freight', end: false }
  // Each request carries the figures of the answer before it: 0 at first, then 4. After faqs_end
  // has turned true the page is 1 again, not 3, as the articles are counted from their own start.
  expect(sent()).toEqual([
    { ...same, page: 1, remaining_records: 0, faqs_end: false },
    { ...same, page: 2, remaining_records: 4, faqs_end: false },
    { ...same, page: 1, remaining_records: 4, faqs_end: true },
  ])
  // The last answer said end, so another next sends nothing.
  await list.next()
  expect(post).toHaveBeenCalledTimes(3)
  expect(screen.find('mark').text()).toBe('freight')

  await screen.find('.faq-card').trigger('click')
  await screen.find('.article-card').trigger('click')
  // A question is opened by its category, 5, and its own id, 1. The match is partial, which leaves
  // room for the kind that the search adds to every hit.
  expect(vi.mocked(open).mock.calls).toMatchObject([
    ['faq-detail', { params: { id: 5, faq_id: 1 } }],
    ['help-center-detail-info', { params: { handle: 'shipping', info_handle: 'remote-area', article } }],
  ])
  await search(screen, '')
  await pass(1500)
  expect(get.mock.calls).toEqual([['articles'], ['articles']])
  expect(screen.text()).toContain('Parcel Guide')
})

test('what was searched for in one category goes along to the next', async () => {
  place.params = { handle: 'shipping', search: 'air & sea' }
  // Any path but the list of categories gets an empty last page.
  get.mockImplementation(async (call) => (call === 'articles' ? [category] : { end: true }))
  const screen = mount(Category, options)
  await flushPromises()
  // The ampersand has to be encoded, or it would cut the search short and begin another parameter.
  expect(get).toHaveBeenCalledWith('articles/shipping?page=1&search=air%20%26%20sea')
  expect(screen.find<HTMLInputElement>('.search-bar input').element.value).toBe('air & sea')
  screen.findComponent({ name: 'HelpBadge' }).vm.$emit('choose', 'parcel')
  expect(returnTo).toHaveBeenCalledWith('help-center-detail', {
    params: { handle: 'parcel', search: 'air & sea' },
  })
})

test('an article that came along is not asked for; a postal code is looked up, whatever comes of it', async () => {
  place.params = { handle: 'shipping', info_handle: 'remote-area', article }
  const screen = mount(Article, options)
  await flushPromises()
  // The list of categories is the only thing fetched, since the article itself came with the
  // params.
  expect(get.mock.calls).toEqual([['articles']])
  const field = screen.find<HTMLInputElement>('.finder input')
  // Queues one answer, submits the code and checks that the button can be used again, whichever
  // way the look-up ended.
  const find = async (code: string, answer: Promise<unknown>) => {
    post.mockReturnValueOnce(answer)
    await field.setValue(code)
    await screen.find('.finder').trigger('submit')
    await flushPromises()
    expect(screen.find('.finder button').attributes('disabled')).toBeUndefined()
  }
  await find('1', Promise.reject({ status: 422, error: '{"errors":{"postal_code":["Five digits."]}}' }))
  expect(screen.find('.finder [role=alert]').text()).toBe('Five digits.')
  await find('50000', Promise.resolve({ message: 'not_found' }))
  expect(shownDialog()![1]).toBe('This postal code 50000 is not remote area')
  expect(field.element.value).toBe('')
  vi.useRealTimers()
  await press('ok')
  // An answer with neither a message nor an area must still free the button, so that the same code
  // can be sent once more.
  await find('98000', Promise.resolve({}))
  const remote_area = { postal_code: '98000', city: 'Miri', province: 'Sarawak', price: '12.00' }
  await find('98000', Promise.resolve({ remote_area }))
  expect(screen.find('.finder section').text()).toContain('98000, Miri, Sarawak')
  expect(post).toHaveBeenLastCalledWith('articles/shipping/remote-area/remote-areas', {
    postal_code: '98000',
    comment: '',
  })
})

test('one opened by its path is asked for, and again after a failure', async () => {
  place.params = { handle: 'shipping', info_handle: 'remote-area' }
  // After the first failure every get is answered with the article, whatever its path; that's why
  // only the first two calls are compared.
  get.mockRejectedValueOnce({ status: 0, error: '' }).mockResolvedValue(article)
  const screen = mount(Article, options)
  await flushPromises()
  await screen.find('.try-again').trigger('click')
  await flushPromises()
  expect(get.mock.calls.slice(0, 2)).toEqual([
    ['articles/shipping/remote-area'],
    ['articles/shipping/remote-area'],
  ])
  expect(screen.find('h1').text()).toBe('Remote areas')
})
