/*
 * Runs the list of billing profiles through its dialogs, for an e-invoice, a shipment, the
 * member's default or no purpose at all. A press on a card raises a question, OK sends the
 * request, and a second OK on the success message renews the member and only then moves on.
 * Requests, navigation and the renewal are mocked, while the dialogs and the store are real, so
 * both are set back before each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { getMemberData } from '@/helpers/member'
import { goBack } from '@/navigation'
import type { BillingProfile } from '@/records/billing-profile'
import { store } from '@/store'
import BuyerSwipe from './BuyerSwipe.vue'
import type { BuyerPurpose } from './use-buyer-choice'

vi.mock('@/api/client', () => ({ $http: { post: vi.fn(), delete: vi.fn() } }))
vi.mock('@/navigation', () => ({ goBack: vi.fn(), router: { currentRoute: {} } }))
vi.mock('@/helpers/member', () => ({ getMemberData: vi.fn() }))

const buyers: BillingProfile[] = [
  { id: 7, name: 'Mei Ling' },
  { id: 8, name: 'Kenanga Living' },
]

beforeEach(() => {
  dialogBoxes.length = 0
  vi.clearAllMocks()
  vi.mocked($http.post).mockResolvedValue({})
  vi.mocked($http.delete).mockResolvedValue({})
  // The next step waits for a truthy result here; with a falsy one neither `goBack` nor the update
  // would follow.
  vi.mocked(getMemberData).mockResolvedValue(true)
  // Makes the first buyer the default, so the default case starts with that card framed.
  store.setMember({ einvoice_buyer_id: 7 })
})
const show = (purpose: BuyerPurpose) => mount(BuyerSwipe, { props: { buyers, ...purpose } })
type List = ReturnType<typeof show>
const cards = (list: List) => list.findAll('.buyer-card')
const framed = (list: List) => cards(list).map((card) => card.classes('is-current'))

/**
 * The route's `invoice_id` names the record in the message, while the URL is built from
 * `invoice.id`.
 */
const ofInvoice = { invoice_id: '870001', invoice: { id: 870_001, einvoice_buyer_id: 7 } }
test.each<[string, BuyerPurpose, string, string]>([
  ['an e-invoice', ofInvoice, 'invoices/870001/buyer', '#870001 was successfully updated.'],
  [
    'a shipment',
    { shipment_id: '7001', buyer_id: '7' },
    'shipments/7001/buyer',
    '#7001 was successfully updated.',
  ],
  [
    'the default',
    { type: 'default_billing' },
    'account/einvoice/default',
    'Billing Information was successfully updated.',
  ],
])('a profile is chosen for %s', async (_what, purpose, url, success) => {
  const list = show(purpose)
  // The shipment passes its buyer as the text '7' while the profile's id is the number 7; they are
  // compared as texts, so the card is framed all the same.
  expect(framed(list)).toEqual([true, false])
  await cards(list)[1]!.trigger('click')
  await press('ok')
  expect($http.post).toHaveBeenCalledWith(url, { buyer_id: 8 })
  expect(shownDialog()).toContain(success)
  // Closes the success message. Its action first reloads the member and then goes back, so each is
  // counted once.
  await press('ok')
  expect([vi.mocked(getMemberData).mock.calls.length, vi.mocked(goBack).mock.calls.length]).toEqual([1, 1])
})

test('the one that is chosen already is only taken back as the default', async () => {
  await cards(show(ofInvoice))[0]!.trigger('click')
  await cards(show({ shipment_id: 7001, buyer_id: 7 }))[0]!.trigger('click')
  // Without a purpose the profiles are only kept, so pressing a card asks nothing.
  await cards(show({}))[0]!.trigger('click')
  expect(shownDialog()).toBeUndefined()
  // For the default, the current card is not treated as taken; the question turns from setting it
  // to removing it.
  await cards(show({ type: 'default_billing' }))[0]!.trigger('click')
  expect(shownDialog()).toContain('Do you want to remove this billing information from default?')
})

// One failure without an HTTP answer and one with a reason from the server; both end in the same
// kind of dialog.
test.each([
  { status: 0, error: '' },
  { status: 400, error: '{"error":"cannot_edit_billing_information_less_2_month"}' },
])('a choice that fails says so, and the list stays: %o', async (failure) => {
  vi.mocked($http.post).mockRejectedValue(failure)
  await cards(show(ofInvoice))[1]!.trigger('click')
  await press('ok')
  expect(shownDialog()?.[0]).toBe('Oops...')
  // Closes the message of the failure, which carries no next step, so the user stays on the list.
  await press('ok')
  expect(goBack).not.toHaveBeenCalled()
})

test('profiles are deleted where none is chosen for a record, and the host asks anew', async () => {
  // While a profile is being chosen for an invoice the list offers no deleting; the default's list
  // does.
  expect(show(ofInvoice).find('.delete').exists()).toBe(false)
  const list = show({ type: 'default_billing', from: 'address' })
  await list.findAll('.delete')[1]!.trigger('click')
  expect(shownDialog()?.[1]).toContain('You are going to delete this Billing Information')
  await press('ok')
  expect($http.delete).toHaveBeenCalledWith('invoices/buyers/8')
  // The first OK confirmed the deletion, this one closes its success message.
  await press('ok')
  // The update waits for the member's renewal, so pending promises must settle before it is
  // emitted.
  await flushPromises()
  expect(list.emitted('update')).toEqual([[true]])
})
