/*
 * Plays the phone and the server around the functions of ./startup and checks which screen, stored
 * key or request comes of each event. A test sets the token, the platform and the answers, calls a
 * handler, then reads `place`, localStorage, the store or a spy. The router and the store are
 * shared by the whole run, so beforeEach brings them back to the splash, signed out, on Android.
 * Work that the handlers start without awaiting it is waited for with vi.waitFor or a timer.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { checkIsCashbackLink } from '@/helpers/clipboard'
import { handlePushPayload } from '@/helpers/push'
import { hasOpenSheet, sheetStack } from '@/helpers/sheets'
import { open, place, router } from '@/navigation'
import { plugins } from '@/phone/browser'
import { clipboardPatterns } from '@/phone/clipboard'
import * as outside from '@/phone/outside'
import { store } from '@/store'
import { onAppResume, onDeviceReady, onShortcutIntent, handleOpenURL } from './startup'

/**
 * Vitest moves vi.mock calls above the imports, so what their factories use must be hoisted as
 * well.
 */
const phone = vi.hoisted(() => ({ $platform: 'android' }))
vi.mock('@/routes')
vi.mock('@/phone/device', async (original) => ({
  ...(await original<object>()),
  // A getter, because startup.ts looks at $platform each time it needs it: a test can switch to
  // 'ios' long after the import. A plain value would stay 'android'.
  get $platform() {
    return phone.$platform
  },
}))
vi.mock('@/phone/clipboard')
vi.mock('@/helpers/clipboard')

const site = 'https://www.lumora.example'
/**
 * Keyed by the exact url given to $http.get. Each answer is a function, so it can also act while
 * the request is under way, as the country test does. A url without an entry makes the request
 * fail.
 */
const answers: Record<string, () => unknown> = {}

beforeEach(async () => {
  // The resume test ends with fake timers on; the tests that wait on a plain setTimeout would hang
  // with them.
  vi.useRealTimers()
  vi.clearAllMocks()
  localStorage.clear()
  phone.$platform = 'android'
  store.$reset()
  answers.member = () => ({ member: { locale: 'en' } })
  answers['get-country-code'] = () => ({ country_code: 'CN' })
  vi.spyOn($http, 'get').mockImplementation(async (url) => answers[url]!() as never)
  vi.spyOn($http, 'post').mockResolvedValue({})
  vi.spyOn(outside, 'openOutside').mockResolvedValue(undefined)
  await router.replace('/')
})

/**
 * Writing the key is enough: session.token reads localStorage anew at each access.
 */
const signIn = () => localStorage.setItem('token', 'abc')
/**
 * The prefix is the default settings.appId, which onShortcutIntent takes off:
 * "my.com.lumora.member.parcels" becomes "parcels".
 */
const press = (key: string) => onShortcutIntent({ action: `my.com.lumora.member.${key}` })

// The splash keeps the key in redirectUrl even without a token. Past the splash, a shortcut
// without a token is dropped, not kept for later.
test('a shortcut waits for the member on the splash, and later opens at once with a session only', async () => {
  await press('wallet-topup')
  expect([place.name, localStorage.getItem('redirectUrl')]).toEqual(['splash', 'wallet-topup'])

  await open('login')
  await press('parcels')
  expect(place.name).toBe('login')
  signIn()
  await press('parcels')
  expect(place.name).toBe('parcels')
})

const signInRequest = { redirect: 'MobileLoginRequest', url: `${site}/login/abc` }

