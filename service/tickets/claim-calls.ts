/*
 * Serves a claim's agreement, its signing, and the claim's messages as plain text. The router that
 * mounts these calls has to set the member and the tickets beforehand. Two middlewares then put
 * the claim at c.var.ticket or answer 404, so the handlers use it, and its agreement where the
 * path asks for one, without checking again. Signing changes the stored claim in place.
 */
import type { Context } from 'hono'
import { Hono } from 'hono'
import { createMiddleware } from 'hono/factory'
import { refuse, sent } from '../state'
import { describeClaim } from './claims'
import { chat, plain, type Message } from './conversation'
import { takeReply, type TicketCall } from './replies'

/**
 * Searches the after-sales claims alone, so the number of an enquiry gives 404 here.
 */
const withClaim = createMiddleware<TicketCall>(async (c, next) => {
  const claim = c.var.tickets.find(c.req.param('id'), 'after-sales')
  if (!claim) return c.json({ message: 'Not found.' }, 404)
  claim.catchUp()
  c.set('ticket', claim)
  await next()
})

/**
 * Reuses withClaim by handing it a callback as its next step. If no claim is found, the callback
 * does not run and the 404 of withClaim is passed on.
 */
const withAgreement = createMiddleware<TicketCall>((c, next) =>
  withClaim(c, async () => {
    // What this callback returns would not become the answer, so the 404 is set on c.res.
    if (c.var.ticket.claim.agreement) await next()
    else c.res = c.json({ message: 'Not found.' }, 404)
  }),
)

/** A claim's agreement, and its messages by the older calls. */
export const claimCalls = new Hono<TicketCall>()

claimCalls.use('/after-sales/:id{\\d+}/agreement', withAgreement)
claimCalls.use('/after-sales/:id{\\d+}/agreement/*', withAgreement)

claimCalls.get('/after-sales/:id{\\d+}/agreement', (c) => {
  const { ticket, tickets, member } = c.var
  return c.json({
    compensation: describeClaim(tickets, ticket, member),
    agreement: ticket.claim.agreement,
    total_discount_quantity: ticket.claim.method === 'discount' ? 5 : 0,
  })
})

claimCalls.post('/after-sales/:id{\\d+}/agreement/sign', async (c) => {
  const { ticket, tickets, member } = c.var
  const { signature } = await sent<{ signature: string }>(c)
  // Any status but "awaiting_signature" is refused before the signature is looked at.
  if (ticket.status !== 'awaiting_signature') return refuse(c, 'agreement_signed')
  if (!signature?.startsWith('data:image/png;base64,')) return refuse(c, 'invalid')
  // Claim and agreement each have a status, and both must change together. The description is made
  // last, so the answer shows the signed state.
  Object.assign(ticket.claim.agreement!, { status: 'signed', user_signature: signature })
  ticket.status = 'signed'
  ticket.add(null, 'signed')
  return c.json({ agreement: ticket.claim.agreement, compensation: describeClaim(tickets, ticket, member) })
})

claimCalls.post('/after-sales/:id{\\d+}/agreement/download', (c) => c.json({ success: true }))

claimCalls.use('/:id{\\d+}', withClaim)
claimCalls.use('/:id{\\d+}/compensation-show', withClaim)

/** Their words alone, without markup. */
const plainChat = (c: Context<TicketCall>, message: Message) => {
  // The text goes through chat first and then loses its markup. A message without a user_id gets
  // the service's name as its title.
  const { user_id, content, time } = chat(c, message, c.var.member)
  return { user_id, title: user_id ? c.var.member.full_name : 'Lumora', content: plain(c, content), time }
}

claimCalls.get('/:id{\\d+}/compensation-show', (c) => {
  const { messages, id, isClosed, status } = c.var.ticket
  return c.json({
    subtitle: `#${id}`,
    status: isClosed ? 'closed' : status,
    chats: messages.map((message) => plainChat(c, message)),
    max_time: messages.at(-1)?.time,
  })
})

claimCalls.get('/:id{\\d+}', (c) => {
  // The time of the last message goes back with the answer, as the bound for the next call;
  // without news there is only "end".
  const news = c.var.ticket.page({ max_time: c.req.query('max_time') ?? '' })
  if (news.length === 0) return c.json({ end: true })
  return c.json({ chats: news.map((message) => plainChat(c, message)), max_time: news.at(-1)!.time })
})

claimCalls.post('/:id{\\d+}', takeReply)
