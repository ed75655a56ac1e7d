/*
 * Plays an answer for two numbers, one known and one null, and checks that each gets its own
 * section in the tracking sheet. The null one must neither vanish nor spoil its neighbour.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { playService } from '@/api/service.testing'
import TrackingShipment from './tracking_shipment.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

test('a package that nothing is known of stands beside the others', async () => {
  const known = { courier: 'J&T', tracking: { 1_760_000_000: { content: 'On its way' } } }
  playService({ 'tracking?nums=A1,B2': { result: { A1: known, B2: null } } })
  const screen = mount(TrackingShipment, { attachTo: document.body })
  await screen.setProps({ track_no: 'A1,B2' })
  ;(screen.vm as unknown as { show(): void }).show()
  await flushPromises()
  const packages = [...document.querySelectorAll('#trackingShipmentModal section')]
  // The sections have to come in the order of the answer, and the `s` flag lets the dot run across
  // line breaks in the text.
  expect(packages.map(({ textContent }) => textContent)).toEqual([
    expect.stringMatching(/A1.*Did you encounter any issues/s),
    expect.stringMatching(/B2.*has no tracking information/s),
  ])
})
