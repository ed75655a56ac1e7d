/*
 * Serves a member's shipments: the list, the details of one, and cancelling, autopay and deleting.
 * Each request passes the sign-in check, then gets the member's shipment store, and for paths with
 * an id also the shipment itself, which handlers then read from `c.var`. Hono runs these steps in
 * the order they are registered, so the order of the statements matters.
 */
import { Hono } from 'hono'
import { isDeletable } from '../src/records/shipment'
import { isCancellable, maySwitchAutopay } from '../src/records/shipment-rules'
import { documentFor } from './invoices/documents'
import { findLocalShipment } from './local-shipments/store'
import { describe } from './parcels/describe'
import { now } from './parcels/days'
import { listShipments } from './shipments/list'
import { shipmentsOf } from './shipments/store'
import { describeOrder } from './shop/orders'
import { shopOf } from './shop/store'
import { changeCalls, type ShipmentCall } from './shipments/changes'
import { submissionCalls } from './shipments/submission'
import { transportCalls } from './shipments/transport'
import { refuse, signedIn } from './state'
import { ticketsOf } from './tickets/store'

const warehouse = { id: 1, name: 'Dongguan', name_locale: '东莞仓' }

export const shipmentCalls = new Hono<ShipmentCall>()

shipmentCalls.use(signedIn)
shipmentCalls.use(async (c, next) => {
  c.set('shipments', shipmentsOf(c.var.member.id))
  // Marks those that were asked about, or claimed for.
  ticketsOf(c.var.member.id)
  await next()
})

shipmentCalls.get('/', (c) => c.json(listShipments(c.var.shipments.all, c.req.query())))

// Mounted ahead of the lookup below, so these calls run without `c.var.shipment`.
shipmentCalls.route('/', transportCalls)
shipmentCalls.route('/', submissionCalls)

// The pattern also covers the bare id, on which the detail and delete calls depend. Handlers after
// it can take the shipment for granted.
shipmentCalls.use('/:id{\\d+}/*', async (c, next) => {
  const id = c.req.param('id')
  // A local one is reviewed like any other.
  const shipment = c.var.shipments.find(id) ?? findLocalShipment(c.var.member.id, id)
  if (!shipment) return refuse(c, 'shipment_not_found')
  c.set('shipment', shipment)
  await next()
})

shipmentCalls.get('/:id{\\d+}', (c) => {
  const { shipment, shipments } = c.var
  const parcels = shipments.parcelsIn(shipment).map((parcel) => describe(c, parcel))
  // Compares by identity, so the order must hold the very object from the store and not a copy.
  const order = shopOf(c.var.member.id).orders.find((one) => one.shipments.includes(shipment))
  const einvoice = documentFor(c.var.member.id, 'shipment', shipment.id)
  // Once there is an e-invoice, its buyer wins over the one on the shipment.
  const buyer = einvoice ? einvoice.buyer : shipment.buyer
  return c.json({
    shipment: { ...shipment, einvoice, buyer, warehouse, parcels },
    order: order ? describeOrder(order) : [],
  })
})

shipmentCalls.get('/:id/ticket-requirement', (c) =>
  c.json({ warehouse, ticket: c.var.shipment.ticket ?? null }),
)

shipmentCalls.post('/:id/cancel', (c) => {
  const { shipment, shipments } = c.var
  if (!isCancellable(shipment)) return refuse(c, 'cannot_cancel')
  // The status changes first, so `release` works on a shipment that is already cancelled.
  Object.assign(shipment, { status: 'cancelled', cancelled_at: now() })
  shipments.release(shipment)
  return c.json({ success: true })
})

shipmentCalls.post('/:id/autopay', (c) => {
  const { shipment } = c.var
  if (!maySwitchAutopay(shipment)) return refuse(c, 'shipment_paid')
  shipment.is_autopay = shipment.is_autopay ? 0 : 1
  return c.json({ success: true })
})

shipmentCalls.delete('/:id{\\d+}', (c) => {
  const { shipment, shipments } = c.var
  if (!isDeletable(shipment)) return refuse(c, 'shipment_cannot_delete')
  shipments.remove(shipment)
  return c.json({ success: true })
})

// Mounted last because these calls need the shipment that the lookup sets.
shipmentCalls.route('/:id{\\d+}', changeCalls)
