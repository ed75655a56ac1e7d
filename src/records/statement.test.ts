/*
 * Checks how a wallet movement is worded and coloured. Each table row builds a line, passes it
 * through wordingOf and compares the flattened result; amounts are checked apart, since their sign
 * and colour depend only on whether `in` is filled.
 */
import { expect, test } from 'vitest'
import { amountOf, wordingOf, type StatementLine } from './statement'

const line = (record_type: string, others: Partial<StatementLine> = {}): StatementLine => ({
  record_type,
  balance: '1.00',
  updated_at: '2026-01-01 10:00:00',
  ...others,
})
/**
 * Plain words get quotes, so a text shown as it is can't pass for a translation key. The number
 * and the screen take the last two places even when undefined, and toEqual compares array lengths,
 * so the rows must spell them out.
 */
const told = (one: StatementLine) => {
  const { words, number, target } = wordingOf(one)
  return [
    ...words.map((word) => (typeof word === 'string' ? word : `"${word.plain}"`)),
    number,
    target?.screen,
  ]
}

/**
 * An `out` of 0.5 equals this fee once both are numbers, which adds the fee's wording; a line with
 * only `in` stays a plain top-up.
 */
const payment = { id: 1, type: 'tng', transaction_fee: '0.50' }
const shipment = { id: 7, order_no: 'LS7', warehouse_id: 1 }

// The type 'toString' exists on every plain object by inheritance; it gets the dash only because
// wordingOf asks for own keys.
test.each<[StatementLine, ...(string | undefined)[]]>([
  [
    line('payment', { record: payment, in: '20.50' }),
    'wallet.topup_via',
    'wallet.methods.tng',
    undefined,
    undefined,
  ],
  [
    line('payment', { record: payment, out: 0.5 }),
    'wallet.topup_via',
    'wallet.methods.tng',
    'wallet.transaction_fee',
    undefined,
    undefined,
  ],
  [line('shipment', { record: shipment, out: '9.00' }), 'wallet.payment_to', 'LS7', 'shipments-detail'],
  [
    line('shipment', { record: { ...shipment, warehouse_id: 5 }, in: '9.00' }),
    'wallet.refund_from',
    'LS7',
    'local-shipment-detail',
  ],
  [line('order', { record: { order_no: 'VC1' } }), 'wallet.payment_to', 'VC1', 'order-detail'],
  [
    line('expired_parcel', { record: { parcel: { id: 3, track_no: 'SF3' } } }),
    'wallet.payment_to',
    'parcel.expired_parcel',
    'SF3',
    'parcels-detail',
  ],
  [
    line('pro_subscription', { record: { pro_subscription: { type: 'yearly' } } }),
    'wallet.payment_to',
    '"Lumora Pro"',
    'profile.lumora_pro.yearly_plan',
    undefined,
    undefined,
  ],
  [
    line('parcel_wood', { record: { id: 4 }, record_id: 9, out: '20.00' }),
    'wallet.payment_to',
    'parcel.woods.title',
    '"9"',
    '4',
    undefined,
  ],
  [
    line('parcel_wood', { record: { id: 4 }, record_id: 9, in: '20.00' }),
    'wallet.refund_from',
    'parcel.woods.title',
    '"9"',
    undefined,
    undefined,
  ],
  [line('refund', { in: '5.00' }), 'wallet.refund_rejected', undefined, undefined],
  [line('reason', { reason_locale: 'A gift' }), '"A gift"', undefined, undefined],
  [line('toString'), '"-"', undefined, undefined],
])('%o', (one, ...words) => {
  expect(told(one)).toEqual(words)
})

test('what came in is green, what went out red', () => {
  expect(amountOf(line('refund', { in: '5.00' }))).toEqual({ text: '+ MYR 5.00', colour: 'color-green' })
  expect(amountOf(line('refund', { out: '5.00' }))).toEqual({ text: '- MYR 5.00', colour: 'color-red' })
})
