/*
 * Mounts the whole order screen on a mocked client, clipboard and navigation, and checks what it
 * shows and where it leads. `openOrder` answers by address, so the order gets its detail and any
 * other request an empty list. Its first argument changes fields of the order itself, its second
 * what comes beside it. Dialogs, stored tab and route are shared between tests and set afresh
 * before each one.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { open, place, returnTo } from '@/navigation'
import { writeClipboard } from '@/phone/clipboard'
import type { ShopOrder } from '@/records/order'
import OrderDetails from '../order_details.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/phone/clipboard', () => ({ writeClipboard: vi.fn(async () => {}), readClipboard: vi.fn() }))
// `place` is one object that the screen and the tests share; the order number is put into it
// before each test.
vi.mock('@/navigation', () => ({
  ...{ open: vi.fn(), returnTo: vi.fn(), goBack: vi.fn(), hasScreen: vi.fn() },
  ...{ place: { params: {} }, router: { currentRoute: { value: {} } } },
}))
enableAutoUnmount(afterEach)

const get = vi.mocked($http.get)
const post = vi.mocked($http.post)

/**
 * By default 100 is due for the goods and 30 for shipping. The third shipment has no invoice, so
 * it can't turn up among the ids to pay.
 */
const order = (fields: Partial<ShopOrder> = {}): ShopOrder => ({
  id: 9,
  order_no: 'MS9',
  status: 'unpaid',
  shipping_price: '0.00',
  rate: '1.55',
  subtotal_price: '100.00',
  total_price: '100.00',
  total_pay: null,
  currency_code: 'MYR',
  balance: 100,
  shipments_balance: 30,
  invoice: { id: 501 },
  shipping_address: { id: 1, company: 'Lampworks', name: 'Mei', phone: null },
  shipping_full_address: '12, Jalan Kenanga',
  shipments: [
    { id: 1, total_price: '30.00', invoice: { id: 601 } },
    { id: 2, total_price: '20.00', total_pay: '20.00', invoice: { id: 602 } },
    { id: 3 },
  ],
  ...fields,
})
/**
 * The line names two parcels, but the answer below knows only 71.
 */
const lines = [
  {
    id: 1,
    name: 'Lamp',
    quantity: 2,
    product_price: '10.00',
    service: { price: '5.00' },
    parcels: [{ id: 71 }, { id: 99 }],
  },
]

async function openOrder(fields: Partial<ShopOrder> = {}, answer: object = {}) {
  // Stays in force until the mocks are reset, so loading the order again gets the same answer.
  get.mockImplementation(async (url) =>
    url === 'shops/orders/MS9'
      ? {
          order: order(fields),
          products: { 5: lines },
          shipments: [],
          parcels: [{ id: 71, track_no: 'YT71' }],
          ...answer,
        }
      : { count: 0, invoices: [] },
  )
  const screen = mount(OrderDetails, { attachTo: document.body, global: { stubs: { transition: false } } })
  await flushPromises()
  return screen
}
type Screen = Awaited<ReturnType<typeof openOrder>>
/**
 * Gives undefined when there is no such button, which the tests use to show that one is absent.
 */
const button = (screen: Screen, text: string) =>
  screen.findAll('button').find((one) => one.text().startsWith(text))
const openTab = (screen: Screen, nth: number) => screen.findAll('[role=tab]')[nth]!.trigger('click')

beforeEach(() => {
  vi.resetAllMocks()
  // The reset above may have taken the mocked answer away, and copying needs a promise.
  vi.mocked(writeClipboard).mockResolvedValue()
  localStorage.clear()
  dialogBoxes.length = 0
  Object.assign(place, { params: { order_no: 'MS9' } })
})

test('the order is paid with its shipments; on their tab its own balance comes first', async () => {
  const screen = await openOrder()
  const pay = button(screen, 'Pay (')!
  // 100 for the order and 30 for its shipments.
  expect(pay.text()).toBe('Pay (MYR 130.00)')
  await pay.trigger('click')
  expect(open).toHaveBeenCalledWith('wallet-topup', { params: { invoice_id: 501, ids: [601, 602] } })
  await openTab(screen, 1)
  // While the order itself has a balance, the shipments' tab offers no payment. With that at 0, as
  // in the second order, it offers the 30.
  expect(button(screen, 'Pay (')).toBeUndefined()

  const other = await openOrder({ balance: 0, shipments_balance: 30, total_pay: '100.00' })
  await openTab(other, 1)
  expect(button(other, 'Pay (')!.text()).toBe('Pay (MYR 30.00)')
})

