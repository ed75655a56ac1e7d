// @vitest-environment node
import { beforeAll, expect, test } from 'vitest'
import type { EInvoice } from '../src/records/einvoice'
import { call } from './call.testing'

/**
 * Set once before the tests; every request below is made as the demo member.
 */
let token: string
beforeAll(async () => {
  const login = { email: 'demo@lumora.example', password: 'lumora123' }
  token = (await call('POST', 'login?type=email', login)).body.data.token
})
const get = async (path: string) => (await call('GET', path, undefined, token)).body
/**
 * The default limit is high enough to bring the demo member's documents in one page, so the tests
 * can search all of them.
 */
const documents = async (query = 'limit=100&page=1'): Promise<EInvoice[]> =>
  (await get(`invoices?${query}`)).invoices

test('bills and e-invoices have numbers of their own', async () => {
  const all = await documents()
  // A document with a pay_id can be paid like a bill: pay_id is the bill's number, id the
  // document's.
  const debt = all.find(({ pay_id }) => pay_id)!
  expect((await get(`invoices/${debt.pay_id}`)).invoice.invoiceable_id).toBe(debt.id)
  // The document's own number must not be found among the bills.
  expect((await call('GET', `invoices/${debt.id}`, undefined, token)).status).toBe(404)
  // Eight different states have to occur, so that the app can show each of them.
  expect(new Set(all.map(({ status }) => status)).size).toBe(8)
})

test('whatever is paid has a bill and an e-invoice', async () => {
  const { shipments } = await get('shipments?page=2&status=')
  // Dates are compared as text, which works because the year comes first. An unpaid shipment
  // counts as an empty string and is never later.
  const { id, invoice } = shipments.find((one: { paid_at?: string }) => (one.paid_at ?? '') > '2025-07-01')
  expect((await get(`invoices/${invoice.id}`)).shipment.id).toBe(id)
  const [document, ...others] = await documents(`limit=10&page=1&invoice=shipment&invoice_id=${id}`)
  // Exactly one document may exist for the shipment, even though the list has been read before.
  expect([document!.invoiceable_id, others]).toEqual([id, []])
})

test('a debt is paid on the pay page, and its e-invoice is then on its way', async () => {
  // Needs a debt that is still open, as the payment below changes its state for good.
  const debt = (await documents()).find(({ status, pay_id }) => status === 'unpaid' && pay_id)!
  expect(await get(`invoices/${debt.pay_id}/payment`)).toMatchObject({
    amount: Number(debt.total_price),
    invoice: { invoiceable_type: 'App\\Models\\EInvoice', invoiceable: { id: debt.id } },
  })
  await call('POST', `invoices/${debt.pay_id}/payment`, {}, token)
  // The documents are read anew, because the earlier list is a copy from before the payment.
  expect((await documents()).find(({ id }) => id === debt.id)!.status).toBe('pending')
})

test('a default profile that is named again is the default no more', async () => {
  const [{ id: buyer_id }] = (await get('invoices/buyers')).einvoice_buyers
  const defaults = []
  // The turns must follow one another: the first request sets the default, and the same request
  // again clears it.
  for (let turn = 0; turn < 2; turn++) {
    await call('POST', 'account/einvoice/default', { buyer_id }, token)
    defaults.push((await get('member')).member.einvoice_buyer_id)
  }
  expect(defaults).toEqual([buyer_id, null])
})
