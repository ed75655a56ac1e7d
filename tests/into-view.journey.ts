/*
 * Checks where a page ends up scrolled after its layout changes: a viewport that shrinks, an
 * answer that folds, a tab that is switched. Each test signs in as the demo member on a page of
 * its own and changes screens through the hash, which keeps the loaded page and its session.
 * Positions are polled, because scrolling may settle later than the action that caused it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { isInSight } from './in-sight'
import { openApp, signInAsDemo } from './member'

async function open(page: Page, path: string) {
  await page.evaluate((path) => (location.hash = path), path)
  await page.waitForURL(`**/#${path}`)
}

test('above the keyboard, what is typed stands clear of the bar with the button', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  for (const [path, label] of [
    ['/community/new', 'Title'],
    ['/invoices/buyers/new', 'Email'],
    ['/local-shipment', 'Width'],
    ['/address-book/add-address', 'Company'],
  ] as const) {
    await page.setViewportSize({ width: 390, height: 844 })
    await open(page, path)
    const field = page.getByRole('main').getByLabel(label)
    await field.evaluate((element) => {
      // Brings the field's lower edge to 700 of the 844 pixels, as far as the page can scroll: a
      // bottom of 900 scrolls by 200. The field is then visible now, but below the 510 that remain
      // later. preventScroll keeps the focus from moving it.
      scrollBy(0, element.getBoundingClientRect().bottom - 700)
      element.focus({ preventScroll: true })
    })
    // The 334 pixels taken away stand in for the keyboard.
    await page.setViewportSize({ width: 390, height: 510 })
    await page.keyboard.type('1')
    await expect.poll(() => isInSight(field), { message: label }).toBe(true)
  }
})

test('a pressed question is in sight with its answer, whatever folds above it', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  // The index is the question's id: question 1 has sixty lines, 2 and 11 have five each.
  const answers = [1, 60, 5, 1, 1, 1, 1, 1, 1, 1, 1, 5, 1]
  const faqs = answers.map((lines, id) => ({
    id,
    question: `Question ${id}`,
    answer: '<p>A line</p>'.repeat(lines),
  }))
  await page.route('**/api/faqs/1', (route) => route.fulfill({ json: { faqs } }))
  await open(page, '/help-center/faq/1')
  for (const id of [1, 2, 11]) {
    // Without exact, "Question 1" would also match Question 10, 11 and 12.
    const question = page.getByRole('button', { name: `Question ${id}`, exact: true })
    await question.click()
    await expect.poll(() => isInSight(question)).toBe(true)
    // Sixty paragraphs hardly fit on one screen, so for question 1 only the question itself is
    // checked.
    if (id > 1) await expect.poll(() => isInSight(page.getByRole('region'))).toBe(true)
  }
})

test('each tab begins at its top', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await open(page, '/parcels')
  await page.locator('[data-parcel]').first().click()
  await page.setViewportSize({ width: 390, height: 300 })
  for (const tab of ['Images', 'Detail']) {
    await page.getByRole('tab', { name: tab }).waitFor()
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
    // Being well away from the top first is what gives the 0 below a meaning.
    await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(50)
    await page.getByRole('tab', { name: tab }).click()
    await expect.poll(() => page.evaluate(() => scrollY)).toBe(0)
  }
})
