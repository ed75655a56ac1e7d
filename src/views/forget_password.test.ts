/*
 * Walks the password reset through the mounted screen, while a played service answers each path
 * from a table. The first step proves an e-mail address by a code, the second takes the new
 * password twice, and a sign-in then follows by itself. Each test begins with empty storage, store
 * and dialogs at /forget-password. To make one step fail, a test swaps that path's entry in
 * service.answers and submits again.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import { store } from '@/store'
import ForgetPassword from './forget_password.vue'

vi.mock('@/routes')

let service: ReturnType<typeof playService>
beforeEach(async () => {
  localStorage.clear()
  // Emptied in place, because the screen's code adds its dialogs to this same array.
  dialogBoxes.length = 0
  store.$reset()
  service = playService({
    'send-email-code': { success: true, email: 'mei@lumora.example' },
    'forget-password': { temp_token: 't' },
    'reset-password': { success: true },
    'login?type=email': { data: { token: 'abc' } },
    member: { member: { id: 'LU1', locale: 'zh' } },
  })
  await openPath('/forget-password')
})
enableAutoUnmount(afterEach)

function openReset() {
  const screen = mount(ForgetPassword)
  const button = (text: string) => screen.findAll('button').find((it) => it.text().startsWith(text))!
  const submit = async () => {
    await screen.get('form').trigger('submit')
    await flushPromises()
  }
  return {
    screen,
    button,
    submit,
    // Fields are counted at the time of the call. Once the code is accepted, 0 and 1 therefore
    // mean the two password fields and no longer the address and the code.
    type: (nth: number, text: string) => screen.findAll('input')[nth]!.setValue(text),
  }
}

async function proveAddress() {
  const reset = openReset()
  await reset.type(0, 'Mei@lumora.example')
  await reset.button('Get Code').trigger('click')
  await flushPromises()
  await reset.type(1, '1234')
  await reset.submit()
  return reset
}

test('a code by e-mail, a new password, and the member is in', async () => {
  const { type, submit } = await proveAddress()
  await type(0, 'secret1')
  await type(1, 'secret1')
  await submit()
  // The address goes out as it was typed, with a capital M; the spelling the service gave back
  // travels beside it as otp_validate_email.
  const code = { email: 'Mei@lumora.example', password: null, temp_token: null, confirm_password: null }
  const known = { ...code, otp: '1234', otp_validate_email: 'mei@lumora.example' }
  const whole = { ...known, temp_token: 't', password: 'secret1', confirm_password: 'secret1' }
  expect(service.sent).toEqual([
    ['send-email-code', { ...code, otp: null }],
    ['forget-password', known],
    ['reset-password', whole],
    ['login?type=email', whole],
  ])
  expect([shownDialog()![1], place.name]).toEqual(['Your password has been reset successfully!', 'dashboard'])
  // The member's own locale is zh, yet the language kept is en.
  expect([localStorage.token, localStorage.defaultLanguage]).toEqual(['abc', 'en'])
})

test('neither button waits for an empty field, and a wrong code stays with its field', async () => {
  const { screen, button, type, submit } = openReset()
  const isDisabled = (text: string) => button(text).attributes('disabled') !== undefined
  expect([isDisabled('Get Code'), isDisabled('Next')]).toEqual([true, true])
  await type(0, 'mei@lumora.example')
  expect([isDisabled('Get Code'), isDisabled('Next')]).toEqual([false, true])
  await type(1, '1')
  service.answers['forget-password'] = refusing(422, { errors: { otp: ['Wrong code.'] } })
  await submit()
  expect([screen.get('[role=alert]').text(), isDisabled('Next')]).toEqual(['Wrong code.', false])

  // An answer without a token leads nowhere.
  service.answers['forget-password'] = {}
  await submit()
  expect([shownDialog()![1], screen.findAll('input').length]).toEqual(['System error, please try again', 2])
  // The service's own word is not shown: a 400 at this step gets a fixed text.
  service.answers['forget-password'] = refusing(400, { error: 'whatever' })
  await submit()
  expect(shownDialog()![1]).toBe('Operation has expired, please try again')
})

test('a sign-in that fails after the reset is tried again by itself', async () => {
  const { type, submit } = await proveAddress()
  await type(0, 'secret1')
  // Status 0 stands for a request that got no answer. By now the password has been reset, so only
  // the sign-in is left to do.
  service.answers['login?type=email'] = refusing(0)
  await submit()
  expect(shownDialog()![1]).toBe('System error, please try again')
  await press('ok')
  service.answers['login?type=email'] = refusing(400, {
    error: { title: 'swal.title.oops', message: 'swal.text.incorrect_password' },
  })
  await submit()
  expect(shownDialog()).toEqual(['Oops...', 'Your credential is incorrect, please try again.', 'Confirm'])
  service.answers['login?type=email'] = { data: { token: 'abc' } }
  await submit()
  // Three submits, one reset: the second and third go straight to the sign-in, and the last of
  // them gets the member in.
  expect([service.sent.filter(([path]) => path === 'reset-password').length, place.name]).toEqual([
    1,
    'dashboard',
  ])
})
