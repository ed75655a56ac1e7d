/*
 * Turns chosen cart lines into a priced preview, then into an unpaid order. The first call writes
 * the chosen quantities onto the cart lines and answers with the sums. `/submit` gets ids but no
 * quantities, so it prices the lines as the cart holds them. Both run the same checks before going
 * on. `/submit` then puts the order at the head of the member's orders and takes its lines out of
 * the cart.
 */
import { type Context, Hono } from 'hono'
import { decimal, plainNumber, twoDecimals } from '../../src/records/money'
import { inspectionFee } from '../../src/records/product'
import { findAddress } from '../addresses/store'
import { now } from '../parcels/days'
import { addressAsSent } from '../shipments/seed'
import { refuse, sent, type SignedIn } from '../state'
import { brief, exchangeRate, inspectionRules, productId, toRinggit } from './catalogue'
import { makeOrder, nextLineId } from './order-seed'
import { type CartLine, describeLine, languageOf, shopOf, unitPrice } from './store'

/**
 * The prices are in ringgit and go into the order's sum unconverted. The keys are also the list of
 * accepted types: `/submit` drops a packaging type that isn't here.
 */
const packagingPrices: Record<string, number> = { wooden_frame_protection: 15, parcel_enforcement: 8 }

/** The dearer way costs a share of the goods' price. */
const airFee = (total: number) => Number(Math.max(total * 0.12, 12).toFixed(2))

/**
 * Lines are converted from yuan one by one and then added up, the same way as `makeOrder` counts
 * the goods.
 */
const goodsTotal = (lines: CartLine[]) =>
  plainNumber(lines.reduce((sum, line) => sum + toRinggit(unitPrice(line) * line.quantity), 0))

/** Why these lines can't be bought together. */
function refusal(c: Context<SignedIn>, ids: unknown, lines: CartLine[]) {
  // `findLines` leaves out unknown ids and gives a repeated one once, so fewer lines than ids
  // means a refusal: [882001, 882001] finds one line at most.
  if (!Array.isArray(ids) || lines.length < ids.length || lines.length === 0)
    return { error: 'not_found_product' }
  if (lines.length > 30) return { error: 'max30' }
  for (const line of lines) {
    const { min_order, name } = brief(line, languageOf(c))
    // The minimum holds for the product, not for the line: with a minimum of 3, one piece in black
    // and two in blue pass together.
    const alike = lines.filter((other) => productId(other) === productId(line))
    if (min_order && alike.reduce((sum, { quantity }) => sum + quantity, 0) < min_order)
      return { error: 'min_order', product_name: name, min: min_order }
  }
  return undefined
}

export const checkoutCalls = new Hono<SignedIn>()

checkoutCalls.post('/', async (c) => {
  const { cids, quantity = {} } = await sent<{ cids: number[]; quantity: Record<string, number> }>(c)
  const lines = shopOf(c.var.member.id).findLines(cids)
  // These are the cart's own objects, so the new quantity stays in the cart even when the checks
  // below refuse. A line that `quantity` doesn't name keeps what it had.
  for (const line of lines) line.quantity = quantity[line.id] ?? line.quantity
  const problem = refusal(c, cids, lines)
  if (problem) return c.json(problem, 400)

  const language = languageOf(c)
  const total = goodsTotal(lines)
  return c.json({
    carts: lines.map((line) => ({
      ...describeLine(line, language),
      shop_name: brief(line, language).shop_name,
      source: line.source,
    })),
    all_item_is_not_included: false,
    final_total: twoDecimals(total),
    final_total_cny: twoDecimals(lines.reduce((sum, line) => sum + unitPrice(line) * line.quantity, 0)),
    final_air_fee: twoDecimals(airFee(total)),
    exchange_rate: exchangeRate,
    check_service_rules: inspectionRules,
    packaging_options: Object.fromEntries(
      Object.entries(packagingPrices).map(([key, price]) => [key, { totalCost: twoDecimals(price) }]),
    ),
    credit: twoDecimals(decimal(c.var.member.credit)),
    temporarily_closed_methods: [],
  })
})

interface Submission {
  cids: number[]
  shipping_address_id: number
  /**
   * 2 adds the air fee to the order. When it's left out, the order records '1'.
   */
  shipping_freight: 1 | 2
  payment_method: string
  /**
   * Cart line ids joined by commas: '882001,882003' has those two lines inspected.
   */
  check_services: string
  packaging_services: string[]
}

checkoutCalls.post('/submit', async (c) => {
  const form = await sent<Submission>(c)
  const shop = shopOf(c.var.member.id)
  const lines = shop.findLines(form.cids)
  // They are in an order already.
  if (lines.length === 0) return refuse(c, 'not_found')
  const problem = refusal(c, form.cids, lines)
  if (problem) return c.json(problem, 400)
  const address = findAddress(c.var.member.id, form.shipping_address_id ?? 0)
  if (!address) return refuse(c, 'address_not_found')

  const checked = (form.check_services ?? '').split(',').map(Number)
  const shipping_address = addressAsSent(address)
  // Air freight is counted from the goods alone, without inspection or packaging: goods of 80
  // would give 9.60, so the floor of 12 applies, and goods of 200 give 24.
  const order = makeOrder(
    lines.map((line) => {
      const { id, source, source_id, sku, quantity, remark } = line
      const price = unitPrice(line)
      const service = checked.includes(id)
        ? { price: twoDecimals(inspectionFee(inspectionRules, price * quantity)) }
        : null
      // Fields are picked by name, so `isPurchase` and the cart's id stay behind. The order line
      // gets an id of its own.
      const kept = { source, source_id, sku, quantity, remark, price, service }
      return { ...kept, id: nextLineId(), shipping_fee: '0.00', parcels: [] }
    }),
    (form.packaging_services ?? [])
      .filter((type) => type in packagingPrices)
      .map((type, nth) => ({ id: nth + 1, type, price: twoDecimals(packagingPrices[type]!) })),
    form.shipping_freight === 2 ? airFee(goodsTotal(lines)) : 0,
    {
      status: 'unpaid',
      created_at: now(),
      shipping_freight: String(form.shipping_freight ?? 1),
      shipping_address,
      shipping_full_address: shipping_address.address,
      billing_address: shipping_address,
      billing_full_address: shipping_address.address,
    },
  )
  shop.orders = [order, ...shop.orders]
  // `includes` compares by identity, which works because `findLines` hands out the cart's own
  // objects.
  shop.cart = shop.cart.filter((line) => !lines.includes(line))
  return c.json({ success: true, invoice_id: order.invoice!.id, amount: order.total_price })
})

/** What was to be bought at once doesn't stay in the cart. */
checkoutCalls.post('/cancel', async (c) => {
  const shop = shopOf(c.var.member.id)
  const given = shop.findLines((await sent<{ cids: number[] }>(c)).cids)
  // Both conditions count: a line that was in the cart in the ordinary way stays, even if its id
  // is sent.
  shop.cart = shop.cart.filter((line) => !(line.isPurchase && given.includes(line)))
  return c.json({ success: true })
})
