// @vitest-environment node
import { beforeEach, expect, test } from 'vitest'
import { call } from './call.testing'
import { demoEmail, firstPassword } from './demo'

/**
 * `ask` reads this at each call, so a test that logs in as somebody else only has to replace it.
 */
let token = ''
const ask = (method: string, path: string, body?: object) => call(method, path, body, token)
let lastPhone = 30_000_000

/** A new member with so many coins. */
beforeEach(async () => {
  // A number not used before makes a new member, so check-ins, coupons and coins of one test do
  // not reach the next.
  const phone = `11${++lastPhone}`
  const { body } = await call('POST', 'login?type=phone', { phone_code: '60', phone, otp: '1234' })
  token = body.data.token
  await ask('POST', '-/member', { point: 260 })
})

const point = async () => (await ask('GET', 'coins')).body.user_point

test('looking in brings coins once a day', async () => {
  expect((await ask('POST', 'coins/check-in', {})).body).toMatchObject({ success: true, point: 2 })
  expect((await ask('POST', 'coins/check-in', {})).body).toMatchObject({
    success: false,
    message: 'already_check_in',
  })
  // 260 and one payment of 2; the refused second visit added nothing.
  expect(await point()).toBe(262)
})

test('coins become a coupon, which stands in the wallet and among those for shipments', async () => {
  // Tried first, to show that a refusal takes no coins: the coupon after it costs 250, and exactly
  // 10 of the 260 remain.
  expect((await ask('POST', 'coins/redeem', { discount_id: 197 })).body).toEqual({
    error: 'insufficient_point',
  })
  expect((await ask('POST', 'coins/redeem', { discount_id: 196 })).body).toEqual({ success: true })
  expect(await point()).toBe(10)
  const { body } = await ask('GET', 'coupons?type=latest&page=1')
  expect(body.coupons.data).toMatchObject([{ discount_id: 196, discount: { value: '2.50' } }])
  expect((await ask('GET', 'available-coupons')).body.coupons).toHaveLength(1)
})

test('a voucher is paid once, and not again within a week', async () => {
  const claim = () => ask('POST', 'merchant-vouchers/962001/claim', {})
  // The voucher costs 150, hence 110 left. The code is kept to prove below that the one claim, and
  // no second, stands in the history.
  const { history } = (await claim()).body
  expect(await point()).toBe(110)
  expect((await claim()).body).toEqual({ error: 'user_redeem_interval_days' })
  expect(await point()).toBe(110)
  expect((await ask('GET', 'merchant-vouchers/962001')).body.histories).toMatchObject([
    { code: history.code },
  ])
})

// The demo member starts with 8.40. Taking 5 leaves 3.40, too little for another 5 but enough for
// 3, which leaves 0.40. The order of the exchanges therefore matters, and the balance stays spent
// for any test added after this one.
test('cashback is exchanged as far as it goes', async () => {
  const { body } = await call('POST', 'login?type=email', { email: demoEmail, password: firstPassword })
  token = body.data.token
  const exchange = async (coupon: number) => (await ask('POST', 'cashbacks/exchange-coupon', { coupon })).body
  expect(await exchange(964_902)).toEqual({ success: true })
  expect(await exchange(964_902)).toEqual({ error: 'cashback_balance_not_enough' })
  expect(await exchange(964_901)).toEqual({ success: true })
  expect((await ask('GET', 'cashbacks?page=1&category=record')).body.balance).toBe('0.40')
})
