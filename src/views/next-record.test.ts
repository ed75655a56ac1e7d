/*
 * Checks for seven actions that their success message names the record once the member has moved
 * on to another screen. Each row supplies a screen's setup, the call it makes, the plain message
 * and the name to be added. The test runs the row twice with the answer held back: first staying
 * on the dashboard, then opening another shipment before the answer comes.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { deleteParcel } from '@/helpers/parcel-deletion'
import { cancelShipment } from '@/helpers/shipment-deletion'
import { open } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import type { Shipment } from '@/records/shipment'
import { useEditor } from './community/editor/use-editor'
import { useOrderActions } from './mercato/order/actions'
import { useOrdering } from './parcels/detail/use-ordering'
import { useChange } from './shipments/change/use-change'
import { useShipmentActions } from './shipments/detail/actions'

vi.mock('@/routes')
enableAutoUnmount(afterEach)
beforeEach(() => void (dialogBoxes.length = 0))

const parcel = { id: 15, track_no: 'YT15', status: 'received' } as Parcel
const shipment = { id: 7, order_no: 'LM7', status: 'waiting' } as Shipment
const nothing = () => {}

interface Case {
  what: string
  /** What its screen sets up, and gives its button to do. */
  screen: () => () => unknown
  call: string
  told: string
  name: string
}

// Whoever believes that the next record was saved leaves it, and has it go the old way.
test.each<Case>([
  {
    what: 'a shipment’s address',
    // `useChange` is given nothing but the id, so the message can name the shipment only as `#7`.
    screen() {
      const { send } = useChange(7)
      return () => void send('edit-address-and-courier', {})
    },
    call: 'shipments/7/edit-address-and-courier',
    told: 'Update successfully',
    name: '#7',
  },
  {
    what: 'a cancelled shipment',
    screen: () => () => cancelShipment(shipment),
    call: 'shipments/7/cancel',
    told: 'Shipment was successfully cancelled.',
    name: 'LM7',
  },
  {
    what: 'a shipment’s autopay',
    // The name is `#7` here although this shipment has an `order_no`; the cancellation above says
    // `LM7` for the same record.
    screen: () => useShipmentActions(() => shipment, nothing, nothing, nothing).applyAutoPay,
    call: 'shipments/7/autopay',
    told: 'Auto Pay was successfully updated.',
    name: '#7',
  },
  {
    what: 'a deleted parcel',
    screen: () => () => deleteParcel(parcel),
    call: 'parcels/delete-bulk-parcel',
    told: 'Parcel was successfully deleted.',
    name: 'YT15',
  },
  {
    what: 'a parcel’s insurance',
    screen: () => useOrdering(() => parcel, vi.fn()).orderInsurance,
    call: 'parcels/15/return-shipping-insurance',
    told: 'Return Shipping Insurance has been added successfully',
    name: 'YT15',
  },
  {
    what: 'a cancelled order of the shop',
    screen: () => useOrderActions(() => ({ id: 3, order_no: 'MO3' }) as never, String, nothing).cancelOrder,
    call: 'shops/orders/MO3/cancel',
    told: 'Order was successfully cancelled.',
    name: 'MO3',
  },
  {
    what: 'a post with a long title',
    screen() {
      const { form, submit } = useEditor(undefined, async () => true)
      // The title has 9 × 24 = 216 characters. The message keeps the first 60, two whole sentences
      // and 12 characters more, and ends with an ellipsis.
      form.title = 'How a lamp came by sea. '.repeat(9)
      return () => void submit()
    },
    call: 'posts',
    told: 'Create post successfully',
    name: 'How a lamp came by sea. How a lamp came by sea. How a lamp c…',
  },
])('the answer about $what says which one, once another screen was opened', async (row) => {
  const { call, told, name } = row
  // Set anew whenever the call is made, so `hear` settles the request that was sent last.
  let answer!: (told: object) => void
  const service = playService({
    [call]: () => new Promise((resolve) => (answer = resolve)),
    'parcels/15?type=detail': { parcel },
  })
  async function send() {
    await open('dashboard')
    let button!: () => unknown
    // The row's screen runs inside `setup`, where composables may use the component's life cycle.
    // `nothing` is returned as the render function.
    mount({ setup: () => ((button = row.screen()), nothing) })
    button()
    // Some actions ask a question first, others send at once.
    if (dialogBoxes.length) await press('ok')
    await flushPromises()
    expect(service.sent.at(-1)![0]).toBe(call)
  }
  async function hear() {
    answer({ success: true })
    await flushPromises()
    return shownDialog()![1]
  }

  await send()
  expect(await hear()).toBe(told)
  // Without this, the second `send` would find the message of the first round and press ok on
  // that.
  dialogBoxes.length = 0
  await send()
  // The answer is still pending here. Shipment 8 is of the same kind as shipment 7 but another
  // record, so "Update successfully" has to become "Update successfully (#7)".
  await open('shipments-detail', { params: { id: 8 } })
  expect(await hear()).toBe(`${told} (${name})`)
})
