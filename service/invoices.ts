/*
 * Serves two kinds of record to a signed-in member. The list and send-einvoice-email work with
 * e-invoices and their document numbers, while /:id and send-email look up bills by bill number.
 * The same number therefore means different things on different routes.
 */
import { Hono } from 'hono'
import type { BilledKind } from '../src/records/einvoice'
import { documentsOf, findDocument, modelOf } from './invoices/documents'
import { findInvoice } from './invoices/payable'
import { profileCalls } from './invoices/profile-calls'
import { pageOf } from './rewards/pages'
import { refuse, type SignedIn, signedIn } from './state'

/** Bills to pay, and the e-invoices that follow them: two kinds of record with numbers of their own. */
export const invoiceCalls = new Hono<SignedIn>()

invoiceCalls.use(signedIn)

invoiceCalls.get('/', (c) => {
  const { limit = '10', page, invoice, invoice_id } = c.req.query()
  // Both filters are optional and combine; an unknown kind matches no document and gives an empty
  // list.
  const found = documentsOf(c.var.member.id).filter(
    ({ invoiceable_type, invoiceable_id }) =>
      (!invoice || invoiceable_type === modelOf[invoice as BilledKind]) &&
      (!invoice_id || invoiceable_id === Number(invoice_id)),
  )
  return c.json({ invoices: pageOf(found, page, Number(limit)).rows })
})

// Mounted after the sign-in check, which therefore covers these routes too.
invoiceCalls.route('/', profileCalls)

invoiceCalls.get('/:id{\\d+}', (c) => {
  const detail = findInvoice(c, c.var.member, Number(c.req.param('id')))
  return detail ? c.json(detail) : c.json({ message: 'Not found.' }, 404)
})

invoiceCalls.post('/:id{\\d+}/send-email', (c) => {
  const detail = findInvoice(c, c.var.member, Number(c.req.param('id')))
  return detail ? c.json({ success: true }) : refuse(c, 'invoice_not_belong')
})

invoiceCalls.post('/:id{\\d+}/send-einvoice-email', (c) => {
  const document = findDocument(c.var.member.id, c.req.param('id'))
  // A document that hasn't been submitted yet is refused in the same way as one that doesn't
  // exist.
  return document?.submitted_at ? c.json({ success: true }) : refuse(c, 'invoice_not_belong')
})
