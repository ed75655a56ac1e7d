/*
 * Looks up one invoice id among all that a member can owe for, and builds the InvoiceDetail to be
 * paid. findInvoice searches the stores of shipments, parcels, documents, orders and plans, then
 * hands the match to a builder such as ofShipment or ofParcel. The builders take the invoice
 * header from bill and add the records that it charges for. Sources are tried in a fixed order and
 * the first that yields a detail wins. This code keeps no state of its own, so a detail reflects
 * the stores at the moment of the call.
 */
import type { Context } from 'hono'
import type { Invoice, InvoiceDetail } from '../../src/records/invoice'
import type { Parcel } from '../../src/records/parcel'
import type { Decimal } from '../../src/records/money'
import type { ProPlan } from '../../src/records/pro-subscription'
import type { Shipment } from '../../src/records/shipment'
import { packageInvoice } from '../articles/packages'
import { localShipmentsOf } from '../local-shipments/store'
import { daysAgo } from '../parcels/days'
import { describe } from '../parcels/describe'
import { parcelsOf } from '../parcels/store'
import { billedPlan } from '../pro/subscription'
import { shipmentsOf } from '../shipments/store'
import { describeLine, describeOrder } from '../shop/orders'
import type { KeptOrder } from '../shop/order-seed'
import { languageOf, shopOf } from '../shop/store'
import { type KnownMember, say } from '../state'
import { documentsOf } from './documents'

/**
 * The spread stands last, so what a caller gives in about replaces the defaults: ofShipment puts
 * packaged_at in place of daysAgo(0). A key given as undefined replaces its default too.
 */
const bill = (id: number, model: string, about: Partial<Invoice>): Invoice => ({
  id,
  invoice_no: `IV-${id}`,
  invoiced_at: daysAgo(0),
  invoiceable_type: `App\\Models\\${model}`,
  ...about,
})

/**
 * The invoice is asserted, not checked, because findInvoice picks the shipment by its invoice id.
 * Any other caller must make sure of the invoice first.
 */
const ofShipment = (shipment: Shipment): InvoiceDetail => ({
  invoice: bill(shipment.invoice!.id, 'Shipment', {
    for: 'order',
    invoiced_at: shipment.packaged_at,
    invoiceable_id: shipment.id,
  }),
  billing_address: shipment.billing_address as InvoiceDetail['billing_address'],
  shipment,
  parcel_services: shipment.parcel_services,
})

/**
 * Needs an order that has an invoice, as findInvoice ensures by its search. Setting parcels to
 * undefined after the spread hides any that describeLine gives, since JSON leaves out such keys.
 */
function ofOrder(c: Context, order: KeptOrder): InvoiceDetail {
  // A line without a service adds an empty list and so drops out. Prices pass through Number
  // before they are summed, because adding strings would join them: '1.50' and '2.00' must make
  // 3.5.
  const checking = order.lines.flatMap(({ service }) => service ?? [])
  return {
    invoice: bill(order.invoice!.id, 'ShopOrder', {
      for: 'order',
      invoiced_at: order.created_at,
      invoiceable_id: order.id,
    }),
    billing_address: order.billing_address as InvoiceDetail['billing_address'],
    order: describeOrder(order),
    shop_order_products: order.lines.map((line) => ({
      ...describeLine(line, languageOf(c)),
      parcels: undefined,
    })),
    packaging_services: order.packaging,
    checking_services: checking,
    total_check_services: checking.reduce((sum, { price }) => sum + Number(price), 0),
    shipments: order.shipments,
  }
}

