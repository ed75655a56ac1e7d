/*
 * Checks the search box from the outside: text is typed and submitted, then the emitted events,
 * the requests and the dialogs are compared. The client is a mock, so a test decides what the
 * lookup of a link answers before it calls lookFor, which mounts, types and submits. The mock and
 * dialogBoxes are shared by the tests and emptied before each one.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { sheetStack } from '@/helpers/sheets'
import SearchBox from './search.vue'

// Vitest lifts this call above the imports, so the box is loaded with the mock in place of the
// real client.
vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
const get = vi.mocked($http.get)

async function lookFor(text: string, props: object = {}) {
  const box = mount(SearchBox, { props: { selectedSource: '1688', ...props } })
  await box.find('input').setValue(text)
  await box.find('form').trigger('submit')
  // Lets an answered request and the rendering after it settle. Where the answer is held back, the
  // box is returned still waiting.
  await flushPromises()
  return box
}
beforeEach(() => {
  get.mockReset()
  dialogBoxes.length = 0
})

test('words are searched on the platform, a link opens its product', async () => {
  expect((await lookFor('lamp')).emitted('searchProduct')).toEqual([['lamp', true, '1688']])
  // Platform and id are read out of the middle of the text without a request, yet the event
  // carries the whole text.
  const text = '「卫衣」 https://item.taobao.com/item.htm?id=6801 打开'
  expect((await lookFor(text)).emitted('viewDetail')).toEqual([['taobao', '6801', true, text]])
  expect(get).not.toHaveBeenCalled()
})

test('a short link is followed by the service', async () => {
  // The id arrives as the number 71 and has to be emitted as the string '71'.
  get.mockResolvedValue({ source: 'tmall', source_id: 71 })
  const box = await lookFor('https://m.tb.cn/h.5x?sm=1')
  expect(get).toHaveBeenCalledWith(`shops?search=${encodeURIComponent('https://m.tb.cn/h.5x?sm=1')}`)
  expect(box.emitted('viewDetail')).toEqual([['tmall', '71', true, 'https://m.tb.cn/h.5x?sm=1']])

  get.mockResolvedValue({ message: 'invalid' })
  const other = await lookFor('https://www.example.com')
  expect(shownDialog()?.[1]).toBe('URL invalid')
  await press('ok')
  expect(other.find('input').element.value).toBe('')
})

test('a product that was opened meanwhile doesn’t give way to that of the link', async () => {
  const product = { id: 'product', locked: false, show() {}, hide: async () => {} }
  let answer: (found: object) => void = () => {}
  get.mockImplementation(() => new Promise((resolve) => (answer = resolve)))
  const box = await lookFor('https://m.tb.cn/h.5x')
  // Opened while the lookup is pending, so that the answer finds another sheet in the way.
  sheetStack.opened(product)
  answer({ source: 'tmall', source_id: 71 })
  await flushPromises()
  sheetStack.closed(product)
  expect(box.emitted('viewDetail')).toBeUndefined()
  // The box has kept what the lookup found, so this press opens the product straight away.
  await box.find('form').trigger('submit')
  expect(box.emitted('viewDetail')).toHaveLength(1)
})

test('a lost line is told, and the link can be looked up again', async () => {
  get.mockRejectedValue({ status: 0, error: '' })
  const box = await lookFor('https://m.tb.cn/h.5x')
  expect(shownDialog()?.[0]).toBe('Oops...')
  // A missing attribute means that the button was freed after the failure.
  expect(box.find('[type=submit]').attributes('disabled')).toBeUndefined()
})

test('where only links are taken, words are refused', async () => {
  expect((await lookFor('lamp', { is_link: true })).emitted('searchProduct')).toBeUndefined()
  expect(dialogBoxes).toHaveLength(1)
})

test('sorting turns round with each tap, and fits the platform', async () => {
  const box = mount(SearchBox, { props: { selectedSource: 'taobao', has_items: true } })
  const option = (name: string) => box.findAll('.sort-bar button').find((one) => one.text() === name)!
  // The first tap on an option gives its plain order and a second one the reverse: sale, then
  // _sale. Price gives bid2, and Relevance starts afresh with bid before it turns to _bid.
  for (const name of ['Sales', 'Sales', 'Price', 'Relevance', 'Relevance'])
    await option(name).trigger('click')
  expect(box.emitted('selectSort')?.flat()).toEqual(['sale', '_sale', 'bid2', 'bid', '_bid'])
  await option('Price').trigger('click')
  // Price was chosen last, but 1688 doesn't offer it, so the mark has to fall back to Relevance.
  await box.setProps({ selectedSource: '1688' })
  expect(box.findAll('.sort-bar button').map((one) => one.text())).toEqual(['Relevance', 'Sales', 'Credit'])
  expect(option('Relevance').attributes('aria-pressed')).toBe('true')
})
