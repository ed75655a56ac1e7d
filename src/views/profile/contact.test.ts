/*
 * Takes a change of email and the verification of a phone from the form through to the typed code,
 * against a played service. `fillIn` sends the form and `typeCode` the code; between the two the
 * boxes must have appeared, which for a phone takes the faked half second in `askForCode`. The
 * boxes are looked up in the document, so screens are attached to it and unmounted after each
 * test. What was sent is compared in order, since each step carries on something from the answer
 * before it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { playService, refusing } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { goBack, openPath, place } from '@/navigation'
import { session } from '@/session'
import { store } from '@/store'
import ChangeEmail from './change_email.vue'
import PhoneVerify from './phone_verify.vue'

vi.mock('@/routes')

let service: ReturnType<typeof playService>
beforeEach(async () => {
  localStorage.clear()
  dialogBoxes.length = 0
  store.$reset()
  session.start('abc')
  service = playService({ member: { member: { id: 'LU1' } } })
  await openPath('/setting')
})
enableAutoUnmount(afterEach)
// `askForCode` fakes the timers; a test after it that doesn't must find the real ones.
afterEach(() => void vi.useRealTimers())

/**
 * Texts go into the inputs in the order they stand on the screen. With fewer texts than inputs,
 * the rest stay empty.
 */
async function fillIn(screen: Component, ...texts: string[]) {
  const form = mount(screen, { attachTo: document.body })
  for (const [index, text] of texts.entries()) await form.findAll('input')[index]!.setValue(text)
  await form.get('form').trigger('submit')
  await flushPromises()
  return form
}

/**
 * Looked up anew at each call, because the boxes come later than the form; before that the list is
 * empty.
 */
const boxes = () => [...document.querySelectorAll<HTMLInputElement>('.code-boxes input')]
async function typeCode(code: string) {
  // The whole code goes into the first box, as when it is pasted, and the screen has to spread it
  // over the others.
  boxes()[0]!.value = code
  boxes()[0]!.dispatchEvent(new Event('input'))
  await flushPromises()
}
/**
 * Gives undefined as long as no new code can be asked for.
 */
const resend = () =>
  [...document.querySelectorAll<HTMLElement>('.again button')].find((it) =>
    it.textContent!.includes('Resend'),
  )

const emails = { new_email: 'new@a.example', confirm_new_email: 'new@a.example' }

// The first field takes the proof of who the member is: a code if the phone is verified, otherwise
// the password. The field that doesn't apply goes out as null.
test.each([
  ['the code of a verified phone', true, { type: 'phone', otp: 'proof', password: null }],
  ['the password', false, { type: 'email', otp: null, password: 'proof' }],
])('%s and the code from the new address change it', async (_, is_phone_verified, proof) => {
  store.setMember({ id: 'LU1', is_phone_verified, phone: '60123' })
  Object.assign(service.answers, {
    'settings/change-email': { success: true, temp_token: 't' },
    'settings/get-email-otp': refusing(400, { error: 'request_limit' }),
    'settings/verify-email-otp': { error: true, message: 'Not this one.' },
  })
  await fillIn(ChangeEmail, 'proof', 'new@a.example', 'new@a.example')
  // A code that couldn't be sent says so.
  expect(shownDialog()![1]).toBe('Too many requests, please try again later')
  await press('ok')

  await typeCode('1111')
  // After a wrong code the joined boxes are empty, ready for the next one.
  expect([
    shownDialog(),
    boxes()
      .map(({ value }) => value)
      .join(''),
  ]).toEqual([['Error', 'Not this one.', 'Ok'], ''])
  await press('ok')
  service.answers['settings/verify-email-otp'] = { success: true }
  await typeCode('1234')
  // The first request has no token yet; the 't' from its answer goes along with each later one.
  const form = { ...proof, ...emails, temp_token: 't' }
  expect(service.sent).toEqual([
    ['settings/change-email', { ...form, temp_token: null }],
    ['settings/get-email-otp', form],
    ['settings/verify-email-otp', { form, otp: '1111' }],
    ['settings/verify-email-otp', { form, otp: '1234' }],
  ])
  expect([shownDialog()![1], place.name]).toEqual(['Email Successfully updated!', 'profile'])
})

