// @vitest-environment node
import { beforeAll, expect, test } from 'vitest'
import type { ShopOrder } from '../src/records/order'
import { call } from './call.testing'
import { demoEmail, firstPassword } from './demo'

/**
 * `ask` reads the token when it is called, not when it is defined, so it picks up what `beforeAll`
 * stores here.
 */
let token: string
const ask = (method: string, path: string, body?: object) => call(method, `shops${path}`, body, token)

beforeAll(async () => {
  const form = { type: 'email', email: demoEmail, password: firstPassword }
  const { body } = await call('POST', 'login?type=email', form)
  // The token is accepted either under `data` or at the top level of the answer.
  token = body.data?.token ?? body.token
})

test('a search comes in pages of 40; Douyin is not open', async () => {
  const { body } = await ask('GET', '/search-product?q=backpack&source=1688&page=1')
  expect(body).toMatchObject({ half: 20, end: false, halfEnd: false })
  // Counting through a Set proves that the 40 products differ; a repeated one would lower the
  // size.
  expect(new Set(body.items.map(({ num_iid }: { num_iid: string }) => num_iid)).size).toBe(40)
  expect(body.items[0].title).toContain('Backpack')
  expect((await ask('GET', '/search-product?q=backpack&source=douyin&page=1')).body.error).toBe('unactivated')
})

test.each(['pinduoduo', 'PDD', 'pdd'])('the platform answers to the name %s', async (name) => {
  const { body } = await ask('GET', `/${name}-items/552000000012`)
  // The number leaves 12 as its remainder by 1200, and the product at that place has a thousand
  // combinations of options. All three names must lead to it.
  expect(Object.keys(body.data.item.data.skus)).toHaveLength(1000)
})

test('what is bought leaves the cart as one order, once', async () => {
  const { body } = await ask('GET', '/taobao-items/684000000001')
  const { source_id, data } = body.data.item
  const sku_properties = Object.keys(data.skus)[0]
  const added = await ask('POST', `/items/${source_id}/add-to-cart`, { sku_properties, quantity: 2 })
  // The cart's size is reported by several endpoints outside the shop too; each must agree with
  // the answer to the adding.
  for (const path of ['shops', 'profile', 'posts?page=1'])
    expect((await call('GET', path, undefined, token)).body.cart_quantity).toBe(added.body.cart_quantity)
  const cids = [added.body.cart_id]
  // The line was added with 2 pieces, and the checkout overrides that with 3. The submit below
  // sends no quantity, yet its amount is compared with the totals of this checkout.
  const checkout = await ask('POST', '/cart/checkout', { cids, quantity: { [cids[0]!]: 3 } })
  expect(checkout.body.carts).toMatchObject([{ id: cids[0], quantity: 3 }])

  const addresses = await call('GET', 'addresses?page=1', undefined, token)
  const form = { cids, shipping_address_id: addresses.body.addresses[0].id, shipping_freight: 2 }
  const placed = await ask('POST', '/cart/checkout/submit', {
    ...form,
    packaging_services: ['parcel_enforcement'],
  })
  const { final_total, final_air_fee } = checkout.body
  // The amount is goods plus air freight plus 8 with the one packaging service chosen.
  // `toBeCloseTo` compares to two decimals, so binary rounding in the sum does not fail the test.
  expect(Number(placed.body.amount)).toBeCloseTo(Number(final_total) + Number(final_air_fee) + 8)
  // The same lines cannot be ordered twice: the first submit took them out of the cart, so their
  // ids are no longer found.
  expect((await ask('POST', '/cart/checkout/submit', form)).body).toEqual({ error: 'not_found' })

  const [order] = (await ask('GET', '/orders?page=1')).body.orders as ShopOrder[]
  expect(order).toMatchObject({ status: 'unpaid', invoice: { id: placed.body.invoice_id }, total_pay: null })

  // The credit is set before the payment, which draws on the invoice made above; afterwards the
  // order must have moved from unpaid to assigned with nothing left to pay.
  await call('POST', '-/member', { credit: 5000 }, token)
  const paid = await call('POST', `invoices/${placed.body.invoice_id}/payment`, {}, token)
  expect(paid.body.success).toBe(true)
  const { body: shown } = await ask('GET', `/orders/${order!.order_no}`)
  expect(shown.order).toMatchObject({ status: 'assigned', balance: 0, is_paid: true })
})

test('the wholesale platform sells from two pieces on', async () => {
  const { carts } = (await ask('GET', '/cart')).body
  // `min_order` is null on the other platforms, so this finds a wholesale line with a single
  // piece. The demo cart has to contain one, or `single.id` below throws.
  const single = carts.find((line: { product: { min_order: number }; quantity: number }) =>
    Boolean(line.product.min_order && line.quantity === 1),
  )
  const { status, body } = await ask('POST', '/cart/checkout', { cids: [single.id] })
  expect([status, body.error, body.min]).toEqual([400, 'min_order', 2])
})

test('every status has its orders, and their shipments are those of the shipments’ own list', async () => {
  const pages = await Promise.all([1, 2, 3].map((page) => ask('GET', `/orders?page=${page}`)))
  const orders: ShopOrder[] = pages.flatMap(({ body }) => body.orders)
  // The first three pages together must show seven different statuses, so the demo orders have to
  // keep that spread.
  expect(new Set(orders.map(({ status }) => status)).size).toBe(7)
  // An order with more than one shipment is needed here. Its first shipment is then fetched
  // through the shipments' own endpoint and must point back to the same order.
  const travelling = orders.find(({ shipments }) => shipments!.length > 1)!
  const { body } = await ask('GET', `/orders/${travelling.order_no}`)
  expect(body.parcels.length).toBeGreaterThan(0)
  const shipment = await call('GET', `shipments/${body.shipments[0].id}`, undefined, token)
  expect(shipment.body.order).toMatchObject({ order_no: travelling.order_no })
})
