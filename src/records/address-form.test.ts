/*
 * Checks how the phone's contacts, saved addresses and found countries become fields of the
 * address form. Contacts and countries yield only the fields to change, so undefined or an empty
 * object leaves the form as it is.
 */
import { expect, test } from 'vitest'
import type { Address } from './address'
import { contactFields, countryFields, newAddress, savedFields } from './address-form'

// Without a plus, 60 or 65 counts as a code only if at least seven digits follow: 6591234567 has
// eight and loses its 65, 6512 3456 has six and stays whole. 86 needs the plus.
test.each([
  ['012-345 6789', 60, '123456789'],
  ['05-123 4567', 60, '51234567'],
  ['+65 9123 4567', 65, '91234567'],
  ['6591234567', 65, '91234567'],
  ['60123456789', 60, '123456789'],
  ['6512 3456', undefined, '65123456'],
  ['+60 12', 60, '12'],
  ['+86 138 0013 8000', 86, '13800138000'],
  ['9123 4567', undefined, '91234567'],
])('a contact with the number %s', (number, phone_code, phone) => {
  const fields = contactFields({ name: 'Aisyah', phone: number })
  // Where no code is expected, spreading undefined adds no key.
  expect(fields).toEqual({ name: 'Aisyah', ...(phone_code && { phone_code }), phone })
})

test('a contact without a number changes nothing, one without a name keeps the name', () => {
  expect([contactFields({ name: 'Aisyah' }), contactFields({ name: 'Aisyah', phone: '-' })]).toEqual([
    undefined,
    undefined,
  ])
  expect(contactFields({ phone: '9123 4567' })).toEqual({ phone: '91234567' })
})

const saved: Address = {
  id: 5101,
  country: 'Malaysia',
  name: 'Mei',
  phone_code: '60',
  phone: '60123456700',
  address_1: '12',
  address_2: 'jalan kenanga',
  postal_code: '53100',
  city: 'kuala lumpur',
  province: 'Selangor',
  latitude: 3.2,
  longitude: 101.7,
  label: 'home',
  place_id: 'place-1',
  einvoice_buyer_id: 7,
}

test("a saved place's lines come back as house number and address; typed ones stay where they are", () => {
  // The place_id decides: with one, the first line is read as the house number, so 12 becomes
  // street_number and the second line moves up.
  expect(savedFields(saved, true)).toMatchObject({
    phone: '123456700',
    street_number: '12',
    address_1: 'jalan kenanga',
    address_2: null,
    gps: '3.2,101.7',
    default_billing: true,
    need_einvoice: true,
  })
  expect(savedFields({ ...saved, place_id: null, latitude: null, einvoice_buyer_id: null }, 0)).toMatchObject(
    {
      street_number: null,
      address_1: '12',
      address_2: 'jalan kenanga',
      gps: null,
      need_einvoice: false,
    },
  )
  // A number of Singapore that begins with another digit loses nothing.
  expect(savedFields({ ...saved, phone_code: '65', phone: '91254567' }, 0).phone).toBe('91254567')
})

// A new country brings its code only while no number is typed. Malaysia is what newAddress starts
// with, and isOnMap turns Thailand down.
test.each([
  ['Singapore', null, { country: 'Singapore', phone_code: 65 }],
  ['Singapore', '123456789', { country: 'Singapore' }],
  ['Malaysia', null, {}],
  ['Thailand', null, {}],
  [undefined, null, {}],
])('an address found in %s, with the number %s typed', (country, phone, fields) => {
  expect(countryFields({ ...newAddress(), phone }, country)).toEqual(fields)
})
