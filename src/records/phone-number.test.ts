/*
 * Checks how typed phone numbers are split into country code and number, and how one field tells
 * them from e-mail addresses.
 */
import { expect, test } from 'vitest'
import { isEmailAddress, readPhone, withoutCountryCode } from './phone-number'

test.each([
  ['+60 12-345 6789', '60', '123456789'],
  ['0123456789', '60', '123456789'],
  ['65 9123 4567', '65', '91234567'],
  ['+86 138 0013 8000', '86', '13800138000'],
  // Left to the service to judge.
  ['91234567', '91', '91234567'],
  ['6', '6', '6'],
  ['', null, null],
  [null, null, null],
])('the number typed as %o', (typed, phone_code, phone) =>
  expect(readPhone(typed)).toEqual({ phone_code, phone }),
)

test('a letter makes an e-mail address, a sign does not', () => {
  // `_` and `^` lie between `Z` and `a` in ASCII, so a careless range `A-z` would let them in.
  expect(['0a', 'Z', '012-345', '_', '^', '@'].filter(isEmailAddress)).toEqual(['0a', 'Z'])
})

// A known code is dropped even if it isn't the chosen one. Eight digits from 86 stay whole only
// beside +65, and the leading 0 is kept here, unlike in `readPhone`.
test.each([
  ['60123456789', '60', '123456789'],
  ['+60 12-345 6789', '65', '123456789'],
  ['0123456789', '60', '0123456789'],
  ['65123456', '65', '123456'],
  ['86123456', '65', '86123456'],
  ['8613800138000', '65', '13800138000'],
  ['86123456', '60', '123456'],
  ['', '60', null],
  [null, '60', null],
])('the number typed as %o beside +%s', (typed, chosen, phone) =>
  expect(withoutCountryCode(typed, chosen)).toBe(phone),
)
