/*
 * Tests the booking of a local shipment without its screen, by running the composable in an empty
 * component. Two addresses lead to a request for couriers, the chosen courier and the measures
 * lead to one for the price, and submitting posts the whole. Answers come from a table that tests
 * change midway. The clock is faked, so a test decides when the pause of 1000 ms before a price
 * request is over.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { open, returnTo } from '@/navigation'
import type { BegunBooking } from './booking'
import { useBooking } from './use-booking'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), returnTo: vi.fn(), place: {}, router: { currentRoute: {} } }))

/**
 * The zone is ten times the id, so 10 and 20 in a request show which address each came from.
 */
const address = (id: number, postal_code: string) => ({
  ...{ id, postal_code, name: `Someone ${id}`, address: '1, Jalan Satu', zone_id: id * 10 },
})
const [home, shop, island] = [address(1, '53100'), address(2, '47500'), address(3, '88000')]

/** What the service says to calls whose path begins so; a function decides when. */
let answers: Record<string, unknown>
const get = vi.mocked($http.get)
const post = vi.mocked($http.post)
/**
 * Price requests only; the couriers' path doesn't contain the word.
 */
const priceCalls = () => get.mock.calls.map(([path]) => path).filter((path) => path.includes('price'))

beforeEach(() => {
  // The date matters too: the booking sent below has this day as its pickup_time.
  vi.useFakeTimers({ now: new Date('2026-03-02T10:00:00') })
  dialogBoxes.length = 0
  answers = { couriers: [12, 40, 7].map((id) => ({ id })), price: { currency: 'MYR', price: '8.00' } }
  // An Error in the table becomes a rejection with status 0, and a function is called at the
  // moment of asking, so it can hold its answer back. Anything else is returned as it is.
  get.mockReset().mockImplementation(async (path) => {
    const answer = answers[path.includes('price') ? 'price' : 'couriers']
    if (answer instanceof Error) throw { status: 0, error: '' }
    return answer instanceof Function ? answer() : answer
  })
  post.mockReset().mockResolvedValue({ success: true, id: 77 })
})
afterEach(() => vi.useRealTimers())

/**
 * With no time given, it only settles what is already due, such as an answer to a request just
 * made.
 */
const pass = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds)

/**
 * A composable with watchers needs a component to live in. Mounting runs setup at once, so the
 * variable is filled before it is returned.
 */
function startBooking(begun?: BegunBooking) {
  let booking!: ReturnType<typeof useBooking>
  mount({ setup: () => ((booking = useBooking(begun)), () => null) })
  return booking
}

/**
 * Couriers are asked for without a pause, so passing no time is enough to have them. The price is
 * still to come.
 */
async function openBooking() {
  const booking = startBooking()
  booking.selectAddress(home, 'from')
  booking.selectAddress(shop, 'to')
  await pass()
  return booking
}

test('the couriers between two addresses, the first one chosen, and its price after a pause', async () => {
  const { form, couriers, price } = await openBooking()
  expect(get.mock.calls).toEqual([
    [
      'local-shipments/get-couriers.json?from_zone_id=10&to_zone_id=20&from_postal_code=53100&to_postal_code=47500',
    ],
  ])
  // The service sent 12, 40, 7. Courier 40 moves to the front and is chosen; the others keep their
  // order.
  expect([couriers.list.value?.map(({ id }) => id), form.courier_id]).toEqual([[40, 12, 7], 40])

  // Each change begins the pause anew. After 900 and another 900 ms nothing has been asked, and
  // the last change still needs its full 1000: silent at 999, one request a millisecond later.
  await pass(900)
  form.weight = '2'
  await pass(900)
  form.weight = '2.5'
  // An emptied field becomes null, in the form as well as in the request.
  form.length = ''
  await pass(999)
  expect([priceCalls(), price.answer.value]).toEqual([[], undefined])
  await pass(1)
  expect(priceCalls()).toEqual([
    'local-shipments/get-shipment-price.json?length=null&width=null&height=null&pickup_address_id=1&dropoff_address_id=2&courier_id=40&weight=2.5',
  ])
  expect([price.answer.value?.price, form.length]).toEqual(['8.00', null])
})

test("a change takes the price away, and the old question's late answer counts no more", async () => {
  const { form, price } = await openBooking()
  let answerLate!: (answer: object) => void
  // Keeps the request open until the test answers it by hand.
  answers.price = () => new Promise((resolve) => (answerLate = resolve))
  await pass(1000)
  // The question about courier 40 is still open when 7 is chosen. Its answer of 1.00 comes later
  // and must not pass for the price of 7.
  form.courier_id = 7
  await pass()
  answerLate({ price: '1.00' })
  await pass()
  expect(price.answer.value).toBeUndefined()
  answers.price = { price: '9.00' }
  await pass(1000)
  expect(price.answer.value?.price).toBe('9.00')
})

