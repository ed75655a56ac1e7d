// @vitest-environment node
import { beforeEach, describe, expect, it, test } from 'vitest'
import type { Parcel } from '../src/records/parcel'
import type { StatementLine } from '../src/records/statement'
import { app } from './app'
import { call as callAs } from './call.testing'
import { demoEmail, firstPassword } from './demo'

/**
 * `call` reads this at each request, so a test has to sign in before it asks for anything of a
 * member's.
 */
let token: string
/**
 * Raised before each sign-in, so each test has a member of its own and no money or parcels are
 * left over from another.
 */
let tens = 17_000_000
const call = (method: string, path: string, body?: object) => callAs(method, path, body, token)
const credit = async () => Number((await call('GET', 'wallet')).body.credit)

/**
 * Presses a button on a gateway's page, as a browser would send the form. '1' agrees and an empty
 * text refuses; the page answers with 200 either way.
 */
async function press(url: string, agreed: '1' | '') {
  const answer = await app.request(url, { method: 'POST', body: new URLSearchParams({ agreed }) })
  expect(answer.status).toBe(200)
}

describe('a member with parcels and an empty wallet', () => {
  beforeEach(async () => {
    // The 8 at the end makes `seedParcels` give this member parcels: the first number is
    // 170000018.
    const phone = `${++tens}8`
    token = (await call('POST', 'login?type=phone', { phone_code: '60', phone, otp: '1234' })).body.data.token
  })

  it('tops up at a gateway: paid once, however often it is pressed', async () => {
    const { payment_id, payment_url } = (await call('POST', 'wallet/topup/boost', { amount: 50 })).body
    const status = async () => (await call('GET', `wallet/topup/${payment_id}/status`)).body.success
    // Starting the payment moves nothing yet; it only shows up as pending.
    expect([await status(), await credit()]).toEqual([false, 0])
    expect((await call('GET', 'wallet')).body.pending).toMatchObject([{ type: 'boost_biz', amount: '50.00' }])
    await press(payment_url, '1')
    // The second press has to change nothing, or the credit below would be more than 50.
    await press(payment_url, '1')
    expect([await status(), await credit()]).toEqual([true, 50])
    const { statements, pending } = (await call('GET', 'wallet')).body
    // The latest line comes first: 50.50 came in, then 0.50 went out, which leaves the 50.00 that
    // was asked for.
    expect(statements).toMatchObject([
      { out: '0.50', balance: '50.00' },
      { in: '50.50', balance: '50.50' },
    ])
    expect(pending).toEqual([])
    expect((await call('GET', `wallet/${payment_id}/receipt`)).body.payment).toMatchObject({ status: 1 })
  })

  it('refuses at a gateway: the receipt says so, and nothing moves', async () => {
    const { payment_id } = (await call('POST', 'wallet/topup/fpx', { amount: 50, fpx_bank_code: 'UOB0226' }))
      .body
    const { html } = (await call('GET', `wallet/topup/fpx/${payment_id}`)).body
    // This gateway comes as a page with a form and not as an address, so the address is taken from
    // the form's `action`. If there is no form, the test fails here.
    await press(/action="([^"]+)"/.exec(html)![1]!, '')
    expect((await call('GET', `wallet/${payment_id}/receipt`)).body.payment).toMatchObject({ status: 0 })
    expect(await credit()).toBe(0)
  })

  it('pays a checking service: the parcel knows, and nobody pays it twice', async () => {
    const { parcels } = (await call('GET', 'parcels?page=1')).body as { parcels: Parcel[] }
    // Relies on the seed to put a parcel with an unpaid check on the first page; without one the
    // test stops here.
    const { id, parcel_photo } = parcels.find((parcel) => parcel.parcel_photo?.is_paid === 0)!
    const invoice_id = parcel_photo!.invoice!.id
    const bill = (await call('GET', `invoices/${invoice_id}/payment`)).body
    expect(bill).toMatchObject({
      amount: Number(parcel_photo!.total_price),
      invoice: { for: 'parcel_photo' },
    })

    // The wallet is empty, so the invoice can't be paid from it. The top-up that follows names the
    // invoice and brings exactly its amount.
    expect((await call('POST', `invoices/${invoice_id}/payment`, {})).body.error).toBe('balance_not_enough')
    await call('POST', 'wallet/topup/tng', { amount: bill.amount, invoice_id })
    await call('POST', '-/payment', { paid: true })
    expect((await call('GET', `parcels/${id}`)).body.parcel.parcel_photo).toMatchObject({ is_paid: 1 })
    // The credit is 0 again because the amount went into the invoice and didn't stay in the
    // wallet. The elements are awaited in turn, so the credit is read before the invoice.
    expect([await credit(), (await call('GET', `invoices/${invoice_id}/payment`)).body.error]).toEqual([
      0,
      'already_pay',
    ])
    // A paid invoice refuses another top-up as well, not just a payment from the wallet.
    expect((await call('POST', 'wallet/topup/tng', { amount: 5, invoice_id })).body.error).toBe('already_pay')
  })

  it('has no linked account yet, and links one', async () => {
    const refusal = async () => (await call('POST', 'wallet/topup/tng-ap', { amount: 20 })).body.error
    expect(await refusal()).toBe('tng_not_exist')
    await press((await call('GET', 'account/cards/link-tng')).body.url, '1')
    expect((await call('GET', 'account/cards/tng/status')).body.success).toBe(true)
    // No error is left once the account is linked, so the same top-up that was refused before now
    // gives undefined.
    expect([await refusal(), (await call('GET', 'member')).body.member.is_link_tng]).toEqual([
      undefined,
      true,
    ])
  })
})

test('the demo member’s wallet adds up, line by line, to what her record tells', async () => {
  token = (
    await call('POST', 'login?type=email', { type: 'email', email: demoEmail, password: firstPassword })
  ).body.data.token
  const { credit: balance } = (await call('GET', 'member')).body.member
  const lines: StatementLine[] = []
  for (let page = 1; ; page++) {
    const { statements, end } = (
      await call('GET', `wallet/transactions?filter_date=2000-01-01,2999-01-01&type=null&page=${page}`)
    ).body
    // A page that reports `end` is not added to the lines; it only stops the loop.
    if (end) break
    lines.push(...statements)
  }
  // The latest line comes first, so its balance has to be the member's credit of today.
  expect(Number(lines[0]!.balance)).toBe(balance)
  // Each line is checked against the next, older one: from 50.50 with 0.50 out, it has to say
  // 50.00. The oldest has nothing before it and is left out. `toBeCloseTo` allows for the rounding
  // of decimal fractions, and no earlier balance may be below zero.
  lines.slice(0, -1).forEach((line, nth) => {
    const before = Number(lines[nth + 1]!.balance)
    expect(Number(line.balance)).toBeCloseTo(before + Number(line.in ?? 0) - Number(line.out ?? 0), 5)
    expect(before).toBeGreaterThanOrEqual(0)
  })
  // The demo record has to show eleven types of line, so a type added to it or dropped from it
  // changes this number.
  expect(new Set(lines.map(({ record_type }) => record_type)).size).toBe(11)
  expect((await call('POST', 'wallet/topup/maybank', { amount: 20 })).body).toMatchObject({ update: true })
})
