// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { call } from './call.testing'

/**
 * Shared by the whole run and raised on each use, so that tests do not meet each other's members.
 */
let lastNumber = 123_000_000
const newNumber = () => ({ phone_code: '60', phone: String(lastNumber++) })

/**
 * Signing in with an unused number is enough to make a member. The result is the session token,
 * which later calls take as their last argument.
 */
async function freshMember(number = newNumber()): Promise<string> {
  const { body } = await call('POST', 'login?type=phone', { ...number, otp: '1234' })
  return body.data.token
}

/** One who starts with parcels, some of them in shipments. */
const memberWithParcels = () => {
  // The 8 at the end is the sole difference from a fresh member: 123000004 becomes 1230000048. The
  // tests that need shipments rely on it.
  const { phone_code, phone } = newNumber()
  return freshMember({ phone_code, phone: `${phone}8` })
}

describe('signing in', () => {
  it('makes a member of a new phone number, who is the same one the next time, also by e-mail', async () => {
    const number = newNumber()
    // Built from country code and number, the way the service must name a phone member's address,
    // or the e-mail sign-in below would not reach the same member.
    const email = `60${number.phone}@lumora.example`
    const answers = [
      await call('POST', 'login?type=phone', { ...number, otp: '1234' }),
      await call('POST', 'login?type=phone', { ...number, otp: '1234' }),
    ]
    // Who joined by phone has no password yet.
    expect((await call('POST', 'login?type=email', { email, password: 'lumora123' })).status).toBe(400)
    // The password is set through the first session, and only after the refusal above was seen;
    // the third sign-in depends on it.
    const passwords = { new_password: 'secret1', confirm_new_password: 'secret1' }
    await call('POST', 'settings/change_password', passwords, answers[0]!.body.data.token)
    answers.push(await call('POST', 'login?type=email', { email, password: 'secret1' }))
    const members = await Promise.all(
      answers.map(({ body }) => call('GET', 'member', undefined, body.data.token)),
    )
    // Three sign-ins gave three answers, and a set of one id shows that they all lead to one
    // member.
    expect(new Set(members.map(({ body }) => body.member.id)).size).toBe(1)
    expect(members[0]!.body.member).toMatchObject({
      phone: `60${number.phone}`,
      phone_with_no_code: number.phone,
    })
  })

  it('ends only the session that logs out', async () => {
    const number = { ...newNumber(), otp: '1234' }
    // The same number signs in twice, so both sessions belong to one member and only the token
    // tells them apart.
    const [left, kept] = [
      (await call('POST', 'login?type=phone', number)).body.data.token,
      (await call('POST', 'login?type=phone', number)).body.data.token,
    ]
    await call('POST', 'logout', {}, left)
    expect(await call('GET', 'member', undefined, left)).toEqual({
      status: 401,
      body: { message: 'Unauthenticated.' },
    })
    // Had logging out ended the member's sessions as a whole, this one would be refused too.
    expect((await call('GET', 'member', undefined, kept)).status).toBe(200)
  })

  const demo = 'demo@lumora.example'
  // Each row is a path, a form, the expected status and the part of the body that matters. The
  // numbers are fixed, not taken from `newNumber`, because the answer depends on them. Status
  // alone would not do: two of these rows answer 200 without signing anyone in.
  it.each([
    ['login/code', { phone_code: '91', phone: '91234567' }, 422, { errors: { phone: [expect.any(String)] } }],
    [
      'login/code',
      { phone_code: '60', phone: '100004000' },
      422,
      { errors: { phone: ['The selected phone is invalid.'] } },
    ],
    ['login/code', { phone_code: '60', phone: '100003000' }, 200, { message: 'not_certified' }],
    [
      'login?type=phone',
      { phone_code: '60', phone: '123456700', otp: '1' },
      422,
      { errors: { otp: [expect.any(String)] } },
    ],
    [
      'login?type=phone',
      { phone_code: '60', phone: '100002000', otp: '1234' },
      200,
      { temp_token: expect.any(String), is_phone_found: true },
    ],
    [
      'login?type=email',
      { email: demo, password: 'x' },
      400,
      { error: { message: 'swal.text.incorrect_password' } },
    ],
    [
      'login?type=email',
      { email: 'no@one.example', password: 'x' },
      400,
      { error: { message: 'auth.invalid' } },
    ],
    ['login/google', { access_token: 'invalid' }, 400, { error: 'invalid' }],
  ])('answers %s with %o by %i', async (path, form, status, body) => {
    // Compares only the fields that the row names, so an answer may carry more.
    expect(await call('POST', path, form)).toMatchObject({ status, body })
  })

  it('completes the registration of a verified number once', async () => {
    // This number signs in to a temporary token instead of a session, which is what registering
    // needs. No other test here uses it.
    const number = { phone_code: '60', phone: '100001234' }
    const { temp_token } = (await call('POST', 'login?type=phone', { ...number, otp: '1234' })).body
    const form = {
      ...number,
      temp_token,
      first_name: 'Mei',
      last_name: 'Tan',
      gender: 'F',
      email: null,
      otp: null,
    }
    expect((await call('POST', 'register', form)).body).toMatchObject({
      success: true,
      token: expect.any(String),
    })
    // The form is the same as before, so what fails is the temporary token, spent by the first
    // registration.
    expect(await call('POST', 'register', form)).toMatchObject({
      status: 400,
      body: { error: 'token_expired' },
    })
    // The same sign-in that gave a temporary token before now gives a session.
    expect((await call('POST', 'login?type=phone', { ...number, otp: '1234' })).body.data.token).toBeTruthy()
  })

  it('takes a new password by e-mail code', async () => {
    const email = 'mei+reset@lumora.example'
    // Uses the old password before the reset, so the 400 for the same pair further down can be put
    // down to the reset.
    await call('POST', 'login?type=email', { email, password: 'lumora123' })
    // The code buys a temporary token, and that token stands in for a session when the new
    // password is sent.
    const { temp_token } = (await call('POST', 'forget-password', { email, otp: '1234' })).body
    const passwords = { password: 'newone7', confirm_password: 'newone7' }
    expect((await call('POST', 'reset-password', { temp_token, ...passwords })).body.success).toBe(true)
    expect((await call('POST', 'login?type=email', { email, password: 'lumora123' })).status).toBe(400)
    expect((await call('POST', 'login?type=email', { email, ...passwords })).status).toBe(200)
  })
})

