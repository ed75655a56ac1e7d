/*
 * Checks the helpers of the address book: the chips that filter it, its search, the marks of an
 * address, the signs of its labels and the text that labels can print. The cases pass plain
 * records and compare keys, names or text.
 */
import { expect, test } from 'vitest'
import { addressMarks, findAddresses, labelChips, labelSign, printable, type AddressItem } from './address'

const address = (fields: Partial<AddressItem>): AddressItem => ({ id: 1, name: '', address: '', ...fields })

// The columns are counts, chosen label, loaded addresses and expected chips. The shortcut for
// fewer than five needs "all" to be chosen, so "home" with one loaded still gets chips. "boat" is
// missing from the sum too: 2 + 1 + 2 is 5.
test.each([
  ['four addresses need no filter', { home: 4 }, 'all', 4, []],
  ['one label alone needs no "all"', { home: 7 }, 'all', 5, ['home 7']],
  [
    'the most used comes first, equals keep the order of the table; unknown ones are left out',
    { school: 2, home: 1, company: 2, boat: 9 },
    'all',
    5,
    ['all 5', 'company 2', 'school 2', 'home 1'],
  ],
  ['a chosen label keeps the way back', { home: 1, friend: 6 }, 'home', 1, ['all 7', 'friend 6', 'home 1']],
  ['no counts, no chips', {}, 'all', 20, []],
])('label chips: %s', (_case, counts, selected, loaded, chips) => {
  expect(labelChips(counts, selected, loaded).map(({ key, count }) => `${key} ${count}`)).toEqual(chips)
})

// Every word must stand in the same address, though in different fields: "60123" is in the number,
// "kenanga" in the line. Trailing spaces make empty words, which stand in every text.
test.each([
  ['', ['Mei', 'Ravi']],
  ['MEI jalan', ['Mei']],
  ['60123 kenanga', ['Mei']],
  ['kenanga ipoh', []],
  ['jalan  ', ['Mei', 'Ravi']],
])('the search "%s" finds %j', (search, names) => {
  const addresses = [
    address({ name: 'Mei', phone_no: '60123456700', address: '12, Jalan Kenanga 3, Kuala Lumpur' }),
    address({ name: 'Ravi', phone_no: null, address: '77, Jalan Sultan, Ipoh' }),
  ]
  expect(findAddresses(addresses, search).map(({ name }) => name)).toEqual(names)
})

test('an address tells what it is used for; an unknown label has a question mark', () => {
  const home = address({ id: 5, shipping_address: 1, subscribe_address: true })
  expect(addressMarks(home, { billing_address_id: 5, pickup_address_id: 5 })).toEqual([
    'billing',
    'shipping',
    'pickup',
    'subscribe',
  ])
  // Without a member, billing and pickup can't match; the address's own flags still count.
  expect(addressMarks(home, undefined)).toEqual(['shipping', 'subscribe'])
  expect([labelSign('friend').icon, labelSign('boat').icon]).toEqual([
    'fas fa-face-grin-wink',
    'fas fa-question',
  ])
})

test('a label prints letters, digits and some signs', () => {
  // The spaces on both sides of the dropped character stay, hence two in a row.
  expect(printable("Siew-Ling O'Brien 王 (A/B), #3!")).toBe('SiewLing OBrien  (A/B), #3!')
})