test('what is inspected and packed is no part of the goods’ price', async () => {
  const screen = await openOrder(
    { total_pay: '100.00', balance: -3.5 },
    {
      checking_services: [{ price: '5.00' }],
      packaging_services: [{ id: 1, type: 'parcel_enforcement', price: '20.00' }],
    },
  )
  // Runs of white space are made one blank, so that a row can be compared as a single text.
  const rows = screen.findAll('.amount-lines > div').map((row) => row.text().replace(/\s+/g, ' '))
  // The subtotal of 100.00 less 5.00 for checking and 20.00 for packaging.
  expect(rows).toContain('Total Price(MYR) (Rate 1.55)MYR 75.00')
  expect(rows).toContain('BalanceMYR -3.50')
  expect(screen.find('.amount-lines .color-yellow').text()).toContain('Balance')
})

test('an order without a payment yet can be cancelled, and leads back to the list', async () => {
  const screen = await openOrder({ balance: 0, shipments_balance: 0 })
  await button(screen, 'Cancel Shipment')!.trigger('click')
  // Set only now because the request goes out with the confirmation, not with the button. After
  // the refusal the member is still on the order and can try again.
  post.mockRejectedValueOnce({ status: 400, error: '{"error":"cannot_cancel"}' })
  await press('ok')
  await flushPromises()
  expect(shownDialog()?.[0]).toBe('Oops...')
  await press('ok')

  post.mockResolvedValueOnce({ success: true })
  await button(screen, 'Cancel Shipment')!.trigger('click')
  await press('ok')
  await flushPromises()
  expect(post).toHaveBeenLastCalledWith('shops/orders/MS9/cancel', { id: 9 })
  expect(shownDialog()?.[1]).toBe('Order was successfully cancelled.')
  await press('ok')
  // The way back follows the tap on the last dialog, not the answer itself.
  expect(returnTo).toHaveBeenCalledWith('mercato-order')
})

test('a line leads to its product and to those of its parcels that are there', async () => {
  const screen = await openOrder()
  await screen.find('.order-line').trigger('click')
  await flushPromises()
  const rows = [...document.querySelectorAll('#actionModal button')].map((one) => one.textContent!.trim())
  // Parcel 99 gets no row, as the order's answer doesn't hold it.
  expect(rows).toEqual(['Item Detail', 'Parcel #YT71'])
})

test('a tap on the address copies it whole; the tab waits for who comes back from a shipment', async () => {
  // Has to be stored before mounting: the screen takes the tab as it opens and removes it, so that
  // a later visit isn't sent there. Going to the shipment below stores it again.
  localStorage.setItem('order_tab', 'shipment')
  // Five packages, of which three are named and two only counted.
  const shipment = { id: 1, order_no: 'LS1', status: 'dispatched', package_ids: 'A,B,C,D,E' }
  const screen = await openOrder({}, { shipments: [shipment] })
  expect(localStorage.getItem('order_tab')).toBeNull()
  expect(screen.text()).toContain('and 2 more package(s)')
  await screen.find('.address').trigger('click')
  const text = [
    'Delivery',
    '='.repeat(36),
    'Recipient: Lampworks (Mei)',
    'Delivery Address: 12, Jalan Kenanga',
    'Contact: ',
  ]
  expect(writeClipboard).toHaveBeenCalledWith(text.join('\n'))
  await button(screen, 'View Shipment')!.trigger('click')
  expect(localStorage.getItem('order_tab')).toBe('shipment')
  expect(open).toHaveBeenCalledWith('shipments-detail', { params: { id: 1 } })
})

test('an order that failed to load can be asked for again', async () => {
  // Only the first request fails. The second answer has its products as an empty list instead of
  // an object, which must load just as well.
  get.mockRejectedValueOnce({ status: 0, error: '' })
  const screen = mount(OrderDetails)
  await flushPromises()
  get.mockResolvedValue({ order: order(), products: [] })
  await screen.find('.try-again').trigger('click')
  await flushPromises()
  expect(screen.text()).toContain('MS9')
})
