/*
 * Walks through the service tab with the real sheet: it opens, lists its shortcuts, follows the
 * parcel count in the store and closes when a shortcut is pressed. The steps build on each other,
 * since the sheet, the mocked `place` and the calls of `open` carry over from one to the next.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { open, place } from '@/navigation'
import { store } from '@/store'
import TabBar from './TabBar.vue'

vi.mock('@/api/client', () => ({ $http: { get: async () => ({}) } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: { name: 'dashboard' } }))

/**
 * A real wait of 20 ms, because the transition is not stubbed and a flush of promises alone would
 * not run timers.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 20))
const sheet = () => document.querySelector('#serviceModal')
/**
 * The buttons are looked up anew at each call, so the list is that of the moment. It throws if the
 * sheet is not in the document.
 */
const tiles = () => [...sheet()!.querySelectorAll('button')]
const isShown = () => sheet()!.classList.contains('show')

beforeEach(() => vi.mocked(open).mockClear())

test('the service tab offers shortcuts; each closes the sheet and opens its screen', async () => {
  const bar = mount(TabBar, {
    props: { tab: 'dashboard' },
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  const pressTab = async () => {
    await bar
      .findAll('nav button')
      .find((tab) => tab.text() === 'Service')!
      .trigger('click')
    await settled()
  }
  const highlighted = () => bar.findAll('[aria-current]').map((tab) => tab.text())

  await pressTab()
  expect(highlighted()).toEqual(['Service'])
  expect(tiles().map((tile) => tile.textContent)).toEqual([
    'Parcel',
    'Shipment',
    'Alipay Service',
    'One Click Add',
    'Calculator',
    'Warehouse Address',
    'Local Shipment',
    'Cashback',
  ])
  // The count is set while the sheet is open, so the tile has to follow the store without being
  // opened again. It stands right behind the label, which makes "Parcel3".
  store.setParcelQuantity(3)
  await settled()
  expect(tiles()[0]!.textContent).toBe('Parcel3')

  // Index 5 is "Warehouse Address" in the list above, so a change of order there moves this press
  // to another tile.
  tiles()[5]!.click()
  await settled()
  expect(isShown()).toBe(false)
  expect(highlighted()).toEqual([])
  expect(open).toHaveBeenCalledWith('warehouse')

  // The screen below may be the one that the tile names.
  Object.assign(place, { name: 'parcels' })
  await pressTab()
  tiles()[0]!.click()
  await settled()
  expect(isShown()).toBe(false)
  // The one call is still that for the warehouse: on the parcels screen the parcel tile just
  // closes the sheet.
  expect(open).toHaveBeenCalledTimes(1)
  // The bar hangs in the document body, and nothing here unmounts it automatically.
  bar.unmount()
})
