// @vitest-environment node
import { beforeAll, expect, test } from 'vitest'
import type { LocalShipment } from '../src/records/local-shipment'
import { call } from './call.testing'
import { demoEmail, firstPassword } from './demo'

/**
 * Filled in by beforeAll and sent with each call through ask, so all the tests act as the same
 * demo member and see each other's bookings.
 */
let token: string
const ask = async (method: string, path: string, body?: object) =>
  (await call(method, path, body, token)).body

beforeAll(async () => {
  const { body } = await call('POST', 'login?type=email', { email: demoEmail, password: firstPassword })
  token = body.data.token
})

/**
 * Asks for the price first, since a booking with another price is refused. The given fields are
 * spread last, so a test can spoil a single one; the price still belongs to courier 33 and weight
 * 2.
 */
const book = async (fields: object = {}) => {
  const { addresses } = await ask('GET', 'addresses?page=1')
  // Uses the first and third addresses, so the first page must hold at least three.
  const [from, , to] = addresses
  const ends = `pickup_address_id=${from.id}&dropoff_address_id=${to.id}`
  const { price } = await ask('GET', `local-shipments/get-shipment-price.json?${ends}&courier_id=33&weight=2`)
  return ask('POST', 'local-shipments', {
    ...{ pickup_address_id: from.id, dropoff_address_id: to.id, courier_id: 33, weight: '2', price },
    ...{ servicetype: 'pickup', pickup_time: '2030-01-02', is_agree: true },
    ...fields,
  })
}

test('a booking is invoiced at once, and paid with the way to the sender, which costs once a day', async () => {
  const { id } = await book()
  const first = await ask('GET', `local-shipments/${id}/invoice/payment`)
  expect(first.need_charge).toBe(true)
  const { amount } = await ask('GET', `invoices/${first.invoice_id}/payment`)
  // Read before paying, so the difference covers the invoice and the extra 5 for the way to the
  // sender. The comparison is a close one because these are floating-point sums.
  const before = (await ask('GET', 'member')).member.credit
  expect(await ask('POST', `invoices/${first.invoice_id}/payment`, {})).toEqual({ success: true })
  expect((await ask('GET', 'member')).member.credit).toBeCloseTo(before - amount - 5)
  const { local_shipment } = await ask('GET', `local-shipments/${id}`)
  expect(local_shipment).toMatchObject({ status: 'generating', balance: 0, is_paid: 1 })

  // Relies on the payment just made: the way to the sender is already paid for today, so a second
  // booking does not need the charge.
  const second = await book()
  expect(await ask('GET', `local-shipments/${second.id}/invoice/payment`)).toMatchObject({
    need_charge: false,
  })
  expect(await ask('POST', `local-shipments/${id}/cancel`, { id })).toMatchObject({
    message: 'cannot_cancel',
  })
})

// Each case spoils one field of a good booking. The first sends a weight of 60 with the price for
// 2, and still expects 'overweight' rather than 'price_different'.
test.each([
  [{ weight: '60' }, { error: 'overweight' }],
  [{ price: '0.10' }, { error: 'price_different' }],
  [{ courier_id: 52 }, { error: 'courier_not_found' }],
  [{ weight: null }, { errors: { weight: ['Please fill this in.'] } }],
])('refused: %o', async (fields, refusal) => expect(await book(fields)).toMatchObject(refusal))

test('the list holds every status, a part paid and too much paid', async () => {
  const pages = await Promise.all([1, 2, 3].map((page) => ask('GET', `local-shipments?page=${page}`)))
  const all: LocalShipment[] = pages.flatMap(({ local_shipments }) => local_shipments)
  expect(new Set(all.map(({ status }) => status)).size).toBe(9)
  // Shipments without a total are left out before balances are compared. Only the sign counts, so
  // the set must hold a balance below zero, one at zero and one above.
  const balances = all.filter(({ total_pay }) => total_pay).map(({ balance }) => Math.sign(balance!))
  expect(new Set(balances)).toEqual(new Set([-1, 0, 1]))
})
