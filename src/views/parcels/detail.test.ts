/*
 * Mounts the parcel screen over a mocked client and works it as a member would, by button texts
 * and dialog answers. `parcel` plays the server's record: a load answers with a copy of it, so
 * what a test changes there reaches the screen with the next load. The tests then compare what was
 * posted, what was loaded and what the dialogs say.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import type { Parcel } from '@/records/parcel'
import ParcelDetail from './detail.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/routes')

const get = vi.mocked($http.get)
const post = vi.mocked($http.post)
let parcel: Parcel
const template = { id: 2, name: 'Normal Photo Check', price: '2.00' }
/**
 * Status 0 with an empty body stands for a request to which no answer came, so nobody knows
 * whether it was carried out.
 */
const lostLine = { status: 0, error: '' }

beforeEach(() => {
  dialogBoxes.length = 0
  parcel = { id: 12, track_no: 'SF1234567890', status: 'received', member_id: 5, item_id: 1, price: '125' }
  // `parcel` is read when the request is made, so a test may change its fields or replace it
  // before opening the screen.
  get
    .mockReset()
    .mockImplementation(async () => ({ parcel: { ...parcel }, parcel_photo_templates: [template] }))
  post.mockReset().mockResolvedValue({ success: true })
})
// The screens hang in the real document, where `button` searches. One left over from an earlier
// test would have its buttons found first.
enableAutoUnmount(afterEach)

async function openDetail() {
  // Test utils replace transitions by a stub unless told `false`, which brings the real one back.
  const screen = mount(ParcelDetail, { attachTo: document.body, global: { stubs: { transition: false } } })
  await flushPromises()
  return screen
}
/**
 * The first button in the document that contains the text, even outside the mounted element; with
 * none, `tap` throws.
 */
const button = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('button')].find(({ textContent }) => textContent?.includes(text))
async function tap(text: string) {
  button(text)!.click()
  await flushPromises()
}
async function answer(choice: 'ok' | 'cancel') {
  await press(choice)
  await flushPromises()
}
/**
 * The loads so far, without the parcel's path: `parcels/12?type=detail` becomes `?type=detail`.
 */
const asked = () => get.mock.calls.map(([url]) => url.replace(/^parcels\/[^?]+/, ''))

test('a failed load can be asked for again; the open tab is told, and choosing one asks nothing', async () => {
  // Just the first load fails; the next one gets the usual answer.
  get.mockRejectedValueOnce(lostLine)
  const screen = await openDetail()
  expect(screen.find('[role=status]').exists()).toBe(false)
  await tap('Images')
  await tap('Try again')
  expect(screen.text()).toContain('No Image Record')
  await tap('Detail')
  expect(screen.text()).toContain('#SF1234567890')
  // Two loads for four taps and an opening: the retry carries the tab that was open by then, and
  // neither change of tab adds a request.
  expect(asked()).toEqual(['?type=detail', '?type=images'])
})

test('a photo check is ordered after a question, and offered for payment while the parcel loads anew', async () => {
  await openDetail()
  await tap('Normal Photo Check')
  expect(shownDialog()?.[0]).toBe('Normal Photo Check - MYR 2.00')
  await answer('cancel')
  expect(post).not.toHaveBeenCalled()

  // From here the server has the photo check, but the screen learns of it by the load that follows
  // the order.
  parcel.parcel_photo = { id: 7, template_id: 2, status: 'pending', is_paid: 0, total_price: '2.00' }
  await tap('Normal Photo Check')
  await answer('ok')
  // The cancelled question has posted nothing, so this is the sole call. The two services not
  // ordered go along as null.
  expect(post.mock.calls).toEqual([
    ['parcels/12/add-service', { parcel_photo: 2, parcel_wood: null, parcel_vacuum_service: null }],
  ])
  expect(document.querySelector('#parcelCheckingServicePayModal.show')?.textContent).toContain('0 / 0')
  expect(asked()).toHaveLength(2)
})

test('an order whose answer was lost shows in the parcel, and isn’t sent again', async () => {
  const screen = await openDetail()
  // The frame is stored before the error is thrown: the request arrived and its answer was lost.
  post.mockImplementationOnce(async () => {
    parcel.parcel_wood = { id: 8, status: 'processing' }
    throw lostLine
  })
  await tap('Wooden Frame')
  await answer('ok')
  expect(shownDialog()).toContain('Take a look')
  // Accepting the look loads the parcel again, which brings up the stored frame.
  await answer('ok')
  expect(screen.text()).toContain('Processing')
  // With a frame on the parcel, the same button opens its sheet instead of asking to order.
  await tap('Wooden Frame')
  expect(document.querySelector('#parcelCheckingServiceModal.show')).not.toBeNull()
  expect(post).toHaveBeenCalledTimes(1)
})

test('a second try doesn’t take off the insurance that the first one added', async () => {
  await openDetail()
  await tap('Return Shipping Insurance')
  // A tenth of the price of 125.
  expect(shownDialog()?.[2]).toBe('Agree MYR 12.50')
  post.mockRejectedValueOnce(lostLine)
  await answer('ok')
  // The first press agrees to the premium, the second accepts the look after the lost answer. That
  // load still shows a parcel without insurance.
  await answer('ok')

  // The request arrives late.
  parcel.return_shipping_insurance = '12.50'
  await tap('Return Shipping Insurance')
  await answer('ok')
  expect(shownDialog()?.[1]).toBe('Return Shipping Insurance has been added successfully')
  // The one post is that of the first try. The second try ends in success without sending another.
  expect(post).toHaveBeenCalledTimes(1)
})

test('a refusal is told in its own words, and asks nothing anew', async () => {
  parcel.id = 13
  await openDetail()
  post.mockRejectedValueOnce({ status: 400, error: '{"error":"not_support_return_shipping_insurance"}' })
  await tap('Return Shipping Insurance')
  await answer('ok')
  expect(shownDialog()?.[1]).toBe("This parcel doesn't support return-shipping insurance")
  // The one load is that of opening: a refusal with a readable reason has changed nothing, so
  // there is nothing to load.
  expect(asked()).toHaveLength(1)
})

test('what nobody told about the goods is left out', async () => {
  parcel = {
    ...parcel,
    item_name_locale: 'garments',
    quantity: null,
    products: [
      { name: 'Linen shirt', price: null },
      { name: 'Postcard', price: '0.00', quantity: 2 },
    ],
  }
  const screen = await openDetail()
  // With no quantity, the price label follows the item directly, without an " x ".
  expect(screen.text()).toContain('Garments Price')
  expect(screen.find('.folded-goods').text()).toBe('Linen shirtView All Product')
  await tap('View All Product')
  // A price of 0.00 is a known price and is shown, while null leaves the price out. Folded, the
  // list stops after the first product.
  expect(screen.find('.folded-goods').text()).toBe('Linen shirtPostcardCNY 0.00 x 2Hide')
})

test('an order that is confirmed after its screen was left is told all the same', async () => {
  const screen = await openDetail()
  await tap('Wooden Frame')
  // The question outlives the screen that asked it, so it can still be confirmed.
  screen.unmount()
  await answer('ok')
  expect(post).toHaveBeenCalledTimes(1)
  expect(shownDialog()?.[1]).toBe('Parcel was successfully updated.')
})
