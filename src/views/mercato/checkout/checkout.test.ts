/*
 * Runs the checkout screen from opening to payment or leaving, with the navigation itself unmocked
 * but the HTTP client and the way out to payment pages replaced. Posts are answered from one table
 * by URL, which a test changes between steps to make the service accept, refuse or lose a request.
 * A successful submit leaves an invoice, and the tests follow it: it is paid under the same id,
 * not placed twice, and told to a member who has left or returns. Local storage carries lines,
 * payment method and ordered goods from one opening to the next within a test.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import ChooseAddress from '@/components/Modal/choose_address.vue'
import PaymentMethodModal from '@/components/PaymentMethod/index.vue'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { open, place, router } from '@/navigation'
import { openOutside } from '@/phone/outside'
import type { Checkout } from '@/records/checkout'
import CheckoutScreen from '../checkout.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/phone/outside', () => ({ openOutside: vi.fn(async () => {}), share: vi.fn() }))
vi.mock('@/routes')
enableAutoUnmount(afterEach)

const post = vi.mocked($http.post)
/**
 * The credit is one cent short of the total, so by default the wallet isn't chosen and a test
 * picks its own method.
 */
const checkout = (fields: Partial<Checkout> = {}): Checkout => ({
  carts: [
    { id: 31, shop_name: 'Cloud', name: 'Lamp', price: '60.00', quantity: 2 },
    { id: 32, shop_name: 'Cloud', name: 'Shade', price: '10.00', quantity: 1 },
  ],
  final_total: '100.00',
  final_air_fee: '12.00',
  check_service_rules: [
    [50, 0],
    [200, 5],
  ],
  packaging_options: { parcel_enforcement: { totalCost: '20.00' } },
  credit: '99.99',
  ...fields,
})

const refusal = (body: object) => ({ status: 400, error: JSON.stringify(body) })
/** What each call answers; an error is thrown. */
let answers: Record<string, unknown>
const sentTo = (url: string) => post.mock.calls.filter(([called]) => called === url).map(([, form]) => form)

/**
 * Called with `{}`, it opens without parameters, and the screen falls back on the lines kept in
 * local storage.
 */
async function openCheckout(params: object = { cids: [31, 32], quantity: { 31: 2, 32: 1 } }) {
  await open('shopping-cart')
  await open('checkout', { params: { ...params } })
  const screen = mount(CheckoutScreen, { attachTo: document.body, global: { stubs: { transition: false } } })
  await flushPromises()
  return screen
}
type Screen = Awaited<ReturnType<typeof openCheckout>>
const button = (screen: Screen, text: string) =>
  screen.findAll('button').find((one) => one.text().includes(text))!
const chooseAddress = (screen: Screen) =>
  screen
    .findComponent(ChooseAddress)
    .vm.$emit('buttonSelectAddress', { id: 5, name: 'Mei', phone_no: '', address: '' }, {})
const chooseMethod = (screen: Screen, ...choice: [string, 'fpx'?]) =>
  screen.findComponent(PaymentMethodModal).vm.$emit('buttonGetSelectPaymentMethod', ...choice)
async function pay(screen: Screen) {
  // Lets a choice made just before reach the screen, as an emitted event isn't awaited.
  await flushPromises()
  await button(screen, 'Pay (').trigger('click')
  await flushPromises()
}

beforeEach(() => {
  // Clears only the calls, so `openOutside` keeps returning a promise; the answers of `get` and
  // `post` are set anew below.
  vi.clearAllMocks()
  localStorage.clear()
  dialogBoxes.length = 0
  vi.mocked($http.get).mockImplementation(async (url) =>
    url.startsWith('addresses')
      ? { addresses: [], end: true }
      : { banks: {}, credit_cards: [], credit: '99.99' },
  )
  answers = {
    'shops/cart/checkout': checkout(),
    'shops/cart/checkout/submit': { success: true, invoice_id: 881, amount: '117.00' },
    'shops/cart/checkout/cancel': {},
    'wallet/topup/tng': refusal({ error: 'cannot_pay' }),
    'wallet/topup/boost': { payment_id: 94, payment_url: 'https://pay.example/94' },
  }
  post.mockImplementation(async (url) => {
    const answer = answers[url] as { status?: number } | undefined
    // A URL without an entry fails with status 0, and an entry with a status is thrown; successful
    // answers must therefore carry no `status`.
    if (!answer || answer.status) throw answer ?? { status: 0, error: '' }
    return answer
  })
})

