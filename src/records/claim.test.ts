/*
 * Checks what a claim shows in three places: the chip in a list, the banner above its agreement,
 * and the rows of the printed agreement. The cases set only the fields that matter on a bare
 * claim, so whatever they leave out also tests how missing data is handled.
 */
import { expect, test } from 'vitest'
import { clientRows, compensationOf, partyName } from './agreement'
import { claimBanner, claimChip, type Claim } from './claim'

const claim = (fields: Partial<Claim>): Claim => ({ id: 1, ...fields })

// Proof of a payout turns only a closed claim that wasn't cancelled into `compensated`; a signed
// one keeps its own text. `cancelled` has no chip, so its expected text is undefined and must not
// be put into a key.
test.each<[Partial<Claim>, string | undefined]>([
  [{ status: 'opened' }, 'waiting_reply'],
  [{ status: 'customer_replied' }, 'waiting_reply'],
  [{ status: 'answered' }, 'replied'],
  [{ status: 'on_hold' }, 'on_hold'],
  [{ status: 'signed', agreement: { compensation_evidence: 1 } }, 'signed'],
  [{ status: 'closed', agreement: { compensation_evidence: 1 } }, 'compensated'],
  [{ status: 'closed', agreement: { compensation_evidence: 1 }, cancelled_at: '2026-01-01' }, 'closed'],
  [{ status: 'closed', agreement: {} }, 'closed'],
  [{ status: 'cancelled' }, undefined],
])('in a list a claim with %o is %s', (fields, text) =>
  expect(claimChip(claim(fields))?.text).toBe(text && `tickets.statuses.${text}`),
)

const key = 'tickets.compensation_agreement.statuses.'
// Rows without a tone and text expect no banner. A signed claim by wallet loses its banner once
// paid, until it is closed, and `free_resend` has none because only the plan by sea is announced.
test.each<[Partial<Claim>, paid: boolean, tone?: string, text?: string]>([
  [{ status: 'awaiting_signature', category: 'personal' }, false, 'warning', `${key}awaiting_signature`],
  [
    { status: 'awaiting_signature', category: 'company' },
    false,
    'warning',
    `${key}awaiting_signature_company`,
  ],
  [{ status: 'signed', method: 'bank_account' }, false, 'warning', `${key}awaiting_compensation_bank`],
  [{ status: 'signed', method: 'wallet' }, false, 'warning', `${key}awaiting_compensation_wallet`],
  [{ status: 'signed', method: 'discount' }, false, 'warning', `${key}awaiting_compensation_discount`],
  [{ status: 'signed', method: 'wallet' }, true],
  [{ status: 'signed', plan: 'free_resend_sea_shipping' }, false, 'info', `${key}compensation_free_resend`],
  [{ status: 'signed', plan: 'free_resend' }, false],
  [{ status: 'closed' }, true, 'success', 'tickets.statuses.compensated'],
  [{ status: 'closed', cancelled_at: '2026-01-01' }, true, 'success', 'tickets.statuses.closed'],
  [{ status: 'closed' }, false, 'success', 'tickets.statuses.closed'],
  [{ status: 'preparing' }, false],
])('above the agreement of a claim with %o, paid out %s: %s', (fields, paid, tone, text) => {
  // The banner takes its evidence from the second argument and not from the claim's own
  // `agreement`, which the chip reads.
  const banner = claimBanner(claim(fields), { compensation_evidence: paid || null })
  expect([banner?.tone, banner?.text]).toEqual([tone, text])
})

test('what is unknown of a payout is a dash', () => {
  // A signed claim with a method and no evidence reaches the branch that has `values`, which is
  // what the `!` relies on.
  const values = (fields: Partial<Claim>) =>
    claimBanner(claim({ status: 'signed', method: 'bank_account', ...fields }), {})!.values
  // A missing refund is a dash, but 0 would count as an amount, since only null, undefined and
  // empty text are taken as unknown.
  expect(values({})).toEqual({ bank_name: '-', bank_account: '-', refund_amount: '-', discount: '-' })
  expect(values({ refund_amount: '130.5', bank_name: 'Maybank' })).toMatchObject({
    bank_name: 'Maybank',
    refund_amount: '130.50',
  })
})

const shipment = { order_no: 'LS1', courier: { name: 'GDEX' } }
/**
 * The escaped backslashes are single ones in the value, as `isForShipment` compares it.
 */
const onShipment = {
  relatable_type: 'App\\Models\\Shipment',
  relatable: { ...shipment, total_price: '15.60' },
}
/**
 * A parcel holds its shipment one level down; the empty price stands for a fee that isn't known
 * yet.
 */
const onParcel = {
  relatable_type: 'App\\Models\\Parcel',
  relatable: { track_no: 'YT1', shipment: { ...shipment, price: '' } },
}
/**
 * Differs from `onParcel` in `packaged_at` alone, which is enough to swap the tracking number for
 * the shipment's rows.
 */
const packed = { ...onParcel, relatable: { ...onParcel.relatable, packaged_at: '2026-01-01' } }
const person = ['name', 'ic_no', 'customer_type', 'phone']
const bank = ['bank_name', 'bank_account_name', 'bank_account']
const carried = ['shipment_no', 'courier', 'shipping_fee']

// The order of the rows counts too. A refund of 5 is printed for the bank payout but not for the
// free re-shipment, and a free plan hides the bank even when a method is set.
test.each<[string, Partial<Claim>, string[]]>([
  [
    'a person, to a bank',
    { ...onShipment, method: 'bank_account', refund_amount: '5' },
    [...person, ...bank, ...carried, 'refund_amount'],
  ],
  [
    'a free re-shipment',
    { ...onShipment, plan: 'free_resend_sea_shipping', refund_amount: '5' },
    [...person, ...carried],
  ],
  [
    'no bank for another free one',
    { ...packed, method: 'bank_account', plan: 'free_resend' },
    [...person, ...carried],
  ],
  ['a parcel that was never packed', { ...onParcel, refund_amount: 0 }, [...person, 'track_no']],
  [
    'a company',
    { ...onParcel, category: 'company', data: { name: 'Mei' } },
    ['name', 'ic_no', 'customer_type', 'company_name', 'company_registration_no', 'phone', 'track_no'],
  ],
])('the agreement prints the rows of %s', (_, fields, rows) =>
  expect(clientRows(claim(fields)).map(([row]) => row)).toEqual(rows),
)

test('the values of a record, and who claims', () => {
  const values = (fields: Partial<Claim>) => Object.fromEntries(clientRows(claim(fields)))
  expect(values(onShipment)).toMatchObject({ shipment_no: 'LS1', courier: 'GDEX', shipping_fee: 'RM 15.60' })
  expect(values(packed)).toMatchObject({ shipment_no: 'LS1', shipping_fee: 'RM -' })
  // Choosing the bank brings its rows in, even while the details are still unknown.
  expect(values({ ...onParcel, method: 'bank_account' })).toMatchObject({ track_no: 'YT1', bank_name: '-' })
  const data = { name: 'Mei', company_name: 'Tan Trading' }
  expect(partyName(claim({ category: 'company', data }))).toBe('Tan Trading')
  expect(partyName(claim({ category: 'personal', data }))).toBe('Mei')
  // The plan outweighs the method: the same `discount` gives `vouchers` only when no free plan is
  // set.
  expect(compensationOf(claim({ plan: 'free_resend_sea_shipping', method: 'discount' }))).toBe('free_resend')
  expect(compensationOf(claim({ method: 'discount' }))).toBe('vouchers')
})
