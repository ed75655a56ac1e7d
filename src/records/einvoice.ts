import type { BillingProfile } from './billing-profile'
import type { Decimal } from './money'
import { planName } from './pro-subscription'

/** A document of Malaysia's electronic invoicing. Dates are texts, the year first. */
export interface EInvoice {
  id: number
  /** Given once it is issued. */
  invoice_no?: string | null
  status: EInvoiceStatus
  type: 'invoice' | 'consolidated' | 'order_receipt' | 'credit_note' | 'debit_note' | 'refund_note'
  record_type: string
  /** What it bills; a document for many things bills no single one. */
  invoiceable_type?: string | null
  invoiceable_id?: number | null
  invoiceable?: BilledRecord | null
  total_price?: Decimal
  buyer?: BillingProfile | null
  einvoice_buyer_id?: number | null
  member?: { full_name?: string; email?: string } | null
  paid_at?: string | null
  /** The invoice by which it is paid. */
  pay_id?: number | null
  /** The day on which it is made and submitted. */
  generate_date?: string | null
  submitted_at?: string | null
  items?: { description: string; quantity: number; unit: string; unit_price: Decimal; total_price: Decimal }[]
}

export type EInvoiceStatus =
  'awaiting' | 'pending' | 'ready' | 'submitted' | 'unpaid' | 'cancelled' | 'expired' | 'error'

interface BilledRecord {
  currency_code?: string
  order_no?: string
  /** 5 is the local one. */
  warehouse_id?: number
  parcel_id?: number
  parcel?: { track_no?: string } | null
  subscription?: { name?: string } | null
  pro_subscription?: { type?: string } | null
}

/** Which kind of record a list of documents is about. */
export type BilledKind = 'shipment' | 'shopOrder' | 'parcelPhoto' | 'parcelWood' | 'parcelVacuumService'

export const documentNumber = ({ invoice_no, id }: Pick<EInvoice, 'id' | 'invoice_no'>) =>
  invoice_no || `#${id}`

/** It waits for the member's billing information, or is on its way to the tax office. */
export const isUnderWay = ({ status }: EInvoice) => ['awaiting', 'pending', 'ready'].includes(status)

const looks: Partial<Record<EInvoiceStatus, [colour: string, icon: string]>> = {
  submitted: ['green', 'fas fa-circle-check'],
  unpaid: ['orange', 'fas fa-sack-dollar'],
  cancelled: ['gray', 'fas fa-circle-xmark'],
  expired: ['lightblue', 'fas fa-circle-xmark'],
  error: ['lightblue', 'fas fa-circle-xmark'],
}

/** How a list shows a document's status. */
export function statusBadge({ status }: EInvoice) {
  const [colour, icon] = looks[status] ?? ['lightblue', 'fas fa-clock']
  return { chip: `chip-${colour}`, icon }
}

/** How a single document, or the wallet's statement, shows whether it has been submitted. */
export function submissionMark(document: Pick<EInvoice, 'submitted_at' | 'status'>) {
  if (document.submitted_at) return { colour: 'color-green', icon: 'fas fa-circle-check' }
  if (['unpaid', 'cancelled', 'error'].includes(document.status))
    return { colour: 'color-red', icon: 'fas fa-circle-xmark' }
  if (['awaiting', 'pending', 'ready'].includes(document.status))
    return { colour: 'color-orange', icon: 'fas fa-clock' }
  return undefined
}

/** The one thing that a member can do with a document in a list. */
export function documentAction({ invoice_no, type, status }: EInvoice) {
  if (!invoice_no && (type === 'order_receipt' || type === 'invoice')) return 'changeBuyer'
  if (status === 'unpaid') return 'pay'
  return status === 'cancelled' ? undefined : 'download'
}

const ofParcel = ['ParcelPhoto', 'ParcelWood', 'ParcelVacuumService', 'MemberExpiredParcel']
const billed = ({ invoiceable_type }: EInvoice) => invoiceable_type?.replace('App\\Models\\', '') ?? ''

/** Names what was billed: a number, a name, or the key of a text. */
export function billedReference(document: EInvoice): { text?: string; key?: string } {
  const kind = billed(document)
  const { order_no, parcel, subscription, pro_subscription } = document.invoiceable ?? {}
  if (kind === 'Shipment' || kind === 'ShopOrder') return { text: order_no }
  if (ofParcel.includes(kind)) return { text: parcel?.track_no }
  if (kind === 'MemberSubscription') return { text: subscription?.name }
  if (kind === 'MemberProSubscription' && pro_subscription?.type)
    return { key: planName(pro_subscription.type) }
  return {}
}

/** The screen that shows what was billed, and what it is opened with. */
export function billedScreen(
  document: EInvoice,
): { name: string; params: Record<string, unknown> } | undefined {
  const kind = billed(document)
  const { order_no, parcel_id, warehouse_id } = document.invoiceable ?? {}
  if (kind === 'Shipment')
    return {
      name: warehouse_id === 5 ? 'local-shipment-detail' : 'shipments-detail',
      params: { id: document.invoiceable_id },
    }
  if (kind === 'ShopOrder') return { name: 'order-detail', params: { order_no } }
  return ofParcel.includes(kind) ? { name: 'parcels-detail', params: { id: parcel_id } } : undefined
}

/** Amounts without a record of their own are in ringgit. */
export const documentCurrency = ({ invoiceable_id, invoiceable }: EInvoice) =>
  invoiceable_id ? invoiceable?.currency_code : 'MYR'
