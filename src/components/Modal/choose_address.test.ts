/*
 * Mounts the address chooser and checks which address it reports by itself after loading, and what
 * the sheet does once it is shown. The client answers with whatever `answer` holds at the time of
 * the request, so a test that needs another answer must set it before mounting. The sheet is read
 * from the document and not through the wrapper, so the host is attached to the body, which is
 * emptied after each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { open } from '@/navigation'
import ChooseAddress from './choose_address.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: {} }))

const [home, office] = [
  { id: 5101, name: 'Mei Ling', address: '12, Jalan Kenanga', phone_no: '60123456700' },
  { id: 5102, name: 'Ravi', address: '77, Jalan Sultan, Ipoh', phone_no: '60177001133' },
]
/**
 * Points to the second address, so taking the member's pickup address can be told apart from
 * taking the first in the list.
 */
const member = { pickup_address_id: 5102 }
let answer: object

beforeEach(() => {
  answer = { addresses: [home, office], member, halfEnd: true }
  // The reset also drops recorded calls, without which the exact list of requests below would
  // include those of earlier tests.
  vi.mocked($http.get)
    .mockReset()
    .mockImplementation((async () => answer) as never)
})
afterEach(() => void (document.body.innerHTML = ''))

async function openHost(props: object = {}) {
  // Returned only after the first page has settled, so a selection made on loading is already
  // recorded.
  const chooser = mount(ChooseAddress, { props, attachTo: document.body })
  await flushPromises()
  return chooser
}
const sheet = () => document.querySelector('#chooseAddressModal')!
const cards = () => [...sheet().querySelectorAll<HTMLElement>('.address-card')]

// The last column is the first `buttonSelectAddress` event after loading: address, member and
// `address_type`. `undefined` there means that nothing was reported. The booking left for a new
// address gets `home`, the first in the list, although `office` was selected before.
test.each<[string, object, unknown[] | undefined]>([
  ['the submission chooses by itself', { query_parcels: '1,2' }, undefined],
  ['the checkout too', { type: 'mercato-order', address_type: 'from' }, undefined],
  [
    'a shipment begins with its own address',
    { query_shipment: {}, selected_address: office },
    [office, member, undefined],
  ],
  [
    'a booking that was left for a new address gets the newest',
    { type: 'local-shipment', address_type: 'to', is_trigger_select: true, selected_address: office },
    [home, member, 'to'],
  ],
  ['a booking that was just opened gets none', { type: 'local-shipment', query_shipment: {} }, undefined],
])('%s', async (_case, props, told) => {
  const chooser = await openHost(props)
  expect(chooser.emitted('buttonSelectAddress')?.[0]).toEqual(told)
})

test('an empty book tells nothing', async () => {
  // There is no `addresses` key at all, so this also covers an answer without a list.
  answer = { end: true }
  const chooser = await openHost({ query_shipment: {} })
  expect(chooser.emitted('buttonSelectAddress')).toBeUndefined()
})

test('the first page comes before the sheet is shown, and a last page is the last', async () => {
  const chooser = await openHost({ postal_code: '53100' })
  chooser.vm.show()
  await flushPromises()
  // One request covers both mounting and showing, and the page marked as the last is followed by
  // no second one.
  expect(vi.mocked($http.get).mock.calls).toEqual([['addresses?page=1&postal_code=53100']])
  cards()[1]!.click()
  // The click's event is the only one; without `query_shipment` nothing was chosen on loading.
  expect(chooser.emitted('buttonSelectAddress')).toEqual([[office, member, undefined]])
})

test('the search narrows what is loaded; a new address knows the way back', async () => {
  const chooser = await openHost({ query_parcels: '1,2', selected_address: home })
  chooser.vm.show()
  await flushPromises()
  // Reads the attribute where the DOM in use does not offer the `ariaPressed` property.
  expect(cards().map((card) => card.ariaPressed ?? card.getAttribute('aria-pressed'))).toEqual([
    'true',
    'false',
  ])
  sheet().querySelector<HTMLElement>('[aria-label="Search"]')!.click()
  await flushPromises()
  const field = sheet().querySelector<HTMLInputElement>('#recipient')!
  field.value = 'ipoh ravi'
  // Setting `value` in code fires no event, so the component would not notice the text without
  // this.
  field.dispatchEvent(new Event('input'))
  await flushPromises()
  // "ipoh" stands in Ravi's address and "ravi" in the name, so the words are matched one by one,
  // across fields and regardless of case and order.
  expect(cards()).toHaveLength(1)

  const buttons = [...sheet().querySelectorAll<HTMLElement>('button')]
  buttons.find((button) => button.textContent?.includes('Add New Address'))!.click()
  // Keys that are `undefined` count as absent in this comparison, so the keys with values are what
  // it really checks.
  expect(open).toHaveBeenCalledWith('add-address', {
    params: {
      is_submit_parcel: true,
      query_parcels: '1,2',
      query_shipment: undefined,
      is_local_shipment: false,
      address_type: undefined,
      begun_booking: undefined,
    },
  })
})
