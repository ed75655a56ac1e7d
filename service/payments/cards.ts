/*
 * Links and unlinks the member's accounts and saves cards. Calls that need consent leave the
 * accounts alone at first: they open a gateway page and hand it a callback, which makes the change
 * once the member agrees. The status calls read the same accounts and the tokenizations map, so
 * the app can ask whether that has happened.
 */
import { Hono } from 'hono'
import { refuse, type SignedIn, signedIn } from '../state'
import { accountsOf, link, newCard, tellMaybank, tellTng } from './accounts'
import { gatewayPage } from './gateway'

/** Linked accounts and saved cards. What is agreed on another page counts from then on. */
export const cardCalls = new Hono<SignedIn>()
cardCalls.use(signedIn)

cardCalls.get('/credit-card', (c) =>
  c.json({ success: true, credit_cards: accountsOf(c.var.member.id).cards }),
)

cardCalls.post('/credit-card/:id{\\d+}/delete', (c) => {
  const accounts = accountsOf(c.var.member.id)
  const others = accounts.cards.filter(({ id }) => id !== Number(c.req.param('id')))
  const isFound = others.length < accounts.cards.length
  accounts.cards = others
  return c.json({ success: isFound })
})

/**
 * Fits the gateway's decide: a refusal runs nothing and leaves the accounts as they were.
 */
const whenAgreed = (run: () => void) => (isAgreed: boolean) => isAgreed && run()

cardCalls.get('/link-tng', (c) => {
  const { member } = c.var
  const { tng } = accountsOf(member.id)
  if (tng) return c.json({ data: tellTng(tng) })
  const linked = whenAgreed(() => link(member, 'tng', member.phone))
  return c.json({ url: gatewayPage(c, 'Touch ’n Go', linked, 'Link').url })
})

cardCalls.get('/link-maybank', (c) => {
  const { member } = c.var
  const { maybank } = accountsOf(member.id)
  // A link that has run out still counts here; the answer says so in is_expired, and
  // /update-maybank renews it.
  if (maybank) return c.json({ data: tellMaybank(maybank) })
  const linked = whenAgreed(() => link(member, 'maybank', '5678'))
  return c.json({ url: gatewayPage(c, 'Maybank2u', linked, 'Link').url })
})

cardCalls.post('/unlink-tng', (c) => {
  if (!accountsOf(c.var.member.id).tng) return refuse(c, 'tng_not_exist')
  // Without a login_id, link removes the account. This happens at once, with no page to agree on.
  link(c.var.member, 'tng')
  return c.json({ success: true })
})

cardCalls.get('/unlink-maybank', (c) => {
  const { member } = c.var
  if (!accountsOf(member.id).maybank) return refuse(c, 'm2u_not_exist')
  const unlinked = whenAgreed(() => link(member, 'maybank'))
  return c.json({ url: gatewayPage(c, 'Maybank2u', unlinked, 'Unlink').url })
})

cardCalls.get('/update-maybank', (c) => {
  const { member } = c.var
  const { maybank } = accountsOf(member.id)
  if (!maybank) return refuse(c, 'm2u_not_exist')
  // Keeps the digits and starts the year anew: the demo link, 12 days past its end, then runs for
  // 365 days from the day of consent.
  const renewed = whenAgreed(() => link(member, 'maybank', maybank.login_id))
  return c.json({ success: true, url: gatewayPage(c, 'Maybank2u', renewed, 'Update').url })
})

cardCalls.get('/maybank/status', (c) => {
  const isLinked = Boolean(accountsOf(c.var.member.id).maybank)
  // With is_unlink=true the question turns round: a bank still linked gives false, and success
  // comes once the link is gone.
  return c.json({ success: isLinked !== (c.req.query('is_unlink') === 'true') })
})
cardCalls.get('/tng/status', (c) => c.json({ success: Boolean(accountsOf(c.var.member.id).tng) }))

/** By its number, whether the card is there. */
const tokenizations = new Map<string, boolean>()

cardCalls.post('/tokenization', (c) => {
  // Entries are never removed, so the size gives unused numbers: 946000, then 946001.
  const tokenization_id = 946_000 + tokenizations.size
  tokenizations.set(String(tokenization_id), false)
  return c.json({ tokenization_id })
})

cardCalls.get('/tokenization/:id{\\d+}', (c) => {
  const { cards } = accountsOf(c.var.member.id)
  const id = c.req.param('id')
  const saved = whenAgreed(() => {
    // Number 946000 makes newCard(100), with id 945100, clear of the demo cards 945001 and 945002.
    // The check keeps a second consent from adding the card again.
    if (!tokenizations.get(id)) cards.push(newCard(Number(id) - 945_900))
    tokenizations.set(id, true)
  })
  return c.json({ html: gatewayPage(c, 'Your new card', saved, 'Save').html })
})

cardCalls.get('/tokenization/:id{\\d+}/status', (c) =>
  c.json({ success: Boolean(tokenizations.get(c.req.param('id'))) }),
)
