/*
 * Turns an invoice number into a Payable. findBill asks the finders one after another; the one
 * that knows the number wraps its record with the sum owed, the texts and a settle that marks that
 * record as paid. In the finders below the sum is worked out when the bill is found and does not
 * change with settle, so look the bill up again to see the new state.
 */
import type { Context } from 'hono'
import type { Bill } from '../../src/records/bill'
import { decimal, plainNumber } from '../../src/records/money'
import type { Parcel } from '../../src/records/parcel'
import type { StatementLine } from '../../src/records/statement'
import { packageBill } from '../articles/packages'
import { einvoiceBill } from '../invoices/bill'
import { localShipmentBill } from '../local-shipments/bill'
import { now } from '../parcels/days'
import { describe } from '../parcels/describe'
import { parcelsOf } from '../parcels/store'
import { proBill } from '../pro/subscription'
import { pay } from '../shipments/charges'
import { shipmentsOf } from '../shipments/store'
import { shopOrderBill } from '../shop/bill'
import { say } from '../state'

/** An invoice that the pay page can pay. */
export interface Payable {
  /** What is still to be paid; 0 once it is. */
  owed: number
  /** Taken along with it; the page adds it by itself. */
  pickup_fee?: number
  /** What it is for, as the page shows it. */
  tell(c: Context): Omit<Bill, 'amount'>
  /** What the wallet's statement says of its payment. */
  line: Pick<StatementLine, 'record_type' | 'record' | 'record_id'>
  /** The whole sum has come. */
  settle(): void
}

/**
 * Undefined means that the number is not this subject's, and the next finder is asked. A paid
 * invoice is still found, with 0 owed, so callers can tell it from a foreign one.
 */
type Finder = (memberId: string, invoiceId: number) => Payable | undefined

/** Each subject that sends invoices finds its own here. */
export const finders: Finder[] = [
  findParcelService,
  findShipment,
  findDebitNote,
  localShipmentBill,
  einvoiceBill,
  shopOrderBill,
  proBill,
  packageBill,
]

/**
 * The first hit wins, so invoice numbers must not repeat between subjects.
 */
export const findBill: Finder = (memberId, invoiceId) => {
  for (const find of finders) {
    const bill = find(memberId, invoiceId)
    if (bill) return bill
  }
  return undefined
}

/**
 * Stays a function declaration: finders above names it while the module loads, when a const would
 * not be ready.
 */
function findParcelService(memberId: string, id: number): Payable | undefined {
  for (const parcel of parcelsOf(memberId).all) {
    const { parcel_photo: photo, parcel_wood: wood, parcel_vacuum_service: vacuum } = parcel
    if (photo?.invoice?.id === id)
      return serviceBill('parcel_photo', id, parcel, photo, Boolean(photo.is_paid), () =>
        Object.assign(photo, { status: 'paid', is_paid: 1, total_pay: photo.total_price, paid_at: now() }),
      )
    // Any status but 'unpaid' counts as paid, here and for the vacuum service; the photo goes by
    // is_paid.
    if (wood?.invoice?.id === id)
      return serviceBill('parcel_wood', id, parcel, wood, wood.status !== 'unpaid', () =>
        Object.assign(wood, { status: 'paid', paid_at: now() }),
      )
    // The vacuum service keeps the invoice number in a field of its own, not in an invoice object.
    if (vacuum?.invoice_id === id)
      return serviceBill('parcel_vacuum_service', id, parcel, vacuum, vacuum.status !== 'unpaid', () =>
        Object.assign(vacuum, { status: 'paid', paid_at: now() }),
      )
  }
  return undefined
}

function serviceBill(
  kind: string,
  invoiceId: number,
  parcel: Parcel,
  service: { id: number; total_price?: string | number | null },
  isPaid: boolean,
  settle: () => void,
): Payable {
  return {
    owed: isPaid ? 0 : decimal(service.total_price),
    tell(c) {
      const { track_no, parcel_photo } = describe(c, parcel)
      return {
        invoice: { id: invoiceId, for: kind },
        parcel: { track_no, parcel_photo: kind === 'parcel_photo' ? parcel_photo : null },
      }
    },
    line: { record_type: kind, record: { id: service.id }, record_id: service.id },
    settle,
  }
}

function findShipment(memberId: string, id: number): Payable | undefined {
  const shipment = shipmentsOf(memberId).all.find(({ invoice }) => invoice?.id === id)
  if (!shipment) return undefined
  // A total of 120 with 100 paid leaves 20; 80 with 100 paid gives 0, not -20.
  const owed = plainNumber(Math.max(decimal(shipment.total_price) - decimal(shipment.total_pay), 0))
  return {
    owed,
    tell: () => ({ invoice: { id, for: 'order' }, shipment }),
    line: shipmentLine(shipment),
    // Hands over the sum worked out above, not one counted anew at the time of settling.
    settle: () => pay(shipment, owed, now()),
  }
}

/**
 * Debit notes use this as well, so their payment is told as the shipment's, with the shipment's
 * id.
 */
const shipmentLine = ({
  id,
  order_no,
  warehouse_id,
}: { id: number } & NonNullable<StatementLine['record']>) => ({
  record_type: 'shipment',
  record: { id, order_no, warehouse_id },
  record_id: id,
})

function findDebitNote(memberId: string, id: number): Payable | undefined {
  for (const shipment of shipmentsOf(memberId).all) {
    const note = shipment.debit_notes?.find(({ pay_id }) => pay_id === id)
    if (!note) continue
    return {
      owed: note.status === 'unpaid' ? decimal(note.total_price) : 0,
      tell: (c) => ({
        invoice: { id, for: 'order' },
        parcel: { name_locale: `${say(c, 'Further charges', '补收费用')} #${shipment.order_no}` },
      }),
      line: shipmentLine(shipment),
      // Marks the note alone; the shipment's own totals stay as they are.
      settle: () => (note.status = 'paid'),
    }
  }
  return undefined
}