it('recovers an account before its day, not after it', async () => {
  const signIn = async (email: string) =>
    (await call('POST', 'login?type=email', { email, password: 'lumora123' })).body.data.token
  // Both accounts can still sign in; the difference between them shows only when they ask to be
  // recovered.
  const [leaving, gone] = [await signIn('leaving@lumora.example'), await signIn('gone@lumora.example')]
  const recover = async (token: string) => (await call('POST', 'account/recover', {}, token)).body
  expect(await recover(gone)).toMatchObject({ account_deleted: true })
  expect(await recover(leaving)).toMatchObject({ success: true, member: { terminated_at: null } })
  // Once recovered there is nothing left to undo. The exact comparison also makes sure that no
  // member comes with the refusal.
  expect(await recover(leaving)).toEqual({ success: false })
})

it('keeps what members do apart', async () => {
  const [one, other] = [await memberWithParcels(), await memberWithParcels()]
  await call('POST', '-/member', { locale: 'zh', refresh_token: true }, one)
  const { shipments } = (await call('GET', 'shipments?page=1', undefined, one)).body
  // The id is taken from one member's list and later used for both, since both start with a
  // shipment of that number.
  const shipment = `shipments/${shipments.find(({ status }: { status: string }) => status === 'ready').id}`
  // Cancelling has to come first, because a shipment that is still ready cannot be deleted.
  expect((await call('POST', `${shipment}/cancel`, {}, one)).body.success).toBe(true)
  expect((await call('DELETE', shipment, undefined, one)).status).toBe(200)
  expect((await call('DELETE', shipment, undefined, one)).body.error).toBe('shipment_not_found')
  // The other member gets "cannot delete" and not "not found": their shipment of the same number
  // is still there and was not cancelled.
  expect((await call('DELETE', shipment, undefined, other)).body.error).toBe('shipment_cannot_delete')
  expect((await call('GET', 'member', undefined, one)).body).toMatchObject({
    member: { locale: 'zh' },
    refresh_token: true,
  })
  const { body } = await call('GET', 'member', undefined, other)
  expect([body.member.locale, body.refresh_token]).toEqual(['en', false])
})

it('makes trouble for its caller alone, as often as told, until it is cleared', async () => {
  const [one, other] = [await memberWithParcels(), await memberWithParcels()]
  // The star stands for the shipment id, and `times: 1` lets the trouble strike a single call.
  await call('POST', '-/trouble', { path: 'shipments/*/ticket', status: 502, body: '<html>', times: 1 }, one)
  await call('POST', '-/trouble', { path: 'ios-version', body: { minimum_version: '9.0.0' } }, one)
  const ticket = (token: string) => call('GET', 'shipments/7001/ticket-requirement', undefined, token)
  // The other member asks first, which shows both that they are spared and that their call does
  // not use up the one strike.
  expect((await ticket(other)).status).toBe(200)
  expect(await ticket(one)).toEqual({ status: 502, body: '<html>' })
  expect((await ticket(one)).body).toHaveProperty('warehouse')

  const minimum = async (token?: string) =>
    (await call('GET', 'ios-version', undefined, token)).body.minimum_version
  // The third call has no token at all. This trouble was given no `times`, so it lasts until it is
  // cleared.
  expect([await minimum(one), await minimum(other), await minimum()]).toEqual(['9.0.0', '1.0.0', '1.0.0'])
  // An empty form clears the trouble.
  await call('POST', '-/trouble', {}, one)
  expect(await minimum(one)).toBe('1.0.0')

  const language = async () => (await call('GET', 'member', undefined, one)).body.member.locale
  // With `afterwards` the change is carried out and only the answer is spoiled, so the caller sees
  // a 502 although the language did change.
  await call('POST', '-/trouble', { path: 'locale', afterwards: true, times: 1 }, one)
  expect(await call('POST', 'locale/zh', {}, one)).toMatchObject({ status: 502 })
  expect(await language()).toBe('zh')
})
