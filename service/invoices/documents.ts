/*
 * Makes and keeps the e-invoices of each member. No payment has to announce itself: whenever
 * documents are read, documentsOf gathers the member's paid records as charges and makes a
 * document for each one not yet billed. The documents and the keys of billed records live in one
 * state per member. The other lookups go through documentsOf, so they too see what was paid a
 * moment ago.
 */
import type { BillingProfile } from '../../src/records/billing-profile'
import type { BilledKind, EInvoice } from '../../src/records/einvoice'
import type { Decimal } from '../../src/records/money'
import { isEInvoiced } from '../../src/records/parcel-services'
import { isDemo } from '../demo'
import { localShipmentsOf } from '../local-shipments/store'
import { daysAgo } from '../parcels/days'
import { parcelsOf } from '../parcels/store'
import { shipmentsOf } from '../shipments/store'
import { shopOf } from '../shop/store'
import { dayFromNow, type KnownMember, perMember } from '../state'
import { profilesOf } from './profiles'
import { specialDocuments } from './special-documents'

/** How the app's lists name the kinds of billed records. */
export const modelOf: Record<BilledKind, string> = {
  shipment: 'App\\Models\\Shipment',
  shopOrder: 'App\\Models\\ShopOrder',
  parcelPhoto: 'App\\Models\\ParcelPhoto',
  parcelWood: 'App\\Models\\ParcelWood',
  parcelVacuumService: 'App\\Models\\ParcelVacuumService',
}

/**
 * Shared by all members, and by other modules through newDocumentId, so that numbers stay unique.
 */
let lastId = 870_000
export const newDocumentId = () => ++lastId

/** Documents are made on the fifth of the month after the payment. */
function generatedOn(paid_at: string) {
  const day = new Date(paid_at.replace(' ', 'T'))
  // Month 12 rolls over into the next year: a payment of 2025-12-20 gives 2026-01-05. The date is
  // built in UTC because toISOString prints UTC; a local midnight could come out as the day
  // before.
  return new Date(Date.UTC(day.getFullYear(), day.getMonth() + 1, 5)).toISOString().slice(0, 10)
}

/**
 * The common shape to which shipments, shop orders and parcel services are brought, so that one
 * function can make documents of them all.
 */
interface Charge {
  kind: BilledKind
  id: number
  invoiceable: EInvoice['invoiceable']
  description: string
  total_price?: Decimal
  paid_at?: string | null
}

/** Everything that the member has paid since there are e-invoices. */
function charges(memberId: string): Charge[] {
  const shipments = [...shipmentsOf(memberId).all, ...localShipmentsOf(memberId)].map(
    ({ id, order_no, warehouse_id, currency_code, total_price, paid_at }): Charge => ({
      kind: 'shipment',
      id,
      invoiceable: { order_no, warehouse_id, currency_code },
      description: `Freight ${order_no}`,
      total_price,
      paid_at,
    }),
  )
  const orders = shopOf(memberId).orders.map(
    ({ id, order_no, currency_code, total_price, paid_at }): Charge => ({
      kind: 'shopOrder',
      id,
      invoiceable: { order_no, currency_code },
      description: `Goods of order ${order_no}`,
      total_price,
      paid_at,
    }),
  )
  const services = parcelsOf(memberId).all.flatMap((parcel) => {
    const invoiceable = { currency_code: 'MYR', parcel_id: parcel.id, parcel: { track_no: parcel.track_no } }
    // The service's own id, price and date are kept, while the fields after the spread replace its
    // own. A service that wasn't ordered gives an empty list, which disappears when spread.
    const of = (kind: BilledKind, description: string, service: Omit<Charge, 'kind'> | null | undefined) =>
      service ? [{ ...service, kind, description, invoiceable }] : []
    return [
      ...of('parcelPhoto', 'Checking photos', parcel.parcel_photo as Charge | null),
      ...of('parcelWood', 'Wooden frame', parcel.parcel_wood as Charge | null),
      ...of('parcelVacuumService', 'Vacuum packing', parcel.parcel_vacuum_service as Charge | null),
    ]
  })
  // documentOf relies on this filter for a payment date, which it takes for granted.
  return [...shipments, ...orders, ...services].filter(isEInvoiced)
}

