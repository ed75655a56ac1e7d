/*
 * Shows and changes the signed-in member's cart. Each handler fetches the cart through `shopOf`
 * and either edits its lines in place or replaces the list, while the catalogue supplies names,
 * prices and variants afresh from the line's offer. The routes rely on `c.var.member` being set by
 * the router that mounts them.
 */
import { type Context, Hono } from 'hono'
import { refuse, sent, type SignedIn } from '../state'
import { brief, describeProduct, variantsOf } from './catalogue'
import { describeLine, languageOf, shopOf } from './store'

const fullCart = (c: Context<SignedIn>) => {
  const language = languageOf(c)
  return shopOf(c.var.member.id).cart.map((line) => describeLine(line, language))
}

export const cartCalls = new Hono<SignedIn>()

cartCalls.get('/', (c) => {
  const language = languageOf(c)
  // Keyed by seller, so several lines from one seller give a single entry, at the place of the
  // first.
  const sellers = new Map(
    shopOf(c.var.member.id).cart.map((line) => {
      const { seller_id, shop_name } = brief(line, language)
      return [seller_id, { seller_id, shop_name }]
    }),
  )
  return c.json({ shop_names: [...sellers.values()], carts: fullCart(c), exchange_rate: '1.55' })
})

cartCalls.post('/adjust-quantity', async (c) => {
  const { quantity = {} } = await sent<{ quantity: Record<string, number> }>(c)
  for (const line of shopOf(c.var.member.id).cart) {
    // A line that is not mentioned keeps its quantity, and ids that are not in the cart are
    // ignored, because the loop goes over the cart and not over the request.
    const wanted = quantity[line.id] ?? line.quantity
    if (!Number.isInteger(wanted) || wanted < 1) return refuse(c, 'quantity_error')
    line.quantity = wanted
  }
  return c.json({ success: true, carts: fullCart(c) })
})

cartCalls.post('/remove-from-cart', async (c) => {
  const { id } = await sent<{ id: number }>(c)
  const shop = shopOf(c.var.member.id)
  if (!shop.findLines([id]).length) return refuse(c, 'not_found')
  shop.cart = shop.cart.filter((line) => line.id !== id)
  return c.json({ success: true })
})

/** The line's product, with the variant that was chosen. */
cartCalls.get('/:line{\\d+}/:items/:source_id', (c) => {
  const [line] = shopOf(c.var.member.id).findLines([c.req.param('line')])
  if (!line) return refuse(c, 'not_found')
  const { item } = describeProduct(line, languageOf(c))
  // Maps option types to chosen options, such as `{"10":2,"20":1}`. Without a variant it stays
  // undefined, and JSON then leaves `modified_properties` out; a key that is no longer known gives
  // an empty object.
  const ids = line.sku ? item.data && (variantsOf(brief(line, 0))[line.sku]?.ids ?? {}) : undefined
  // Prices do not depend on the language, hence 0. Sold-out variants count towards the range too;
  // without variants the product's own price is the minimum and there is no maximum.
  const prices = Object.values(variantsOf(brief(line, 0))).map(({ origin_price }) => Number(origin_price))
  return c.json({
    data: {
      item: {
        ...item,
        min_cny_price: prices.length ? Math.min(...prices).toFixed(2) : String(item.cny_price),
        max_cny_price: prices.length ? Math.max(...prices).toFixed(2) : null,
      },
      cart_id: line.id,
      modified_properties: ids && JSON.stringify(ids),
    },
  })
})

cartCalls.post('/:line{\\d+}/:source_id/modified', async (c) => {
  const { sku_properties, remark } = await sent<{ sku_properties: string; remark: string }>(c)
  const [line] = shopOf(c.var.member.id).findLines([c.req.param('line')])
  if (!line) return refuse(c, 'not_found')
  const variants = variantsOf(brief(line, 0))
  // The same checks as when adding to the cart. They come before the line is touched, so a refused
  // change leaves both variant and remark as they were.
  if (Object.keys(variants).length > 0) {
    const variant = variants[sku_properties ?? '']
    if (!variant) return refuse(c, 'choose_style')
    if (!variant.quantity) return refuse(c, 'out_stock')
    line.sku = sku_properties!
  }
  // Anything past 150 characters is cut off, and a missing or empty remark is stored as null.
  line.remark = remark?.slice(0, 150) || null
  return c.json({ success: true })
})
