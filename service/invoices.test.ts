// @vitest-environment node
import { beforeAll, expect, test } from 'vitest'
import type { EInvoice } from '../src/records/einvoice'
import { call } from './call.testing'

let token: string
beforeAll(async () => {
  const login = { email: 'demo@lumora.example', password: 'lumora123' }
  token = (await call('POST', 'login?type=email', login)).body.data.token
})
const get = async (path: string) => (await call('GET', path, undefined, token)).body
const documents = async (query = 'limit=100&page=1'): Promise<EInvoice[]> =>
  (await get(`invoices?${query}`)).invoices

test('bills and e-invoices have numbers of their own', async () => {
  const all = await documents()
  const debt = all.find(({ pay_id }) => pay_id)!
  expect((await get(`invoices/${debt.pay_id}`)).invoice.invoiceable_id).toBe(debt.id)
  expect((await call('GET', `invoices/${debt.id}`, undefined, token)).status).toBe(404)
  expect(new Set(all.map(({ status }) => status)).size).toBe(8)
})

test('whatever is paid has a bill and an e-invoice', async () => {
  const { shipments } = await get('shipments?page=2&status=')
  const { id, invoice } = shipments.find((one: { paid_at?: string }) => (one.paid_at ?? '') > '2025-07-01')
  expect((await get(`invoices/${invoice.id}`)).shipment.id).toBe(id)
  const [document, ...others] = await documents(`limit=10&page=1&invoice=shipment&invoice_id=${id}`)
  expect([document!.invoiceable_id, others]).toEqual([id, []])
})
