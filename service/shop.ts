/*
 * Puts the shop's router together and answers for browsing and for adding to the cart. Requests
 * for the cart, checkout, orders and kept things go to routers of their own; the rest is handled
 * here, where a platform's name from the URL is turned into a `Platform` and handed to the
 * catalogue or the search. The member's cart and favourites come from `shopOf`, and several
 * answers repeat the cart's size so that a client can show it without asking again.
 */
import { Hono } from 'hono'
import type { Platform } from '../src/records/shop-link'
import { refuse, sent, type SignedIn, signedIn } from './state'
import { brief, describeProduct, productId, variantsOf } from './shop/catalogue'
import { cartCalls } from './shop/cart'
import { checkoutCalls } from './shop/checkout'
import { keptCalls } from './shop/kept'
import { orderCalls } from './shop/orders'
import { popular, resolve, samples, search } from './shop/search'
import { languageOf, nextId, shopOf } from './shop/store'

export const shopCalls = new Hono<SignedIn>()
// Hono runs handlers in the order they are registered, so this has to stay ahead of the routes
// below for them to have a member.
shopCalls.use(signedIn)
shopCalls.route('/cart/checkout', checkoutCalls)
shopCalls.route('/cart', cartCalls)
shopCalls.route('/orders', orderCalls)
shopCalls.route('/', keptCalls)

/** What is popular; with a text, what its link leads to. */
shopCalls.get('/', (c) => {
  const text = c.req.query('search')
  // Only an absent parameter shows what is popular; a `search` that is present but empty still
  // goes to `resolve`.
  if (text !== undefined) return c.json(resolve(text))
  const language = languageOf(c)
  return c.json({
    ...popular(Number(c.req.query('page') ?? 1), language),
    shop_search_results: samples.map((sample) => sample[language]),
    cart_quantity: shopOf(c.var.member.id).cart.length,
  })
})

/** Every way to write a platform. */
const platforms: Record<string, Platform> = {
  taobao: 'taobao',
  tmall: 'tmall',
  '1688': '1688',
  douyin: 'douyin',
  PDD: 'PDD',
  pdd: 'PDD',
  pinduoduo: 'PDD',
}

shopCalls.get('/search-product', (c) => {
  const { q = '', source = 'taobao', page = '1', sort = '' } = c.req.query()
  // The spelling has to match a key exactly: `PDD` and `pdd` are found, `Pdd` is refused.
  const platform = platforms[source]
  if (!platform) return refuse(c, 'not_found')
  if (platform === 'douyin') return c.json({ error: 'unactivated' })
  return c.json(search(q, platform, Number(page), sort, languageOf(c)))
})

// The pattern takes the whole segment, such as `pinduoduo-items`, and the suffix is cut off before
// the lookup.
shopCalls.get('/:platform{[A-Za-z0-9]+-items}/:source_id', (c) => {
  const source = platforms[c.req.param('platform').replace(/-items$/, '')]
  const source_id = c.req.param('source_id')
  // The catalogue derives the product from the numeric value of `source_id`, so only digits may
  // pass.
  if (!source || !/^\d+$/.test(source_id)) return refuse(c, 'not_found')
  if (source === 'douyin') return c.json({ error: 'unactivated', source }, 400)
  const shop = shopOf(c.var.member.id)
  const offer = { source, source_id }
  shop.look(offer)
  // Favourites are compared by `productId`, which depends on the platform and the remainder of the
  // number, so two numbers 1200 apart on one platform count as the same favourite.
  return c.json({
    data: {
      ...describeProduct(offer, languageOf(c)),
      is_favourite: shop.favourites.some((one) => productId(one) === productId(offer)),
      cart_quantity: shop.cart.length,
    },
  })
})

interface Purchase {
  sku_properties: string | null
  quantity: number
  is_purchase: boolean
  remark: string | null
}

shopCalls.post('/items/:source_id/add-to-cart', async (c) => {
  const { sku_properties = null, quantity = 1, is_purchase, remark } = await sent<Purchase>(c)
  const shop = shopOf(c.var.member.id)
  const offer = shop.findOffer(c.req.param('source_id'))
  if (!offer) return refuse(c, 'not_found')
  // The language does not matter here, as only the block and the variants are used.
  const about = brief(offer, 0)
  const variants = variantsOf(about)
  if (about.is_blocked) return refuse(c, 'item_error')
  // Fractions, zero, negative numbers and numbers sent as text are all refused.
  if (!Number.isInteger(quantity) || quantity < 1) return refuse(c, 'quantity_error')
  // A product without option groups has no variants and needs no choice. For the others a missing
  // or unknown choice is told apart from one whose stock is 0.
  if (Object.keys(variants).length > 0) {
    if (!variants[sku_properties ?? '']) return refuse(c, 'choose_style')
    if (!variants[sku_properties!]!.quantity) return refuse(c, 'out_stock')
  }
  const line = {
    ...offer,
    id: nextId(),
    sku: sku_properties,
    quantity,
    remark: remark || null,
    isPurchase: Boolean(is_purchase),
  }
  // The new line goes to the front. Adding the same variant again makes another line instead of
  // raising the quantity of the first.
  shop.cart = [line, ...shop.cart]
  return c.json({ success: true, cart_quantity: shop.cart.length, cart_id: line.id })
})