test('one purchase stays one order: refused by one e-wallet, it is paid by another', async () => {
  const screen = await openCheckout()
  await pay(screen)
  expect(shownDialog()?.[1]).toBe('Please choose shipping address')
  chooseAddress(screen)
  await pay(screen)
  expect(shownDialog()?.[1]).toBe('Please choose payment method')

  await button(screen, 'Air Freight').trigger('click')
  await screen.find('.tick-row input').setValue(true)
  chooseMethod(screen, 'tng')
  await pay(screen)
  expect(sentTo('shops/cart/checkout/submit')).toEqual([
    {
      cids: [31, 32],
      shipping_address_id: 5,
      shipping_freight: 2,
      payment_method: 'tng',
      check_services: '31',
      packaging_services: [],
    },
  ])
  expect(sentTo('wallet/topup/tng')).toEqual([{ invoice_id: 881, amount: '117.00' }])
  expect(shownDialog()?.slice(0, 2)).toEqual(['Oops...', 'Unable to pay now, please try again later'])

  chooseMethod(screen, 'boost')
  await pay(screen)
  // The refused e-wallet left invoice 881 unpaid, so the second one pays that same invoice and no
  // other order is submitted.
  expect(sentTo('shops/cart/checkout/submit')).toHaveLength(1)
  expect(sentTo('wallet/topup/boost')).toEqual([{ invoice_id: 881, amount: '117.00' }])
  expect(openOutside).toHaveBeenCalledWith('https://pay.example/94')
  expect(localStorage.getItem('payment_method')).toBe('boost')
})

test('an order whose code was closed is paid all the same, and ends in its receipt', async () => {
  answers['wallet/topup/duitnow'] = { success: true, payment_id: 94, qr_code: 'https://pay.example/94' }
  const screen = await openCheckout()
  chooseAddress(screen)
  chooseMethod(screen, 'duitnow')
  // Faked only after the screen has loaded, so that the six seconds of waiting for the payment
  // pass at once.
  vi.useFakeTimers()
  try {
    await pay(screen)
    // Closing the code doesn't end the wait: the status is still asked for, and its success leads
    // to the receipt.
    document.querySelector<HTMLElement>('#duitnowModal header button')!.click()
    vi.mocked($http.get).mockResolvedValue({ success: true, payment: {} })
    await vi.advanceTimersByTimeAsync(6000)
  } finally {
    vi.useRealTimers()
  }
  expect($http.get).toHaveBeenCalledWith('wallet/topup/duitnow/94/status')
  expect($http.get).toHaveBeenCalledWith('wallet/94/receipt')
})

test('an order that the wallet has paid is said to be paid, and can’t be paid again', async () => {
  answers['invoices/881/payment'] = { success: true }
  const screen = await openCheckout()
  chooseAddress(screen)
  chooseMethod(screen, 'wallet')
  await pay(screen)
  expect(shownDialog()).toEqual(['Success', 'Payment Successfully', 'Ok'])
  await press('ok')
  await pay(screen)
  expect(sentTo('invoices/881/payment')).toHaveLength(1)
})

// In the first case submitting succeeds and only the e-wallet refuses; in the second a 502 leaves
// open whether the order was placed. Both count as placed once the next submit says `not_found`,
// since lines leave the cart with their order.
test.each([
  [
    'its payment is refused, and another freight chosen',
    { success: true, invoice_id: 881, amount: '117.00' },
  ],
  ['its answer is lost, and the shop no longer finds the goods', { status: 502, error: '' }],
])('an order that is placed is said to be placed, and leads to the list: %s', async (_, answer) => {
  const screen = await openCheckout()
  chooseAddress(screen)
  chooseMethod(screen, 'tng')
  answers['shops/cart/checkout/submit'] = answer
  await pay(screen)
  await press('cancel')
  dialogBoxes.length = 0

  answers['shops/cart/checkout/submit'] = refusal({ error: 'not_found' })
  await button(screen, 'Air Freight').trigger('click')
  await pay(screen)
  expect(shownDialog()?.[1]).toContain('Your order has been placed')
  await press('ok')
  await flushPromises()
  expect(place.name).toBe('mercato-order')
})

test('a checkout that is opened again for ordered goods says that they are ordered', async () => {
  const screen = await openCheckout()
  chooseAddress(screen)
  chooseMethod(screen, 'tng')
  await pay(screen)
  screen.unmount()
  dialogBoxes.length = 0

  answers['shops/cart/checkout'] = refusal({ error: 'not_found_product' })
  await openCheckout({})
  expect(shownDialog()?.[1]).toContain('Your order has been placed')
  await press('ok')
  await flushPromises()
  expect(place.name).toBe('mercato-order')

  // Others are looked for among the goods.
  await openCheckout({ cids: [40] })
  // `40` differs from the remembered `31,32`, so the same refusal now means what it says.
  expect(shownDialog()?.[1]).toContain('Product not found')
})

