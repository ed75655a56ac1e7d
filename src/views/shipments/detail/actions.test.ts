/*
 * Plays the autopay switch while the record changes under it, once after the request and once
 * before it. The scope takes the place of a component, and shipment is replaced through changed as
 * the screen would do it.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { playService } from '@/api/service.testing'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import type { Shipment } from '@/records/shipment'
import { useShipmentActions } from './actions'

vi.mock('@/routes')

test('autopay becomes what the member was asked about, whatever the screen learns meanwhile', async () => {
  const { sent } = playService({ 'shipments/7/autopay': { success: true } })
  let shipment: Shipment = { id: 7, is_autopay: 0 }
  const changed = (fields: Partial<Shipment>) => (shipment = { ...shipment, ...fields })
  const { applyAutoPay } = effectScope().run(() =>
    useShipmentActions(
      () => shipment,
      changed,
      () => {},
      () => {},
    ),
  )!
  applyAutoPay()
  await press('ok')
  await flushPromises()
  // Asked for anew while the success is still to be read.
  changed({ is_autopay: 1 })
  await press('ok')
  expect([sent.length, shipment.is_autopay]).toEqual([1, true])

  // This asks to switch autopay off, and the record says so before the member confirms: nothing
  // more is sent, yet the success is told.
  applyAutoPay()
  changed({ is_autopay: 0 })
  await press('ok')
  await flushPromises()
  expect([sent.length, shownDialog()?.[0]]).toEqual([1, 'Completed'])
})
