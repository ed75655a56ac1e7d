/*
 * Drives the mounted login screen through its inputs and buttons, with the HTTP layer replaced by
 * a table of answers. A test fills in answers by path, acts on the screen, then checks the
 * recorded posts, the dialogs, the current place and the stored token. Storage, store, dialogs,
 * route and answers are set anew before each test, so the order of the tests does not matter.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { openPath, place } from '@/navigation'
import { plugins } from '@/phone/browser'
import * as http from '@/phone/http'
import { store } from '@/store'
import Login from './login.vue'

// Vitest hoists these calls above the imports, so the login screen gets the mocked modules as
// well.
vi.mock('@/phone/http')
vi.mock('@/routes')

type Answer = [status: number, body: unknown]
/**
 * Keyed by what follows '/api/', query included, as in 'login?type=phone'. A promise as the value
 * lets a test hold an answer back.
 */
let answers: Record<string, Answer | Promise<Answer>>
let sent: [path: string, data: unknown][]

beforeEach(async () => {
  localStorage.clear()
  // Emptied in place, because the tests and the dialog helpers share this one array.
  dialogBoxes.length = 0
  store.$reset()
  store.setSkipLatestVersion(true)
  store.setCountryCode('MY')
  await openPath('/login')
  sent = []
  answers = { 'get-country-code': [200, { country_code: 'MY' }], member: [200, { member: { id: 'LU1' } }] }
  vi.mocked(http.isHttpReady).mockReturnValue(true)
  vi.mocked(http.send).mockImplementation(({ url, method, data }) => {
    const path = url.split('/api/')[1]!
    // Only posts are recorded, so fetching the country or the member does not show up in the
    // expectations.
    if (method === 'post') sent.push([path, data])
    // A path without an entry is answered with 500, so a test has to list each request that should
    // succeed. Text bodies go out unchanged: '<html>' stays unparsable, and 'null' reads as JSON
    // null.
    const answer = Promise.resolve(answers[path] ?? ([500, ''] as Answer))
    return {
      id: 1,
      answer: answer.then(([status, body]) => ({
        status,
        body: typeof body === 'string' ? body : JSON.stringify(body),
      })),
    }
  })
})
enableAutoUnmount(afterEach)

function openLogin() {
  // Attached to the document, since an element outside it cannot take the focus that the keyboard
  // test checks.
  const screen = mount(Login, { attachTo: document.body })
  return {
    screen,
    field: screen.get<HTMLInputElement>('input[type=email]'),
    // The second input is the password or the code, depending on what the first field holds.
    type: (second: string) => screen.findAll('input')[1]!.setValue(second),
    // Compares only the start, because a countdown may follow the label, as in 'Get Code (30)'.
    // Gives undefined when no button matches, despite the `!`.
    button: (text: string) => screen.findAll('button').find((button) => button.text().startsWith(text))!,
    async login() {
      await screen.get('form').trigger('submit')
      await flushPromises()
    },
  }
}
const told = () => dialogBoxes.map(({ body }) => body)
const systemError = 'System error, please try again'

test('one field takes number and address, and keeps the keyboard when a letter turns one into the other', async () => {
  const { screen, field } = openLogin()
  field.element.focus()
  // Digits alone count as a phone number, which needs no password; the letter added next makes it
  // an address.
  await field.setValue('012')
  expect(screen.find('input[type=password]').exists()).toBe(false)
  await field.setValue('012a')
  expect(screen.find('input[type=password]').exists()).toBe(true)
  // The input must be the same element after the switch, as a replaced one would lose the focus
  // and close the keyboard.
  expect(document.activeElement).toBe(field.element)
  // An empty field is treated like an address, so the password is back.
  await field.setValue('')
  expect(screen.find('input[type=password]').exists()).toBe(true)
})

