/*
 * Checks which fields the billing form shows, how the identity document reacts to the buyer's
 * kind, and how an address becomes form values. The helpers return partial forms, so a case
 * spreads them over `newProfile(null)`, where the later value wins.
 */
import { expect, test } from 'vitest'
import {
  asBuyerType,
  fromAddress,
  newProfile,
  shownFields,
  withIdType,
  type ProfileForm,
} from './billing-profile'

/**
 * Names come out in the order in which `shownFields` lists its keys, so the expected arrays depend
 * on that order.
 */
const seen = (fields: Partial<ProfileForm>) =>
  Object.entries(shownFields({ ...newProfile(null), ...fields })).flatMap(([name, isShown]) =>
    isShown ? [name] : [],
  )
const business = asBuyerType(newProfile(null), 'business')

test.each<[string, Partial<ProfileForm>, string[]]>([
  ['a person with a MyKad', {}, ['id_number', 'tin_number']],
  ['one with a passport', withIdType('passport'), ['id_number', 'provide_tin']],
  [
    'one with a passport and a tax number',
    { ...withIdType('passport'), provide_tin: true },
    ['id_number', 'provide_tin', 'tin_number'],
  ],
  ['a business', business, ['business_origin', 'id_number', 'tin_number', 'provide_sst']],
  [
    'one from abroad that pays the service tax',
    { ...business, business_origin: 'foreign', provide_sst: true },
    ['business_origin', 'provide_sst', 'sst_number'],
  ],
])('%s sees what applies', (_who, fields, names) => expect(seen(fields)).toEqual(names))

test('the document follows the kind of buyer, and stays when the same kind is tapped', () => {
  expect(business.id_type).toBe('brn')
  const passport = { ...newProfile(null), ...withIdType('passport') }
  // `provide_tin` was false for the passport and turns true again, while `id_type` stays because
  // an unchanged kind leaves that key out.
  expect({ ...passport, ...asBuyerType(passport, 'individual') }).toMatchObject({
    id_type: 'passport',
    provide_tin: true,
  })
})

// 6732345678 begins with both 67 and 673, and the longest code wins. 0123456700 matches none, so
// it stays whole beside the form's own 60.
test.each([
  ['+60123456700', '60', '123456700'],
  ['6591234567', '65', '91234567'],
  ['6732345678', '673', '2345678'],
  ['0123456700', '60', '0123456700'],
  [null, '60', ''],
])('an address’s phone %s is +%s and %s', (phone, phone_code, rest) => {
  const form = { ...newProfile(null), ...fromAddress({ phone }, ['60', '65', '67', '673']) }
  expect([form.phone_code, form.phone, form.province]).toEqual([phone_code, rest, ''])
})
