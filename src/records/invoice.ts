import type { Address } from './address'
import type { Decimal } from './money'
import type { OrderLine, ShopOrder } from './order'
import type { ParcelPhoto, ParcelVacuumService, ParcelWood } from './parcel-services'
import type { ChargedService, Shipment } from './shipment'
import { isFullyPaid } from './shipment-rules'

/** A bill that the member can pay. */
export interface Invoice {
  id: number
  invoice_no?: string
  invoiced_at?: string | null
  /** What it bills; the texts stand under "wallet_topup.invoice_type.". */
  for?: string
  invoiceable_type?: string | null
  invoiceable_id?: number | null
  invoiceable?: BilledThing | null
}

/** An order of the shop, an e-invoice or a subscription. */
export interface BilledThing {
  id?: number
  order_no?: string
  paid_at?: string | null
  total_pay?: Decimal
  total_price?: Decimal
  subtotal_price?: Decimal
  currency_code?: string
  items?: { description: string; total_price: Decimal }[] | null
  invoiceable?: { currency_code?: string } | null
  subscription?: { name_locale?: string; price?: Decimal } | null
}

/** An invoice with everything that it bills: each part is there where it applies. */
export interface InvoiceDetail {
  invoice: Invoice
  billing_address?: Partial<Address> | null
  member?: { full_name?: string } | null
  order?: ShopOrder | null
  shop_order_products?: OrderLine[] | null
  packaging_services?: { id: number; type: string; price?: Decimal }[] | null
  checking_services?: { price?: Decimal }[] | null
  /** Worked out by the service. */
  total_check_services?: number | null
  shipment?: Shipment | null
  /** Those of a shop order. */
  shipments?: Shipment[] | null
  parcel_services?: ChargedService[] | Record<string, ChargedService> | null
  parcel_photo?: (ParcelPhoto & OfParcel) | null
  parcel_wood?: (ParcelWood & OfParcel & { subtotal?: Decimal; total_pay?: Decimal }) | null
  parcel_vacuum_service?:
    (ParcelVacuumService & { track_no?: string; currency_code?: string; total_pay?: Decimal }) | null
  member_subscription?: object | null
}

interface OfParcel {
  parcel?: { id?: number; track_no?: string } | null
}

/** Only Malaysian numbers are told, with their country's code. */
function billedPhone({ phone_code, phone }: Partial<Address>) {
  if (String(phone_code) !== '60' || !phone) return ''
  if (/^6(0|$)/.test(phone)) return phone
  return (phone.startsWith('0') ? '6' : '60') + phone
}

/** Who the invoice is made out to; nothing where nobody is named. */
export function addressee({ billing_address: address, member }: InvoiceDetail) {
  if (!address) return member ? { name: member.full_name ?? '', lines: '' } : undefined
  const { name, company, address_1, address_2, postal_code, city, province, country } = address
  const area = province && province !== city ? `${province}${country ? ',' : ''}` : ''
  return {
    name: [name, billedPhone(address)].filter(Boolean).join(' '),
    lines: [company, address_1, address_2, postal_code, city, area, country].filter(Boolean).join(' '),
  }
}

export const billedShipments = ({ shipment, shipments }: InvoiceDetail) =>
  shipment ? [shipment] : (shipments ?? [])

/** What a shipment holds is told once it, or another one of the same order, is paid. */
export const isAnyPaid = (shipments: Shipment[]) =>
  shipments.some(
    (shipment) => Boolean(shipment.is_invoiced) && isFullyPaid(shipment) && shipment.status !== 'cancelled',
  )
