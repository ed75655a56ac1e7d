/*
 * Checks whose name and address an invoice carries and when a set of shipments counts as paid. The
 * cases spread two small base records into fresh objects, so no case can alter what another one
 * starts from.
 */
import { expect, test } from 'vitest'
import { addressee, isAnyPaid, type InvoiceDetail } from './invoice'
import type { Shipment } from './shipment'

const invoice = { id: 1 }
const home = { name: 'Mei', address_1: '12, Jalan Kenanga', postal_code: '53100', city: 'Kuala Lumpur' }

// A local number gets only what it lacks: "0123456700" takes a "6", "123456700" takes "60".
// "6123456" takes "60" too, since its leading 6 isn't followed by a 0. Under another country's
// code the number is dropped and the name stands alone.
test.each([
  ['60', '60123456700', 'Mei 60123456700'],
  ['60', '0123456700', 'Mei 60123456700'],
  ['60', '123456700', 'Mei 60123456700'],
  ['60', '6123456', 'Mei 606123456'],
  ['60', '', 'Mei'],
  ['60', null, 'Mei'],
  ['65', '6591234567', 'Mei'],
])('with the code %s and the phone %s the invoice is made out to "%s"', (phone_code, phone, name) => {
  const billing_address = { ...home, phone_code, phone: phone! }
  expect(addressee({ invoice, billing_address })?.name).toBe(name)
})

test('an address tells each of its parts once', () => {
  const lines = (more: InvoiceDetail['billing_address']) =>
    addressee({ invoice, billing_address: { ...home, country: 'Malaysia', ...more } })?.lines
  // A province equal to the city is left out, and the comma before the country goes with it.
  expect(lines({ province: 'Kuala Lumpur' })).toBe('12, Jalan Kenanga 53100 Kuala Lumpur Malaysia')
  expect(lines({ city: 'Ipoh', province: 'Perak', company: 'Kenanga', address_2: 'Taman Melati' })).toBe(
    'Kenanga 12, Jalan Kenanga Taman Melati 53100 Ipoh Perak, Malaysia',
  )
})

test('without an address the member is named, or nobody', () => {
  expect(addressee({ invoice, member: { full_name: 'Tan Mei Ling' } })).toEqual({
    name: 'Tan Mei Ling',
    lines: '',
  })
  expect(addressee({ invoice })).toBeUndefined()
})

test('a shipment counts as paid once it is invoiced, settled and not cancelled', () => {
  const paid: Shipment = { id: 1, is_invoiced: 1, total_price: '10.00', total_pay: '10', status: 'delivered' }
  const unpaid = { ...paid, total_pay: '9.00' }
  expect(isAnyPaid([unpaid, paid])).toBe(true)
  // Each of these shipments misses just one of the conditions, so dropping any single check turns
  // this result true.
  const others = [unpaid, { ...paid, is_invoiced: 0 as const }, { ...paid, status: 'cancelled' as const }]
  expect(isAnyPaid(others)).toBe(false)
  expect(isAnyPaid([])).toBe(false)
})
