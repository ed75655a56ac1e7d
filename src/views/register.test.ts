/*
 * Runs the registration screen against a played service, from the submitted form to the stored
 * token and the screen that follows. The cases cover what is sent, who is named as the referrer,
 * how failed answers are worded, and what happens when the member's data fails or the member
 * leaves early. Tests change the entries in service.answers before the request they are meant for,
 * and read service.sent for what went out.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import { phone } from '@/phone/stand-in'
import { store } from '@/store'
import Register from './register.vue'

vi.mock('@/routes')

const member = { member: { id: 'LU1' } }
let service: ReturnType<typeof playService>

beforeEach(async () => {
  localStorage.clear()
  dialogBoxes.length = 0
  store.$reset()
  // An empty referrer stands for an installation that names nobody; storage and store are emptied
  // too, as both remember an earlier answer.
  phone.referrer = {}
  service = playService({ member, register: { success: true, token: 'abc' } })
  await openPath('/register')
})
enableAutoUnmount(afterEach)

/**
 * The first flush lets whatever mounting has started settle before the form is submitted, the
 * second lets the answer take effect.
 */
async function signUp(props = {}) {
  const screen = mount(Register, { props })
  await flushPromises()
  await screen.get('form').trigger('submit')
  await flushPromises()
  return screen
}
/**
 * Fields left untouched are sent as null, not left out, and the gender starts as M.
 */
const nothingTyped = {
  last_name: null,
  first_name: null,
  email: null,
  gender: 'M',
  phone_code: null,
  phone: null,
  temp_token: null,
  otp: null,
  password: null,
  confirm_password: null,
}

test('a verified number needs a name only, and sends the whole form', async () => {
  const known = { phone_code: '60', phone: '123456789', temp_token: 't' }
  const screen = await signUp(known)
  // Only the two names are asked for; the email, code and password fields are not shown.
  expect(screen.findAll('input').length).toBe(2)
  expect(service.sent).toEqual([['register', { ...nothingTyped, ...known }]])
  expect([localStorage.token, place.name, place.query]).toEqual(['abc', 'dashboard', {}])
})

const campaign = (utm_campaign: string, utm_source = 'lumora') => ({
  utm_source,
  utm_medium: 'referral',
  utm_campaign,
})
// The campaign is kept in storage when source and medium fit, even if it is a word, but 'spring'
// is not sent as a referral_id. Another source is kept as 'none'.
test.each([
  ['a friend', campaign('123456'), '123456', { referral_id: '123456' }],
  ['a campaign of words', campaign('spring'), 'spring', {}],
  ['another site', campaign('123456', 'elsewhere'), 'none', {}],
])('an app installed through %s', async (_, referrer, kept, sent) => {
  phone.referrer = referrer
  await signUp()
  expect([localStorage.referral_id, service.sent[0]![1]]).toEqual([kept, { ...nothingTyped, ...sent }])

  // The phone is asked once.
  phone.referrer = campaign('654321')
  await signUp()
  // With 123456 the store knows the referrer already. In the other two cases the store holds
  // nothing to send, and the kept 'spring' or 'none' is what spares the phone a second question.
  expect(service.sent[1]![1]).toEqual({ ...nothingTyped, ...sent })
})

const mayBeDone = expect.stringContaining('may have gone through') as string
// Without a token, or on a lost line, the account may exist, so the text leaves that open. A plain
// success of false and a status 400 are known failures and are told as such.
test.each([
  ['without a token', { success: true }, mayBeDone],
  ['without a success', { success: false }, 'System error, please try again'],
  ['after its time', refusing(400, {}), 'Operation has expired, please try again'],
  ['on a lost line', refusing(0), mayBeDone],
])('a registration answered %s says so, and can be sent again', async (_, answer, text) => {
  service.answers.register = answer
  const screen = await signUp()
  expect([shownDialog()![1], place.name, localStorage.token]).toEqual([text, 'register', undefined])
  expect(screen.get('[type=submit]').attributes('disabled')).toBeUndefined()
})

test('a code is on its way for 30 seconds, or the service says in its own words why not', async () => {
  const screen = mount(Register, { props: { email: 'mei@lumora.example' } })
  // Looked up afresh each time and by its beginning, because the label gains the seconds once a
  // code is sent.
  const getCode = () => screen.findAll('button').find((button) => button.text().startsWith('Get Code'))!
  // The title is a key to translate, shown as 'Oops...', while the message is shown word for word.
  const error = { title: 'swal.title.oops', message: 'Already has an account.' }
  service.answers['register/code'] = refusing(422, { error })
  await getCode().trigger('click')
  await flushPromises()
  expect(shownDialog()).toEqual(['Oops...', 'Already has an account.', 'Ok'])
  await press('ok')

  service.answers['register/code'] = { success: true }
  await getCode().trigger('click')
  await flushPromises()
  // The countdown starts at 30 only after the accepted request; the refused one before it left the
  // button usable.
  expect(getCode().text()).toBe('Get Code (30)')
  expect(service.sent.at(-1)).toEqual(['register/code', { email: 'mei@lumora.example' }])
})

test('a member whose data does not come is in already, and may ask again', async () => {
  service.answers.member = refusing(500)
  const screen = await signUp()
  expect([localStorage.token, place.name]).toEqual(['abc', 'register'])
  service.answers.member = member
  await screen.get('.try-again').trigger('click')
  await flushPromises()
  // One request in all: trying again loads the member's data and doesn't register a second time.
  expect([place.name, service.sent.length]).toEqual(['dashboard', 1])
})

// The token is kept even if the member's data then fails, which leads to the splash screen; a
// token stored by another sign-in in the meantime is not overwritten.
test.each([
  ['is signed in', undefined, member, ['abc', 'dashboard']],
  ['may ask for their data on the first screen', undefined, refusing(0), ['abc', 'splash']],
  ['leaves somebody else’s session alone', 'other', member, ['other', 'login']],
])('whoever leaves before the answer %s', async (_, meanwhile, data, outcome) => {
  service.answers.member = data
  let answer!: (body: object) => void
  // Holds the answer back until the screen has been left and unmounted.
  service.answers.register = () => new Promise((resolve) => (answer = resolve))
  const screen = await signUp()
  await openPath('/login')
  screen.unmount()
  if (meanwhile) localStorage.setItem('token', meanwhile)
  answer({ success: true, token: 'abc' })
  await flushPromises()
  expect([localStorage.token, place.name]).toEqual(outcome)
})
