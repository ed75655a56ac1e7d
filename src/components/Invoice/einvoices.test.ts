/*
 * Checks which requests the list of e-invoices sends as its record changes, and how a card leads
 * an unpaid one to payment. The HTTP client and navigation are mocked, so the tests judge by the
 * URLs asked for and the page opened. Requests are reset before each test, because `asked` reads
 * the whole call history.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { open } from '@/navigation'
import type { EInvoice } from '@/records/einvoice'
import EInvoiceCard from './EInvoiceCard.vue'
import EInvoiceList from './EInvoiceList.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn() }))

const paid = (id: number): EInvoice => ({ id, status: 'pending', type: 'invoice', record_type: 'shipment' })

beforeEach(() => {
  // The stub never calls back, so nothing that waits for an element to come into sight runs, and
  // the URLs below stem from mounting and changed props.
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      disconnect() {}
    },
  )
  vi.mocked($http.get)
    .mockReset()
    .mockResolvedValue({ invoices: [paid(1)] })
})
const asked = () => vi.mocked($http.get).mock.calls.map(([url]) => url)

test('a list asks for the documents of its record, and anew for another one', async () => {
  const list = mount(EInvoiceList, { props: { invoice_type: 'parcelPhoto', invoice_id: 7 } })
  await flushPromises()
  await list.setProps({ invoice_id: 8 })
  await flushPromises()
  await list.setProps({ invoice_type: '', invoice_id: 0 })
  // Three sets of props but two requests: the emptied record asks for nothing.
  expect(asked()).toEqual([
    'invoices?limit=10&page=1&invoice=parcelPhoto&invoice_id=7',
    'invoices?limit=10&page=1&invoice=parcelPhoto&invoice_id=8',
  ])
  // Leaving the props out differs from emptying them: the list then asks for the documents without
  // a record filter.
  mount(EInvoiceList)
  expect(asked().at(-1)).toBe('invoices?limit=10&page=1')
})

test('a debt leads to the pay page, if it can be paid', async () => {
  const debt: EInvoice = { ...paid(1), invoice_no: 'N1', status: 'unpaid' }
  const card = mount(EInvoiceCard, { props: { invoice: debt } })
  // The attribute exists only on a disabled button; this debt has no `pay_id` yet.
  expect(card.get('footer button').attributes('disabled')).toBeDefined()
  await card.setProps({ invoice: { ...debt, pay_id: 860_001 } })
  await card.get('footer button').trigger('click')
  // The pay page gets the `pay_id` under the name `invoice_id`, not the document's own id, which
  // is 1 here.
  expect(open).toHaveBeenCalledWith('wallet-topup', { params: { invoice_id: 860_001 } })
})