test('a wrong password is told, and the form stays', async () => {
  service.answers['settings/change-email'] = { success: false }
  await fillIn(ChangeEmail, 'wrong')
  expect([shownDialog()![1], place.name]).toEqual(['The current password is wrong!', 'setting'])
})

async function askForCode(phone = '60123456789') {
  // The clock is faked before the screen is mounted, so that the timers it starts are caught. The
  // boxes aren't there right after the answer, only 500 ms later.
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval', 'Date'] })
  service.answers['settings/get-mobile-otp'] = { sms_id: 'first' }
  const form = await fillIn(PhoneVerify, phone)
  expect(boxes()).toEqual([])
  vi.advanceTimersByTime(500)
  await flushPromises()
  return form
}

test('a phone is verified by the newest message, also when the member does not load just then', async () => {
  await askForCode()
  service.answers['settings/get-mobile-otp'] = { sms_id: 'second' }
  await typeCode('9')
  resend()!.click()
  await flushPromises()
  // Asking again clears the digit typed for the old message and takes the button away for a while.
  expect([resend(), boxes()[0]!.value]).toEqual([undefined, ''])

  service.answers['settings/verify-mobile-otp'] = { success: true }
  service.answers.member = refusing(0)
  await typeCode('1234')
  // The number typed as 60123456789 is sent as code 60 and the rest. The check must name 'second',
  // as the code belongs to the newest message.
  const number = { phone_code: '60', phone: '123456789' }
  expect(service.sent).toEqual([
    ['settings/get-mobile-otp', number],
    ['settings/get-mobile-otp', number],
    ['settings/verify-mobile-otp', { ...number, sms_id: 'second', otp: '1234' }],
  ])
  expect([shownDialog()![1], place.name]).toEqual(['Verified Successfully', 'profile'])
  // The reload was refused, so the screen itself has put the verified number into the store, with
  // its two parts joined again.
  expect(store.member).toMatchObject({ is_phone_verified: true, phone: '60123456789' })
})

test.each([
  ['the withdrawal that asked for it', ['/profile', '/wallet/withdraw'], 'wallet-withdraw'],
  ['what lay behind the profile', ['/profile'], 'setting'],
])('a phone is verified, and the way back from the profile leads to %s', async (_, way, screen) => {
  // From setting over the profile and the withdrawal, the way back must be profile, then
  // withdrawal; without a withdrawal it is profile, then setting. The verification itself must not
  // turn up again in between.
  for (const path of [...way, '/profile/phone-verify']) await openPath(path)
  await askForCode()
  service.answers['settings/verify-mobile-otp'] = { success: true }
  await typeCode('1234')
  // While the timers are faked, `waitFor` moves them on by itself between its tries.
  await vi.waitFor(() => expect(place.name).toBe('profile'))
  goBack()
  await vi.waitFor(() => expect(place.name).toBe(screen))
})

test('a wrong code empties the boxes, so that the next one is typed anew, or leads back to the number', async () => {
  const form = await askForCode()
  service.answers['settings/verify-mobile-otp'] = { error: true, message: 'Wrong.' }
  await typeCode('1111')
  expect(dialogBoxes.pop()!.body).toBe('Wrong.')
  // One digit alone fills one box and sends nothing, so the service has still seen only one check.
  await typeCode('2')
  expect(boxes().map(({ value }) => value)).toEqual(['2', '', '', ''])
  expect(service.sent.filter(([path]) => path === 'settings/verify-mobile-otp')).toHaveLength(1)

  // `is_back` closes the sheet with the boxes; the form for the number is still there below it.
  service.answers['settings/verify-mobile-otp'] = { error: true, message: 'Too often.', is_back: true }
  await typeCode('2222')
  const sheet = document.querySelector('#phone-verification-modal')!
  expect([shownDialog()![1], sheet.classList.contains('show')]).toEqual(['Too often.', false])
  expect(form.find('form').exists()).toBe(true)
})
