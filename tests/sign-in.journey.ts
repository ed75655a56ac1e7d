/*
 * Covers the ways into and out of the app: a first sign-in, a return by e-mail, signing out,
 * recovering an account, a lost line, the back button and a shortcut. Each test opens an app of
 * its own and signs in by itself, so none depends on another. What must outlast a sign-out or a
 * restart is read from localStorage, and where the member ends up from the address.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answer, newPhone, openApp, signIn, signOut } from './member'

const stored = (page: Page, key: string) => page.evaluate((key) => localStorage.getItem(key), key)
/**
 * Compares the beginning only, so "profile" also fits "profile/change-password".
 */
const screenIs = (page: Page, name: string) => page.waitForURL((url) => url.hash.startsWith(`#/${name}`))

test('a new member signs in, is still in after a restart, signs out and comes back by e-mail', async () => {
  const page = await openApp()
  const phone = await signIn(page)
  expect(await stored(page, 'token')).toBeTruthy()

  // The token must be enough to come back in, with no further sign-in.
  await page.reload()
  await screenIs(page, 'dashboard')
  await page.evaluate(() => (location.hash = '#/profile/change-password'))
  await page.getByLabel('New Password', { exact: true }).fill('secret1')
  await page.getByLabel('Confirm New Password').fill('secret1')
  await page.getByRole('button', { name: 'Save' }).click()
  await answer(page, 'Ok')
  await page.evaluate(() => (location.hash = '#/dashboard'))
  await signOut(page)
  expect(await stored(page, 'token')).toBeNull()

  // The address is made from the number of the sign-in above: 0123456789 would give 60123456789
  // before the @. So the return finds the same member and the password just set.
  await page.getByPlaceholder('Phone No / Email').fill(`6${phone}@lumora.example`)
  // A wrong password first, which must leave the form usable for the right one.
  await page.getByPlaceholder('Password').fill('wrong')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await answer(page, 'Ok')
  await page.getByPlaceholder('Password').fill('secret1')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await screenIs(page, 'dashboard')
})

test('signing out keeps the country, the language and the leave to read the clipboard, and nothing else', async () => {
  const page = await openApp()
  await page.getByRole('button', { name: 'Malaysia' }).click()
  await page.getByRole('button', { name: 'China' }).waitFor()
  await signIn(page)
  // Puts in one entry that is to stay and one that has to go. The leave is expected back as
  // "true", though "yes" was stored.
  await page.evaluate(() => Object.assign(localStorage, { allowPaste: 'yes', redirectUrl: 'parcels' }))
  await signOut(page)
  expect(await page.evaluate(() => ({ ...localStorage }))).toEqual({
    countryCode: 'CN',
    defaultLanguage: 'en',
    allowPaste: 'true',
  })

  // The next person on the phone finds nothing of the last one behind the login screen.
  for (let step = 0; step < 2; step++) {
    // Twice, as the screens visited before the sign-out still lie in the history; each step back
    // has to end at the login.
    await page.goBack()
    await page.getByPlaceholder('Phone No / Email').waitFor()
    await screenIs(page, 'login')
  }

  await page.getByRole('button', { name: 'Language' }).click()
  await page.getByText('中文').click()
  await page.getByRole('button', { name: '登录', exact: true }).waitFor()
  // Country and language must both outlast the restart: the button names China, and in Chinese.
  await page.reload()
  await page.getByRole('button', { name: '中国' }).waitFor()
})

test('an account that was to be deleted is recovered', async () => {
  const page = await openApp()
  await signIn(page, newPhone())
  // Sets the end of the account ten days ahead, 10 times 86,400,000 milliseconds, and sends only
  // the day. The app learns of it at the reload below, when it loads the member anew.
  await page.evaluate(() =>
    fetch('api/-/member', {
      method: 'POST',
      headers: { Authorization: `Bearer ${localStorage.token}`, 'Content-Type': 'application/json' },
      body: JSON.stringify({
        terminated_at: new Date(Date.now() + 10 * 86_400_000).toISOString().slice(0, 10),
      }),
    }),
  )
  await page.reload()
  await screenIs(page, 'recover')
  await page.getByRole('button', { name: 'Recover Account' }).click()
  await answer(page, 'Confirm')
  await screenIs(page, 'dashboard')
  await page.getByText('Account is recovered').waitFor()
})

test('without a line a banner tells so, and a member load that fails can be tried again', async () => {
  const page = await openApp()
  await signIn(page)
  await page.context().setOffline(true)
  await page.getByText('No Internet Connection').waitFor()
  await page.context().setOffline(false)
  await page.getByText('No Internet Connection').waitFor({ state: 'detached' })

  // Fails each load of the member until the route is taken away, so the app can't recover before
  // the button is pressed.
  await page.route('**/api/member', (route) => route.abort())
  await page.reload()
  const again = page.getByRole('button', { name: 'Data reload failed' })
  await again.waitFor()
  await page.unroute('**/api/member')
  await again.click()
  await screenIs(page, 'dashboard')
})

test('back closes what is open, then goes back, then leaves the app', async () => {
  const page = await openApp()
  await signIn(page)
  const back = () => page.evaluate(() => window.phone!.back())
  await page.getByRole('button', { name: 'Profile' }).click()
  await screenIs(page, 'profile')
  await back()
  await screenIs(page, 'dashboard')
  await back()
  // The first back went from the profile to the dashboard; this one had nowhere left to go. The
  // screen stays as it was.
  expect(await page.evaluate(() => window.phone!.exited)).toBe(true)
  await screenIs(page, 'dashboard')
})

test('a shortcut pressed on the splash opens over the dashboard', async () => {
  const page = await openApp()
  await signIn(page)
  await page.reload()
  // Pressed right after the reload, without waiting for a screen. Back then has to find the
  // dashboard beneath the shipments.
  await page.evaluate(() => window.phone!.shortcut('shipments'))
  await screenIs(page, 'shipments')
  await page.evaluate(() => window.phone!.back())
  await screenIs(page, 'dashboard')
})
