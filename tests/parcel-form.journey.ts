/*
 * Drives the parcel form and the cards of the list by touch. draw sends the raw finger movement,
 * and swipe aims it at the card of one tracking number. The first test takes a parcel from a
 * pasted number through editing to its deletion; the second uses the same movement from the
 * screen's edge, as on an iPhone.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answer, openApp, signIn } from './member'

/** Draws a finger sideways over the screen. */
async function draw(page: Page, x: number, y: number, distance: number) {
  // Playwright's own touchscreen only taps, so the movement goes through the protocol of Chromium.
  const finger = await page.context().newCDPSession(page)
  // Without a distance there are no touch points, which is how a lifted finger is reported.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', moved?: number) =>
    finger.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: moved === undefined ? [] : [{ x: x + moved, y }],
    })
  await touch('touchStart', 0)
  // Moves in four steps, as a finger would: a distance of 120 passes 30, 60, 90 and 120.
  for (const part of [0.25, 0.5, 0.75, 1]) await touch('touchMove', distance * part)
  await touch('touchEnd')
}

/** Pulls a parcel's card aside. */
async function swipe(page: Page, trackNo: string, distance: number) {
  // A dialog that is still closing could take the touch meant for the card. A positive distance
  // then draws to the right and uncovers "Edit", a negative one to the left and uncovers "Delete".
  await page.getByRole('alertdialog').waitFor({ state: 'hidden' })
  const { x, y, width } = (await page.getByRole('heading', { name: trackNo }).boundingBox())!
  await draw(page, x + width / 2, y + 5, distance)
}

test('a parcel is registered with a pasted number, found, changed and deleted', async () => {
  const page = await openApp()
  await signIn(page)
  // Who has no parcel yet lands on the form.
  await page.getByRole('button', { name: 'Parcel', exact: true }).click()
  await page.getByRole('heading', { name: 'New Parcel' }).waitFor()
  // The number stands in the middle of a Chinese message, so pasting has to pick it out before the
  // courier can be shown.
  await page.evaluate(() => (window.phone!.clipboard = '【菜鸟】您的包裹 SF1234567890123，已发出'))
  await page.getByRole('button', { name: 'Paste the number' }).click()
  await page.getByRole('button', { name: 'SF Express' }).waitFor()

  // Category and price are still empty, and the refusal has to name both.
  await page.getByRole('button', { name: 'Add Parcel', exact: true }).click()
  await page.getByText('Please fill in all the field (Category, Price)').waitFor()
  await answer(page, 'Ok')
  await page.getByRole('button', { name: 'Select Item Category' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Clothes' }).click()
  await page.getByLabel('Price (CNY)').fill('250')
  await page.getByRole('button', { name: 'Add Parcel', exact: true }).click()
  await answer(page, 'Ok')

  await swipe(page, 'SF1234567890123', 120)
  await page.getByRole('button', { name: 'Edit' }).click()
  await page.getByLabel('Remark').fill('For Mei')
  await page.getByRole('button', { name: 'Edit Parcel' }).click()
  await answer(page, 'Ok')
  await page.waitForURL(/#\/parcels\/\d+$/)
  await page.goBack()
  await page.getByText('For Mei').waitFor()

  await swipe(page, 'SF1234567890123', -120)
  await page.getByRole('button', { name: 'Delete' }).click()
  await answer(page, 'Confirm')
  await page.getByText('Parcel was successfully deleted.').waitFor()
  await answer(page, 'Ok')
  await expect.poll(() => page.getByText('SF1234567890123').count()).toBe(0)
})

test('on an iPhone a swipe from the edge closes the open sheet, then the screen', async () => {
  const page = await openApp({ phone: '?platform=ios' })
  await signIn(page)
  await page.getByRole('button', { name: 'Parcel', exact: true }).click()
  await page.getByRole('button', { name: 'Select Courier' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'SF Express' }).waitFor()
  // Begins 5 pixels from the left edge and ends at 155.
  await draw(page, 5, 500, 150)
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  // The form still being there shows that the first swipe closed the sheet and nothing more.
  await page.getByRole('heading', { name: 'New Parcel' }).waitFor()
  await draw(page, 5, 500, 150)
  await page.getByRole('heading', { name: 'New Parcel' }).waitFor({ state: 'hidden' })
})
