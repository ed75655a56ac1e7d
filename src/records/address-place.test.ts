/*
 * Checks how answers of a map become address fields, for places found by name, for pins and for
 * pins that were moved, and how far apart two positions are. One complete place is the base of the
 * place cases. A case swaps its components but keeps the formatted address unless it names
 * another, so "146" can stay in the expected line although no component gives a house number.
 */
import { expect, test } from 'vitest'
import { newAddress } from './address-form'
import { distance, movedFields, pinFields, placeFields, type Place } from './address-place'

/**
 * The key goes first because only the first type of a component is read; the second one must have
 * no effect.
 */
const parts = (components: Record<string, string>) =>
  Object.entries(components).map(([type, long_name]) => ({ long_name, types: [type, 'political'] }))

const tower: Place = {
  name: 'Menara Seri',
  formatted_address: '146, Jalan Ampang, 50450 Kuala Lumpur, Malaysia',
  address_components: parts({
    street_number: '146',
    route: 'Jalan Ampang',
    locality: 'Kuala Lumpur',
    administrative_area_level_1: 'Selangor',
    country: 'Malaysia',
    postal_code: '50450',
  }),
  place_id: 'place-1',
  latitude: 3.1592,
  longitude: 101.7135,
}
/**
 * The postcode is preset because a place without one gives no fields at all. Later spreads win, so
 * a case can replace it or a field of the place.
 */
const withParts = (components: Record<string, string>, fields: Partial<Place> = {}): Place => ({
  ...tower,
  address_components: parts({ postal_code: '50450', ...components }),
  ...fields,
})

test('a place fills in all of its address, the house number by itself', () => {
  // The line is what precedes "50450", "146, Jalan Ampang,", with the name put in front; then
  // "146," and the last comma are taken out.
  expect(placeFields(tower)).toEqual({
    street_number: '146',
    address_1: 'menara seri, jalan ampang',
    address_2: null,
    postal_code: '50450',
    city: 'kuala lumpur',
    province: 'Selangor',
    country: 'Malaysia',
    gps: '3.1592,101.7135',
    place_id: 'place-1',
  })
})

// Each row holds the title, the place, the expected house number and the expected line. In the
// first row "146" stays in the line because the number sought there is "b-3, 146", which it
// doesn't contain.
test.each<[string, Place, string, string]>([
  [
    'a unit stands before the house number',
    withParts({ subpremise: 'B-3', street_number: '146' }),
    'b-3, 146',
    'menara seri, 146, jalan ampang',
  ],
  [
    'without a house number every comma but the last stays',
    withParts({}),
    '',
    'menara seri, 146, jalan ampang',
  ],
  [
    'a name that stands in the line is not repeated',
    withParts({}, { name: 'Jalan Ampang' }),
    '',
    '146, jalan ampang',
  ],
  [
    'what stands in brackets is left out, and signs that no label prints',
    withParts({}, { name: "Seri's Tower (North)" }),
    '',
    'seris tower, 146, jalan ampang',
  ],
  [
    'a very long name takes the place of the line',
    withParts({}, { name: `${'Seri '.repeat(17)}50450 Kuala Lumpur` }),
    '',
    'seri '.repeat(17).trim(),
  ],
])('%s', (_case, place, street_number, address_1) => {
  expect(placeFields(place)).toMatchObject({ street_number, address_1 })
})

test('a place without a postcode, without an id or in a third country is no address', () => {
  // Built without the helper, which would put the postcode back.
  expect(placeFields({ ...tower, address_components: parts({ locality: 'Ipoh' }) })).toBeUndefined()
  expect(placeFields({ ...tower, place_id: undefined })).toBeUndefined()
  expect(placeFields(withParts({ country: 'Thailand' }))).toBeUndefined()
})

test('a pin fills in what the map knows of its spot', () => {
  const position = { lat: 3.1, lng: 101.7 }
  const address = { houseNumber: '12', street: 'Jalan Ampang', postalCode: '50450', county: 'KL' }
  expect(pinFields({ position, address })).toMatchObject({
    street_number: null,
    address_1: '12, Jalan Ampang',
    address_2: null,
    postal_code: '50450',
    city: 'KL',
    province: null,
  })
  // A house number without a street makes no line.
  expect(pinFields({ position, address: { houseNumber: '12' } }).address_1).toBeNull()
})

test("a place whose pin was moved keeps its house number in the address's line", () => {
  const form = { ...newAddress(), address_1: 'jalan ampang' }
  expect(movedFields({ ...form, street_number: '12' })).toEqual({
    street_number: null,
    address_1: '12, jalan ampang',
  })
  expect(movedFields(form)).toEqual({})
})

test('distances are told in metres', () => {
  expect(distance([3.1579, 101.7116], [3.1579, 101.7116])).toBe(0)
  // 0.0018 degrees of latitude are about 200.15 metres; with 0 digits the result may differ by
  // less than half a metre.
  expect(distance([3.1579, 101.7116], [3.1597, 101.7116])).toBeCloseTo(200, 0)
  // In kilometres, where -1 digits allow a difference of less than 5.
  expect(distance([3.1579, 101.7116], [1.3038, 103.8358]) / 1000).toBeCloseTo(313, -1)
})
