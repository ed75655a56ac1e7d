// @vitest-environment node
import { beforeAll, expect, test } from 'vitest'
import { call } from './call.testing'

/**
 * Set once before the tests and sent with each request that the helpers below make.
 */
let token: string
beforeAll(async () => {
  const login = { email: 'demo@lumora.example', password: 'lumora123' }
  token = (await call('POST', 'login?type=email', login)).body.data.token
})
const get = async (path: string) => (await call('GET', path, undefined, token)).body
/**
 * Returns the whole response instead of its body; nothing is thrown for a refusal, so the tests
 * can read the errors.
 */
const apply = (form: object) => call('POST', 'daifu/new-service', form, token)

const seller = { type: 'pay', alipay_phone: '13800138000', alipay_email: 'a@b.example', is_mobile: '1' }
const transfer = { paid_at: '2026-01-05 09:00:00', member_account_name: 'TAN MEI LING' }

test('the balance pays what it can, and the rest needs a receipt', async () => {
  const { balance } = await get('daifu')
  expect(Number(balance)).toBeGreaterThan(0)
  // 1000 yuan at 1.52 come to 657.89, which is charged as 657.90, and the fee for this amount is
  // 5.00. What the balance can't cover of these 662.90 is due.
  const due = (657.9 + 5 - Number(balance)).toFixed(2)
  const form = { ...seller, ...transfer, total_cny: '1000', total_myr_confirmation: due }
  // Everything but the receipt is given, so no other field may be named.
  expect(Object.keys((await apply(form)).body.errors)).toEqual(['image.base64'])
  const withReceipt = { ...form, image: { base64: 'data:,' } }
  // A confirmed amount that differs from the reckoned one is reported under total_cny. Both
  // refusals must leave the balance alone, or the next application would no longer match.
  expect(Object.keys((await apply({ ...withReceipt, total_myr_confirmation: '1.00' })).body.errors)).toEqual([
    'total_cny',
  ])
  expect((await apply(withReceipt)).body).toEqual({ success: true, type: 'pay' })
  const { balance: left, transactions, statements } = await get('daifu')
  expect(left).toBe('0.00')
  // New entries come first, so index 0 is the application just made. Its credit is the whole
  // former balance.
  expect(transactions[0]).toMatchObject({ status: 'pending', total_credit: balance, total_myr: '662.90' })
  expect(statements[0]).toMatchObject({ out: balance, statementable_id: transactions[0].id })
})

test('the applications fill three pages, in every state', async () => {
  const pages = await Promise.all(
    [1, 2, 3, 4].map((page) => get(`daifu/transactions?status=all&page=${page}`)),
  )
  // The third page already reports halfEnd, while end comes with the fourth.
  expect(pages.map(({ end, halfEnd }) => [end, halfEnd])).toEqual([
    [false, false],
    [false, false],
    [false, true],
    [true, true],
  ])
  const states = new Set(pages.flatMap(({ transactions }) => transactions).map(({ status }) => status))
  // The states are pending, processing, processed, payment_failed and process_failed.
  expect(states.size).toBe(5)
})
