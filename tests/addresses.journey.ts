/*
 * Walks through the address book in three independent tests, each on an app of its own. The first
 * creates addresses in four ways and ends each with the shared `save`; the second cuts single
 * requests off to see that a retry gets through; the third feeds a chooser with made-up pages and
 * scrolls to their end at several widths. Values that arrive on their own are polled, not read
 * once.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { choose } from './address-form'
import { answer, openApp, signIn, signInAsDemo } from './member'

const openBook = async (page: Page) => {
  // Goes to the book by its hash, whatever screen is open.
  await page.evaluate(() => (location.hash = '#/address-book'))
  await page.getByRole('button', { name: 'New Address' }).click()
}
const value = (page: Page, label: string) => page.getByLabel(label).inputValue()

async function save(page: Page) {
  await choose(page, 'Delivery Mode', 'Leave at Door')
  await choose(page, 'Delivery Time', 'Monday to Friday')
  await page.getByRole('button', { name: 'Save' }).click()
  await page.getByText('Create address successfully').waitFor()
  await answer(page, 'Ok')
  // The `$` matters: a longer hash that merely begins with the book's path, such as that of a form
  // below it, does not count as being back.
  await page.waitForURL(/#\/address-book$/)
}

test('addresses are kept from where the phone is, by name, from the map, and typed in China', async () => {
  const page = await openApp()
  await signIn(page)

  await openBook(page)
  await expect.poll(() => value(page, 'Address *')).toBe('12, Jalan Ampang')
  await page.getByRole('button', { name: 'Choose from contacts' }).click()
  await expect.poll(() => value(page, 'Phone Number *')).toBe('123456789')
  // Pressed too early on purpose: the delivery mode and time are chosen only in `save` below, so
  // the form has to complain first.
  await page.getByRole('button', { name: 'Save' }).click()
  await page.getByText('Please fill this in.').first().waitFor()
  await save(page)
  await page.getByText('12, Jalan Ampang, Kampung Baru, 50450 Kuala Lumpur').waitFor()

  await page.getByRole('button', { name: 'New Address' }).click()
  await expect.poll(() => value(page, 'Address *')).toBe('12, Jalan Ampang')
  await page.getByPlaceholder('Search Location').fill('orchard')
  await page.getByRole('button', { name: 'Orchard Corner' }).click()
  await expect.poll(() => value(page, 'Postal Code *')).toBe('238859')
  // With a place picked by its name, the postal code comes from the place and cannot be typed
  // over.
  expect(await page.getByLabel('Postal Code *').isDisabled()).toBe(true)
  // The pin is moved a little, then back into the other country.
  await page.evaluate(() => window.phone!.dragMap('1.3040,103.8360'))
  // Waits until the first move has been looked up before the pin moves again, so that each answer
  // is checked against its own position.
  await expect.poll(() => value(page, 'Address *')).toBe('290, orchard corner, orchard road')
  await page.evaluate(() => window.phone!.dragMap('1.4586,103.7636'))
  await expect.poll(() => value(page, 'City *')).toBe('Johor Bahru')
  await page.getByLabel('Recipient *').fill('Ravi')
  await page.getByLabel('Phone Number *').fill('177001133')
  await save(page)

  await page.getByRole('button', { name: 'New Address' }).click()
  await page.getByRole('button', { name: 'China' }).click()
  await page.getByLabel('Recipient *').fill('王小明')
  await page.getByLabel('Phone Number *').fill('13800138000')
  await choose(page, '省', '广东省')
  await choose(page, '市', '东莞市')
  await choose(page, '区', '虎门镇')
  await page.getByLabel('Address *').fill('连升路 20 号')
  // The hyphen is dropped while filling in: `5239-00` becomes `523900`.
  await page.getByLabel('Postal Code *').fill('5239-00')
  expect(await value(page, 'Postal Code *')).toBe('523900')
  await save(page)
  await page.getByText('王小明').waitFor()

  // One press of back leaves the book.
  await page.evaluate(() => window.phone!.back())
  await page.waitForURL(/#\/dashboard/)
})

test('the default address stays; a lost line is told and the second try works', async () => {
  const page = await openApp()
  await page.getByPlaceholder('Phone No / Email').fill('demo@lumora.example')
  await page.getByPlaceholder('Password').fill('lumora123')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await page.waitForURL(/#\/dashboard/)
  // Fails only the first request for the list, so that the press on "Try again" gets through.
  await page.route(/\/api\/addresses/, (call) => call.abort(), { times: 1 })
  await page.evaluate(() => (location.hash = '#/address-book'))
  await page.getByRole('button', { name: 'Try again' }).click()
  // The digit in the pattern limits this to requests for a single address; the list itself is left
  // alone.
  await page.route(/\/api\/addresses\/\d/, (call) => call.abort(), { times: 1 })
  await page.getByRole('button', { name: /12, Jalan Kenanga 3/ }).click()
  await answer(page, 'Try again')
  await page.getByRole('button', { name: 'Delete' }).click()
  await answer(page, 'Confirm')
  // The question and the refusal after it are both answered with "Confirm". Without this wait the
  // second answer could land on the first dialog.
  await page.getByText('Do you want to delete').waitFor({ state: 'hidden' })
  await page.getByText('Default address cannot be deleted').waitFor()
  await answer(page, 'Confirm')
  expect(await value(page, 'Recipient *')).toBe('Mei Ling Tan')
})

test('who has many addresses finds all of them where one is picked, however wide the phone', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.route(/addresses\?page=\d/, async (route) => {
    const url = route.request().url()
    // Whatever page is asked for, the first one is fetched and its rows get new ids, so that no
    // two pages share one: page 3 starts at 9000 + 300 = 9300. Page 5 is marked as the last.
    const answer = await route.fetch({ url: url.replace(/page=\d/, 'page=1') })
    const { addresses } = (await answer.json()) as { addresses: object[] }
    const number = Number(/page=(\d)/.exec(url)![1])
    const rows = addresses.map((address, index) => ({ ...address, id: 9000 + 100 * number + index }))
    await route.fulfill({ json: { addresses: rows, halfEnd: number === 5 } })
  })
  const sheet = page.locator('.choose-address .action-sheet-body')
  for (const width of [375, 390, 412]) {
    await page.setViewportSize({ width, height: 844 })
    await page.evaluate(() => (location.hash = '#/local-shipment/add'))
    await page.getByRole('button', { name: 'Select Pickup Address' }).click()
    await expect
      .poll(() =>
        sheet.evaluate((body) => {
          // Runs again at each poll, since every page that arrives makes the sheet longer and the
          // end moves down.
          body.scrollTo(0, body.scrollHeight)
          return body.textContent
        }),
      )
      .toContain('This is the end')
    // Leaves the screen, because setting the same hash again in the next round would not open it
    // anew.
    await page.evaluate(() => (location.hash = '#/dashboard'))
  }
})
