/*
 * Takes one new member through registration, a password change, a fresh login, and a deletion that
 * is asked for and then taken back. It is a single chain on one page: each step needs the account
 * and the password that the step before left behind. Two requests lose their answer on the way,
 * and the app must still arrive on the right screen.
 */
import type { Page } from 'playwright-core'
import { test } from 'vitest'
import { answer, newPhone, openApp, signOut } from './member'

const fill = (page: Page, label: string, text: string) => page.getByLabel(label, { exact: true }).fill(text)
const press = (page: Page, button: string) => page.getByRole('button', { name: button, exact: true }).click()
/**
 * Compares only the beginning of the hash, so `#/profile` with anything after it counts as well.
 */
const screenIs = (page: Page, name: string) => page.waitForURL((url) => url.hash.startsWith(`#/${name}`))

/** The service does what it is asked, but the line goes before it can say so. */
const loseAnswer = (page: Page, path: string) =>
  page.route(
    `**/api/${path}`,
    async (route) => {
      // The request really reaches the service and changes the account there; only the page sees a
      // failed connection. Aborting without this fetch would test a request that never arrived.
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )

test('a member registers, changes the password, comes back with it, and regrets a deletion', async () => {
  const page = await openApp()
  const email = `${newPhone()}@mail.example`
  await press(page, 'Sign Up')
  await fill(page, 'Last Name', 'Tan')
  await fill(page, 'First Name', 'Mei')
  await fill(page, 'Email', email)
  await press(page, 'Get Code')
  await page.getByText('Get Code (').waitFor()
  await fill(page, 'Code', '1234')
  await fill(page, 'Password', 'first1')
  await fill(page, 'Confirm Password', 'other1')
  await press(page, 'Sign Up')
  await page.getByText('The passwords do not match.').waitFor()
  await fill(page, 'Confirm Password', 'first1')
  await press(page, 'Sign Up')
  await screenIs(page, 'dashboard')

  await press(page, 'Profile')
  await press(page, 'Settings')
  await press(page, 'Change Password')
  await fill(page, 'Current Password', 'first1')
  await fill(page, 'New Password', 'second2')
  await fill(page, 'Confirm New Password', 'second2')
  await press(page, 'Save')
  await answer(page, 'Ok')
  await screenIs(page, 'profile')
  await press(page, 'Home')
  await signOut(page)

  await page.getByPlaceholder('Phone No / Email').fill(email)
  await page.getByPlaceholder('Password').fill('second2')
  await press(page, 'Login')
  await screenIs(page, 'dashboard')

  await press(page, 'Profile')
  await press(page, 'Settings')
  await press(page, 'Request Account Deletion')
  // The old password, tried on purpose after the change to `second2`: its dialog is answered
  // before the right one is filled in.
  await fill(page, 'Password', 'first1')
  await press(page, 'Confirm')
  await answer(page, 'Ok')
  await fill(page, 'Password', 'second2')
  await loseAnswer(page, 'account/deletion')
  await press(page, 'Confirm')
  await screenIs(page, 'recover')
  await answer(page, 'Ok')
  await page.getByText('permanently deleted in 15 days').waitFor()
  await press(page, 'Recover Account')
  // Set up before the dialog is confirmed, so that it is in place when the request goes out.
  await loseAnswer(page, 'account/recover')
  await answer(page, 'Confirm')
  await screenIs(page, 'dashboard')
})
