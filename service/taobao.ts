/*
 * Lists, imports, looks up and removes a member's marketplace orders. The signedIn middleware
 * supplies the member, whose id picks the list kept in the store; importing puts an order at its
 * front, and posting to an order's number takes it out. Parcels are not stored with an order but
 * found by tracking number whenever the list is told.
 */
import { Hono } from 'hono'
import { itemsFor } from './parcels/items'
import { parcelsOf } from './parcels/store'
import { orderLine } from './parcels/registration'
import { pageOf } from './rewards/pages'
import { sent, type SignedIn, signedIn } from './state'
import { findImported, importedOf, importOrder, type KeptOrder, type ToldOrder } from './taobao/store'

/** Orders that members have brought over from the marketplace. */
export const marketplaceCalls = new Hono<SignedIn>()

// Has to stand above the routes, since handlers run in the order of registration and these read
// c.var.member.
marketplaceCalls.use(signedIn)

function describe(memberId: string, { numbers, ...order }: KeptOrder) {
  const parcels = parcelsOf(memberId)
  return {
    ...order,
    track_nos: numbers.map((track_no) => {
      // A number that matches no parcel is still told, with nulls and an empty product list.
      const parcel = parcels.withNumber(track_no)
      return {
        track_no,
        parcel: parcel?.id ?? null,
        parcel_category: parcel?.item_id ?? null,
        product: (parcel?.products ?? []).map(({ name }) => ({ name })),
      }
    }),
  }
}

marketplaceCalls.get('/orders', (c) => {
  const { page, search = '' } = c.req.query()
  const words = search.trim().toLowerCase()
  // The line breaks keep a word from matching across two neighbouring fields. An empty search is
  // part of any text, so it keeps every order.
  const found = importedOf(c.var.member.id).all.filter(({ order_id, data, numbers }) =>
    [order_id, data.seller_name, ...numbers, ...(data.items ?? []).map(({ name }) => name)]
      .join('\n')
      .toLowerCase()
      .includes(words),
  )
  const { rows, ...ends } = pageOf(found, page, 15)
  return c.json({
    taobao_orders: rows.map((order) => describe(c.var.member.id, order)),
    items: itemsFor(c).map(({ id, name }) => ({ id, name })),
    ...ends,
  })
})

/** Which of the orders on show are here already. */
marketplaceCalls.post('/status', async (c) => {
  const { oids = [] } = await sent<{ oids: string[] }>(c)
  const result = Object.fromEntries(oids.map((id) => [id, Boolean(findImported(c.var.member.id, id))]))
  return c.json({ result })
})

marketplaceCalls.post('/new', async (c) => {
  const order = importOrder(c.var.member.id, await sent<ToldOrder>(c))
  // An order that can't be imported answers with a null number and not with an error status.
  if (!order) return c.json({ order_id: null })
  const { order_id, numbers } = order
  return c.json({ order_id, track_no: numbers[0], track_nos: numbers })
})

/** What the parcel form fills in by itself. */
marketplaceCalls.get('/:order{\\d+}', (c) => {
  const id = c.req.param('order')
  const item = findImported(c.var.member.id, id)?.data.items?.[0]
  // Only the first item fills the form, with its price turned from text into a number: "88.00"
  // becomes 88. Without such an item, orderLine answers instead.
  return c.json({ data: item ? { ...item, price: Number(item.price) } : orderLine(id) })
})

/** Nothing is kept of what was bought. */
marketplaceCalls.post('/:order{\\d+}', (c) => {
  const imported = importedOf(c.var.member.id)
  imported.all = imported.all.filter(({ order_id }) => order_id !== c.req.param('order'))
  return c.json({ success: true })
})
