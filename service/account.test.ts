// @vitest-environment node
import { beforeEach, expect, test } from 'vitest'
import { call } from './call.testing'

/**
 * Goes up before every test. The first test signs in as mei+131000000 and finds 131000001 here
 * afterwards, which it uses as a phone number that no earlier test has taken.
 */
let lastNumber = 131_000_000
let token: string
let email: string

/**
 * Reads the address at the time of the call, so a test that assigns a new one to email signs in
 * with that from then on.
 */
const signInWith = (password: string) => call('POST', 'login?type=email', { email, password })
const post = async (path: string, body: object) => (await call('POST', path, body, token)).body
const member = async () => (await call('GET', 'member', undefined, token)).body.member

// A new address for each test keeps wrong codes, passwords and bound accounts of one test out of
// the next.
beforeEach(async () => {
  email = `mei+${lastNumber++}@lumora.example`
  token = (await signInWith('lumora123')).body.data.token
})

// An outdated sms_id counts as a mistake even with the right code. The three tries are thus 1234
// with the first id, then 1 twice with the second, and only the last brings is_back. That also
// resets the count, so the right code still works afterwards.
test('only the newest message verifies a phone, and the third wrong code leads back', async () => {
  const number = { phone_code: '60', phone: String(lastNumber) }
  const first = await post('settings/get-mobile-otp', number)
  const second = await post('settings/get-mobile-otp', number)
  const verify = (sms_id: string, otp: string) =>
    post('settings/verify-mobile-otp', { ...number, sms_id, otp })
  expect(await verify(first.sms_id, '1234')).toMatchObject({ error: true })
  expect((await verify(second.sms_id, '1')).is_back).toBeUndefined()
  expect((await verify(second.sms_id, '1')).is_back).toBe(true)
  expect(await verify(second.sms_id, '1234')).toEqual({ success: true })
  expect(await member()).toMatchObject({ is_phone_verified: true, phone: `60${number.phone}` })
  // This number belongs to the member whom service/accounts.ts creates at the start.
  expect(await post('settings/get-mobile-otp', { phone_code: '60', phone: '123456700' })).toEqual({
    error: 'phone_already_exist',
  })
})

test('a new address and a new password are what signs in from then on', async () => {
  const new_email = `new-${email}`
  const form = { type: 'email', password: 'lumora123', new_email, confirm_new_email: new_email }
  expect(await post('settings/change-email', { ...form, password: 'wrong' })).toEqual({ success: false })
  const { temp_token } = await post('settings/change-email', form)
  expect(await post('settings/verify-email-otp', { form: { ...form, temp_token }, otp: '1234' })).toEqual({
    success: true,
  })
  const passwords = {
    current_password: 'lumora123',
    new_password: 'secret1',
    confirm_new_password: 'secret1',
  }
  await post('settings/change_password', passwords)
  // signInWith has to use the new address here, or neither status would tell anything about the
  // password.
  email = new_email
  expect([(await signInWith('lumora123')).status, (await signInWith('secret1')).status]).toEqual([400, 200])
})

test('a bound account signs in as this member until it is revoked', async () => {
  const grant = { access_token: email }
  const whoComesIn = async () => {
    const { body } = await call('POST', 'login/google', grant)
    return (await call('GET', 'member', undefined, body.token)).body.member.id
  }
  await post('account/socials/google/connect', grant)
  const { id } = await member()
  expect(await whoComesIn()).toBe(id)
  await post('account/socials/google/revoke', {})
  // Once the grant is nobody's, the same login creates another member for it.
  expect(await whoComesIn()).not.toBe(id)
})

test('another device is let in once, by the latest hash', async () => {
  const path = `auth/mobile/${email}/approve`
  const ask = () => call('GET', path, undefined, token)
  // The two requests run one after the other, so the second hash surely replaces the first.
  const [{ body: early }, { body: late }] = [await ask(), await ask()]
  const approve = async ({ hash }: { hash: string }) => (await call('POST', path, { hash }, token)).status
  // The early hash is outdated, the late one works, and its second use fails because approval has
  // emptied the entry.
  expect([await approve(early), await approve(late), await approve(late)]).toEqual([400, 200, 400])
  expect((await ask()).status).toBe(400)
})