test('without a code, Login asks for one; with it, the whole form signs in', async () => {
  answers['login/code'] = [200, { success: true }]
  answers['login?type=phone'] = [200, { data: { token: 'abc' } }]
  const { field, type, button, login } = openLogin()
  await field.setValue('012-345 6789')
  // No code is typed yet, so this submit requests one; the second submit, after '1234', signs in.
  await login()
  expect(button('Get Code').text()).toBe('Get Code (30)')
  expect(button('Get Code').attributes()).toHaveProperty('disabled')

  await type('1234')
  await login()
  // The typed '012-345 6789' is sent as code '60' and number '123456789': separators and the
  // leading 0 are gone, while input keeps the text as typed.
  const form = { email: null, password: null, phone_code: '60', phone: '123456789', input: '012-345 6789' }
  expect(sent).toEqual([
    ['login/code', { ...form, otp: null }],
    ['login?type=phone', { ...form, otp: '1234' }],
  ])
  expect([localStorage.getItem('token'), place.name, place.query]).toEqual([
    'abc',
    'dashboard',
    { login: 'true' },
  ])
})

const notCertified = 'This phone number is not authenticated, please use email to log in'
// Each row holds the end of the test's name, the answer to login/code and the outcome. An outcome
// left out means no dialog, no check for an error text, and staying on the login screen.
test.each<[string, Answer, { texts?: string[]; error?: string; screen?: string }]>([
  ['may only use e-mail', [200, { message: 'not_certified' }], { texts: [notCertified] }],
  ['gets an answer that says nothing', [200, 'null'], { texts: [systemError] }],
  ['finds the service out of order', [500, ''], { texts: [systemError] }],
  ['is refused', [422, { errors: { phone: ['Too short.', 'Wrong.'] } }], { error: 'Too short.' }],
  [
    'is from a country that is refused',
    [422, { errors: { phone_code: ['Not +65.'] } }],
    { error: 'Not +65.' },
  ],
  ['is unknown', [422, { errors: { phone: ['The selected phone is invalid.'] } }], { screen: 'register' }],
])('a number that asks for a code and %s', async (_, answer, { texts = [], error, screen = 'login' }) => {
  answers['login/code'] = answer
  const login = openLogin()
  await login.field.setValue('012')
  await login.button('Get Code').trigger('click')
  await flushPromises()
  expect([told(), place.name]).toEqual([texts, screen])
  // Where a field comes with two messages, only the first, 'Too short.', is expected.
  if (error) expect(login.screen.get('[role=alert]').text()).toBe(error)
  // The bare label shows that no countdown began, so another code can be requested at once.
  expect(login.button('Get Code').text()).toBe('Get Code')
  expect(login.button('Get Code').attributes()).not.toHaveProperty('disabled')
})

// Rows as in the table above, but for the answer to an e-mail sign-in; params are those of the
// screen it ends on.
test.each<[string, Answer, { texts?: string[]; screen?: string; params?: object }]>([
  ['no token', [200, { data: {} }], { texts: [systemError] }],
  ['rubbish', [200, '<html>'], { texts: [systemError] }],
  ['a fault of the service', [500, ''], { texts: [systemError] }],
  [
    'a refusal with texts of its own',
    [400, { error: { title: 'swal.title.oops', message: 'swal.text.account_deleted' } }],
    { texts: ['Your account is permanently deleted and cannot be recovered'] },
  ],
  [
    'a refusal that the app has no text for',
    [400, { error: { message: 'auth.locked' } }],
    { texts: [systemError] },
  ],
  [
    'a refusal in words',
    [401, { message: 'These credentials do not match.' }],
    { texts: ['These credentials do not match.'] },
  ],
  [
    'a refused field that isn’t there',
    [422, { errors: { device: ['Unknown phone.'] } }],
    { texts: ['Unknown phone.'] },
  ],
  [
    'an unknown address',
    [400, { error: { title: 'swal.title.oops', message: 'auth.invalid' } }],
    { screen: 'register', params: { email: 'a@b.example' } },
  ],
])(
  'a sign-in answered with %s signs nobody in',
  async (_, answer, { texts = [], screen = 'login', params = {} }) => {
    answers['login?type=email'] = answer
    const { field, type, button, login } = openLogin()
    await field.setValue('a@b.example')
    await type('secret')
    await login()
    // Only the unknown address leaves the login screen, and it takes the typed e-mail along to
    // register.
    expect([told(), place.name, place.params]).toEqual([texts, screen, params])
    expect(localStorage.getItem('token')).toBeNull()
    expect(button('Login').attributes()).not.toHaveProperty('disabled')
  },
)

