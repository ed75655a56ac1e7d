import { Hono } from 'hono'
import { isDeletable, type Shipment } from '../src/records/shipment'
import { daysAgo, now } from './parcels/days'
import { perMember, refuse, type SignedIn, signedIn } from './state'

const warehouse = { id: 1, name: 'Dongguan', name_locale: '东莞仓' }

const shipmentsOf = perMember((): Shipment[] => [
  { id: 7001, status: 'waiting' },
  { id: 7002, status: 'transit', ticket: { id: 501, rating: null } },
  {
    id: 7003,
    status: 'delivered',
    is_invoiced: 1,
    total_price: '95.50',
    total_pay: '95.50',
    ticket: { id: 498, rating: 5 },
  },
  { id: 7004, status: 'cancelled', cancelled_at: daysAgo(12) },
])

export const shipmentCalls = new Hono<SignedIn & { Variables: { shipment: Shipment } }>()

shipmentCalls.use('/:id{\\d+}/*', signedIn)
shipmentCalls.use('/:id{\\d+}/*', async (c, next) => {
  const shipment = shipmentsOf(c.var.member.id).find(({ id }) => id === Number(c.req.param('id')))
  if (!shipment) return refuse(c, 'shipment_not_found')
  c.set('shipment', shipment)
  await next()
})

shipmentCalls.get('/:id/ticket-requirement', (c) =>
  c.json({ warehouse, ticket: c.var.shipment.ticket ?? null }),
)

shipmentCalls.post('/:id/cancel', (c) => {
  if (c.var.shipment.status !== 'waiting') return refuse(c, 'cannot_cancel')
  Object.assign(c.var.shipment, { status: 'cancelled', cancelled_at: now() })
  return c.json({ success: true })
})

shipmentCalls.delete('/:id', (c) => {
  const { shipment } = c.var
  if (!isDeletable(shipment)) return refuse(c, 'shipment_cannot_delete')
  const shipments = shipmentsOf(c.var.member.id)
  shipments.splice(shipments.indexOf(shipment), 1)
  return c.json({ success: true })
})
