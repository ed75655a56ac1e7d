/*
 * Starts and finishes payments that bring money in. A call made by begin reads the form, refuses
 * what cannot be paid, has the wallet begin a payment and answers with its number. The payment is
 * settled later, either by the gateway page that pageFor makes or by charge, and the status calls
 * tell whether it is paid. A bank transfer is only begun here, with its receipt.
 */
import { type Context, Hono } from 'hono'
import { twoDecimals } from '../../src/records/money'
import { shipmentsOf } from '../shipments/store'
import { isPayable } from '../../src/records/shipment-rules'
import { dayFromNow, refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { accountsOf, isExpired } from './accounts'
import { banks, receivingBanks } from './banks'
import { findBill } from './bills'
import { gatewayPage } from './gateway'
import { findPayment, type Payment, type PayForm, walletOf } from './wallet'

type Call = Context<SignedIn>

/** How the money comes in: for the wallet, or for an invoice that it pays then. */
export const topupCalls = new Hono<SignedIn>()
topupCalls.use(signedIn)

topupCalls.get('/bank-transfer', (c) => {
  const { member } = c.var
  const { credit, payments } = walletOf(member.id)
  const owed = shipmentsOf(member.id)
    .all.filter(isPayable)
    .reduce((sum, { balance = 0 }) => sum + balance, 0)
  // Only tells whether there has been a transfer; the remark comes from the member's name, not
  // from that payment.
  const last = payments.find(({ type }) => type === 'bank')
  return c.json({
    date: dayFromNow(0),
    credit,
    total_unpaid_shipment: Number(twoDecimals(owed)),
    temporarily_closed_methods: [],
    banks: receivingBanks,
    last_bank_transfer: last ? { remark: member.identification_name ?? member.full_name } : null,
  })
})

interface Transfer extends PayForm {
  bank_id: number | null
  paid_at: string | null
  payer_name: string
  image: { base64: string | null }
}

topupCalls.post('/bank-transfer', async (c) => {
  const form = await sent<Transfer>(c)
  const errors: Record<string, string[]> = {}
  // Collects the missing fields so that one answer names them all; 'image.base64' names the nested
  // field by its path.
  const wants = (field: string, isThere: unknown, english: string, chinese: string) => {
    if (!isThere) errors[field] = [say(c, english, chinese)]
  }
  wants('bank_id', form.bank_id, 'Please choose the account that you paid to.', '请选择收款账户。')
  wants('payer_name', form.payer_name?.trim(), 'Please enter the payer’s name.', '请填写付款人姓名。')
  wants('paid_at', form.paid_at, 'Please choose the day of the payment.', '请选择付款日期。')
  wants('image.base64', form.image?.base64, 'Please attach the receipt.', '请上传付款凭证。')
  if (Object.keys(errors).length) return refuseFields(c, errors)
  const payment = walletOf(c.var.member.id).begin('bank_transfer', form)
  // 'maybank.png' becomes 'maybank'; an id that is not in the list gives an empty name.
  const { logo = '' } = receivingBanks.find(({ id }) => id === form.bank_id) ?? {}
  Object.assign(payment, { bank_name: logo.replace(/\..*/, ''), attachment: form.image!.base64 })
  return c.json({ success: true })
})

topupCalls.get('/topup/fpx_bankList', (c) => {
  const { cards, tng, maybank } = accountsOf(c.var.member.id)
  const account = (link?: { login_id: string }) => (link ? { login_id: link.login_id } : null)
  return c.json({
    banks,
    credit: walletOf(c.var.member.id).credit,
    credit_cards: cards,
    maybank_account: account(maybank),
    tng_account: account(tng),
  })
})

/** What keeps a payment from beginning. */
function refusal(c: Call, { amount, invoice_id }: Partial<PayForm>) {
  // '12,15' gives 12 and 15. For a plain top-up the empty text becomes 0 and is filtered out,
  // which leaves no invoices.
  const invoices = String(invoice_id ?? '')
    .split(',')
    .map(Number)
    .filter(Boolean)
  const bills = invoices.map((id) => findBill(c.var.member.id, id))
  if (bills.some((bill) => !bill)) return 'invoice_not_belong'
  // every is true for an empty list, so without the length check a plain top-up would count as
  // already paid. Of several invoices, one still owing is enough to go on.
  if (bills.length && bills.every((bill) => !bill!.owed)) return 'already_pay'
  // A missing amount becomes NaN, which is not above 0, so it is refused like 0.
  return Number(amount) > 0 ? undefined : 'invalid'
}

const titleOf = ({ amount, fee }: Payment) => `MYR ${twoDecimals(amount + fee)}`
/**
 * The callback takes the member from the payment: it runs in a later request to the gateway, whose
 * routes do not use signedIn.
 */
const pageFor = (c: Call, payment: Payment) =>
  gatewayPage(c, titleOf(payment), (isPaid) => walletOf(payment.member.id).settle(payment, isPaid))

/** Begins a payment by this method, and answers with what `more` adds to its number. */
const begin = (method: string, more: (c: Call, payment: Payment) => object = () => ({})) =>
  async function (c: Call) {
    const form = await sent<PayForm>(c)
    // Comes before the wallet's begin, so a refused form leaves no payment behind.
    const reason = refusal(c, form)
    if (reason) return refuse(c, reason)
    const payment = walletOf(c.var.member.id).begin(method, form)
    return c.json({ payment_id: payment.id, ...more(c, payment) })
  }

for (const method of ['tng', 'boost', 'setel', 'grab', 'toyyibpay'])
  topupCalls.post(
    `/topup/${method}`,
    begin(method, (c, payment) => ({ payment_url: pageFor(c, payment).url })),
  )

topupCalls.post(
  '/topup/duitnow',
  begin('duitnow', (c, payment) => ({ success: true, qr_code: pageFor(c, payment).url })),
)

/**
 * Path to wallet method. The POST begins the payment, and the GET with its number fetches the page
 * as HTML.
 */
const withPage = { '/topup/fpx': 'fpx', '/topup/senangpay': 'card', '/payment/recurring': 'recurring' }
for (const [path, method] of Object.entries(withPage)) {
  topupCalls.post(path, begin(method))
  topupCalls.get(`${path}/:id{\\d+}`, (c) => {
    const payment = findPayment(c.var.member.id, c.req.param('id'))
    return payment ? c.json({ html: pageFor(c, payment).html }) : refuse(c, 'invalid')
  })
}

/** Taken at once, without a page. */
const charge = (c: Call) => {
  const payment = findPayment(c.var.member.id, c.req.param('id'))
  if (!payment) return refuse(c, 'invalid')
  walletOf(c.var.member.id).settle(payment, true)
  // Reads the state after settling, so a payment that did not end up paid gives false.
  return c.json({ success: payment.state === 'paid' })
}

topupCalls.post('/topup/tng-ap', (c) =>
  accountsOf(c.var.member.id).tng ? begin('tng_ap')(c) : refuse(c, 'tng_not_exist'),
)
// The second step: the call above gives the number, and this one settles that payment with no page
// to agree on.
topupCalls.post('/topup/tng-ap/:id{\\d+}', charge)

topupCalls.post('/topup/maybank', (c) => {
  const { maybank } = accountsOf(c.var.member.id)
  if (!maybank) return refuse(c, 'm2u_not_exist')
  // A link still works on its last day. After that the answer is 422 with update set; the demo
  // link, 12 days over, gets this until it is renewed.
  if (!isExpired(maybank))
    return begin('maybank', (c, payment) => ({ payment_url: pageFor(c, payment).url }))(c)
  const error = say(
    c,
    'The access to your Maybank2u account has run out. Please update its valid date.',
    '你的 Maybank2u 授权已过期，请更新有效期。',
  )
  return c.json({ error, update: true }, 422)
})

// The card's type, 'vs' or 'mc' from newCard, serves as the payment method; the charge follows in
// a call of its own, by payment number.
topupCalls.post('/topup/tokenization/:card{\\d+}', (c) => {
  const card = accountsOf(c.var.member.id).cards.find(({ id }) => id === Number(c.req.param('card')))
  return card ? begin(card.type)(c) : refuse(c, 'credit_card_invalid')
})
topupCalls.post('/topup/tokenization/payment/:id{\\d+}', charge)

/**
 * An unknown payment answers false, the same as one not yet paid.
 */
const isPaid = (c: Call) =>
  c.json({ success: findPayment(c.var.member.id, c.req.param('id'))?.state === 'paid' })
topupCalls.get('/topup/:id{\\d+}/status', isPaid)
topupCalls.get('/topup/duitnow/:id{\\d+}/status', isPaid)
