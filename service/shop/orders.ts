/*
 * Lists, shows and cancels a member's orders, and gives other code the means to describe and pay
 * them. Orders are changed in place, so a payment or a cancellation shows in the next answer. Sums
 * still due are worked out on each request, separately for the order and for its shipments. Names
 * and pictures are looked up anew in the reader's language, while prices come from the order line.
 */
import type { Context } from 'hono'
import { Hono } from 'hono'
import { decimal, plainNumber, twoDecimals } from '../../src/records/money'
import { isOrderCancellable, type ShopOrder } from '../../src/records/order'
import { now } from '../parcels/days'
import { describe } from '../parcels/describe'
import { pageOf } from '../rewards/pages'
import { shipmentsOf } from '../shipments/store'
import { refuse, type SignedIn } from '../state'
import { brief, type Language, variantWords } from './catalogue'
import type { KeptLine, KeptOrder } from './order-seed'
import { groupBy, languageOf, shopOf } from './store'

/** What is still due: nothing for what was cancelled, or is paid at the door. */
const balanceOf = ({ shipments }: KeptOrder) =>
  plainNumber(
    shipments
      .filter(({ is_cod, cancelled_at }) => !is_cod && !cancelled_at)
      .reduce((sum, { total_price, total_pay }) => sum + decimal(total_price) - decimal(total_pay), 0),
  )

/** An order as lists and other records tell it. */
export function describeOrder(order: KeptOrder): ShopOrder {
  // The time of cancelling decides, not the status; once it's set, the order itself owes nothing.
  const isCancelled = Boolean(order.cancelled_at)
  // Setting `lines` and `packaging` to undefined keeps them out of the JSON, though the whole
  // order is spread in.
  return {
    ...order,
    ...{ lines: undefined, packaging: undefined },
    balance: isCancelled ? 0 : plainNumber(decimal(order.total_price) - decimal(order.total_pay)),
    shipments_balance: balanceOf(order),
    package_ids: order.shipments.map(({ package_ids }) => package_ids).join() || null,
  }
}

export function describeLine(line: KeptLine, language: Language) {
  const about = brief(line, language)
  // The price was fixed when the order was made and is still in yuan. Parcels shrink to their ids
  // here, as the order's page sends them in full beside the lines.
  const { id, source, source_id, sku, quantity, remark, price, shipping_fee, service, parcels } = line
  return {
    id,
    product: { source, source_id },
    image: about.image,
    name: about.name,
    sku_properties_name: variantWords(about, sku, language),
    remark,
    quantity,
    product_price: twoDecimals(price),
    shipping_fee,
    service,
    parcels: parcels.map((parcel) => ({ id: parcel.id })),
  }
}

/** Takes a payment for the order itself; once it's whole, somebody goes and buys the goods. */
export function payOrder(order: KeptOrder, amount: number) {
  // Payments add up: for a total of 75.00, a first 30 only raises `total_pay`, and a further 45
  // completes it.
  const paid = plainNumber(decimal(order.total_pay) + amount)
  order.total_pay = twoDecimals(paid)
  if (paid < decimal(order.total_price)) return
  // An earlier `paid_at` is kept, so the order holds on to its first date of payment.
  Object.assign(order, { is_paid: true, paid_at: order.paid_at ?? now(), status: 'assigned' })
}

export const orderCalls = new Hono<SignedIn>()

/**
 * Looks among the member's own orders only, so another member's number counts as not found.
 */
const find = (c: Context<SignedIn>) =>
  shopOf(c.var.member.id).orders.find(({ order_no }) => order_no === c.req.param('order_no'))

orderCalls.get('/', (c) => {
  const { page, status, search = '' } = c.req.query()
  const language = languageOf(c)
  const wanted = search.trim().toLowerCase()
  // The line breaks keep the end of one name and the start of the next from reading as one match.
  // Without search words every order passes.
  const names = ({ order_no, lines, shipping_address }: KeptOrder) =>
    [order_no, shipping_address?.name, ...lines.map((line) => brief(line, language).name)]
      .join('\n')
      .toLowerCase()
  const found = shopOf(c.var.member.id).orders.filter(
    (order) => (!status || order.status === status) && names(order).includes(wanted),
  )
  const { rows, ...ends } = pageOf(found, page)
  return c.json({ orders: rows.map(describeOrder), ...ends })
})

orderCalls.get('/:order_no', (c) => {
  const order = find(c)
  if (!order) return refuse(c, 'not_found')
  const language = languageOf(c)
  const { parcelsIn } = shipmentsOf(c.var.member.id)
  const shipments = order.shipments.map((shipment) => ({
    ...shipment,
    warehouse: { id: 1, name: 'Dongguan', name_locale: '东莞仓' },
    parcels: parcelsIn(shipment).map((parcel) => describe(c, parcel)),
  }))
  // The language doesn't matter for a seller's id, hence the 0. The prefix keeps a numeric id from
  // becoming an integer-like key, which JavaScript would move out of order.
  const bySeller = groupBy(order.lines, (line) => `seller-${brief(line, 0).seller_id}`)
  // Lines without inspection drop out. If nothing remains, the field below is undefined and
  // missing from the answer.
  const checking = order.lines.flatMap(({ service }) => service ?? [])
  return c.json({
    order: { ...describeOrder(order), shipments },
    products: Object.fromEntries(
      Object.entries(bySeller).map(([seller, lines]) => [
        seller,
        lines.map((line) => describeLine(line, language)),
      ]),
    ),
    shipments,
    parcels: order.lines.flatMap(({ parcels }) => parcels.map((parcel) => describe(c, parcel))),
    checking_services: checking.length ? checking : undefined,
    packaging_services: order.packaging.length ? order.packaging : undefined,
  })
})

orderCalls.post('/:order_no/cancel', (c) => {
  const order = find(c)
  // An unknown order and one that is too far along get the same refusal.
  if (!order || !isOrderCancellable(order)) return refuse(c, 'cannot_cancel')
  Object.assign(order, { status: 'cancelled', cancelled_at: now() })
  return c.json({ success: true })
})
