/*
 * Mounts the product sheet in the real document, with only the HTTP client and the navigation
 * mocked, and drives it as a member would: find a button by its text, click it, wait for the
 * promises. Answers come from `get` and `post`, and what the member is told is read back from the
 * shared list of dialogs. Each test starts from reset mocks, an empty list and a `post` that
 * succeeds. The later tests hold answers back, to see what an answer does once its product is
 * gone.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { keepCurrent } from '@/helpers/on-show'
import { open } from '@/navigation'
import type { ShopProduct } from '@/records/product'
import ShopProductModal from './ShopProductModal.vue'

// Vitest hoists these calls above the imports, so the sheet and its helpers already get the mocked
// modules when they load.
vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: {}, hasScreen: vi.fn() }))
// Each sheet is attached to the body and looked up by its id. One left over from an earlier test
// would be found first.
enableAutoUnmount(afterEach)

const get = vi.mocked($http.get)
const post = vi.mocked($http.post)

/**
 * `option(10, 1, 'Red')` gives the id "10-1" and the option type "10". Type and id also make up
 * the "10:1" in a variant's key.
 */
const option = (group: number, id: number, name: string) => ({
  id: `${group}-${id}`,
  option_type: String(group),
  option_id: id,
  name,
})
const variant = (colour: number, size: number, quantity: number) => ({
  ids: { 10: colour, 20: size },
  quantity,
  origin_price: '11.00',
  myr_price: '7.10',
})
/**
 * Built anew on each call, so a test may change its copy. Red comes in both sizes; Blue only in
 * Large, with none left, so Blue can't be had at all. The variants say 11.00, the tiers 10 and,
 * from ten pieces on, 9.
 */
const jacket = (): ShopProduct => ({
  id: 77,
  exchange_rate: 1.55,
  min_order: 3,
  check_service_rules: [
    [50, 0],
    [200, 5],
  ],
  item: {
    source_id: '6801',
    name: 'A jacket',
    skus: [{}],
    properties: {
      10: { name: 'Colour', options: [option(10, 1, 'Red'), option(10, 2, 'Blue')] },
      20: { name: 'Size', options: [option(20, 7, 'Small'), option(20, 8, 'Large')] },
    },
    data: {
      skus: { '10:1;20:7': variant(1, 7, 9), '10:1;20:8': variant(1, 8, 5), '10:2;20:8': variant(2, 8, 0) },
    },
    price_range: [
      { startQuantity: 1, price: 10, myr_price: 6.45 },
      { startQuantity: 10, price: 9, myr_price: 5.81 },
    ],
  },
})

const sheet = () => document.querySelector('#ShopProductModal')!
/**
 * Matches the beginning of the text or the whole label. The `!` hides that a missing button comes
 * back as undefined, which one test below relies on.
 */
const button = (text: string) =>
  [...sheet().querySelectorAll('button')].find(
    (one) => one.textContent!.trim().startsWith(text) || one.getAttribute('aria-label') === text,
  )!
/**
 * One at a time, with a wait after each, as every button is looked up in the sheet as the last
 * click left it.
 */
