/*
 * Orders a photo check on a parcel's own page, puts the payment off, and cancels the unpaid
 * service from the parcel list. The steps build on each other: only the order that was left unpaid
 * gives the list the button that the cancelling starts from.
 */
import { expect, test } from 'vitest'
import { answer, newPhone, openApp, signIn } from './member'

test('a photo check is ordered for a parcel, left unpaid, and cancelled from the list', async () => {
  const page = await openApp()
  // A member whose number ends so has one parcel of each kind.
  await signIn(page, newPhone().replace(/.$/, '8'))
  await page.evaluate(() => (location.hash = '#/parcels'))
  const first = page.locator('[data-parcel]').first()
  // Looked up anew at each use, so it can be named before the service is ordered and awaited again
  // when it has gone.
  const unpaid = first.getByRole('button', { name: 'Parcel Checking Service Unpaid' })
  await first.getByText(/Normal|Sensitive/).click()
  await page.waitForURL(/#\/parcels\/\d+$/)

  await page.getByRole('button', { name: 'Normal Photo Check' }).click()
  await page.getByText('Normal Photo Check - MYR 2.00').waitFor()
  await answer(page, 'Confirm')
  const payment = page.getByRole('dialog', { name: 'Parcel Checking Service' })
  await payment.getByRole('button', { name: 'Pay ( MYR 2.00 )' }).waitFor()
  await payment.getByRole('button', { name: 'Pay Later' }).click()
  await answer(page, 'Confirm')
  await payment.waitFor({ state: 'hidden' })

  await page.goBack()
  await unpaid.click()
  await page.getByRole('button', { name: 'Cancel Parcel Checking Service' }).click()
  await answer(page, 'Yes')
  await page.getByText('Parcel Checking Service cancel successfully').waitFor()
  await answer(page, 'Ok')
  await unpaid.waitFor({ state: 'detached' })
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
})