const recordTypes: Record<BilledKind, string> = {
  shipment: 'shipment',
  shopOrder: 'order',
  parcelPhoto: 'parcel_photo',
  parcelWood: 'parcel_wood',
  parcelVacuumService: 'parcel_vacuum_service',
}

/** A month's documents are submitted together; until then the member can still say whom they name. */
function documentOf(
  { kind, id, invoiceable, description, total_price, paid_at }: Charge,
  member: KnownMember,
  buyer: BillingProfile | null,
): EInvoice {
  const generate_date = generatedOn(paid_at!)
  // Both are dates written year first, so they compare as text. On the fifth itself the document
  // already counts as submitted.
  const isSubmitted = generate_date <= dayFromNow(0)
  const number = newDocumentId()
  // A submitted document carries its month and number: generated on 2026-01-05 with number 870001,
  // it is LMR-202601-870001. A pending one has no invoice number yet.
  return {
    id: number,
    invoice_no: isSubmitted ? `LMR-${generate_date.slice(0, 7).replace('-', '')}-${number}` : null,
    status: isSubmitted ? 'submitted' : 'pending',
    type: 'invoice',
    record_type: recordTypes[kind],
    invoiceable_type: modelOf[kind],
    invoiceable_id: id,
    invoiceable,
    total_price,
    buyer,
    einvoice_buyer_id: buyer?.id ?? null,
    member: { full_name: member.full_name, email: member.email },
    paid_at,
    generate_date,
    submitted_at: isSubmitted ? `${generate_date} 09:30:00` : null,
    items: [
      {
        description,
        quantity: 1,
        unit: 'unit',
        unit_price: total_price ?? '0.00',
        total_price: total_price ?? '0.00',
      },
    ],
  }
}

/**
 * The demo member starts with prepared documents, everybody else with none. The set remembers
 * which records already have a document.
 */
const kept = perMember((member) => ({
  member,
  all: isDemo(member) ? specialDocuments(member) : [],
  isBilled: new Set<string>(),
}))

/** A member's documents, the latest first. Whatever has been paid meanwhile has one, too. */
export function documentsOf(memberId: string): EInvoice[] {
  const state = kept(memberId)
  const buyers = profilesOf(memberId).all
  for (const charge of charges(memberId)) {
    // The kind is part of the key because a shipment and an order may have the same id.
    const key = `${charge.kind} ${charge.id}`
    if (state.isBilled.has(key)) continue
    // Marked so that reading the list again doesn't make a second document for the same payment.
    state.isBilled.add(key)
    // Some are left to the member's own name.
    const buyer = charge.id % 3 ? buyers.find(({ id }) => id === state.member.einvoice_buyer_id) : undefined
    // The buyer is null for ids divisible by three and for members without a default profile.
    state.all.push(documentOf(charge, state.member, buyer ?? null))
  }
  // A document that isn't paid yet is treated as today's, which keeps it near the top.
  const day = ({ paid_at }: EInvoice) => paid_at ?? daysAgo(0)
  // With equal dates the higher number comes first. The stored array is sorted in place and
  // returned itself, so callers must not add to it or remove from it.
  return state.all.sort((one, other) => day(other).localeCompare(day(one)) || other.id - one.id)
}

/** The document for one billed record. */
export const documentFor = (memberId: string, kind: BilledKind, id: number) =>
  documentsOf(memberId).find(
    ({ invoiceable_type, invoiceable_id }) => invoiceable_type === modelOf[kind] && invoiceable_id === id,
  )

/**
 * Looks for the document's own number, which may come as text from a route, and not for the number
 * of its bill.
 */
export const findDocument = (memberId: string, id: unknown) =>
  documentsOf(memberId).find((document) => document.id === Number(id))
