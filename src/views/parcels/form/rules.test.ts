/*
 * Pins down the form's pure rules with tables of inputs and expected results. No component or
 * request is involved: a case calls one rule and compares what it returns. Where conditions
 * compete, such as two matching words or two unpaid services, the cases fix which one wins.
 */
import { expect, test } from 'vitest'
import type { Parcel } from '@/records/parcel'
import type { Item } from '@/records/parcel-catalogue'
import { emptyFields } from '@/records/parcel-fields'
import {
  insuranceAfterChange,
  itemByName,
  nextStep,
  pastedTrackNo,
  suggestedType,
  type FormMode,
} from './rules'

// Hyphens may stand in a number but are no word characters, so a match can't end on one:
// "JD0012345678-1-1-" loses its last hyphen. An underscore is a word character, so
// "SF_1234567890123" has no boundary after it and comes back whole.
test.each([
  ['您的包裹：YT8812345678901，请查收', 'YT8812345678901'],
  ['SF1234567890 or ZTO-9876543210', 'SF1234567890'],
  ['no 1234567890, but 12345678901', '12345678901'],
  ['JD0012345678-1-1-', 'JD0012345678-1-1'],
  // Neither a longer run nor a part of it is a number.
  ['A123456789B123456789C1234', 'A123456789B123456789C1234'],
  ['SF_1234567890123', 'SF_1234567890123'],
  ['', ''],
])('from the pasted "%s" the number is "%s"', (text, trackNo) => expect(pastedTrackNo(text)).toBe(trackNo))

test('the first category word in an article’s name tells its category', () => {
  const item = (id: number, keyword?: string[]): Item => ({ id, name: '', name_en: '', keyword })
  // Item 2 has an empty entry and one with a comma in it, so its words are "鞋", "靴" and "shoe".
  // "靴" is found through item 2 but leads to item 3, the first with exactly that entry.
  const items = [item(1), item(2, ['', '鞋,靴', 'shoe']), item(3, ['靴', 'shirt']), item(4, ['shirt'])]
  expect(itemByName(items, '冬季雪地靴 shirt')?.id).toBe(3)
  expect(itemByName(items, 'T-shirt with a shoe')?.id).toBe(2)
  expect(itemByName(items, 'Shirt')).toBeUndefined()
  // A word that is only a part of a category's own words stands for none.
  expect(itemByName(items, '鞋 shirt')).toBeUndefined()
})

test.each<[string | null, 0 | 1 | undefined, boolean]>([
  ['force_recommend_normal', 0, true],
  ['force_recommend_sensitive', 1, true],
  ['recommend_normal', 0, false],
  ['normal_or_sensitive', 1, false],
  ['unknown', undefined, false],
  [null, undefined, false],
])('a category of the type %o suggests %o, by force: %o', (type, suggested, isForced) =>
  expect(suggestedType(type)).toEqual({ suggested, isForced }),
)

// Categories 1 and 2 can be insured here, 4 can't. A price of 300 gives "30.00", and 9.5 gives the
// minimum of "10.00".
test.each<[string, string | null, string | number, number, boolean, string | null]>([
  ['follows the price', '25.00', 300, 1, false, '30.00'],
  ['is at least 10', '25.00', '9.5', 1, false, '10.00'],
  ['of an insured parcel follows the price too', '25.00', '300', 1, true, '30.00'],
  ['stays unticked', null, '300', 1, true, null],
  ['ends with a category that has none', '25.00', '300', 4, false, null],
  ['is taken off an insured parcel', '25.00', '300', 4, true, '0.00'],
  ['comes back to an insured parcel', '0.00', '300', 2, true, '30.00'],
  ['waits for a price that is being typed', '25.00', '', 1, false, '25.00'],
])('the insurance %s', (_, return_shipping_insurance, price, item_id, wasInsured, expected) => {
  const form = { ...emptyFields(), return_shipping_insurance, price, item_id }
  expect(insuranceAfterChange(form, wasInsured)).toBe(expected)
})

// The photos are looked at before the frame. "paid" and "processing" ask for no payment, so there
// the mode decides.
test.each<[FormMode, Partial<Parcel>, string]>([
  ['new', {}, 'list'],
  ['edit', {}, 'detail'],
  [
    'edit',
    { parcel_photo: { id: 1, status: 'paid' }, parcel_wood: { id: 1, status: 'processing' } },
    'detail',
  ],
  [
    'claim',
    { parcel_photo: { id: 1, status: 'pending' }, parcel_wood: { id: 1, status: 'unpaid' } },
    'photos',
  ],
  ['claim', { parcel_wood: { id: 1, status: 'unpaid' } }, 'woods'],
])('in the mode "%s" a saved parcel with %o leads to: %s', (mode, fields, step) =>
  expect(nextStep(mode, { id: 1, track_no: 'SF1', ...fields })).toBe(step),
)
