import { type Context, Hono } from 'hono'

/** Something that a member agrees to, or not, on a page of somebody else's: a bank, an e-wallet, a card gateway. */
interface Errand {
  title: string
  agree: string
  decide(isAgreed: boolean): void
}

const errands = new Map<string, Errand>()

/** The page's address, and the page itself. */
export function gatewayPage(c: Context, title: string, decide: Errand['decide'], agree = 'Pay') {
  const id = crypto.randomUUID()
  errands.set(id, { title, agree, decide })
  // A page that comes as data knows no other addresses than whole ones.
  const url = `${new URL(c.req.url).origin}/api/-/gateway/${id}`
  return { url, html: pageOf(url, errands.get(id)!) }
}

const frame = (content: string) => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1"><title>Secure payment</title>
<style>body{max-width:24rem;margin:12vh auto;padding:0 1.5rem;font:1.0625rem/1.5 system-ui;text-align:center;color:#0c2a3d}
button{width:100%;min-height:3rem;margin-top:.75rem;border:0;border-radius:.75rem;background:#0b7391;color:#fff;font:inherit}
button+button{background:#eef1f4;color:#46535d}</style>${content}</html>`

/** Within the app's own page it leaves no entry in the browser's history: the way back would lead to it. */
const inItsPlace = `event.preventDefault(); location.replace(this.action + '?agreed=' + event.submitter.value)`

const pageOf = (url: string, { title, agree }: Errand) =>
  frame(`<h1>${title}</h1><form method="post" action="${url}" onsubmit="${inItsPlace}">
<button name="agreed" value="1">${agree}</button><button name="agreed" value="">Refuse</button></form>`)

/** Plays every such page. */
export const gatewayCalls = new Hono()

function answer(c: Context, agreed: unknown) {
  const errand = errands.get(c.req.param('id')!)
  if (!errand) return c.notFound()
  if (agreed === undefined) return c.html(pageOf(c.req.url, errand))
  errand.decide(Boolean(agreed))
  return c.html(frame(`<h1>${agreed ? 'Thank you' : 'Refused'}</h1><p>You can go back to the app now.</p>`))
}
gatewayCalls.get('/-/gateway/:id', (c) => answer(c, c.req.query('agreed')))
gatewayCalls.post('/-/gateway/:id', async (c) => answer(c, (await c.req.parseBody()).agreed ?? ''))
