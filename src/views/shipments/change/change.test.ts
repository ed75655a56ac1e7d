/*
 * Mounts the two screens that change a shipment with their child components stubbed, and plays the
 * member by emitting the children's events. The client and the navigation are mocked, so what
 * counts is the call that was posted, the dialog on show and how often goBack ran. The shipment is
 * handed over as JSON text, as the screens expect it.
 */
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { goBack } from '@/navigation'
import ChooseAddress from '@/components/Modal/choose_address.vue'
import SaveBar from '@/components/form/SaveBar.vue'
import EditAddressAndCourier from '../edit_address_and_courier.vue'
import EditBillingAddress from '../edit_billing_address.vue'
import ChooseCourier from './ChooseCourier.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({
  place: { params: { id: '9' } },
  goBack: vi.fn(),
  open: vi.fn(),
  router: { currentRoute: {} },
}))

test("a courier picked early stays when the chooser repeats the shipment's address, and goes with another", async () => {
  const post = vi.mocked($http.post).mockResolvedValue({ success: true })
  const home = { id: 1, name: 'Home', postal_code: '53100' }
  const courier = { name: 'By sea', freight: 'sea', is_sensitive: -1 }
  // The record's courier has no id, so the 109 that is sent later can only come from the events.
  const shipment = { id: 9, status: 'ready', warehouse_id: 1, shipping_address: home, courier }
  const screen = shallowMount(EditAddressAndCourier, { props: { shipment: JSON.stringify(shipment) } })
  const addresses = screen.getComponent(ChooseAddress)
  const couriers = screen.getComponent(ChooseCourier)
  // Saves and gives the latest call, so the second save isn't mixed up with the first.
  const sent = async () => {
    screen.getComponent(SaveBar).vm.$emit('save')
    await flushPromises()
    return post.mock.lastCall
  }

  couriers.vm.$emit('choose', { courier_id: 109 })
  couriers.vm.$emit('buttonGetCourier', { id: 109, name: 'Slow' })
  // The chooser repeats address 1, which the shipment already has; courier 109 must outlast that.
  addresses.vm.$emit('buttonSelectAddress', addresses.props('selected_address')!, undefined)
  const form = { is_sensitive: 1, freight: 'sea', courier_id: 109, shipping_address_id: 1 }
  expect(await sent()).toEqual(['shipments/9/edit-address-and-courier', form])

  // Address 2 is a real change, so the courier picked for address 1 is dropped and courier_id goes
  // out as null.
  addresses.vm.$emit('buttonSelectAddress', { ...home, id: 2 }, undefined)
  expect(await sent()).toEqual([
    'shipments/9/edit-address-and-courier',
    { ...form, courier_id: null, shipping_address_id: 2 },
  ])
})

test('an alert that is still open once its screen was left leads no further back', async () => {
  const shipment = JSON.stringify({ id: 9, status: 'ready', is_allow_edit_billing_address: false })
  // The count adds up over both rounds: the first calls goBack once, and a total still at 1 after
  // the second means that the dialog of the unmounted screen didn't call it again.
  for (const [leaves, times] of [
    [false, 1],
    [true, 1],
  ] as const) {
    const screen = shallowMount(EditBillingAddress, { props: { shipment } })
    expect(shownDialog()?.[1]).toMatch(/^The billing address has been issued/)
    if (leaves) screen.unmount()
    await press('ok')
    expect(goBack).toHaveBeenCalledTimes(times)
  }
})

test('a refusal without a field on the screen is told, and closed by "Ok"', async () => {
  // The refusal names courier_id, for which this screen shows no error of its own, so its text has
  // to appear in the dialog.
  vi.mocked($http.post).mockRejectedValue({
    status: 422,
    error: '{"errors":{"courier_id":["Please choose a courier."]}}',
  })
  const shipment = { id: 9, status: 'ready', shipping_address: { id: 1, name: 'Home' } }
  const screen = shallowMount(EditAddressAndCourier, { props: { shipment: JSON.stringify(shipment) } })
  screen.getComponent(SaveBar).vm.$emit('save')
  await flushPromises()
  expect(shownDialog()).toEqual(['Oops...', 'Please choose a courier.', 'Ok'])
})
