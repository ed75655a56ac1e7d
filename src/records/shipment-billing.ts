import dayjs from 'dayjs'
import { isEInvoiced } from './parcel-services'
import type { Shipment } from './shipment'

const day = (date?: string | null) => (date ? dayjs(date).format('YYYY-MM-DD') : '')

/** E-invoices have a billing part; what was paid before them, or is still to be paid, has none. */
export const hasBilling = (shipment: Shipment) => !shipment.is_invoiced || isEInvoiced(shipment)

/** The day before which billing information has to be there. */
export const billingDeadline = (now = new Date()) => dayjs(now).add(1, 'month').date(5).format('YYYY-MM-DD')

export const lacksBuyer = ({ buyer, paid_at, einvoice }: Shipment) =>
  (!buyer && !paid_at) || einvoice?.status === 'awaiting'

/** What becomes of the e-invoice, once somebody is named on it. */
export function einvoiceState({ einvoice, buyer }: Shipment): {
  download?: string
  isReady?: boolean
  note?: { key: string; values: Record<string, string> }
} {
  const { status, invoice_no, submitted_at, generate_date } = einvoice ?? {}
  if (invoice_no)
    return {
      download: `einvoice.${buyer ? 'download_einvoice' : 'download_invoice'}`,
      isReady: status === 'submitted',
      note: { key: 'einvoice.tooltip.generated', values: { date: day(submitted_at) } },
    }
  if (status === 'pending' || status === 'ready')
    return { note: { key: `einvoice.tooltip.generating_${status}`, values: { date: day(generate_date) } } }
  return {}
}
