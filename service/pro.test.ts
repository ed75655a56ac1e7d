// @vitest-environment node
import { expect, test } from 'vitest'
import { call } from './call.testing'

// Walks through the whole purchase with one token, and each step needs the one before: the invoice
// number from the agreed form is what the wallet top-up pays.
test('a member subscribes once, by paying the invoice', async () => {
  const login = { phone_code: '60', phone: '1135550001', otp: '1234' }
  const { token } = (await call('POST', 'login?type=phone', login)).body.data
  const ask = (method: string, path: string, body?: object) => call(method, path, body, token)
  const buy = (is_agree: boolean) =>
    ask('POST', 'pro-subscriptions/payment', { subscription_id: 3, is_agree, is_recurring: false })

  // Without agreement the form is refused and no invoice comes back.
  expect((await buy(false)).status).toBe(422)
  const { invoice_id } = (await buy(true)).body
  expect((await ask('GET', `invoices/${invoice_id}/payment`)).body).toMatchObject({
    amount: 99,
    invoice: { for: 'pro_subscription' },
    parcel: 'yearly',
  })
  // An invoice alone changes nothing; the plan starts when the payment goes through.
  expect((await ask('GET', 'pro-subscriptions')).body.is_subscribed).toBe(false)
  await ask('POST', 'wallet/topup/tng', { amount: 99, invoice_id })
  await ask('POST', '-/payment', { paid: true })
  expect((await ask('GET', 'pro-subscriptions')).body).toMatchObject({
    is_subscribed: true,
    member_pro_subscription: { total_price: '99.00', pro_subscription: { type: 'yearly' } },
  })
  // The exact match also proves that a subscriber gets no second invoice.
  expect((await buy(true)).body).toEqual({ is_subscribed: true })
})