// The first row asks for the screen that is already open: the sheet has to go even though the
// screen stays the same.
test.each([
  ['a shortcut to the screen itself', 'parcels', () => press('parcels')],
  ['a shortcut', 'create-parcel', () => press('create-parcel')],
  ['a link', 'notice', () => handleOpenURL(`${site}/notices`)],
  ['the link for a new password', 'forget-password', () => handleOpenURL(`${site}/reset-password`)],
  ['a sign-in request', 'qrlogin', () => handlePushPayload(signInRequest)],
])('%s opens its screen over whatever sheet is open', async (_, screen, ask) => {
  signIn()
  await open('parcels')
  answers['auth/mobile/abc/approve'] = () => ({ hash: 'h' })
  // It counts as open until its own hide tells the stack, so hasOpenSheet turns false here through
  // that call.
  const sheet = { id: 'sheet', locked: true, show() {}, hide: async () => sheetStack.closed(sheet) }
  sheetStack.opened(sheet)
  await ask()
  expect([place.name, hasOpenSheet()]).toEqual([screen, false])
})

// In turn: a key that is no shortcut's id, a launch by the icon with no extras, an intent without
// an action, and no intent at all. A null redirectUrl shows that the splash has nothing waiting
// either.
test.each([
  [{ action: 'my.com.lumora.member.profile' }],
  [{ action: 'android.intent.action.MAIN', categories: ['android.intent.category.LAUNCHER'] }],
  [{ action: null }],
  [undefined],
])('the intent %j opens nothing', async (intent) => {
  signIn()
  await onShortcutIntent(intent as never)
  expect([place.name, localStorage.getItem('redirectUrl')]).toEqual(['splash', null])
})

// Five digits, seven digits or a letter leave the code at null. The app's own scheme brings a code
// too, though handleOpenURL goes no further with such an address.
test.each([
  [`${site}/?referral=123456`, '123456'],
  ['lumora://open?referral=123456', '123456'],
  [`${site}/?referral=12345`, null],
  [`${site}/?referral=1234567`, null],
  [`${site}/?referral=12345a`, null],
  ['nonsense', null],
])('%s brings the referral code %s', async (address, code) => {
  await handleOpenURL(address)
  expect(store.referral_id).toBe(code)
})

// The reset link is handled before the session is looked at, so it opens in both cases. A
// review_id decides before the path does: "/shipments/12?review_id=12" opens
// "/shipments?review_id=12".
test.each([
  ['/notices/sale?a=b', 'notice-detail', 'login'],
  ['/shop', 'dashboard', 'login'],
  ['/reset-password?email=a', 'forget-password', 'forget-password'],
  ['/shipments/12?review_id=12', 'shipments', 'login'],
])('the web page %s opens %s, without a session %s', async (page, screen, withoutSession) => {
  await open('login')
  await handleOpenURL(site + page)
  expect(place.name).toBe(withoutSession)

  signIn()
  await open('dashboard')
  await handleOpenURL(site + page)
  expect(place.name).toBe(screen)
  if (screen === 'shipments') expect(place.query).toEqual({ review_id: '12' })
})

// Without a token the link is dropped and nothing is stored; with one it waits under routePath,
// not under the shortcuts' redirectUrl.
test('on the splash a web page waits for the member', async () => {
  await handleOpenURL(`${site}/notices/sale`)
  expect(localStorage.getItem('routePath')).toBeNull()
  signIn()
  await handleOpenURL(`${site}/shipments?review_id=12`)
  expect([place.name, localStorage.getItem('routePath')]).toEqual(['splash', '/shipments?review_id=12'])
})

test('a forced login goes on in the system browser, with or without a session', async () => {
  await handleOpenURL(`${site}/force-login/abc`)
  expect(outside.openOutside).toHaveBeenCalledWith(`${site}/force-login/abc`)
  expect(place.name).toBe('splash')
})