test('a number without an account goes on to register, or to the similar account', async () => {
  const { field, type, login } = openLogin()
  await field.setValue('0123456789')
  await type('1234')
  // A temp_token in place of a token means that the number has no account; is_phone_found adds the
  // question about a similar one.
  answers['login?type=phone'] = [200, { temp_token: 't', is_phone_found: true }]
  await login()
  expect([place.name, dialogBoxes[0]!.okText]).toEqual(['login', 'Continue Register'])

  // Cancel stands for signing in to the similar account, which opens the e-mail sheet.
  dialogBoxes[0]!.cancelAction!()
  await flushPromises()
  const sheet = document.querySelector('#chinaEmailLogin')!
  sheet.querySelector('form')!.dispatchEvent(new Event('submit'))
  await flushPromises()
  const phone = { phone_code: '60', phone: '123456789' }
  // The number from the first attempt goes along with the e-mail sign-in.
  expect(sent.at(-1)).toEqual(['login?type=email', { email: null, password: null, ...phone }])

  // Calling cancelAction directly did not remove the dialog, so its other choice can be tried too.
  dialogBoxes[0]!.okAction!()
  await flushPromises()
  expect([place.name, place.params]).toEqual(['register', { ...phone, temp_token: 't' }])
})

test('a member whose data does not arrive may try again', async () => {
  answers['login/google'] = [200, { token: 'abc' }]
  // The sign-in itself succeeds and only the member fails to load, which is what the reload button
  // is for.
  answers.member = [500, '']
  store.setReferralId('123456')
  const { screen, button } = openLogin()
  await screen.get('[aria-label=Google]').trigger('click')
  // The button does not exist until the member's request has failed, so the test polls for it.
  await vi.waitFor(() => expect(button('Data reload failed')).toBeTruthy())
  expect(sent).toEqual([['login/google', { access_token: 'google-from-a-desk', referral_id: '123456' }]])

  // With terminated_at set the member is pending deletion, so the retry ends at recover and not at
  // the dashboard.
  answers.member = [200, { member: { terminated_at: '2030-01-01' } }]
  await button('Data reload failed').trigger('click')
  await flushPromises()
  expect(place.name).toBe('recover')
})

test('whoever says no to a provider stays on the screen, ready to try again', async () => {
  // Two ways of saying no: Facebook resolves with an empty token, Google rejects. Both must end
  // without a post or a dialog.
  vi.spyOn(plugins.SocialSignIn, 'facebook').mockResolvedValue({ status: 'unknown', accessToken: '' })
  vi.spyOn(plugins.SocialSignIn, 'google').mockRejectedValue(new Error('cancelled'))
  const { screen, button } = openLogin()
  for (const name of ['Facebook', 'Google']) {
    await screen.get(`[aria-label=${name}]`).trigger('click')
    // Checked right after the click, while the provider is still being asked; the wait below then
    // sees the form released.
    expect(button('Login').attributes()).toHaveProperty('disabled')
    await vi.waitFor(() => expect(button('Login').attributes()).not.toHaveProperty('disabled'))
  }
  expect([sent, told(), place.name]).toEqual([[], [], 'login'])
})

test('an answer that comes after the screen was left signs nobody in', async () => {
  // The promise stays pending until the test calls answer, which it does after the unmount.
  let answer!: (answer: Answer) => void
  answers['login?type=phone'] = new Promise((resolve) => (answer = resolve))
  const { screen, type, login } = openLogin()
  await type('1234')
  await login()
  screen.unmount()
  answer([200, { data: { token: 'abc' } }])
  await flushPromises()
  expect([localStorage.getItem('token'), place.name]).toEqual([null, 'login'])
})

test('another country starts the form anew and offers its own ways in', async () => {
  const { screen, field, button } = openLogin()
  await field.setValue('a@b.example')
  // The button carries the current country's name; pressing it here moves from MY to CN.
  await button('Malaysia').trigger('click')
  expect([store.countryCode, localStorage.getItem('countryCode')]).toEqual(['CN', 'CN'])
  expect(screen.findAll('input').map(({ element }) => element.value)).toEqual(['', ''])
  expect(screen.find('[aria-label=Google]').exists()).toBe(false)
})
