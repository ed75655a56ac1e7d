/*
 * Takes a member's reply to the conversation in `c.var.ticket`: it refuses closed ones and empty
 * replies, adds the rest, and sets the status from which `catchUp` later answers.
 */
import type { Context } from 'hono'
import { refuseFields, say, sent, type SignedIn } from '../state'
import { asHtml, type Conversation } from './conversation'
import type { Tickets } from './store'

export type TicketCall = SignedIn & { Variables: { tickets: Tickets; ticket: Conversation } }

/** What a member writes in a conversation. */
export async function takeReply(c: Context<TicketCall>) {
  const { ticket } = c.var
  const { reply, image } = await sent<{ reply: string | null; image: { base64?: string | null } }>(c)
  if (ticket.isClosed) return c.json({ success: false, reload: true })
  if (!reply?.trim() && !image?.base64)
    return refuseFields(c, { reply: [say(c, 'Please write something.', '请填写内容。')] })
  ticket.add('member', asHtml(reply ?? ''), { images: [image?.base64 ?? []].flat() })
  ticket.isWaiting = false
  // A claim changes only from `answered`; with a status other than `opened` or `customer_replied`
  // it then gets no answer from `catchUp`.
  if (ticket.type === 'tickets' || ticket.status === 'answered') ticket.status = 'customer_replied'
  return c.json({ success: true })
}