/** The one of a parcel's services that this invoice bills. */
function ofParcel(id: number, { id: parcelId, track_no, ...parcel }: Parcel): InvoiceDetail {
  const { parcel_photo, parcel_wood, parcel_vacuum_service } = parcel
  // Spread after the service's own fields, so that this short form of the parcel wins over a
  // parcel field already there.
  const of = { parcel: { id: parcelId, track_no } }
  const paid = (service: { paid_at?: string | null; total_price?: Decimal }) =>
    service.paid_at ? service.total_price : '0.00'
  // One parcel can have up to three services with an invoice each, so the id decides which is
  // shown, not the mere presence of a service.
  if (parcel_photo?.invoice?.id === id)
    return {
      invoice: bill(id, 'ParcelPhoto', { for: 'parcel_photo', invoiced_at: parcel_photo.processed_at }),
      parcel_photo: { ...parcel_photo, ...of, is_photo: parcel_photo.photo_quantity ? 1 : 0 },
    }
  if (parcel_wood?.invoice?.id === id)
    return {
      invoice: bill(id, 'ParcelWood', { for: 'parcel_wood', invoiced_at: parcel_wood.processed_at }),
      parcel_wood: { ...parcel_wood, ...of, subtotal: parcel_wood.total_price, total_pay: paid(parcel_wood) },
    }
  // With photo and wood ruled out, only the vacuum service is left. The assertion holds only for a
  // parcel that has passed isBilledBy with the same id.
  const vacuum = parcel_vacuum_service!
  return {
    invoice: bill(id, 'ParcelVacuumService', { for: 'parcel_vacuum_service' }),
    // Under the parcel's own number, by which the app opens it.
    parcel_vacuum_service: {
      ...vacuum,
      id: parcelId,
      track_no,
      currency_code: 'MYR',
      total_pay: paid(vacuum),
    },
  }
}

/**
 * Takes the id first, so that the result can go straight into find. A missing service gives
 * undefined, which equals no id. The vacuum service has its number in invoice_id, not in an
 * invoice object.
 */
const isBilledBy =
  (id: number) =>
  ({ parcel_photo, parcel_wood, parcel_vacuum_service }: Parcel) =>
    [parcel_photo?.invoice?.id, parcel_wood?.invoice?.id, parcel_vacuum_service?.invoice_id].includes(id)

const subscription = (c: Context): InvoiceDetail => ({
  invoice: bill(885_001, 'MemberSubscription', {
    for: 'subscription',
    invoiceable: { subscription: { name_locale: say(c, 'Weekend Saver', '周末省钱包'), price: '19.90' } },
  }),
  member_subscription: { id: 885_001 },
})

function ofPlan(id: number, { type, total_price }: ProPlan): InvoiceDetail {
  const subscription = { name_locale: `Lumora Pro (${type.replace('_', ' ')})`, price: total_price }
  return {
    invoice: bill(id, 'MemberProSubscription', { for: 'pro_subscription', invoiceable: { subscription } }),
    member_subscription: { id },
  }
}

/** An invoice that the member can pay, with all that it bills. E-invoices have numbers of their own. */
export function findInvoice(c: Context, member: KnownMember, id: number): InvoiceDetail | undefined {
  const shipments = [...shipmentsOf(member.id).all, ...localShipmentsOf(member.id)]
  const shipment = shipments.find(({ invoice }) => invoice?.id === id)
  const parcel = parcelsOf(member.id).all.find(isBilledBy(id))
  const order = shopOf(member.id).orders.find(({ invoice }) => invoice?.id === id)
  const document = documentsOf(member.id).find(({ pay_id }) => pay_id === id)
  const plan = billedPlan(member.id, id)
  // A record that was not found leaves its step undefined, and ?? moves on to the next one. The
  // order matters only if two sources share an id.
  const detail =
    packageInvoice(c, member.id, id) ??
    (shipment && ofShipment(shipment)) ??
    (parcel && ofParcel(id, describe(c, parcel))) ??
    (document && {
      invoice: bill(id, 'EInvoice', { invoiceable_id: document.id, invoiceable: { ...document } }),
    }) ??
    (order && ofOrder(c, order)) ??
    (plan && ofPlan(id, plan)) ??
    (id === 885_001 ? subscription(c) : undefined)
  return detail && { member: { full_name: member.full_name }, ...detail }
}
