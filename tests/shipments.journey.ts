/*
 * Walks through what a member does with shipments: finding and tracking one, counting its parcels
 * with the scanner, starting a claim and writing a review. The tests ask the service directly,
 * with the page's own token, to pick a fitting shipment and to see what was saved. Everything else
 * goes through the screen, with the phone's back button and scanner played through window.phone.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Shipment } from '../src/records/shipment'
import { answer, openApp, signInAsDemo } from './member'

/**
 * Matches by contained text, so the number must not be part of another one on the same screen.
 */
const card = (page: Page, number: string) => page.getByRole('article').filter({ hasText: number })
const back = (page: Page) => page.evaluate(() => window.phone!.back())

/** What the service knows of the member's shipments. */
const listed = (page: Page, query: string): Promise<Shipment[]> =>
  page.evaluate(async (query) => {
    // Runs inside the page, where the token lies and the relative address leads to the app's own
    // service. The query has to be handed in, as the page can't see the test's variables.
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    return (await (await fetch(`api/shipments?${query}`, { headers })).json()).shipments
  }, query)

/** From the menu of the tracking sheet to the claim form, and out of it. */
async function claimFrom(page: Page) {
  const sheet = page.getByRole('dialog', { name: 'Tracking Information' })
  // The button in the sheet's head, as others named "More" may stand behind or below it.
  await sheet.getByRole('banner').getByRole('button', { name: 'More' }).click()
  await sheet.getByRole('menuitem', { name: 'Submit After Sale' }).click()
  const claim = page.getByRole('dialog', { name: 'After-Sale Form' })
  await claim.waitFor()
  // The claim form must close by itself, which leaves the caller where it was before the form.
  await back(page)
  await claim.waitFor({ state: 'hidden' })
}

test('a shipment is found, tracked, and counted parcel by parcel with the scanner', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/shipments'))
  await page.getByRole('tab', { name: 'Dispatched' }).click()
  // Filtered once more by status, so that the card's button surely reads "Dispatched".
  const { order_no } = (await listed(page, 'page=1&status=dispatched')).find(
    ({ status }) => status === 'dispatched',
  )!
  await card(page, order_no!).getByRole('button', { name: 'Dispatched' }).click()
  const sheet = page.getByRole('dialog', { name: 'Tracking Information' })
  await sheet.getByText('Left the warehouse').waitFor()
  await claimFrom(page)

  await card(page, order_no!).click()
  await page.getByRole('tab', { name: 'Parcel' }).click()
  await page.getByRole('button', { name: 'Count Parcel' }).click()
  const boxes = page.getByRole('checkbox')
  // The ids carry the parcel numbers: "checkbox-123" gives "123", which is then the text to scan.
  const numbers = await boxes.evaluateAll((all) => all.map(({ id }) => id.replace('checkbox-', '')))
  expect(numbers.length).toBeGreaterThan(0)
  for (const number of numbers) {
    await page.getByRole('button', { name: 'Scan' }).click()
    await page.evaluate((text) => window.phone!.scan(text), number)
    // Each tick is awaited before the next scan, so a scan that counts nothing fails at its own
    // number.
    await expect.poll(() => page.locator(`[id="checkbox-${number}"]`).isChecked()).toBe(true)
  }
  await answer(page, 'Ok')
  await page.getByText('Count Completed').waitFor()

  // One press ends the counting, the next one leaves.
  await back(page)
  await page.getByRole('tab', { name: 'Photo' }).waitFor()
  await back(page)
  await page.waitForURL(/#\/shipments$/)
})

test('a claim also begins in the list of shop orders', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/mercato/order'))
  // The first dispatched order travels in two shipments.
  await page.getByRole('button', { name: 'Tracking Parcel' }).first().click()
  // The last of the order's shipments, so that the choice between them is put to use.
  await page.getByRole('button', { name: 'Shipment #' }).last().click()
  await claimFrom(page)
})

const photo = { mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgo=', 'base64') }

test('a delivery is reviewed with two photos, after a refusal and a lost line', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  const isOpen = ({ status, review }: Shipment) => status === 'delivered' && !review
  // The three pages are fetched at once but stay in order, so the first delivered shipment without
  // a review is taken. If there is none, the test stops here.
  const { id } = (await Promise.all([1, 2, 3].map((nth) => listed(page, `page=${nth}`)))).flat().find(isOpen)!
  await page.evaluate((id) => (location.hash = `#/shipments/${id}/new-review`), id)

  await page.locator('input[type=file]').setInputFiles([
    { name: 'one.png', ...photo },
    { name: 'two.png', ...photo },
  ])
  // Refused, as the comment is still missing; the two photos must outlast this and the failure
  // below.
  await page.getByRole('button', { name: 'Submit' }).click()
  await page.getByText('Please write a comment.').waitFor()
  await page.getByLabel('Parcel Comment').fill('Quick and well packed.')
  await page.getByRole('button', { name: 'Well done' }).click()

  // Only the first request is cut off, so the same button gets through at the second press.
  await page.route('**/reviews/new', (route) => route.abort(), { times: 1 })
  await page.getByRole('button', { name: 'Submit' }).click()
  await page.getByText('this may have gone through').waitFor()
  await answer(page, 'Close')
  await page.getByRole('button', { name: 'Submit' }).click()
  await page.getByText('Reviews was successfully submitted.').waitFor()
  // The service finds a shipment by its id with LS in front: 57 is searched as LS57.
  const [reviewed] = await listed(page, `search=LS${id}`)
  expect(reviewed!.review).toMatchObject({ review: 'Quick and well packed.', rating: 3 })
  expect(reviewed!.review!.images).toHaveLength(2)
})
