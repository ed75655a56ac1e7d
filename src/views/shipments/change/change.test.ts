import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import ChooseAddress from '@/components/Modal/choose_address.vue'
import SaveBar from '@/components/form/SaveBar.vue'
import EditAddressAndCourier from '../edit_address_and_courier.vue'
import ChooseCourier from './ChooseCourier.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ place: { params: { id: '9' } }, goBack: vi.fn(), open: vi.fn() }))

test("a courier picked early stays when the chooser repeats the shipment's address, and goes with another", async () => {
  const post = vi.mocked($http.post).mockResolvedValue({ success: true })
  const home = { id: 1, name: 'Home', postal_code: '53100' }
  const courier = { name: 'By sea', freight: 'sea', is_sensitive: -1 }
  const shipment = { id: 9, status: 'ready', warehouse_id: 1, shipping_address: home, courier }
  const screen = shallowMount(EditAddressAndCourier, { props: { shipment: JSON.stringify(shipment) } })
  const addresses = screen.getComponent(ChooseAddress)
  const couriers = screen.getComponent(ChooseCourier)
  const sent = async () => {
    screen.getComponent(SaveBar).vm.$emit('save')
    await flushPromises()
    return post.mock.lastCall
  }

  couriers.vm.$emit('choose', { courier_id: 109 })
  couriers.vm.$emit('buttonGetCourier', { id: 109, name: 'Slow' })
  addresses.vm.$emit('buttonSelectAddress', addresses.props('selected_address')!, undefined)
  const form = { is_sensitive: 1, freight: 'sea', courier_id: 109, shipping_address_id: 1 }
  expect(await sent()).toEqual(['shipments/9/edit-address-and-courier', form])

  addresses.vm.$emit('buttonSelectAddress', { ...home, id: 2 }, undefined)
  expect(await sent()).toEqual([
    'shipments/9/edit-address-and-courier',
    { ...form, courier_id: null, shipping_address_id: 2 },
  ])
})
