/*
 * Taps twice on one spot of the screen, once where a question comes up and once where a sheet
 * does, and checks that the second tap does no harm. The first case is arranged so that the
 * dangerous button appears exactly under the finger.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { answer, openApp, signInAsDemo } from './member'

async function middle(of: Locator) {
  const { x, y, width, height } = (await of.boundingBox())!
  return [x + width / 2, y + height / 2] as const
}

/**
 * The place is measured once: the second tap hits whatever lies there by then, where a locator
 * would look for its button again.
 */
async function tapTwice(what: Locator) {
  const place = await middle(what)
  const { touchscreen } = what.page()
  await touchscreen.tap(...place)
  await touchscreen.tap(...place)
}

test('the second of two quick taps neither deletes a parcel unasked nor closes what the first has opened', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/parcels'))
  const remove = page.getByRole('button', { name: 'Delete' }).nth(3)
  await remove.click()
  const [, confirm] = await middle(page.getByRole('alertdialog').getByRole('button', { name: 'Confirm' }))
  await answer(page, 'Cancel')
  await page.getByRole('alertdialog').waitFor({ state: 'detached' })
  // The question's "Confirm" will come up under the finger.
  const [, height] = await middle(remove)
  // With Delete at 700 and Confirm at 500 the page scrolls by 200, which brings Delete to 500 too.
  await page.evaluate((way) => scrollBy(0, way), height - confirm)
  // Listens before the taps, or a quick request would be missed. Silence for 1.5 seconds gives
  // 'none'.
  const deletion = page.waitForRequest('**/delete-bulk-parcel', { timeout: 1500 }).catch(() => 'none')
  await tapTwice(remove)
  expect(await deletion).toBe('none')
  await answer(page, 'Cancel')
  await page.getByRole('alertdialog').waitFor({ state: 'detached' })

  await page.evaluate(() => (location.hash = '#/shipments'))
  // The notice above the list pushes it down once it's there.
  await page.getByText('Air freight leaves every evening.').waitFor()
  await tapTwice(page.getByRole('article').getByRole('button', { name: 'More' }).first())
  // Time for a wrong closing to happen, as the sheet is open at first either way.
  await page.waitForTimeout(500)
  expect(await page.getByRole('dialog').isVisible()).toBe(true)
})
