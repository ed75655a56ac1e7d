/*
 * Presents an unpaid e-invoice to the pay page as something payable, found by its pay_id instead
 * of its document number.
 */
import { decimal } from '../../src/records/money'
import { now } from '../parcels/days'
import type { Payable } from '../payments/bills'
import { documentsOf } from './documents'

/** An e-invoice that is still to be paid, as the pay page pays it. */
export function einvoiceBill(memberId: string, id: number): Payable | undefined {
  const document = documentsOf(memberId).find(({ pay_id }) => pay_id === id)
  if (!document) return undefined
  const { record_type, items, invoiceable } = document
  // A document in any other state owes nothing, so a paid one isn't charged again.
  return {
    owed: document.status === 'unpaid' ? decimal(document.total_price) : 0,
    tell: () => ({
      invoice: {
        id,
        invoiceable_type: 'App\\Models\\EInvoice',
        invoiceable: { id: document.id, items, invoiceable },
      },
    }),
    line: { record_type, record: {}, record_id: document.id },
    // Changes the stored document itself, so the next listing shows it as pending.
    settle: () => Object.assign(document, { status: 'pending', paid_at: now() }),
  }
}
