/*
 * Resolves short links, recognises shop links that members paste, and shows items to buy. Items
 * are drawn from the goods list by their number, so nothing is stored here.
 */
import { Hono } from 'hono'
import { webSite } from './feeds'
import { goods } from './parcels/goods'
import { picture } from './picture'
import { refuse, sent, signedIn } from './state'

export const linkCalls = new Hono()

const shortLinks: Record<string, string> = {
  parcels: `${webSite}/parcels`,
  sale: `${webSite}/notices/sea-freight-sale`,
  guide: `${webSite}/articles/user-guide/beginner-guide`,
}

linkCalls.get('/links/:code', (c) => {
  const url = shortLinks[c.req.param('code')]
  return url ? c.json({ url }) : c.json({ message: 'Not found.' }, 404)
})

linkCalls.post('/cashbacks/check', signedIn, async (c) => {
  const { link = '' } = await sent<{ link: string }>(c)
  // Shops share links inside a longer text, so this cuts out the address up to the next space. The
  // title is then sought in the whole text, between the brackets 【 and 】.
  const address = /https?:\/\/\S*(taobao|tmall|tb\.cn|1688|pinduoduo|jd\.com)\S*/.exec(link)
  // Text without a shop link is not an error; the answer is simply an empty object.
  if (!address) return c.json({})
  const source_id = /[?&]id=(\d+)/.exec(address[0])?.[1] ?? '728193046512'
  const title = /【(.+?)】/.exec(link)?.[1] ?? '北欧风陶瓷马克杯 350ml'
  return c.json({ item: { source_id, title, image: picture(25) }, link: address[0] })
})

/** Where an item can be bought. */
linkCalls.get('/recommends/items/:item/redirect', signedIn, (c) =>
  c.json({ item_url: `https://item.taobao.com/item.htm?id=${c.req.param('item').replace('taobao-', '')}` }),
)

linkCalls.get('/recommends/items/:item{taobao-\\d+\\.html}', signedIn, (c) => {
  const source_id = c.req.param('item').replace(/\D/g, '')
  // The remainder keeps the index within the list for any number, and the same number leads to the
  // same goods while the list is unchanged. The original price is set a quarter higher: 40 becomes
  // 50.00.
  const { name, image, price, website } = goods[Number(source_id) % goods.length]!
  const item = {
    source_id,
    title: name,
    image,
    images: 'static/parcel-list-img/Household.png,static/parcel-box.png',
    is_tmall: website === 'tmall' ? 1 : 0,
    seller_name: '木叶生活旗舰店',
    price: price.toFixed(2),
    price_original: (price * 1.25).toFixed(2),
    volume: 1284,
  }
  return source_id === '404' ? refuse(c, 'item_not_found') : c.json({ item })
})
