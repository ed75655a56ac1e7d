/*
 * Fills in and pays the direct-delivery form over a mocked client and mocked navigation, so where
 * the form leads is read from the calls. The tests follow one chain: kind of goods and freight
 * choose a quote, the quote gives the price, and a price with the needed ticks makes paying
 * possible. They then check what is sent and where each sort of answer leads. Dialogs are shared
 * and emptied after each test, while calls are cleared where a test counts them.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { goBack, replace, returnTo } from '@/navigation'
import DirectDeliveryForm from './direct_delivery_form.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
// The form finds its parcel and its first freight in `place`: parcel 7, by air.
vi.mock('@/navigation', () => ({
  open: vi.fn(),
  replace: vi.fn(),
  returnTo: vi.fn(),
  goBack: vi.fn(),
  place: { params: { id: '7', type: 'air' }, query: {} },
  router: { currentRoute: {} },
}))
// A dialog left open would otherwise be taken for one of the next test.
afterEach(() => void (dialogBoxes.length = 0))

/**
 * The screen shows price and collection fee together: a quote of 30 reads MYR 35.00.
 */
const quote = (price: number) => ({ weight: 2.5, price, currency: 'MYR', collection_fee: 5 })
/**
 * The first entry of `result` holds the quotes for normal goods, the second those for sensitive
 * ones, which have no sea here. The member's usual pickup point 9 isn't among the locations, so
 * the form has to settle on 41.
 */
const data = {
  parcel: { id: 7, track_no: 'A1', is_sensitive: 0 },
  pickup_locations: [{ id: 41, name: 'Setapak', full_address: '12, Jalan Genting' }],
  member: { currency: 'MYR', direct_delivery: { pickup_id: 9 } },
  result: [{ air: quote(30), sea: quote(10) }, { air: quote(40) }],
  name: 'mei ling',
  phone: '123456700',
}

test('what the screen shows is what is paid and sent, once', async () => {
  vi.mocked($http.get).mockResolvedValue({ data })
  const screen = mount(DirectDeliveryForm, { attachTo: document.body })
  await flushPromises()
  const button = (text: string) => screen.findAll('button').find((one) => one.text().includes(text))!
  expect(screen.text()).toContain('12, Jalan Genting')
  expect(screen.text()).toContain('MYR 35.00')

  // There is no ship for sensitive goods: no price, no way to pay.
  const ticks = screen.findAll('input[type=checkbox]')
  // The first box is left as it came; paying later works without touching it.
  await ticks[1]!.setValue(true)
  // One of the two ticks isn't enough.
  expect(button('Pay').attributes('disabled')).toBeDefined()
  await ticks[2]!.setValue(true)
  // Sea is chosen while the goods are still normal. Turning them sensitive keeps that choice,
  // which then has no quote, and the form doesn't switch to air by itself.
  await button('MYR 10').trigger('click')
  await button('Sensitive Goods').trigger('click')
  expect(button('Pay').attributes('disabled')).toBeDefined()
  await button('MYR 40').trigger('click')
  // The sensitive quote by air, 40 and the fee of 5.
  expect(screen.text()).toContain('MYR 45.00')

  // The answer names a field, so its text is shown as it came and the form stays open for a
  // correction.
  vi.mocked($http.post).mockRejectedValueOnce({ status: 422, error: '{"errors":{"phone":["Wrong."]}}' })
  await button('Pay').trigger('click')
  await flushPromises()
  expect(shownDialog()).toEqual(['Oops...', 'Wrong.', 'Confirm'])
  await press('ok')

  // Without an answer the shipment may exist, so the member is warned and led to the shipments to
  // look.
  vi.mocked($http.post).mockRejectedValueOnce({ status: 0, error: 'timeout' })
  await button('Pay').trigger('click')
  await flushPromises()
  expect(shownDialog()?.[1]).toContain('this may have gone through')
  await press('ok')
  // Exactly once also shows that the refused phone number before it led nowhere.
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('shipments')

  // Clearing drops the two failed tries, so the calls below are those from here on.
  vi.mocked($http.post).mockClear().mockResolvedValue({ success: true, shipment_id: 20_001 })
  await button('Pay').trigger('click')
  await flushPromises()
  // The second press after a success must not pay again: the list below holds one call.
  await button('Pay').trigger('click')
  // Goods and freight are the last ones chosen. The price isn't sent along.
  expect(vi.mocked($http.post).mock.calls).toEqual([
    [
      'parcels/7/direct-delivery',
      {
        name: 'mei ling',
        phone: '123456700',
        pickup_id: 41,
        services: [],
        remark: null,
        is_sensitive: 1,
        is_autotrack: 1,
        is_agree: true,
        is_collection: true,
        freight: 'air',
      },
    ],
  ])
  await press('ok')
  expect(replace).toHaveBeenCalledExactlyOnceWith('shipments-detail', { params: { id: 20_001 } })
})