test('back in the app, the member is fresh and the clipboard is looked at a second later', async () => {
  localStorage.setItem('openNotificationId', 'true')
  await onAppResume()
  // Signed out, a resume asks for no member, and the flag is removed so that the next resume
  // doesn't act on it again.
  expect([vi.mocked($http.get).mock.calls, localStorage.length]).toEqual([[], 0])
  // Back from the phone's settings, where notifications were allowed.
  await vi.waitFor(() =>
    expect($http.post).toHaveBeenCalledWith('app/token/gcm', expect.anything(), expect.anything()),
  )

  vi.useFakeTimers()
  signIn()
  answers.member = () => ({ member: { locale: 'zh' } })
  await onAppResume()
  expect([store.resume, localStorage.getItem('defaultLanguage')]).toEqual([true, 'zh'])
  // The wait is 1000 ms: no look at 999, one look a millisecond later.
  await vi.advanceTimersByTimeAsync(999)
  expect(checkIsCashbackLink).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(checkIsCashbackLink).toHaveBeenCalledOnce()

  vi.mocked(checkIsCashbackLink).mockClear()
  // On this screen checkClipboard returns before it sets its timer, so even two seconds bring no
  // look.
  await open('new-article')
  await onAppResume()
  await vi.advanceTimersByTimeAsync(2000)
  expect(checkIsCashbackLink).not.toHaveBeenCalled()
})

// The patterns must equal the three expected ones, in that order; a shorter or empty list is not
// enough. A boolean in place of a list, even false, leads to a read.
test.each([
  [['ProbableWebURL', 'Link', 'FlightNumber'], 1],
  [['ProbableWebURL', 'Link'], 0],
  [[], 0],
  [false, 1],
])('on iOS, a clipboard that holds %j is read %i times', async (patterns, times) => {
  phone.$platform = 'ios'
  signIn()
  vi.mocked(clipboardPatterns).mockResolvedValue(patterns)
  await onAppResume()
  // onAppResume doesn't wait for the clipboard check; one timer turn lets it finish before the
  // calls are counted.
  await new Promise((resolve) => setTimeout(resolve))
  expect(checkIsCashbackLink).toHaveBeenCalledTimes(times)
})

test('every step of the start runs, whatever happens to the others', async () => {
  localStorage.setItem('mercato-cart', '[]')
  // Each rejection stays within its own step, so the country is still settled and the listeners
  // below still work.
  vi.spyOn(plugins.Shortcuts, 'isSupported').mockRejectedValue('missing')
  vi.spyOn(plugins.Shortcuts, 'launchIntent').mockRejectedValue('missing')
  vi.spyOn(plugins.App, 'getLaunchUrl').mockRejectedValue('missing')
  vi.spyOn(plugins.App, 'getInfo').mockRejectedValue('missing')
  onDeviceReady()
  await vi.waitFor(() => expect(store.countryCode).toBe('CN'))
  expect(localStorage.getItem('mercato-cart')).toBeNull()

  signIn()
  // Away from the splash and signed in; otherwise the shortcut would only be stored or dropped.
  await open('dashboard')
  window.phone!.shortcut('shipments')
  await vi.waitFor(() => expect(place.name).toBe('shipments'))
  window.phone!.openLink(`${site}/notices`)
  await vi.waitFor(() => expect(place.name).toBe('notice'))
})

test('a country that the member chose meanwhile stays', async () => {
  // The choice falls between the request and its answer. settleCountry looks at the store again
  // after the answer, so 'CN' doesn't replace 'MY'.
  answers['get-country-code'] = () => {
    store.setCountryCode('MY')
    return { country_code: 'CN' }
  }
  onDeviceReady()
  await vi.waitFor(() => expect($http.get).toHaveBeenCalledWith('get-country-code'))
  // Gives the late answer time to be handled; without this the check could pass before anything
  // had tried to overwrite the choice.
  await new Promise((resolve) => setTimeout(resolve))
  expect(store.countryCode).toBe('MY')

  vi.mocked($http.get).mockClear()
  store.$reset()
  // A stored country is taken as it is, without a request.
  localStorage.setItem('countryCode', 'CN')
  onDeviceReady()
  await vi.waitFor(() => expect(store.countryCode).toBe('CN'))
  expect($http.get).not.toHaveBeenCalled()
})
