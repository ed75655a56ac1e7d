/*
 * Covers the sums and the first state of the form for collecting a parcel: the rate worked back
 * from a quote, the fees on top of it, the preselected point and the address in one line. The
 * helper quote gives a complete quote, so that a case names just the fields it is about.
 */
import { expect, test } from 'vitest'
import {
  directPayment,
  newDirectDelivery,
  pointAddress,
  reckoning,
  type DirectDelivery,
  type DirectQuote,
} from './direct-delivery'

const quote = (fields: Partial<DirectQuote>): DirectQuote => ({
  weight: 2.5,
  price: 30,
  currency: 'MYR',
  ...fields,
})

// The price is for one step of per_kg: by air 0.1 * 30 / 2.5 = 1.20, by sea 1 * 10 / 0.7 = 14.29.
// A weight of 0 gives nothing, as it would be the divisor.
test.each([
  ['air', quote({}), { weight: '2.50', per_kg: 0.1, price: '1.20', total: '30.00' }],
  ['sea', quote({ weight: 0.7, price: '10' }), { weight: '0.70', per_kg: 1, price: '14.29', total: '10.00' }],
  ['air', quote({ weight: 0 }), undefined],
  ['air', undefined, undefined],
])('by %s, %o is reckoned as %o', (freight, one, told) => {
  const result = reckoning(one, freight)
  if (told) expect(result).toMatchObject(told)
  else expect(result).toBeUndefined()
})

test('fees are added and told in their order, those of nothing are left out', () => {
  const services = [
    { id: 1, name: '', price: '3.00' },
    { id: 2, name: '', price: '9.00' },
  ]
  // Only service 1 is chosen, so 30 + 3 + 5 = 38.
  const told = directPayment(quote({ collection_fee: 5 }), { services, warehousing_cost: 0 }, [1])
  expect(told).toEqual({
    total: '38.00',
    extras: [
      { name: 'addon_price', amount: '3.00' },
      { name: 'collection_fee', amount: '5.00' },
    ],
  })
  // The extras follow the order of the keys in directPayment's fees, not the amounts.
  const { extras } = directPayment(quote({ collection_fee: 5 }), { warehousing_cost: '2' }, [])
  expect(extras.map(({ name }) => name)).toEqual(['collection_fee', 'warehousing_cost'])
})

// Point 9 isn't offered, so the first one, 41, takes its place; with neither points nor a usual
// one the field starts as an empty text.
test.each([
  ['the usual point', [41, 42], 42, 42],
  ['the first one, where the usual one is gone', [41, 42], 9, 41],
  ['the first one', [41], undefined, 41],
  ['none', [], undefined, ''],
])('the form begins with %s', (_, ids, usual, pickup_id) => {
  const answer = {
    parcel: { id: 1, track_no: 'A1', is_sensitive: 1 },
    pickup_locations: ids.map((id) => ({ id, name: '' })),
    member: { direct_delivery: usual ? { pickup_id: usual } : null },
  } satisfies DirectDelivery
  expect(newDirectDelivery(answer, 'air', true)).toMatchObject({
    pickup_id,
    is_sensitive: 1,
    is_autotrack: 1,
  })
})

// The empty address_2 is filtered out before the pieces are joined, so no stray comma is left.
test('an address has no empty piece', () => {
  const point = { id: 1, name: '', address_1: '12, Jalan SS 15/4', address_2: '', postcode: '47500' }
  expect(pointAddress({ ...point, city: 'Subang Jaya', province: 'Selangor', country: 'Malaysia' })).toBe(
    '12, Jalan SS 15/4, 47500 Subang Jaya, Selangor Malaysia',
  )
})
