/*
 * Checks what is shown for an electronic invoice: the action offered, the name and the screen of
 * what was billed, the currency, and the mark of its submission. Most cases spread a few fields
 * over one issued invoice, so a row names just what differs from it.
 */
import { describe, expect, test } from 'vitest'
import {
  billedReference,
  billedScreen,
  documentAction,
  documentCurrency,
  submissionMark,
  type EInvoice,
} from './einvoice'

/**
 * It has a number but no invoiceable_id, so by itself it offers a download and its amounts are in
 * ringgit.
 */
const submitted: EInvoice = {
  id: 870_001,
  invoice_no: 'LMR-1',
  status: 'submitted',
  type: 'invoice',
  record_type: 'shipment',
}

// The missing number is looked at before the status: an unpaid invoice without one gives
// "changeBuyer", not "pay". A debit note isn't among the types that may change the buyer, so its
// status decides.
test.each<[string, Partial<EInvoice>, string | undefined]>([
  ['an issued one can be had', {}, 'download'],
  ['one on its way too, later', { status: 'pending' }, 'download'],
  ['a debt is paid', { status: 'unpaid' }, 'pay'],
  ['a cancelled one is over', { status: 'cancelled' }, undefined],
  ['without a number it can name somebody else', { invoice_no: null, status: 'unpaid' }, 'changeBuyer'],
  ['so can a receipt', { invoice_no: null, status: 'cancelled', type: 'order_receipt' }, 'changeBuyer'],
  ['a note without a number can’t', { invoice_no: null, status: 'unpaid', type: 'debit_note' }, 'pay'],
])('%s', (_case, fields, action) => expect(documentAction({ ...submitted, ...fields })).toBe(action))

describe('what was billed', () => {
  // The screen is opened with the parcel's id, 1001, and not with the invoiceable_id, 7, which
  // belongs to the billed record.
  const parcel = { parcel_id: 1001, parcel: { track_no: 'SF1' } }
  const toParcel = { name: 'parcels-detail', params: { id: 1001 } }
  // A shipment is opened by its invoiceable_id, a shop order by its order_no. A kind that isn't
  // known has an empty reference and no screen.
  test.each<[string, EInvoice['invoiceable'], object, object | undefined]>([
    ['Shipment', { order_no: 'LS7' }, { text: 'LS7' }, { name: 'shipments-detail', params: { id: 7 } }],
    [
      'Shipment',
      { order_no: 'LS7', warehouse_id: 5 },
      { text: 'LS7' },
      { name: 'local-shipment-detail', params: { id: 7 } },
    ],
    [
      'ShopOrder',
      { order_no: 'LM7' },
      { text: 'LM7' },
      { name: 'order-detail', params: { order_no: 'LM7' } },
    ],
    ['ParcelPhoto', parcel, { text: 'SF1' }, toParcel],
    ['MemberExpiredParcel', parcel, { text: 'SF1' }, toParcel],
    ['MemberSubscription', { subscription: { name: 'Saver' } }, { text: 'Saver' }, undefined],
    [
      'MemberProSubscription',
      { pro_subscription: { type: 'half_yearly' } },
      { key: 'profile.lumora_pro.half_yearly_plan' },
      undefined,
    ],
    ['Payment', {}, {}, undefined],
  ])('%s %o', (kind, invoiceable, reference, screen) => {
    // The type carries a namespace, which has to be stripped before the kinds are compared.
    const document = {
      ...submitted,
      invoiceable_type: `App\\Models\\${kind}`,
      invoiceable_id: 7,
      invoiceable,
    }
    expect(billedReference(document)).toEqual(reference)
    expect(billedScreen(document)).toEqual(screen)
  })
})

// The invoiceable_id decides: with one, the record's own currency counts.
test('amounts are in the record’s currency, or in ringgit', () => {
  expect(documentCurrency({ ...submitted, invoiceable_id: 7, invoiceable: { currency_code: 'SGD' } })).toBe(
    'SGD',
  )
  expect(documentCurrency(submitted)).toBe('MYR')
})

// A submission date outweighs the status, so even an "error" is green with one. Without a date,
// "expired" is in neither list and gets no mark.
test.each<[EInvoice['status'], string | null, string | undefined]>([
  ['error', '2026-01-05', 'color-green'],
  ['error', null, 'color-red'],
  ['ready', null, 'color-orange'],
  ['expired', null, undefined],
])('%s, submitted %s, is marked %s', (status, submitted_at, colour) => {
  expect(submissionMark({ status, submitted_at })?.colour).toBe(colour)
})
