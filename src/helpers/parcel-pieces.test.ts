/*
 * Checks the joined text of `piecesParts`: `stock_text` wins over `stock`, a repeated unit keeps
 * its own spelling, and a stock of 0 gives no text.
 */
import { expect, test } from 'vitest'
import type { Parcel } from '@/records/parcel'
import { piecesText } from './parcel-pieces'

test.each<[string, Partial<Parcel>]>([
  ['3 Pcs', { stock: 3 }],
  ['2 Carton 1 Pallet', { stock: 2, stock_unit: 'carton', stock_pallet: 1 }],
  ['1 Pallet', { stock_pallet: 1 }],
  ['2 Box 1 Pack', { stock_text: '2 box 1 pack', stock: 9 }],
  ['1 Box, 2 box <b>', { stock_text: '1 box, 2 box <b>' }],
  ['', { stock: 0 }],
])('"%s" for %o', (text, fields) => {
  expect(piecesText({ id: 1, track_no: '', ...fields })).toBe(text)
})
