/*
 * Runs `usePayment` against a stubbed `fetch` and a fake clock, and compares the calls it sends,
 * the outcome it tells and whether it stays busy. A test puts its answers in `replies` under the
 * path after `/api/`; `pay` then starts the charge inside `scope`, lets one poll pause go by and
 * reads what has been told. Stopping `scope` plays the member who leaves the screen, and a new one
 * has to be made before the next payment. `sent` gathers the calls, while loads of the member are
 * counted apart in `memberLoads`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
// What plays the phone is there before it is used: no clock here waits for it.
import '@/phone/browser'
import { phone } from '@/phone/stand-in'
import { usePayment, type Charge } from './payment'

vi.mock('@/routes')

/**
 * An object is a JSON body, a number is a status with an empty body, and 'lost' is a request that
 * fails without an answer.
 */
type Reply = object | number | 'lost'
let replies: Record<string, Reply>
let sent: string[]
let memberLoads: number
let scope: EffectScope

beforeEach(() => {
  vi.useFakeTimers()
  sent = []
  memberLoads = 0
  replies = {}
  phone.opened = []
  vi.stubGlobal('open', vi.fn())
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    const call = url.replace(/^.*\/api\//, '')
    if (call === 'member') memberLoads++
    else sent.push([method, call, body].filter(Boolean).join(' '))
    // Awaited, so that a reply may be a promise that a test settles later; a getter may also act
    // at the very moment of the call. The default answer serves both for a payment that is made
    // and for a status that says paid.
    const reply = (await replies[call]) ?? {
      success: true,
      payment_id: 9,
      payment_url: 'https://pay.example/9',
    }
    if (reply === 'lost') throw new TypeError('no line')
    return typeof reply === 'number'
      ? new Response('', { status: reply })
      : new Response(JSON.stringify(reply), { status: 'error' in reply ? 400 : 200 })
  })
  scope = effectScope()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

/**
 * The payment isn't awaited, for one that nobody pays stays unsettled while it is polled; `told`
 * is undefined then. The 5000 ms are just the first pause of `usePoll`, so one status question
 * fits in.
 */
async function pay(charge: Partial<Charge>, options = {}) {
  const payment = scope.run(() => usePayment(options))!
  const outcome = vi.fn()
  void payment.pay({ method: '', form: { amount: 50 }, ...charge }).then(outcome)
  await vi.advanceTimersByTimeAsync(5000)
  return { told: outcome.mock.calls[0]?.[0], busy: payment.busy.value }
}

const card = { id: 7, type: 'vs', num: '4242', token: 'abc' } as const
const bill = { amount: 12.5, donation_amount: '0.20', invoice_id: 3 }
const form = '{"amount":12.5,"donation_amount":"0.20","invoice_id":3}'

// Money from the wallet is taken in one call, from a card or linked e-wallet in two. Only a top-up
// is then asked about once more, which gives it the `payment_id` of a receipt; the two bills end
// as paid without one.
test.each<[string, Partial<Charge>, sent: string[], paid: object]>([
  [
    'an e-wallet',
    { method: 'boost' },
    ['POST wallet/topup/boost {"amount":50}', 'GET wallet/topup/9/status'],
    { payment_id: 9 },
  ],
  [
    'the wallet',
    { method: 'wallet', form: bill, invoice_id: 3 },
    ['POST invoices/3/payment {"donation_amount":"0.20"}'],
    {},
  ],
  [
    'the wallet, for an order and its shipments',
    { method: 'wallet', form: { amount: 9, invoice_id: '101, 102', ids: [7, 8] }, invoice_id: 5 },
    ['POST invoices/5/multiple-payment {"ids":[7,8]}'],
    {},
  ],
  [
    'a linked e-wallet, for a bill',
    { method: 'tng_ap', form: bill },
    [`POST wallet/topup/tng-ap ${form}`, 'POST wallet/topup/tng-ap/9 {}'],
    {},
  ],
  [
    'a saved card, for a bill',
    { method: 'vs', card, form: bill },
    [
      `POST wallet/topup/tokenization/7 ${form}`,
      'POST wallet/topup/tokenization/payment/9 {"token":"abc","donation_amount":"0.20"}',
    ],
    {},
  ],
  [
    'a saved card, as a top-up',
    { method: 'vs', card },
    [
      'POST wallet/topup/tokenization/7 {"amount":50}',
      'POST wallet/topup/tokenization/payment/9 {"token":"abc"}',
      'GET wallet/topup/9/status',
    ],
    { payment_id: 9 },
  ],
])('%s is asked and answers, and the member is loaded anew', async (_, charge, calls, paid) => {
  const { told, busy } = await pay(charge)
  // `busy` is still true after a payment that succeeded: the same screen must not charge again.
  expect([sent, told, busy, memberLoads]).toEqual([calls, { kind: 'paid', ...paid }, true, 1])
})

test('a bank’s form opens inside the app, and closes once it is paid', async () => {
  replies['wallet/topup/fpx/9'] = { html: '<p>Bank</p>' }
  replies['wallet/topup/9/status'] = { success: false }
  const { told } = await pay({ method: 'MB2U0227' })
  expect(sent).toEqual([
    'POST wallet/topup/fpx {"amount":50,"fpx_bank_code":"MB2U0227"}',
    'GET wallet/topup/fpx/9',
    'GET wallet/topup/9/status',
  ])
  expect([told, phone.inside]).toEqual([undefined, `data:text/html;base64,${btoa('<p>Bank</p>')}`])
  // Without its own reply the status falls back to the default success, so the second question, at
  // 10 seconds, finds the payment paid and closes the page.
  delete replies['wallet/topup/9/status']
  await vi.advanceTimersByTimeAsync(5000)
  expect(phone.inside).toBe('')
})

const methods = { wallet: { method: 'wallet', invoice_id: 3 }, boost: { method: 'boost' } }
// What separates 'unsure' from 'failed' is whether money may have moved. A card's first call only
// makes the payment, so losing it is a plain failure; losing the second, which charges, leaves the
// result open.
test.each<[string, Partial<Charge>, Record<string, Reply>, kind: string]>([
  ['the wallet’s answer gets lost', methods.wallet, { 'invoices/3/payment': 'lost' }, 'unsure'],
  ['the wallet’s answer is a fault', methods.wallet, { 'invoices/3/payment': 502 }, 'unsure'],
  ['the wallet’s answer is empty', methods.wallet, { 'invoices/3/payment': 200 }, 'unsure'],
  ['the wallet refuses', methods.wallet, { 'invoices/3/payment': { error: 'already_pay' } }, 'failed'],
  ['the wallet says no', methods.wallet, { 'invoices/3/payment': { success: false } }, 'failed'],
  ['a linked bank’s answer gets lost', { method: 'maybank' }, { 'wallet/topup/maybank': 'lost' }, 'unsure'],
  ['a card was never charged', { method: 'vs', card }, { 'wallet/topup/tokenization/7': 'lost' }, 'failed'],
  [
    'a card’s charge gets lost',
    { method: 'vs', card },
    { 'wallet/topup/tokenization/payment/9': 'lost' },
    'unsure',
  ],
  ['a gateway can’t be reached', methods.boost, { 'wallet/topup/boost': 'lost' }, 'failed'],
  ['a gateway has no page', methods.boost, { 'wallet/topup/boost': { payment_id: 9 } }, 'failed'],
  ['a bank’s form is missing', { method: 'UOB0226' }, { 'wallet/topup/fpx/9': 500 }, 'failed'],
  [
    'no e-wallet is linked',
    { method: 'tng_ap' },
    { 'wallet/topup/tng-ap': { error: 'tng_not_exist' } },
    'unlinked',
  ],
])('when %s, the member is told what is known', async (_, charge, answers, kind) => {
  replies = answers
  const { told, busy } = await pay(charge)
  // Where it may have been paid, the member is led to where it can be seen.
  const isUnsure = Boolean(told?.cause?.look)
  expect([isUnsure ? 'unsure' : told?.kind, busy]).toEqual([kind, false])
  // Four more pauses go by without a call: a payment that has failed must leave no poll running
  // behind it.
  const before = sent.length
  await vi.advanceTimersByTimeAsync(20_000)
  expect(sent.length).toBe(before)
})

test('whoever leaves while the app takes money hears what came of it', async () => {
  replies = {
    // The member leaves just as the charge is asked for. `take` still hands over the answer, but
    // no receipt is waited for, so the outcome has no `payment_id`.
    get 'wallet/topup/tokenization/payment/9'() {
      scope.stop()
      return { success: true }
    },
  }
  expect((await pay({ method: 'vs', card })).told).toEqual({ kind: 'paid' })
})

test.each<[string, Partial<Charge>, taken: string]>([
  ['a saved card', { method: 'vs', card }, 'wallet/topup/tokenization/payment/9'],
  ['a linked e-wallet', { method: 'tng_ap' }, 'wallet/topup/tng-ap/9'],
  ['a linked bank', { method: 'maybank' }, 'wallet/topup/maybank'],
  ['the wallet', { method: 'wallet', invoice_id: 3 }, 'invoices/3/payment'],
])('%s is charged once, however often the member leaves and begins anew', async (_, charge, taken) => {
  // The charge hangs until `answer` is called, which keeps its subject taken although the screen
  // that began it is gone.
  let answer!: (reply: object) => void
  replies = { [taken]: new Promise((resolve) => (answer = resolve)) }
  await pay(charge)
  scope.stop()
  scope = effectScope()
  // Another method for the same subject is refused too, since the lock goes by bill or top-up and
  // not by method. The card is dropped because `launch` would otherwise charge it whatever the
  // method says.
  const again = await pay({ ...charge, method: 'boost', card: undefined })
  expect([again.told.cause.isUnderWay, again.busy]).toEqual([true, false])
  // Invoice 4 is another subject, so it is paid while the first charge still hangs.
  expect((await pay({ method: 'wallet', invoice_id: 4 })).told).toEqual({ kind: 'paid' })
  expect(sent.filter((call) => call.includes(taken))).toHaveLength(1)

  // Once answered, the subject is free again and the same charge goes through.
  answer({ success: true, payment_id: 9 })
  await vi.advanceTimersByTimeAsync(5000)
  expect((await pay(charge)).told.kind).toBe('paid')
})

test('a linked bank tells what came of it wherever the member is by then', async () => {
  // The getter stops the scope during the bank's call, so `payFromBank` goes on with `isHere()`
  // false: it asks for the status once instead of polling, or hands over the page's address
  // instead of opening it.
  const leaving = (reply: object) => ({
    get 'wallet/topup/maybank'() {
      scope.stop()
      return reply
    },
  })
  replies = leaving({ payment_id: 9 })
  expect((await pay({ method: 'maybank' })).told).toEqual({ kind: 'paid' })
  scope = effectScope()
  replies = leaving({ payment_id: 9 })
  replies['wallet/topup/9/status'] = { success: false }
  expect((await pay({ method: 'maybank' })).told.cause.look).toBeDefined()
  scope = effectScope()
  replies = leaving({ payment_id: 9, payment_url: 'https://bank.example/9' })
  phone.opened = []
  expect((await pay({ method: 'maybank' })).told).toMatchObject({ kind: 'page' })
  expect(phone.opened).toEqual([])
})

test('a shop’s order ends in a receipt, and nothing opens for who has left', async () => {
  // The same kind of bill ended without a status call above; `hasReceipts` adds it.
  await pay({ method: 'tng_ap', form: bill }, { hasReceipts: true })
  expect(sent.at(-1)).toBe('GET wallet/topup/9/status')

  const payment = scope.run(() => usePayment())!
  void payment.pay({ method: 'boost', form: { amount: 50 } })
  // The first payment has already set `busy`, so the second returns at once and sends nothing.
  expect(await payment.pay({ method: 'boost', form: { amount: 50 } })).toBeUndefined()
  scope.stop()
  phone.opened = []
  sent = []
  await vi.advanceTimersByTimeAsync(20_000)
  expect([phone.opened, sent]).toEqual([[], []])
})