async function click(...texts: string[]) {
  for (const text of texts) {
    button(text).click()
    await flushPromises()
  }
}
async function openProduct(answer: unknown = { data: jacket() }) {
  get.mockResolvedValue(answer)
  // Test utils would stub transitions; `false` keeps Vue's own.
  const dialog = mount(ShopProductModal, {
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  ;(dialog.vm as unknown as { view(...args: string[]): void }).view('taobao', '6801', '看 https://e.tb.cn/x')
  await flushPromises()
  return dialog
}

beforeEach(() => {
  // Also wipes the answers that were set, so the default for `post` has to come after it.
  vi.resetAllMocks()
  // Emptied in place, since the helpers hold the same array.
  dialogBoxes.length = 0
  post.mockResolvedValue({ success: true, cart_quantity: 4, cart_id: 31 })
})

test('the chosen variant is priced by its tier, and sent under its own key', async () => {
  await openProduct()
  // The shared text holds a Chinese character, spaces and a link, so it has to be encoded to stay
  // one query value.
  expect(get).toHaveBeenCalledWith(
    `shops/taobao-items/6801?search=${encodeURIComponent('看 https://e.tb.cn/x')}`,
  )
  await click('Small', 'Red')
  // One piece at the tier price of 10, not the variant's own 11.00. Ten pieces below reach the
  // second tier: 10 × 9 = 90.00.
  expect(sheet().textContent).toContain('CNY 10.00')

  const field = sheet().querySelector<HTMLInputElement>('input[type=number]')!
  field.value = '10'
  // Setting the value by script fires no event, so the sheet hears of it only through this one.
  field.dispatchEvent(new Event('input'))
  await flushPromises()
  expect(sheet().textContent).toContain('CNY 90.00')
  expect(sheet().textContent).toContain('Support Inspection')

  await click('Add to Cart')
  expect(post).toHaveBeenCalledWith('shops/items/6801/add-to-cart', {
    sku_properties: '10:1;20:7',
    quantity: 10,
    is_purchase: undefined,
    remark: null,
  })
  expect(shownDialog()).toEqual([
    'Add Successful',
    'Successfully added to your cart',
    'Shopping Cart',
    'Continue Buy',
  ])
})

test('what comes in one kind alone needs no choice; beside others that kind is none', async () => {
  const one = { ids: {}, quantity: 9, origin_price: '30.00', myr_price: '19.35' }
  const [plain, mixed] = [jacket(), jacket()]
  // Without properties there is nothing to choose, and without tiers the variant's own 30.00 is
  // the price.
  Object.assign(plain.item, { properties: {}, data: { skus: { '': one } }, price_range: [] })
  const dialog = await openProduct({ data: plain })
  expect(sheet().textContent).toContain('CNY 30.00')
  await click('Add to Cart')
  expect(post.mock.lastCall?.[1]).toMatchObject({ sku_properties: '' })
  // Otherwise `sheet()` would still find the first of the two.
  dialog.unmount()

  Object.assign(mixed.item.data!.skus!, { '': one })
  await openProduct({ data: mixed })
  expect(sheet().textContent).toContain('CNY 11.00 - 30.00')
})

test('what is sold out is explained, and an incomplete choice sends nothing', async () => {
  await openProduct()
  // Blue is refused and stays unchosen. With Red alone the size is still missing, so the check
  // stops before anything is posted.
  await click('Blue')
  expect(shownDialog()?.[1]).toContain('out of stock')
  await press('ok')
  await click('Red', 'Add to Cart')
  expect(shownDialog()?.[0]).toBe('Please choose your option')
  expect(post).not.toHaveBeenCalled()
})

test('Buy Now asks for the least quantity, then goes on to the checkout with that line', async () => {
  const dialog = await openProduct()
  // The quantity goes from 1 to 2, still below the minimum of 3, so no request is made. One more
  // click below makes it 3.
  await click('Small', 'Red', 'One more', 'Buy Now')
  expect(shownDialog()?.[1]).toContain('is 3')
  await press('ok')
  await click('One more', 'Buy Now')
  expect(post.mock.lastCall?.[1]).toMatchObject({ quantity: 3, is_purchase: true })
  // The 31 is the `cart_id` from the default answer; the checkout gets its quantity under that
  // same id.
  expect(open).toHaveBeenCalledWith('checkout', { params: { cids: [31], quantity: { 31: 3 } } })
  expect(dialog.emitted('closeModal')).toHaveLength(1)
})

test('a product that can’t be loaded doesn’t show the one before', async () => {
  await openProduct()
  // Replaces the jacket for all further requests, so the search below fails while the jacket is
  // still on show.
  get.mockRejectedValue({ status: 400, error: '{"error":"unactivated"}' })
  const box = sheet().querySelector<HTMLInputElement>('[role=search] input')!
  box.value = 'https://haohuo.jinritemai.com/views/product/item2?id=36'
  box.dispatchEvent(new Event('input'))
  await flushPromises()
  sheet().querySelector<HTMLElement>('[role=search] [type=submit]')!.click()
  await flushPromises()
  expect(shownDialog()?.[1]).toBe('DouYin not yet open, please wait')
  expect(sheet().textContent).not.toContain('A jacket')
  expect(button('Buy Now')).toBeUndefined()
})

test('a closed product leads nowhere any more, and doesn’t speak up', async () => {
  const dialog = await openProduct()
  // Two clicks bring the quantity to 3, so the minimum doesn't stop the purchase.
  await click('Small', 'Red', 'One more', 'One more')
  let answer: (value: unknown) => void = () => {}
  let fail = answer
  // The pending answers are handed out in the order of the clicks: the first to Buy Now, the
  // second to the favourite. A promise runs its function at once, so `answer` and `fail` are
  // already set here.
  post.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  post.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  await click('Buy Now', 'Add Favourite')
  ;(dialog.findComponent({ name: 'Sheet' }).vm as unknown as { hide(): void }).hide()
  // Both arrive after the sheet was hidden: the success must not open the checkout, nor the
  // failure a dialog.
  answer({ success: true, cart_id: 31 })
  fail({ status: 0, error: '' })
  await flushPromises()
  expect(open).not.toHaveBeenCalled()
  expect(dialogBoxes).toHaveLength(0)
})

test('what is bought while the next product is found leads nowhere, but the screen below hears of it', async () => {
  const renewCart = vi.fn()
  // Stands in for the set-up of a screen beneath the sheet, which asks to be renewed.
  const below = effectScope()
  below.run(() => keepCurrent(renewCart))
  await openProduct()
  await click('Small', 'Red', 'One more', 'One more')
  let answer: (value: unknown) => void = () => {}
  post.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await click('Buy Now')
  const box = sheet().querySelector<HTMLInputElement>('[role=search] input')!
  box.value = 'https://item.taobao.com/item.htm?id=6802'
  box.dispatchEvent(new Event('input'))
  sheet().querySelector<HTMLElement>('[role=search] [type=submit]')!.click()
  await flushPromises()
  // The first purchase is still unanswered, but the product now on show mustn't be blocked by it.
  expect(button('Buy Now').hasAttribute('disabled')).toBe(false)
  answer({ success: true, cart_id: 31 })
  await flushPromises()
  below.stop()
  expect(open).not.toHaveBeenCalled()
  // The request renews whatever is on show once it settles, whether or not its product is still
  // there.
  expect(renewCart).toHaveBeenCalledOnce()
})

test('the heart says what has become of it once it’s known', async () => {
  await openProduct()
  // Fails once only; the second click gets the default success. The note must not show before
  // that.
  post.mockRejectedValueOnce({ status: 0, error: '' })
  await click('Add Favourite')
  expect(document.querySelector('.alert-copy')).toBeNull()
  await press('ok')
  await click('Add Favourite')
  expect(document.querySelector('.alert-copy')?.textContent).toContain('Favourite successfully')
})

test('a closed platform is named, and its product makes way', async () => {
  // Mounted by hand below, because `openProduct` would overwrite this refusal with an answer of
  // its own.
  get.mockRejectedValue({ status: 400, error: '{"error":"unactivated","source":"douyin"}' })
  const dialog = mount(ShopProductModal, {
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  ;(dialog.vm as unknown as { view(...args: string[]): void }).view('douyin', '1')
  await flushPromises()
  expect(shownDialog()).toEqual(['We are Sorry ...', 'DouYin not yet open, please wait', 'Ok'])
  expect(sheet().textContent).toContain('Try again')
  await press('ok')
  expect(dialog.emitted('closeModal')).toHaveLength(1)
})
