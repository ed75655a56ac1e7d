/*
 * Builds a set of sample e-invoices in the rarer states, from unpaid debit notes to documents that
 * ended in an error. Each entry in the list gives only what sets it apart; shared parts come from
 * buyer and issued, and the last step adds an id and the member to all. Dates are counted from the
 * day of the call, so the samples do not grow old. A further call would draw new payment numbers,
 * so a caller that needs stable ones must keep the result.
 */
import type { EInvoice } from '../../src/records/einvoice'
import { daysAgo } from '../parcels/days'
import { dayFromNow, type KnownMember } from '../state'
import { newDocumentId } from './documents'
import { profilesOf } from './profiles'

/**
 * Shared by all members, so no two unpaid documents get the same number: the first call takes
 * 860_001 and 860_002, the next one 860_003 and 860_004. findInvoice in payable.ts finds a
 * document by this number.
 */
let lastPayId = 860_000

/**
 * Leaves out the two fields that the final map fills in for every entry.
 */
type Special = Omit<EInvoice, 'id' | 'member'>

/** What comes rarely: debts, refunds, documents that failed, and charges that no parcel or shipment has. */
export function specialDocuments(member: KnownMember): EInvoice[] {
  // For a demo member whose profiles are unchanged this is the company. With no profiles it is
  // undefined, and the documents below then name no buyer.
  const [company] = profilesOf(member.id).all
  const buyer = { buyer: company, einvoice_buyer_id: company?.id }
  // Paid three days before it was submitted: issued(6, 'CN-00112') gives a payment nine days ago,
  // a submission six days ago and the number LMR-CN-00112. Entries that never got through set
  // submitted_at to null after this spread; placed before it, the null would be overwritten.
  const issued = (days: number, number: string) => ({
    invoice_no: `LMR-${number}`,
    paid_at: daysAgo(days + 3),
    submitted_at: daysAgo(days),
    generate_date: daysAgo(days).slice(0, 10),
  })
  // Only the unpaid entries have a pay_id, as there is nothing left to pay on the others. Totals
  // are written by hand and must agree with their items, as 12 days at 1.00 do with 12.00. The
  // unpaid subscription names 885_001 at 19.90, the same number and price that payable.ts uses.
  // Entries still to be issued have a generate_date ahead of today.
  const specials: Special[] = [
    {
      status: 'unpaid',
      type: 'debit_note',
      record_type: 'expired_parcel',
      invoice_no: 'LMR-DN-00871',
      invoiceable_type: null,
      total_price: '12.00',
      pay_id: ++lastPayId,
      generate_date: dayFromNow(9),
      ...buyer,
      items: [
        {
          description: 'Storage after the free days',
          quantity: 12,
          unit: 'day',
          unit_price: '1.00',
          total_price: '12.00',
        },
      ],
    },
    {
      status: 'unpaid',
      type: 'invoice',
      record_type: 'subscription',
      invoiceable_type: 'App\\Models\\MemberSubscription',
      invoiceable_id: 885_001,
      invoiceable: { currency_code: 'MYR', subscription: { name: 'Weekend Saver' } },
      total_price: '19.90',
      pay_id: ++lastPayId,
      generate_date: dayFromNow(9),
      items: [
        {
          description: 'Weekend Saver, one month',
          quantity: 1,
          unit: 'month',
          unit_price: '19.90',
          total_price: '19.90',
        },
      ],
    },
    {
      status: 'awaiting',
      type: 'order_receipt',
      record_type: 'payment',
      total_price: '0.80',
      paid_at: daysAgo(1),
      generate_date: dayFromNow(12),
      items: [
        { description: 'Top-up fee', quantity: 1, unit: 'top-up', unit_price: '0.80', total_price: '0.80' },
      ],
    },
    {
      status: 'ready',
      type: 'invoice',
      record_type: 'pro_subscription',
      invoiceable_type: 'App\\Models\\MemberProSubscription',
      invoiceable_id: 885_002,
      invoiceable: { currency_code: 'MYR', pro_subscription: { type: 'yearly' } },
      total_price: '99.00',
      paid_at: daysAgo(2),
      generate_date: dayFromNow(1),
      ...buyer,
      items: [
        { description: 'Lumora Pro', quantity: 1, unit: 'year', unit_price: '99.00', total_price: '99.00' },
      ],
    },
    {
      status: 'submitted',
      type: 'credit_note',
      record_type: 'refund',
      total_price: '8.40',
      ...issued(6, 'CN-00112'),
      ...buyer,
      items: [
        {
          description: 'Returned wooden frame',
          quantity: 1,
          unit: 'unit',
          unit_price: '8.40',
          total_price: '8.40',
        },
      ],
    },
    {
      status: 'submitted',
      type: 'consolidated',
      record_type: 'payment',
      total_price: '3.20',
      ...issued(9, 'CI-20418'),
      items: [
        { description: 'Top-up fees', quantity: 4, unit: 'top-up', unit_price: '0.80', total_price: '3.20' },
      ],
    },
    {
      status: 'cancelled',
      type: 'debit_note',
      record_type: 'shipment',
      total_price: '6.00',
      ...issued(14, 'DN-00799'),
      submitted_at: null,
      ...buyer,
      items: [
        { description: 'Remote area', quantity: 1, unit: 'unit', unit_price: '6.00', total_price: '6.00' },
      ],
    },
    {
      status: 'expired',
      type: 'refund_note',
      record_type: 'refund',
      total_price: '15.00',
      ...issued(20, 'RN-00031'),
      submitted_at: null,
      items: [
        {
          description: 'Withdrawn balance',
          quantity: 1,
          unit: 'unit',
          unit_price: '15.00',
          total_price: '15.00',
        },
      ],
    },
    {
      status: 'error',
      type: 'consolidated',
      record_type: 'payment',
      total_price: '1.60',
      ...issued(24, 'CI-20377'),
      submitted_at: null,
      items: [
        { description: 'Top-up fees', quantity: 2, unit: 'top-up', unit_price: '0.80', total_price: '1.60' },
      ],
    },
  ]
  // The name and email are taken as they are now, so a later change to the member does not reach
  // these documents.
  return specials.map((special) => ({
    id: newDocumentId(),
    ...special,
    member: { full_name: member.full_name, email: member.email },
  }))
}
