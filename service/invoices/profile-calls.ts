/*
 * Lists and deletes a member's billing profiles, and names one as the buyer on an e-invoice. The
 * routes work on the list behind profilesOf and change documents in place. A document holds its
 * buyer itself, so deleting the profile later does not take it off the document.
 */
import { Hono } from 'hono'
import { refuse, sent, type SignedIn } from '../state'
import { findDocument } from './documents'
import { profilesOf } from './profiles'

/** Whom e-invoices name. */
export const profileCalls = new Hono<SignedIn>()

profileCalls.get('/buyers', (c) => {
  const { member } = c.var
  const document = findDocument(member.id, c.req.query('invoice_id'))
  const invoice = document && { id: document.id, einvoice_buyer_id: document.einvoice_buyer_id }
  return c.json({ einvoice_buyers: profilesOf(member.id).all, invoice })
})

profileCalls.delete('/buyers/:id{\\d+}', (c) => {
  const { member } = c.var
  const profiles = profilesOf(member.id)
  const id = Number(c.req.param('id'))
  profiles.all = profiles.all.filter((profile) => profile.id !== id)
  // Without this the member's default would point to a profile that is gone.
  if (member.einvoice_buyer_id === id) member.einvoice_buyer_id = null
  return c.json({ success: true })
})

profileCalls.post('/:id{\\d+}/buyer', async (c) => {
  const { member } = c.var
  const { buyer_id } = await sent<{ buyer_id: number }>(c)
  const document = findDocument(member.id, c.req.param('id'))
  const buyer = profilesOf(member.id).all.find(({ id }) => id === buyer_id)
  if (!document || !buyer) return refuse(c, 'invoice_not_belong')
  if (document.submitted_at || document.type === 'order_receipt')
    return refuse(c, 'cannot_edit_billing_information_less_2_month')
  Object.assign(document, { buyer, einvoice_buyer_id: buyer.id })
  // Only 'awaiting' moves on once a buyer is named; an 'unpaid' document, for one, stays unpaid.
  if (document.status === 'awaiting') document.status = 'pending'
  return c.json({ success: true })
})
