import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, beforeAll, inject } from 'vitest'
import { findChromium } from './chromium'
import { growOld } from './older-phone'

let browser: Browser
beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findChromium() })
})
afterAll(() => browser.close())

// Journeys run side by side: each file's numbers begin somewhere else.
let lastNumber = Math.floor(Math.random() * 10_000_000)

/** A phone number that nobody has signed in with yet. */
export const newPhone = () => `012${String((++lastNumber % 10_000_000) * 10 + 5).padStart(8, '0')}`

export interface Start {
  /** What the phone is: "?platform=ios&version=2.3.0". */
  phone?: string
}

/** The app on a phone of its own. */
export async function openApp(start: Start = {}): Promise<Page> {
  const page = await newPage()
  await openPage(page, start)
  return page
}

export const openPage = (page: Page, { phone = '' }: Start) => page.goto(inject('appUrl') + phone)

/** An empty page, which knows no more than the oldest phones. What it complains of fails the journey. */
export async function newPage(): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
  })
  const page = await context.newPage()
  await page.addInitScript(growOld)
  page.setDefaultTimeout(20_000)
  page.on('pageerror', (error) => {
    throw error
  })
  return page
}

/** Presses a button of the dialog on top. */
export const answer = (page: Page, button: string) =>
  page.getByRole('alertdialog').getByRole('button', { name: button }).click()

/** The member who has used everything already. Others look at the same records: leave most as they are. */
export async function signInAsDemo(page: Page) {
  await page.getByPlaceholder('Phone No / Email').fill('demo@lumora.example')
  await page.getByPlaceholder('Password').fill('lumora123')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await page.waitForURL(/#\/dashboard/)
}

/** Signs the member out, from the dashboard. */
export async function signOut(page: Page) {
  await page.getByRole('button', { name: 'Profile', exact: true }).click()
  await page.getByRole('button', { name: 'Settings' }).click()
  await page.getByRole('button', { name: 'Logout' }).click()
  await answer(page, 'Logout')
  await page.waitForURL(/#\/login/)
}

/** Signs a member in by phone and code, from the login screen. */
export async function signIn(page: Page, phone = newPhone()) {
  await page.getByPlaceholder('Phone No / Email').fill(phone)
  await page.getByRole('button', { name: 'Get Code' }).click()
  await page.getByPlaceholder('Verification Code').fill('1234')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await page.waitForURL(/#\/dashboard/)
  return phone
}
