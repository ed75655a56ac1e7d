/*
 * Serves a member's enquiries and after-sales claims: counting, creating, listing, reading, rating
 * and replying. Both kinds share one store and differ by type. Middleware first sets the member,
 * then that member's tickets, and for paths with a ticket number also the ticket itself, so the
 * handlers can use all three without looking them up. The calls that concern claims alone are
 * mounted at the end and rely on the same member and tickets.
 */
import type { Context } from 'hono'
import { Hono } from 'hono'
import { claimReasons } from '../src/records/claim'
import type { SubjectType } from '../src/records/ticket'
import { pageOf } from './rewards/pages'
import { refuseFields, say, sent, signedIn } from './state'
import { claimCalls } from './tickets/claim-calls'
import { asHtml, chat, type Conversation } from './tickets/conversation'
import { takeReply, type TicketCall } from './tickets/replies'
import { ticketsOf } from './tickets/store'
import { topicNames } from './tickets/topics'

export const ticketCalls = new Hono<TicketCall>()

// Has to come before the next middleware, which reads the member's id.
ticketCalls.use(signedIn)
ticketCalls.use(async (c, next) => {
  c.set('tickets', ticketsOf(c.var.member.id))
  await next()
})

// Any type other than "compensation", or none at all, counts the enquiries.
ticketCalls.get('/get-count', (c) =>
  c.json({ count: c.var.tickets.count(c.req.query('type') === 'compensation' ? 'after-sales' : 'tickets') }),
)

const isSubjectType = (type: unknown): type is SubjectType =>
  ['parcel', 'shipment', 'order'].includes(String(type))

ticketCalls.get('/get-data', (c) => {
  const type = c.req.query('type')
  return isSubjectType(type) ? c.json(topicNames(c, type)) : c.json({ message: 'Not found.' }, 404)
})

interface NewTicket {
  type: string
  id: number
  image: { base64?: string | null }
  title_code: string
  reply: string
  reason: string
  amount_of_goods: string
}

// One call creates both kinds: with a reason it becomes a claim, without one an enquiry. All
// refusals come before tickets.add, so a refused form leaves nothing behind.
ticketCalls.post('/', async (c) => {
  const { tickets } = c.var
  const form = await sent<NewTicket>(c)
  const { type, id } = form
  // It says no with a status that says yes.
  const refuseKindly = (english: string, chinese: string) =>
    c.json({ error: true, message: say(c, english, chinese) })

  // The id may arrive as text, so it is made a number here and in the subject; isAbout compares it
  // strictly.
  const record = isSubjectType(type) && tickets.record({ type, id: Number(id) })
  if (!isSubjectType(type) || !record)
    return refuseKindly('This record is not in your account.', '此记录不在你的账户中。')
  const numbers = record as { track_no?: string; order_no?: string } | undefined
  // The subject is shown by its order number, else its tracking number, else a made-up one: id 12
  // with neither gives SO12.
  const subject = { type, id: Number(id), order_no: numbers?.order_no ?? numbers?.track_no ?? `SO${id}` }
  // A single picture becomes a list of one, and a null or missing one an empty list.
  const images = [form.image?.base64 ?? []].flat()

  if (form.reason) {
    if (!claimReasons.some((reason) => reason === form.reason))
      return refuseFields(c, { reason: [say(c, 'Please choose a reason.', '请选择原因。')] })
    // The status is not looked at, so a closed claim also blocks a second one for the same record.
    if (tickets.all.some((one) => one.type === 'after-sales' && isAbout(one, subject)))
      return refuseKindly('There is a claim for this record already.', '此记录已有售后申请。')
    // Written as "not greater than 0" so that text which is no number is refused too: "abc" gives
    // NaN, and no comparison with NaN holds.
    if (!(Number(form.amount_of_goods) > 0))
      return refuseKindly('The amount of goods must be more than 0.', '商品金额必须大于 0。')
    const claim = tickets.add('after-sales', subject, form.reason)
    const amount = `MYR ${Number(form.amount_of_goods).toFixed(2)}`
    claim.add('member', [`Amount of goods: ${amount}`, `商品金额：${amount}`], { images })
    return c.json({ id: claim.id })
  }
  if (!form.reply?.trim()) return refuseKindly('Please write your question.', '请填写你的问题。')
  const ticket = tickets.add('tickets', subject, `ticket.${form.title_code}`)
  ticket.add('member', asHtml(form.reply), { images })
  return c.json({ id: ticket.id })
})