test('who leaves while the order is on its way hears that it’s placed, and pays nothing', async () => {
  const screen = await openCheckout()
  chooseAddress(screen)
  chooseMethod(screen, 'tng')
  let answer: (placed: object) => void = () => {}
  post.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await pay(screen)
  // With the screen gone the order is told with the names of its goods, as the member may be
  // looking at something else by then.
  screen.unmount()
  await open('shopping-cart')
  answer({ success: true, invoice_id: 881, amount: '117.00' })
  await flushPromises()
  expect(shownDialog()?.[1]).toMatch(/^Your order has been placed.* \(Lamp, Shade\)$/)
  // The answer arrives too late to start a payment that nobody is there to finish.
  expect(sentTo('wallet/topup/tng')).toEqual([])
  await press('ok')
  await flushPromises()
  expect(place.name).toBe('mercato-order')
})

// A credit of exactly 100.00 covers the total and beats the remembered method. At 99.99 the
// remembered one is taken with its fee: 1.00 for `boost`, 1.20 for `MB2U0227`. `wechat` isn't
// taken up, so no method is chosen and the sum stays bare.
test.each([
  ['100.00', 'boost', 'My Wallet', '100.00'],
  ['99.99', 'boost', 'Boost Pay', '101.00'],
  ['99.99', 'wechat', 'Payment Method', '100.00'],
  ['99.99', 'MB2U0227', 'Maybank2U', '101.20'],
])('with a credit of %s and %s remembered it starts with %s', async (credit, remembered, label, sum) => {
  localStorage.setItem('payment_method', remembered)
  answers['shops/cart/checkout'] = checkout({ credit })
  const screen = await openCheckout()
  expect(screen.find('.method-row').text()).toBe(label)
  expect(button(screen, 'Pay (').text()).toBe(`Pay (MYR ${sum})`)
})

test('the fee is reckoned before the packaging', async () => {
  const screen = await openCheckout()
  chooseMethod(screen, 'card')
  await screen.find('.packagings button').trigger('click')
  await flushPromises()
  const sheet = document.querySelector('#packagingModal')!
  sheet.querySelector<HTMLElement>('.option')!.click()
  sheet.querySelector<HTMLElement>('.action-sheet-footer button')!.click()
  await flushPromises()
  // 100.00 for the goods, 20.00 for the packaging and a card fee of 3.00 reckoned on the 100.00.
  expect(button(screen, 'Pay (').text()).toBe('Pay (MYR 123.00)')
})

test('the lines come back after a trip to another screen, and a refusal leads to the cart', async () => {
  await openCheckout()
  const kept = { cids: [31, 32], quantity: { 31: 2, 32: 1 } }
  expect(JSON.parse(localStorage.getItem('mercato-checkout')!)).toEqual(kept)
  // Forgets the first opening's post, so that the one found below is the second's.
  post.mockClear()
  answers['shops/cart/checkout'] = refusal({ error: 'min_order', product_name: 'Lamp', min: 3 })
  await openCheckout({})
  expect(sentTo('shops/cart/checkout')).toEqual([kept])
  expect(shownDialog()?.[1]).toBe('The minimum order quantity for this product Lamp is 3')
  await press('ok')
  await flushPromises()
  expect(place.name).toBe('shopping-cart')
})

test('the way back to the product asks, and gives the lines up unless the order is placed', async () => {
  const screen = await openCheckout()
  const leave = async () => {
    await router.push('/mercato/detail')
    await flushPromises()
  }
  await leave()
  // A second try while the question is open must not put another dialog on top.
  await leave()
  expect([place.name, dialogBoxes.length]).toEqual(['checkout', 1])
  await press('cancel')
  expect(place.name).toBe('checkout')

  chooseAddress(screen)
  chooseMethod(screen, 'tng')
  // The e-wallet refuses, but the order is placed by now: leaving asks again, yet must not cancel
  // lines that are ordered.
  await pay(screen)
  await press('ok')
  await leave()
  await press('ok')
  await flushPromises()
  expect([place.name, sentTo('shops/cart/checkout/cancel')]).toEqual(['mercato-detail', []])
  screen.unmount()

  await openCheckout()
  await leave()
  await press('ok')
  await flushPromises()
  expect([place.name, sentTo('shops/cart/checkout/cancel')]).toEqual(['mercato-detail', [{ cids: [31, 32] }]])
})
