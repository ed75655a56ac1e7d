/*
 * Lets a signed-in member see the balance, orders and statements kept for them, and apply for a
 * new payment. Each handler looks up the member's own store through payForMeOf, so nobody reaches
 * another member's records. The form routes send the balance and rate from which the app reckons
 * what is due. The POST route reckons the same again and stores an order only if both results
 * agree.
 */
import type { Context } from 'hono'
import { Hono } from 'hono'
import { reckon, type PayOrder } from '../src/records/daifu'
import { decimal } from '../src/records/money'
import { exchange_rate, payForMeOf } from './daifu/store'
import { couriers } from './parcels/couriers'
import { pageOf } from './rewards/pages'
import { refuseFields, say, sent, type SignedIn, signedIn } from './state'

/** The service that pays Chinese sellers, and freight on arrival, for its members. */
export const payForMeCalls = new Hono<SignedIn>()

payForMeCalls.use(signedIn)

// The counts cover all orders, while the lists are cut to the three newest. The balance is kept as
// a number and sent as text with two decimals.
payForMeCalls.get('/', (c) => {
  const { member } = c.var
  const kept = payForMeOf(member.id)
  return c.json({
    balance: kept.balance.toFixed(2),
    total_pending_approve: kept.count('pending'),
    total_pending_process: kept.count('processing'),
    is_identified: member.is_identified ?? 0,
    is_identified_phone: Boolean(member.is_phone_verified),
    transactions: kept.orders.slice(0, 3),
    statements: kept.statements.slice(0, 3),
    exchange_rate,
  })
})

payForMeCalls.get('/transactions', (c) => {
  const { status = 'all', page } = c.req.query()
  // Without a status, or with "all", nothing is filtered out; a status that no order has gives an
  // empty list.
  const found = payForMeOf(c.var.member.id).orders.filter(
    (order) => status === 'all' || order.status === status,
  )
  const { rows, ...ends } = pageOf(found, page)
  return c.json({ transactions: rows, ...ends })
})

// An id that belongs to another member is answered like one that doesn't exist, since only the
// caller's orders are searched.
payForMeCalls.get('/transactions/:id', (c) => {
  const detail = payForMeOf(c.var.member.id).find(c.req.param('id'))
  return detail ? c.json({ detail }) : c.json({ message: 'Not found.' }, 404)
})

payForMeCalls.get('/statements', (c) => {
  const { rows, end } = pageOf(payForMeOf(c.var.member.id).statements, c.req.query('page'))
  return c.json({ statements: rows, end })
})

/**
 * These texts are for display. The fee that is charged comes from reckon, so the two have to be
 * changed together.
 */
const fees = (c: Context) => [
  { title: say(c, 'Below 1,000', '1,000 以下'), fee: 'MYR 3.00' },
  { title: '1,000 - 2,499', fee: 'MYR 5.00' },
  { title: '2,500 - 4,999', fee: 'MYR 10.00' },
  { title: '5,000 - 10,000', fee: 'MYR 20.00' },
]

/** What an application form begins with. */
const setup = (c: Context<SignedIn>) => ({
  balance: payForMeOf(c.var.member.id).balance.toFixed(2),
  exchange_rate,
  transaction_fee: fees(c),
})

payForMeCalls.get('/new-service', (c) => c.json(setup(c)))
payForMeCalls.get('/freight-collect', (c) =>
  c.json({
    ...setup(c),
    couriers: [
      ...couriers.map(({ id, code, name }) => ({ id, code, name })),
      // Known to the service, and not to be chosen.
      { id: 18, code: 'EMS', name: '邮政快递（旧）' },
    ],
  }),
)

/**
 * What the client sends, with every field optional because nothing has been checked yet.
 */
interface Application extends Partial<PayOrder> {
  is_mobile?: string | null
  courier_id?: number | null
  image?: { base64?: string | null }
  total_myr_confirmation?: string
}

const needed = {
  pay: ['alipay_phone', 'alipay_email', 'is_mobile', 'total_cny'],
  freight_collect: ['track_no', 'courier_id', 'total_cny'],
} as const

payForMeCalls.post('/new-service', async (c) => {
  const form = await sent<Application>(c)
  const kept = payForMeOf(c.var.member.id)
  // Anything but freight_collect is handled as pay, so an unknown type never reaches the store.
  const type = form.type === 'freight_collect' ? 'freight_collect' : 'pay'
  // The due amount is what remains after the balance: 1000 yuan cost MYR 662.90 with the fee, so a
  // balance of 100.00 leaves 562.90.
  const { due } = reckon(form.total_cny ?? 0, exchange_rate, kept.balance)

  // An empty string, null and 0 count as missing, just like an absent field.
  const missing: string[] = needed[type].filter((name) => !form[name as keyof Application])
  // Details of a transfer are asked for only if the balance doesn't cover everything.
  if (due) missing.push(...(['paid_at', 'member_account_name'] as const).filter((name) => !form[name]))
  const text = say(c, 'This field is required.', '此栏必填。')
  const errors = Object.fromEntries(missing.map((name) => [name, [text]]))
  if (due && !form.image?.base64)
    errors['image.base64'] = [say(c, 'Please attach your receipt.', '请上传付款凭证。')]
  // The member confirmed an amount reckoned when the form was opened. If an order has since used
  // up the balance, the amounts differ and the member must look again. Without total_cny the field
  // already has its error.
  if (form.total_cny && decimal(form.total_myr_confirmation) !== due)
    errors.total_cny = [
      say(
        c,
        'The rate or your balance has changed. Please open the form again.',
        '汇率或余额已变动，请重新打开表格。',
      ),
    ]
  // All errors are returned together, and before anything is stored or taken from the balance.
  if (Object.keys(errors).length > 0) return refuseFields(c, errors)

  const { total_cny, track_no, alipay_email, alipay_phone, member_account_name, paid_at, image } = form
  // The fields are picked by name because apply lets given fields override its own; passing the
  // form on whole would let a client set its status or credit.
  const about = { total_cny, track_no, alipay_email, alipay_phone, member_account_name, paid_at }
  kept.apply({ type, ...about, attachment_payment: image?.base64 ?? null })
  return c.json({ success: true, type })
})
