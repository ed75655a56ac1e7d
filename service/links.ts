import { Hono } from 'hono'
import { webSite } from './feeds'
import { picture } from './picture'
import { sent, signedIn } from './state'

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
  const address = /https?:\/\/\S*(taobao|tmall|tb\.cn|1688|pinduoduo|jd\.com)\S*/.exec(link)
  if (!address) return c.json({})
  const source_id = /[?&]id=(\d+)/.exec(address[0])?.[1] ?? '728193046512'
  const title = /【(.+?)】/.exec(link)?.[1] ?? '北欧风陶瓷马克杯 350ml'
  return c.json({ item: { source_id, title, image: picture(25) }, link: address[0] })
})

/** Where an item can be bought. */
linkCalls.get('/recommends/items/:item/redirect', signedIn, (c) =>
  c.json({ item_url: `https://item.taobao.com/item.htm?id=${c.req.param('item').replace('taobao-', '')}` }),
)