// The columns are the couriers' answer, the addresses left afterwards and the text of the dialog.
// An unsupported area clears both addresses and says so; an empty list keeps them and shows no
// dialog.
test.each([
  [
    'nobody may drive there',
    { error: 'area' },
    [undefined, undefined],
    'This area does not support local shipments',
  ],
  ['nobody does', [], [home, island], undefined],
])('%s: no choice and no price are left', async (_case, couriers, addresses, told) => {
  const { form, price, picking_address, dropoff_address, selectAddress } = await openBooking()
  await pass(1000)
  answers.couriers = couriers
  selectAddress(island, 'to')
  await pass(1000)
  expect([form.courier_id, price.answer.value]).toEqual([null, undefined])
  expect([picking_address.value, dropoff_address.value]).toEqual(addresses)
  expect(shownDialog()?.[1]).toBe(told)
  // The form's id follows the address: null once the address has been cleared.
  expect(form.pickup_address_id).toBe(addresses[0]?.id ?? null)
})

test('look-ups that failed are made again on demand', async () => {
  answers.couriers = new Error()
  const { couriers, price } = await openBooking()
  expect(couriers.failed.value).toBe(true)
  // The couriers now answer and the price fails, which shows that each look-up keeps its own
  // failure.
  answers = { couriers: [{ id: 4 }], price: new Error() }
  await couriers.getCouriers()
  await pass(1000)
  expect([couriers.failed.value, price.failed.value]).toEqual([false, true])
  answers.price = { price: '5.00' }
  price.getPrice()
  await pass(1000)
  expect([price.failed.value, price.answer.value?.price]).toEqual([false, '5.00'])
})

test('a booking is sent whole, and once accepted it is empty', async () => {
  const { form, submit, picking_address } = await openBooking()
  Object.assign(form, { servicetype: 'pickup', weight: '2.5', is_agree: true })
  await pass(1000)
  await submit()
  // Id, zone and postal code are copied from both addresses, and the price is the one last
  // answered. Measures left open go as null.
  expect(post.mock.calls).toEqual([
    [
      'local-shipments',
      {
        pickup_address_id: 1,
        pickup_zone_id: 10,
        pickup_postal_code: '53100',
        dropoff_address_id: 2,
        dropoff_zone_id: 20,
        dropoff_postal_code: '47500',
        servicetype: 'pickup',
        pickup_time: '2026-03-02',
        weight: '2.5',
        length: null,
        width: null,
        height: null,
        courier_id: 40,
        is_autotrack: true,
        is_collection: false,
        is_agree: true,
        price: '8.00',
      },
    ],
  ])
  // Emptied only on success; the tests of a lost answer and of refusals below find the form still
  // filled in.
  expect([form.weight, form.courier_id, picking_address.value]).toEqual([null, null, undefined])
  // The dialog's button opens the booking by the id the service gave it, 77.
  dialogBoxes.pop()!.okAction!()
  expect(open).toHaveBeenCalledWith('local-shipment-detail', { params: { id: 77 } })
})

test('what was filled in is there again after a new address, which the couriers are asked for', async () => {
  const { form, begun } = await openBooking()
  Object.assign(form, { servicetype: 'dropoff', weight: '3' })
  // A second composable, begun with what the first one held, stands for the screen being opened
  // again. Only the new address is set, yet the pickup, the weight and the service type are there.
  const again = startBooking(begun.value)
  again.selectAddress(island, 'to')
  get.mockClear()
  await pass(1000)
  expect(again.form).toMatchObject({
    servicetype: 'dropoff',
    weight: '3',
    pickup_address_id: 1,
    dropoff_address_id: 3,
    courier_id: 40,
  })
  expect([again.picking_address.value, again.price.answer.value?.price]).toEqual([home, '8.00'])
})

test('a lost answer leads to the list before anything is sent again', async () => {
  const { form, submit } = await openBooking()
  form.weight = '2.5'
  await pass(1000)
  // Without an answer nobody knows whether the booking was made, so the dialog offers the list,
  // and the form stays filled in.
  post.mockRejectedValue({ status: 0, error: '' })
  await submit()
  expect([shownDialog()?.[2], form.weight]).toEqual(['Take a look', '2.5'])
  dialogBoxes.pop()!.okAction!()
  expect(returnTo).toHaveBeenCalledWith('local-shipment', { query: { tab: 'list' } })
})

// A known code has a text of its own, an unknown one gets a general error, and a message about a
// field is shown as the service wrote it. The bodies are JSON texts, as the client hands them on.
test.each([
  [{ status: 400, error: '{"error":"overweight"}' }, /^The weight is over the limit/],
  [{ status: 400, error: '{"error":"never_heard_of"}' }, /^System error|error/i],
  [{ status: 422, error: '{"errors":{"price":["The price is missing."]}}' }, /^The price is missing/],
])('a refusal is told, and what was filled in stays: %o', async (failure, told) => {
  const { form, submit } = await openBooking()
  form.weight = '2.5'
  await pass(1000)
  post.mockRejectedValue(failure)
  await submit()
  await pass()
  expect(shownDialog()?.[1]).toMatch(told)
  expect([form.weight, form.pickup_address_id]).toEqual(['2.5', 1])
})
