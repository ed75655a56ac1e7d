/*
 * Follows push messages from their payload to the screen they open, and the permission to notify
 * from the question to the registered token. The phone's side and `$http` are mocked, while
 * navigation and dialogs are read as the member would find them, through `place` and
 * `shownDialog`. A tapped notification goes through `handlePushPayload`; one that merely arrives
 * goes through the callback that `listenForPush` registers.
 */
import dayjs from 'dayjs'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { open, openPath, place } from '@/navigation'
import * as phone from '@/phone/push'
import { store } from '@/store'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import { getNotificationPermission, handlePushPayload, listenForPush, renewPushToken } from './push'

vi.mock('@/routes')
vi.mock('@/phone/push')

// Dialogs, storage and the current screen are shared by the tests, so they are set back here; the
// member starts signed in on the dashboard.
beforeEach(async () => {
  dialogBoxes.length = 0
  localStorage.clear()
  localStorage.setItem('token', 'abc')
  await openPath('/dashboard')
  vi.spyOn($http, 'get').mockResolvedValue({ hash: 'h' })
  vi.spyOn($http, 'post').mockResolvedValue({})
})

const site = 'https://www.lumora.example'

// In the first row `redirect` wins over `url`; in the second the path of `url` decides alone. A
// payload that leads nowhere leaves the member on the dashboard.
test.each<[string, phone.PushPayload, string, object]>([
  ['a path of the app', { redirect: '/shipments', url: `${site}/notices/a` }, 'shipments', {}],
  ['a page of the web site', { url: `${site}/notices` }, 'notice', {}],
  ['nothing', {}, 'dashboard', {}],
  ['a path that no screen has', { redirect: '/no/such/screen' }, 'dashboard', {}],
  [
    'a sign-in elsewhere',
    { redirect: 'MobileLoginRequest', url: `${site}/login/a%2Fb` },
    'qrlogin',
    { token: 'a/b', hash: 'h', type: 'mobile' },
  ],
])('a tapped notification of %s opens it', async (_, payload, screen, params) => {
  await handlePushPayload(payload)
  expect([place.name, place.params]).toEqual([screen, expect.objectContaining(params)])
  // The token is decoded for the screen, 'a/b', but stays encoded in the call, where a bare slash
  // would split the path.
  if (screen === 'qrlogin') expect($http.get).toHaveBeenCalledWith('auth/mobile/a%2Fb/approve')
})

test('a sign-in request that can’t be read says so', async () => {
  await handlePushPayload({ redirect: 'MobileLoginRequest', url: 'nonsense' })
  expect([place.name, shownDialog()?.[1]]).toEqual(['dashboard', 'Failed to login, please try again'])
})

test('a notification that opens the closed app waits until the member is in', async () => {
  await openPath('/')
  // Not awaited yet: it settles only after the dashboard is opened further down, so waiting here
  // would never end.
  const handled = handlePushPayload({ redirect: 'MobileLoginRequest', url: `${site}/login/abc` })
  await new Promise((done) => setTimeout(done))
  expect(place.name).toBe('splash')
  await open('dashboard')
  await handled
  expect(place.name).toBe('qrlogin')
})

test('a message that merely arrives takes nobody from what they have begun', async () => {
  listenForPush()
  // The callback is taken from the mock's first call, so the test can play the phone that delivers
  // a message.
  const [[arrive]] = vi.mocked(phone.onMessage).mock.calls as [[(payload: phone.PushPayload) => void]]
  const receive = async (payload: phone.PushPayload) => {
    arrive(payload)
    // The callback returns nothing to wait for, so a short pause gives the navigation time to
    // finish.
    await new Promise((done) => setTimeout(done, 10))
    return place.name
  }
  expect(await receive({ redirect: '/shipments' })).toBe('shipments')

  await openPath('/parcels/add')
  // An input event is what counts as having begun something; before it, the same message opened
  // its screen unasked.
  dispatchEvent(new Event('input'))
  expect(await receive({ redirect: '/shipments' })).toBe('create-parcel')
  // However many come, it asks once.
  await receive({ redirect: '/notices' })
  expect(dialogBoxes.length).toBe(1)
  await press('cancel')
  // What leads nowhere isn't offered, nor what only renews this screen.
  await receive({ redirect: '/parcels/add' })
  await receive({ redirect: '/no/such/screen' })
  await receive({})
  expect([place.name, dialogBoxes.length]).toEqual(['create-parcel', 0])
  await receive({ url: `${site}/notices` })
  await press('ok')
  await vi.waitFor(() => expect(place.name).toBe('notice'))
  // Having agreed to leave, the member has nothing begun any more, and the next message opens
  // without a question.
  expect(await receive({ redirect: '/shipments' })).toBe('shipments')
})

test('allowed, the phone is registered after a sign-in alone', async () => {
  vi.mocked(phone.askToNotify).mockResolvedValue(true)
  vi.mocked(phone.pushAddress).mockResolvedValue({ gcm_token: 'abc', platform: 'android' })
  await getNotificationPermission(false)
  // Permission alone, without a sign-in, sends no token to the service.
  expect($http.post).not.toHaveBeenCalled()
  store.setCountryCode('CN')
  await getNotificationPermission(true)
  expect(phone.pushAddress).toHaveBeenCalledWith(true)
  expect($http.post).toHaveBeenCalledWith(
    'app/token/gcm',
    { gcm_token: 'abc', platform: 'android' },
    expect.anything(),
  )
})

test('refused, the member is reminded, and then left alone for three days', async () => {
  vi.mocked(phone.askToNotify).mockResolvedValue(false)
  const isReminded = async () => {
    await getNotificationPermission(false)
    return dialogBoxes.length > 0
  }
  expect(await isReminded()).toBe(true)
  await press('cancel')
  expect(await isReminded()).toBe(false)
  // `allowNotification` holds the time until which the member is left alone; putting it a minute
  // into the past stands in for the three days.
  localStorage.setItem('allowNotification', dayjs().subtract(1, 'minute').toISOString())
  expect(await isReminded()).toBe(true)

  vi.mocked(phone.openNotificationSettings).mockResolvedValue()
  await press('ok')
  // Going to the settings notes that in `openNotificationId` and drops the waiting time.
  expect([localStorage.getItem('openNotificationId'), localStorage.getItem('allowNotification')]).toEqual([
    'true',
    null,
  ])
  // Whoever refuses while signing in has just been asked.
  await getNotificationPermission(true)
  // The refusal while signing in starts the quiet time as well, without a reminder of its own.
  expect(await isReminded()).toBe(false)
})

test('a token that can’t be deleted keeps the phone from nothing', async () => {
  // Forgetting the old token fails here, yet the new one must still be registered.
  vi.mocked(phone.forgetPushToken).mockRejectedValue(new Error('no line'))
  vi.mocked(phone.askToNotify).mockResolvedValue(true)
  vi.mocked(phone.pushAddress).mockResolvedValue({ gcm_token: 'new', platform: 'android' })
  await renewPushToken()
  expect($http.post).toHaveBeenCalledWith(
    'app/token/gcm',
    { gcm_token: 'new', platform: 'android' },
    expect.anything(),
  )
})
