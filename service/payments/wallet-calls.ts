/*
 * Lets a signed-in member read the wallet and ask for a withdrawal. Each handler fetches the
 * caller's wallet through walletOf and turns it into the shape the app reads. Only two calls
 * change it: the posted refund takes the total from the balance and queues a withdrawal, and the
 * settling call answers a waiting payment, after which the wallet books the movements that follow
 * from it.
 */
import { Hono } from 'hono'
import { decimal, twoDecimals } from '../../src/records/money'
import type { StatementLine } from '../../src/records/statement'
import { withdrawalTotal } from '../../src/records/withdrawal'
import { now } from '../parcels/days'
import { pageOf } from '../rewards/pages'
import { refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { accountBanks, banks } from './banks'
import { findPayment, walletOf } from './wallet'

const latest = 8

/** The wallet's balance, its statement, receipts and withdrawals. */
export const walletCalls = new Hono<SignedIn>()
// Has to stand before the routes: Hono runs handlers in the order they were added, and every route
// below reads c.var.member.
walletCalls.use(signedIn)

walletCalls.get('/', (c) => {
  const { member } = c.var
  const { credit, payments, withdrawals, lines } = walletOf(member.id)
  const waiting = payments
    .filter(({ state }) => state === 'pending')
    .map(({ type, amount, created_at, bank_name, attachment, bank_code }) => ({
      type,
      amount: twoDecimals(amount),
      created_at,
      bank_name: bank_name ?? null,
      attachment: attachment ?? null,
      ...(bank_code && { fpx_image: { bank_code } }),
    }))
  // Status 0 is what a posted refund starts with, so a new withdrawal shows up here at once, next
  // to the unpaid payments.
  const asked = withdrawals
    .filter(({ status }) => status === 0)
    .map(({ bank, account_number, amount, created_at }) => ({
      bank_name: bank?.name,
      bank_image: accountBanks[bank?.name ?? ''],
      account_number,
      amount,
      created_at,
    }))
  return c.json({
    member,
    credit: twoDecimals(credit),
    pending: [...waiting, ...asked],
    statements: lines.slice(0, latest),
  })
})

/**
 * Sorts lines by record type first and direction second. The fee of a top-up is booked as a
 * payment too, so it stays under topup although it goes out; a withdrawal is booked as a refund,
 * so it counts there and not under payment. An unknown type lets every line through.
 */
const kinds: Record<string, (line: StatementLine) => boolean> = {
  topup: ({ record_type }) => record_type === 'payment',
  refund: (line) => line.record_type === 'refund' || (line.record_type !== 'payment' && Boolean(line.in)),
  payment: (line) => !['payment', 'refund'].includes(line.record_type) && Boolean(line.out),
}

walletCalls.get('/transactions', (c) => {
  const { filter_date = '', type = '', page, first_load } = c.req.query()
  // A single day without a comma serves as both ends of the range.
  const [from = '', to = from] = filter_date.split(',')
  const fits = kinds[type] ?? (() => true)
  const all = walletOf(c.var.member.id).lines.filter(fits)
  const day = ({ updated_at }: StatementLine) => updated_at.slice(0, 10)
  // Whoever was away for long sees the last movements all the same.
  const date = first_load && all[0] && day(all[0]) < from ? day(all[0]) : undefined
  // Days are compared as text, both ends included. If the range starts on the 10th but the newest
  // fitting line is from the 3rd, a first load starts from the 3rd instead and reports that day as
  // date; otherwise date is undefined and drops out of the JSON.
  const found = all.filter((line) => day(line) >= (date ?? from) && day(line) <= to)
  const { rows, ...ends } = pageOf(found, page, 20)
  return c.json({ statements: rows, ...ends, date })
})

walletCalls.get('/:id{\\d+}/receipt', (c) => {
  const payment = findPayment(c.var.member.id, c.req.param('id'))
  if (!payment) return refuse(c, 'invalid')
  const { id, type, created_at, state, amount, fee, attachment, bank_code, bank_name, service } = payment
  // A refused payment gives status 0 and no transaction code, just like a pending one.
  const isPaid = state === 'paid'
  return c.json({
    payment: {
      id,
      type,
      created_at,
      status: isPaid ? 1 : 0,
      currency_code: 'MYR',
      amount: twoDecimals(type === 'bank' ? amount : amount + fee),
      attachment: attachment ?? null,
    },
    transaction_code: isPaid ? `LT${id}` : null,
    buyer_bank_name: bank_name ?? (bank_code && banks[bank_code]?.name) ?? null,
    balance: twoDecimals(walletOf(c.var.member.id).credit),
    parcel_checking_service: service ?? null,
  })
})

/**
 * The ids are positions counted from 1, and the posted refund finds the bank's name by them.
 * Reordering accountBanks therefore changes what an id means to an app that still holds the old
 * list.
 */
const refundBanks = Object.entries(accountBanks).map(([name, bank_image], nth) => ({
  id: nth + 1,
  name,
  bank_image,
}))

walletCalls.get('/refund', (c) => {
  const { member } = c.var
  if (member.currency !== 'MYR') return refuse(c, 'incorrect_currency')
  if (member.is_identified !== 1) return refuse(c, 'identification_failed')
  if (!member.is_phone_verified) return refuse(c, 'not_verify_phone')
  return c.json({ member, banks: refundBanks })
})

walletCalls.post('/refund', async (c) => {
  const form = await sent<Record<'amount' | 'account_number' | 'account_name', string> & { bank_id: number }>(
    c,
  )
  const wallet = walletOf(c.var.member.id)
  const total = withdrawalTotal(form.amount ?? '')
  const errors: Record<string, string[]> = {}
  if (decimal(form.amount) <= 0) errors.amount = [say(c, 'Please enter an amount.', '请填写金额。')]
  else if (total > wallet.credit)
    errors.amount = [
      say(c, 'Your balance isn’t enough for this amount and its fee.', '余额不足以支付该金额及手续费。'),
    ]
  if (!form.account_number?.trim())
    errors.account_number = [say(c, 'Please enter the account number.', '请填写银行账号。')]
  // Both fields are checked before answering, so one reply can carry both errors, and nothing has
  // moved yet.
  if (Object.keys(errors).length) return refuseFields(c, errors)
  const { amount, account_number, account_name } = form
  // The balance loses the total, while the withdrawal below records only the amount asked for.
  wallet.move({ record_type: 'refund', out: twoDecimals(total) })
  wallet.withdrawals.unshift({
    amount: twoDecimals(decimal(amount)),
    status: 0,
    bank: { name: refundBanks.find(({ id }) => id === form.bank_id)?.name },
    account_name,
    account_number,
    created_at: now(),
  })
  return c.json({ success: true })
})

walletCalls.get('/refunds', (c) => c.json({ refunds: { data: walletOf(c.var.member.id).withdrawals } }))

/** For tests: what the gateway of the caller's latest payment says. */
export const settleCall = new Hono<SignedIn>().post('/-/payment', signedIn, async (c) => {
  const { paid } = await sent<{ paid: boolean }>(c)
  const wallet = walletOf(c.var.member.id)
  // The wallet puts new payments in front, so the first is the latest. Settling one that is no
  // longer pending changes nothing, yet the reply is still a success.
  const [latest] = wallet.payments
  if (latest) wallet.settle(latest, Boolean(paid))
  return c.json({ success: Boolean(latest) })
})
