import { Hono } from 'hono'
import { refuse, sent, type SignedIn, signedIn } from '../state'

export const approvalCalls = new Hono<SignedIn>()

/** By kind and token: what lets the other device in, until it has. */
const hashes = new Map<string, string | undefined>()

/** Another device's request to sign in: by a code on its screen, or by a message to this phone. */
const approval = '/auth/:kind{qrcode|mobile}/:token/approve'

approvalCalls.get(approval, signedIn, (c) => {
  const { kind, token } = c.req.param()
  const request = `${kind} ${token}`
  const isOver = token === 'expired' || (hashes.has(request) && !hashes.get(request))
  if (isOver) return refuse(c, 'expired')
  const hash = crypto.randomUUID()
  hashes.set(request, hash)
  return c.json({ hash })
})

approvalCalls.post(approval, signedIn, async (c) => {
  const { kind, token } = c.req.param()
  const request = `${kind} ${token}`
  const { hash } = await sent<{ hash: string }>(c)
  if (!hash || hashes.get(request) !== hash) return refuse(c, 'expired')
  hashes.set(request, undefined)
  return c.json({ success: true })
})