test('after a lost answer a refusal leads to the shipments, unless it is about a field', async () => {
  vi.mocked($http.get).mockResolvedValue({ data })
  const screen = mount(DirectDeliveryForm, { attachTo: document.body })
  await flushPromises()
  for (const tick of screen.findAll('input[type=checkbox]')) await tick.setValue(true)
  // Sends one try that fails with the given answer. The client hands over the body as text, hence
  // the JSON.
  const pay = async (status: number, body: object) => {
    vi.mocked($http.post).mockRejectedValueOnce({ status, error: JSON.stringify(body) })
    await screen.get('.pay-bar button').trigger('click')
    await flushPromises()
  }
  // An empty body gives no reason, so this counts as a lost answer; cancelling stays on the form.
  await pay(502, {})
  await press('cancel')
  vi.mocked(returnTo).mockClear()

  // A wrong field has to be corrected here, so even after a lost answer the member isn't led away.
  await pay(422, { errors: { phone: ['Wrong.'] } })
  expect(shownDialog()?.[1]).toBe('Wrong.')
  await press('ok')
  expect(returnTo).not.toHaveBeenCalled()
  // This may be the echo of the first try that did go through, so the shipments are the place to
  // look.
  await pay(400, { error: 'some_in_shipment' })
  await press('ok')
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('shipments')
})

test('goods that no plane takes go by sea, or are what they were again', async () => {
  // The reverse of the usual data: sensitive goods have a quote by sea and none by air.
  const result = [data.result[0], { air: null, sea: quote(50) }]
  vi.mocked($http.get).mockResolvedValue({ data: { ...data, result } })
  const screen = mount(DirectDeliveryForm, { attachTo: document.body })
  await flushPromises()
  // Hides the imported `press` within this test: it presses buttons of the form, not of a dialog.
  const press = (text: string) =>
    screen
      .findAll('button')
      .find((one) => one.text().includes(text))!
      .trigger('click')
  await press('Sensitive Goods')
  await press('MYR 50')
  expect(screen.text()).toContain('MYR 55.00')
  await press('Normal Goods')
  // Sea stays chosen when the goods are normal again: 10 and the fee of 5.
  expect(screen.text()).toContain('MYR 15.00')
})

test('a parcel for which nothing is offered can be looked at, and not be sent', async () => {
  // Lists and member come as null rather than empty, and the form has to open with them.
  const none = { pickup_locations: null, result: null, services: null, member: null }
  vi.mocked($http.get).mockResolvedValue({ data: { ...data, ...none }, custom_options: null })
  const screen = mount(DirectDeliveryForm, { attachTo: document.body })
  await flushPromises()
  for (const tick of screen.findAll('input[type=checkbox]')) await tick.setValue(true)
  // The boxes are ticked, so it is the missing offer that keeps paying shut.
  expect(screen.find('.pay-bar button').attributes('disabled')).toBeDefined()
})

test('whoever may not send it alone hears why, and goes back', async () => {
  // Here the load itself is refused, with a code that the form turns into a sentence.
  vi.mocked($http.get).mockRejectedValue({ status: 400, error: '{"error":"parcel_expired"}' })
  mount(DirectDeliveryForm)
  await flushPromises()
  expect(shownDialog()?.[1]).toContain('past its storage period')
  await press('ok')
  expect(goBack).toHaveBeenCalledOnce()
})
