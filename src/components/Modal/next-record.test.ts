/*
 * Checks that a late answer about one record does not disturb the sheet once it shows the next.
 * The same steps run for three sheets: press the button for record 1, hide, switch to record 2,
 * show again, and only then let the answer arrive. The service's promise is held open to fix that
 * order.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { playService } from '@/api/service.testing'
import RateModal from '@/components/Ticket/RateModal.vue'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import CheckingService from './parcel_checking_service.vue'
import Insurance from './parcel_return_shipping_insurance.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

/**
 * The photo's id is the parcel's plus 100, so the call "parcels/photos/101/delete" proves that the
 * photo's id is sent and not the parcel's.
 */
const parcel = (id: number) => ({
  ...{ id, track_no: `YT${id}`, status: 'received', price: '250', return_shipping_insurance: '25.00' },
  parcel_photo: { id: id + 100, status: 'pending', is_paid: 0 },
})
interface Case {
  what: string
  sheet: Component
  props(id: number): object
  call: string
  button: string
  /**
   * Part of the dialog's text; for parcels it names the first one, though the second is on show by
   * then.
   */
  told: string
}

// Whoever doesn't wait on a slow line has the next record in the same sheet by the time of the answer.
test.each<Case>([
  {
    what: 'the stars for an enquiry',
    sheet: RateModal,
    props: (id) => ({ selectedTicket: { id } }),
    call: 'tickets/1/rating',
    button: 'Helpful',
    told: 'Feedback successfully',
  },
  {
    what: 'a parcel’s insurance',
    sheet: Insurance,
    props: (id) => ({ parcel: parcel(id) }),
    call: 'parcels/1/return-shipping-insurance',
    button: 'Cancel Return Shipping Insurance',
    told: '(YT1)',
  },
  {
    what: 'a parcel’s photo check',
    sheet: CheckingService,
    props: (id) => ({ parcel: parcel(id), type: 'photos' }),
    call: 'parcels/photos/101/delete',
    button: 'Cancel Parcel Checking Service',
    told: '(YT1)',
  },
])('the answer about $what leaves the next one’s sheet open, and free to be pressed', async (row) => {
  let answer!: (told: object) => void
  // Keeps the promise's `resolve`, so the request stays pending until `answer` is called.
  const service = playService({ [row.call]: () => new Promise((resolve) => (answer = resolve)) })
  const shown = mount(row.sheet, {
    props: row.props(1),
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  const { show, hide } = shown.vm as unknown as { show(): void; hide(): void }
  // Searches afresh at each call, and only in a sheet that is open. A closed sheet gives
  // undefined, which is what the last check relies on.
  const button = () =>
    [...document.querySelectorAll<HTMLButtonElement>('.action-sheet.show button')].find(
      (one) => one.textContent.trim() === row.button,
    )
  show()
  await flushPromises()
  button()!.click()
  // Some of the sheets may ask before they send; "ok" is pressed only if a dialog is up.
  if (dialogBoxes.length) await press('ok')
  expect(service.sent.map(([path]) => path)).toEqual([row.call])

  hide()
  await shown.setProps(row.props(2))
  show()
  await flushPromises()
  // The request for record 1 is still pending here, and must not keep the button for record 2
  // disabled.
  expect(button()?.disabled).toBe(false)
  answer({ success: true })
  await flushPromises()
  expect(shownDialog()![1]).toContain(row.told)
  await press('ok')
  await flushPromises()
  // Neither the answer nor closing its dialog may have closed the sheet.
  expect(button()).toBeDefined()
})
