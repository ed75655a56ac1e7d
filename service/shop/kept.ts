/*
 * Answers the calls for a member's favourites and viewing history, both kept newest first in the
 * member's `Shop`. Lists are replaced rather than changed in place, and a removal that leaves the
 * length as it was is refused as not found.
 */
import { Hono } from 'hono'
import { pageOf } from '../rewards/pages'
import { refuse, type SignedIn } from '../state'
import { brief, productId, toRinggit } from './catalogue'
import { groupBy, languageOf, nextId, shopOf } from './store'

/** What a member likes, and what they have looked at. */
export const keptCalls = new Hono<SignedIn>()

keptCalls.post('/items/:source_id/add-to-favourite', (c) => {
  const shop = shopOf(c.var.member.id)
  const offer = shop.findOffer(c.req.param('source_id'))
  if (!offer) return refuse(c, 'not_found')
  // Liking a product twice adds nothing, yet still answers with success.
  if (!shop.favourites.some((one) => productId(one) === productId(offer)))
    shop.favourites = [{ ...offer, id: nextId(), seen_at: '' }, ...shop.favourites]
  return c.json({ success: true })
})

keptCalls.get('/favourite', (c) => {
  const { page, search: words = '' } = c.req.query()
  const language = languageOf(c)
  // Names are looked up before the filter, so the search runs on the language that the member
  // reads. Without search words everything matches.
  const found = shopOf(c.var.member.id)
    .favourites.map((one) => ({ id: one.id, product_id: productId(one), ...brief(one, language) }))
    .filter(({ name }) => name.toLowerCase().includes(words.trim().toLowerCase()))
  const { rows, ...ends } = pageOf(found, page, 15)
  const data = rows.map(({ id, product_id, source, source_id, name, image, price }) => ({
    ...{ id, product_id, source, source_id, name, image },
    price: toRinggit(price).toFixed(2),
  }))
  return c.json({ favourites: { data }, ...ends })
})

keptCalls.post('/favourite/:product_id/remove-from-favourite', (c) => {
  const shop = shopOf(c.var.member.id)
  // Goes by the product's id, not the favourite's own. Text that isn't a number becomes NaN,
  // matches nothing and ends in the refusal.
  const left = shop.favourites.filter((one) => productId(one) !== Number(c.req.param('product_id')))
  if (left.length === shop.favourites.length) return refuse(c, 'not_found')
  shop.favourites = left
  return c.json({ success: true })
})

keptCalls.get('/history', (c) => {
  const language = languageOf(c)
  // The first ten characters are the date: '2025-06-30 21:14:08' falls under '2025-06-30'. Days
  // come out in the order in which the history first meets them.
  const days = groupBy(shopOf(c.var.member.id).history, ({ seen_at }) => seen_at.slice(0, 10))
  const histories = Object.entries(days).map(([date, seen]) => ({
    date,
    history: seen.map((one) => {
      // This price goes out in yuan, while the favourites convert theirs to ringgit.
      const { source, source_id, image, price } = brief(one, language)
      return { id: one.id, product: { source, source_id, image, price: price.toFixed(2) } }
    }),
  }))
  return c.json({ histories })
})

keptCalls.post('/history/:id/remove-history', (c) => {
  const shop = shopOf(c.var.member.id)
  // Here the id is that of the history entry, not of the product.
  const left = shop.history.filter(({ id }) => id !== Number(c.req.param('id')))
  if (left.length === shop.history.length) return refuse(c, 'not_found')
  shop.history = left
  return c.json({ success: true })
})
