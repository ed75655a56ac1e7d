/*
 * Shows and pays one invoice through the bill that findBill returns. Both calls refuse a number
 * that no finder knows and a bill with nothing owed; paying then moves money in the wallet.
 */
import { Hono } from 'hono'
import { decimal } from '../../src/records/money'
import { refuse, sent, type SignedIn, signedIn } from '../state'
import { findBill } from './bills'
import { walletOf } from './wallet'

/** What an invoice still asks for, and its payment from the wallet. */
export const billCalls = new Hono<SignedIn>()

// signedIn stands on each route, not in use(): this router is mounted at '/', where use() would
// cover routes mounted later too.
billCalls.get('/invoices/:id{\\d+}/payment', signedIn, (c) => {
  const bill = findBill(c.var.member.id, Number(c.req.param('id')))
  if (!bill) return refuse(c, 'invoice_not_belong')
  return bill.owed ? c.json({ amount: bill.owed, ...bill.tell(c) }) : refuse(c, 'already_pay')
})

billCalls.post('/invoices/:id{\\d+}/:kind{payment|multiple-payment}', signedIn, async (c) => {
  const { donation_amount } = await sent<{ donation_amount: string }>(c)
  const bill = findBill(c.var.member.id, Number(c.req.param('id')))
  if (!bill) return refuse(c, 'invoice_not_belong')
  if (!bill.owed) return refuse(c, 'already_pay')
  const wallet = walletOf(c.var.member.id)
  // Checked for the whole before money moves: 50 owed, 5 for pickup and 2 donated need a credit of
  // 57.
  if (wallet.credit < bill.owed + (bill.pickup_fee ?? 0) + decimal(donation_amount))
    return refuse(c, 'balance_not_enough')
  wallet.spend(bill, bill.owed)
  wallet.donate(decimal(donation_amount))
  return c.json({ success: true })
})
