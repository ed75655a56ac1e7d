/*
 * Runs serviceCards on four made-up services plus the two fixed ones and compares the ids it
 * returns, once with nothing ticked and once with a mix.
 */
import { expect, test } from 'vitest'
import { serviceCards, vacuumPacking, woodenFrame } from './services'

test('chosen services come first, in the order of the offer', () => {
  const services = [1, 2, 3, 4].map((id) => ({ id, name: `Service ${id}`, price: '2.00' }))
  const order = (form: Parameters<typeof serviceCards>[0]) =>
    serviceCards(form, services, [woodenFrame(), vacuumPacking()]).map(({ id }) => id)

  const nothing = { services: [], parcel_wood: '', parcel_vacuum_service: '' } as const
  expect(order({ ...nothing, services: [] })).toEqual(['parcel_wood', 'parcel_vacuum_service', 1, 2, 3, 4])
  // Ticked as [4, 2], the services still come as 2, 4, since the order in the form isn't used.
  expect(order({ parcel_wood: false, parcel_vacuum_service: true, services: [4, 2] })).toEqual([
    'parcel_vacuum_service',
    2,
    4,
    'parcel_wood',
    1,
    3,
  ])
})
