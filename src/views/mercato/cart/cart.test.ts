/*
 * Mounts the cart screen on a mocked HTTP client and mocked navigation, then ticks, taps and
 * removes as a member would and checks rows, dialogs, forms sent and what is left in local
 * storage. Data comes in through `get` and `post`, whose answers a test sets before the action
 * that asks for them. Several tests hold an answer back as a stored resolver and release it later,
 * to fix the order in which overlapping requests end. The dialog list, local storage and the
 * document are shared by the tests, so they are cleared in between.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { renewOnShow } from '@/helpers/on-show'
import { closeTopSheet } from '@/helpers/sheets'
import { open } from '@/navigation'
import type { CartLine } from '@/records/cart'
import ShoppingCart from '../shopping_cart.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), goBack: vi.fn(), place: {}, hasScreen: vi.fn() }))
enableAutoUnmount(afterEach)

const get = vi.mocked($http.get)
const post = vi.mocked($http.post)

const line = (id: number, seller_id = 1, quantity = 1): CartLine => ({
  id,
  seller_id,
  product_id: id,
  product: { source: 'taobao', source_id: `68${id}` },
  name: `Lamp ${id}`,
  sku_properties_name: 'Red',
  price: '10.00',
  real_price: '6.45',
  quantity,
})
const stores = [
  { seller_id: 1, shop_name: 'Harbour' },
  { seller_id: 2, shop_name: 'Cloud' },
]

async function openCart(carts = [line(1), line(2, 2), line(3, 1, 2)]) {
  get.mockResolvedValue({ shop_names: stores, carts, exchange_rate: '1.55' })
  const cart = mount(ShoppingCart, { attachTo: document.body })
  await flushPromises()
  return cart
}
type Cart = Awaited<ReturnType<typeof openCart>>
const box = (cart: Cart, name: string) => cart.find<HTMLInputElement>(`input[aria-label="${name}"]`)
const button = (cart: Cart, text: string) => cart.findAll('button').find((one) => one.text() === text)!
const tickedNames = (cart: Cart) =>
  cart.findAll<HTMLInputElement>('.cart-row input:checked').map((one) => one.attributes('aria-label'))

beforeEach(() => {
  // Resetting takes the answers away as well as the calls, so a test has to set its own before it
  // mounts.
  vi.resetAllMocks()
  localStorage.clear()
  dialogBoxes.length = 0
})

test('ticked lines go to the checkout, and come back ticked once', async () => {
  const cart = await openCart()
  expect(button(cart, 'Check Out').attributes('disabled')).toBeDefined()
  await box(cart, 'Harbour').setValue(true)
  expect(cart.text()).toContain('¥ 30.00')
  expect(cart.text()).toContain('MYR19.35')
  await button(cart, 'Check Out').trigger('click')
  expect(open).toHaveBeenCalledWith('checkout', { params: { cids: [1, 3], quantity: { 1: 1, 3: 2 } } })
  expect(localStorage.getItem('mercato-cart')).toBe('1,3')
  // Loading takes the ids out of storage, so this second cart starts with the ticks and the third
  // finds nothing.
  expect(tickedNames(await openCart())).toEqual(['Lamp 1', 'Lamp 3'])
  expect(tickedNames(await openCart())).toEqual([])
})

test('each tap sends the quantities of the whole cart; the ticks stay, and only the last answer counts', async () => {
  const cart = await openCart()
  await box(cart, 'Lamp 2').setValue(true)
  // Resolvers are kept in the order of the calls, so that the test can answer the second before
  // the first.
  const answers: ((quantity: number) => void)[] = []
  post.mockImplementation(
    () =>
      new Promise((resolve) =>
        answers.push((quantity) => resolve({ success: true, carts: [line(1, 1, quantity), line(2, 2)] })),
      ),
  )
  const more = cart.find('[aria-label="One more"]')
  await more.trigger('click')
  await more.trigger('click')
  expect(post.mock.calls.map(([, form]) => form)).toEqual([
    { quantity: { 1: 2, 2: 1, 3: 2 } },
    { quantity: { 1: 3, 2: 1, 3: 2 } },
  ])
  // The last request is answered first. The late answer with 2 must be dropped, or the field would
  // fall back from 3 to 2.
  answers[1]!(3)
  answers[0]!(2)
  await flushPromises()
  expect(cart.find<HTMLInputElement>('input[type=number]').element.value).toBe('3')
  expect(tickedNames(cart)).toEqual(['Lamp 2'])
})

test('a removed line stays away, whatever an answer that was on its way still holds', async () => {
  const cart = await openCart()
  let answerCount = () => {}
  post.mockImplementation(async (url) => {
    if (url === 'shops/cart/adjust-quantity') await new Promise<void>((resolve) => (answerCount = resolve))
    return { success: true, carts: [line(1, 1, 2), line(2, 2), line(3, 1, 2)] }
  })
  await cart.find('[aria-label="One more"]').trigger('click')
  await cart.find('button.delete').trigger('click')
  await flushPromises()
  // This answer still lists Lamp 1, removed in the meantime, and must not bring it back.
  answerCount()
  await flushPromises()
  expect(cart.findAll('.cart-row .name').map((name) => name.text())).toEqual(['Lamp 3', 'Lamp 2'])
})

test('31 lines are too many for one purchase', async () => {
  const cart = await openCart(Array.from({ length: 31 }, (_, nth) => line(nth + 1)))
  await cart.findAll('.cart-footer input')[0]!.setValue(true)
  await button(cart, 'Check Out').trigger('click')
  expect(shownDialog()?.[1]).toContain('up to 30 items')
  // With one line fewer there are 30, which is just allowed. The single call of `open` shows that
  // the first press led nowhere.
  await box(cart, 'Lamp 31').setValue(false)
  await button(cart, 'Check Out').trigger('click')
  expect(open).toHaveBeenCalledTimes(1)
})

test('a cart that failed to load can be asked for again', async () => {
  get.mockRejectedValueOnce({ status: 0, error: '' })
  const cart = mount(ShoppingCart, { attachTo: document.body })
  await flushPromises()
  expect(cart.text()).not.toContain('Loading')
  get.mockResolvedValue({ shop_names: [], carts: [] })
  await cart.find('.try-again').trigger('click')
  await flushPromises()
  expect(cart.text()).toContain('Your shopping cart is empty')
  expect(cart.find('.cart-footer').exists()).toBe(false)
})

test("a line's other variant is saved under its own key; a sold-out one is told by name", async () => {
  const cart = await openCart()
  const option = (id: number, name: string) => ({ id, option_type: '10', option_id: id, name })
  const item = {
    name: 'Lamp',
    source_id: '681',
    properties: { 10: { name: 'Colour', options: [option(1, 'Red'), option(2, 'Blue')] } },
    data: {
      skus: {
        '10:1': { ids: { 10: 1 }, quantity: 3, origin_price: '10' },
        '10:2': { ids: { 10: 2 }, quantity: 3, origin_price: '12.5' },
      },
    },
  }
  // Option 1 is the variant saved so far, so the editor opens at Red with 10.00.
  get.mockResolvedValue({ data: { item, cart_id: 1, modified_properties: '{"10":1}' } })
  await cart.find('.variant').trigger('click')
  await flushPromises()
  expect(get).toHaveBeenLastCalledWith(
    'shops/cart/1/taobao-items/681?modified=true&source=taobao&source_id=681',
  )

  const editor = document.querySelector('#editItemVariationModal')!
  const press = async (text: string) => {
    ;[...editor.querySelectorAll('button')].find((one) => one.textContent!.trim() === text)!.click()
    await flushPromises()
  }
  expect(editor.textContent).toContain('CNY 10.00')
  await press('Blue')
  expect(editor.textContent).toContain('CNY 12.50')
  post.mockRejectedValueOnce({ status: 400, error: '{"error":"out_stock"}' })
  await press('Confirm')
  expect(shownDialog()?.[0]).toBe('Sorry')
  expect(post).toHaveBeenCalledWith('shops/cart/1/681/modified', {
    cart_id: 1,
    source_id: '681',
    sku_properties: '10:2',
    remark: '',
  })
})

const rowNames = (cart: Cart) => cart.findAll('.cart-row .name').map((name) => name.text())

test('what was added or ordered meanwhile shows without a sign, and the ticks stay', async () => {
  const cart = await openCart()
  await box(cart, 'Lamp 1').setValue(true)
  await box(cart, 'Lamp 3').setValue(true)
  // This is for whoever comes back from the checkout.
  localStorage.setItem('mercato-cart', '2')
  // Lamp 9 is new and Lamp 3 is gone, so of the two ticks only Lamp 1's has a row left. The stored
  // 2 ticks nothing here, since a renewal leaves it for the next load.
  get.mockResolvedValue({ shop_names: stores, carts: [line(9), line(1), line(2, 2)] })
  renewOnShow()
  await flushPromises()
  expect([rowNames(cart), tickedNames(cart)]).toEqual([['Lamp 9', 'Lamp 1', 'Lamp 2'], ['Lamp 1']])

  get.mockRejectedValue({ status: 0, error: '' })
  renewOnShow()
  await flushPromises()
  expect([rowNames(cart).length, dialogBoxes.length, localStorage.getItem('mercato-cart')]).toEqual([
    3,
    0,
    '2',
  ])
})

test.each(['before', 'after'])('a quantity that is changed %s a renewal doesn’t jump back', async (when) => {
  const cart = await openCart([line(1)])
  const quantity = () => cart.find<HTMLInputElement>('input[type=number]').element.value
  let known = 1
  let count = () => {}
  post.mockImplementation(async () => {
    await new Promise<void>((resolve) => (count = resolve))
    known = 2
    return { success: true, carts: [line(1, 1, known)] }
  })
  get.mockImplementation(async () => ({ shop_names: stores, carts: [line(1, 1, known), line(9)] }))
  // Started before the tap, a renewal finds on its return that a quantity has changed and asks
  // again; started after it, it waits for that request before it asks at all.
  if (when === 'after') renewOnShow()
  const tapped = cart.find('[aria-label="One more"]').trigger('click')
  if (when === 'before') renewOnShow()
  await tapped
  await flushPromises()
  // The service still holds 1 here; this 2 is the screen's own count.
  expect(quantity()).toBe('2')
  count()
  await flushPromises()
  expect([quantity(), rowNames(cart)]).toEqual(['2', ['Lamp 1', 'Lamp 9']])
})

test('the answer about one line leaves the sheet of the next alone, and a refusal names its line', async () => {
  const cart = await openCart()
  get.mockImplementation(async (url) => {
    // `shops/cart/1/taobao-items/…` gives 1; `shops/cart` has no third part and gives NaN, which
    // is falsy, so the cart itself is answered.
    const id = Number(url.split('/')[2])
    const item = { name: `Lamp ${id}`, source_id: `68${id}`, properties: {}, data: {} }
    return id ? { data: { item, cart_id: id } } : { shop_names: stores, carts: [line(1), line(2, 2)] }
  })
  const answers: ((refusal?: object) => void)[] = []
  post.mockImplementation(
    () => new Promise((yes, no) => answers.push((refusal) => (refusal ? no(refusal) : yes({})))),
  )
  const editor = () => document.querySelector('#editItemVariationModal')!
  async function write(nth: number, remark: string) {
    await cart.findAll('.variant')[nth]!.trigger('click')
    await flushPromises()
    const field = editor().querySelector('textarea')!
    field.value = remark
    field.dispatchEvent(new Event('input'))
  }
  const save = () => editor().querySelector<HTMLElement>('.action-sheet-footer button')!.click()

  await write(0, 'first')
  save()
  // Closed while the save is still unanswered; its answer comes after the next sheet has been
  // opened.
  closeTopSheet()
  await box(cart, 'Lamp 2').setValue(true)
  // Rows run by store, so the second one is Lamp 3, not Lamp 2.
  await write(1, 'second')
  answers[0]!()
  await flushPromises()
  expect(rowNames(cart)).toEqual(['Lamp 1', 'Lamp 2'])
  expect([tickedNames(cart), editor().querySelector('textarea')!.value]).toEqual([['Lamp 2'], 'second'])

  save()
  closeTopSheet()
  // Lamp 3 has left the list by now, and the message must still name it.
  answers[1]!({ status: 400, error: '{"error":"out_stock"}' })
  await flushPromises()
  expect(shownDialog()?.[1]).toMatch(/^Lamp 3\nThis item is temporarily out of stock/)
})
