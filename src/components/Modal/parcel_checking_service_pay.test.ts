/*
 * Checks where the payment sheet leads when it is closed, put off or paid, depending on the screen
 * beneath it. Navigation is mocked to write its moves into `moves`, in the order in which they
 * finish. A fresh sheet is shown before each test, and the test then picks a screen and a way out.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { onBack } from '@/helpers/back'
import { press } from '@/helpers/dialogs.testing'
import { open, place, returnTo } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import PaySheet from './parcel_checking_service_pay.vue'

vi.mock('@/navigation', () => ({ open: vi.fn(), returnTo: vi.fn(), goBack: vi.fn(), place: {} }))

const parcel: Parcel = {
  id: 12,
  track_no: 'SF1',
  parcel_photo: { id: 5, is_paid: 0, total_price: '10.00', total_pay: '9.50', invoice: { id: 80 } },
}
const moves: string[] = []
const button = (text: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes(text))!

beforeEach(async () => {
  moves.length = 0
  vi.mocked(open).mockImplementation(async (name, opening) => {
    moves.push(`open ${name} ${JSON.stringify(opening?.params)}`)
  })
  // Records the return only after a flush. A payment screen opened without waiting for the return
  // would thus come first in `moves` and fail the test.
  vi.mocked(returnTo).mockImplementation(async (name, opening) => {
    await flushPromises()
    moves.push(`to ${name} ${JSON.stringify(opening?.params)}`)
  })
  const sheet = mount(PaySheet, {
    props: { parcel, type: 'photos' },
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  await sheet.vm.show()
  await flushPromises()
})
enableAutoUnmount(afterEach)

const ways: Record<string, () => unknown> = {
  'the chevron': () => document.getElementById('closeServicePayModal')!.click(),
  'the back button': onBack,
  'paying later': () => {
    button('Pay Later').click()
    return press('ok')
  },
  // The bracket keeps this from matching "Pay Later".
  paying: () => button('Pay ( ').click(),
}
const toDetail = 'to parcels-detail {"id":12}'
const toPayment = 'open wallet-topup {"invoice_id":80}'

// From the screens that create or edit a parcel, leaving returns to its details, and paying opens
// the payment after that. On the details screen there is nothing to return to, so paying is the
// only move.
test.each([
  ['the chevron', 'create-parcel', [toDetail]],
  ['the back button', 'create-parcel', [toDetail]],
  ['paying later', 'edit-parcel', [toDetail]],
  ['paying', 'create-parcel', [toDetail, toPayment]],
  ['the chevron', 'parcels-detail', []],
  ['paying', 'parcels-detail', [toPayment]],
])('%s on the screen "%s" leads to %o', async (way, screen, expected) => {
  // Changes the mocked object that the sheet shares. It is set after the sheet was shown, so the
  // sheet has to read the screen's name on leaving.
  Object.assign(place, { name: screen })
  await ways[way]!()
  await vi.waitFor(() => expect(moves).toEqual(expected))
  await flushPromises()
  // An empty list of expected moves passes the wait at once, so the moves are compared again after
  // a flush to catch late ones.
  expect([moves, document.querySelector('.action-sheet.show')]).toEqual([expected, null])
})
