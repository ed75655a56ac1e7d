import { Hono } from 'hono'
import { isDemo } from './demo'
import { type SignedIn, signedIn } from './state'

export const ticketCalls = new Hono<SignedIn>()

ticketCalls.get('/get-count', signedIn, (c) => {
  const hasTicket = isDemo(c.var.member) && c.req.query('type') !== 'compensation'
  return c.json({ count: hasTicket ? 1 : 0 })
})

ticketCalls.post('/after-sales/:id/agreement/download', signedIn, (c) => c.json({ success: true }))