/**
 * Both parts are needed, since records of different types may have the same number.
 */
const isAbout = ({ subject }: Conversation, { type, id }: { type: string; id: number }) =>
  subject.type === type && subject.id === id

/** One page of a list, newest first. */
function listed(c: Context<TicketCall>, type: Conversation['type']) {
  const wanted = (c.req.query('search') ?? '').trim().toLowerCase()
  // The claim's fields are spread over the row and win where names meet. Times are compared as
  // text, which relies on a format that sorts as its dates do. Filtering comes before paging, so
  // the page counts fit the search.
  const found = c.var.tickets
    .ofType(type)
    .map((one) => ({ ...one.row(c), ...one.claim }))
    .sort((one, other) => other.time.localeCompare(one.time))
    .filter(({ id, order_no, content }) => `${id} ${order_no} ${content}`.toLowerCase().includes(wanted))
  const { rows, ...ends } = pageOf(found, c.req.query('page'), 15)
  return c.json({ tickets: rows, ...ends })
}

ticketCalls.get('/tickets', (c) => listed(c, 'tickets'))
ticketCalls.get('/after-sales', (c) => listed(c, 'after-sales'))

// Runs before the four kinds of path below it. Since catchUp is called here, their handlers read
// the ticket after it.
ticketCalls.use('/:id{\\d+}/:type{tickets|after-sales|rating|history}', async (c, next) => {
  const { id, type } = c.req.param()
  // A claim is rated by the same call as an enquiry.
  const kind = type === 'after-sales' ? type : 'tickets'
  // A rating finds a ticket of either kind, while history looks among the enquiries.
  const ticket = c.var.tickets.find(id, type === 'rating' ? undefined : kind)
  if (!ticket) return c.json({ message: 'Not found.' }, 404)
  ticket.catchUp()
  c.set('ticket', ticket)
  await next()
})

ticketCalls.get('/:id{\\d+}/history', (c) => c.json([c.var.ticket.row(c)]))

ticketCalls.post('/:id{\\d+}/rating', async (c) => {
  const { ticket, tickets } = c.var
  const { useful, rating } = await sent<{ useful: boolean; rating: number }>(c)
  // A rating is final. An answer of "not useful" stores none, so the same ticket can still be
  // rated later.
  if (ticket.rating) return c.json({ success: false, back: true })
  // Who wasn't helped asks on, and rates later.
  Object.assign(
    ticket,
    useful ? { status: 'closed', rating: Number(rating) } : { status: 'customer_replied' },
  )
  tickets.mark(ticket)
  return c.json({ success: true })
})

ticketCalls.get('/:id{\\d+}/:type{tickets|after-sales}', (c) => {
  const { ticket, member } = c.var
  const { min_time, max_time } = c.req.query()
  // With min_time the answer carries the time of its first message as the next bound for going
  // back; with max_time it carries the last one, for going forward. An empty page answers with
  // "end", and min_time wins if both are sent.
  const page = ticket.page({ min_time, max_time })
  const chats = page.map((message) => chat(c, message, member))
  const status = ticket.isClosed ? 'closed' : ticket.status
  if (min_time) return c.json(page.length ? { chats, min_time: page[0]!.time } : { end: true })
  if (max_time)
    return c.json(page.length ? { chats, max_time: page.at(-1)!.time, status } : { end: true, status })
  // Spreading the subject puts its own id at the top level, so the ticket's number is told as the
  // subtitle instead.
  const { subject, type, id } = ticket
  return c.json({
    title: type === 'tickets' ? subject.type : 'compensation',
    subtitle: id,
    ...subject,
    status,
    rating: ticket.rating,
    ticket_admin_id: ticket.admin_id,
    latest_reply_admin: ticket.latestReplyByStaff() || null,
    compensation: type === 'after-sales' ? { id, status: ticket.status } : null,
    chats,
    min_time: page[0]?.time,
    max_time: page.at(-1)?.time,
  })
})

ticketCalls.post('/:id{\\d+}/:type{tickets|after-sales}', takeReply)

// Mounted after both middlewares at the top, which the claim calls need for c.var.member and
// c.var.tickets.
ticketCalls.route('/', claimCalls)
