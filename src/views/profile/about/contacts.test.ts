/*
 * Checks which contacts a country gets to see and which short link a WhatsApp number leads to.
 */
import { expect, test } from 'vitest'
import { contactsIn, whatsappLink, whatsappNumbers } from './contacts'

const shown = (country: string) => contactsIn(country).map(({ contacts }) => contacts.map(({ name }) => name))

test('members in China see what can be reached from there', () => {
  expect(shown('MY').map((names) => names.length)).toEqual([6, 2, 8])
  // The map section is missing altogether, since both its entries are left out in China.
  expect(shown('CN')).toEqual([
    ['weixin', 'xiaohongshu'],
    ['hotline', 'customer-service', 'finance', 'shipping', 'complaint'],
  ])
})

test('the main number has a short link of its own, however it is written', () => {
  expect(whatsappNumbers('+60 12, +60 13')).toEqual(['+60 12', '+60 13'])
  // The first two both come down to 60125550100; the third ends in 101.
  const links = ['+60 12 555 0100', '+6012-5550100', '+60 12 555 0101'].map(whatsappLink)
  expect(links.map((link) => link.split('/').at(-1))).toEqual(['whatsapp1', 'whatsapp1', 'whatsapp2'])
})
