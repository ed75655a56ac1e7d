/*
 * Submits a new member's parcels as a shipment and then walks back through the history. The
 * address is added halfway, so the app has to return to the submission with the parcels still
 * chosen. The two steps back at the end show which screens were kept.
 */
import type { Page } from 'playwright-core'
import { test } from 'vitest'
import { addAddress } from './address-form'
import { answer, newPhone, openApp, signIn } from './member'

const back = (page: Page) => page.evaluate(() => window.phone!.back())

test("a new member's first shipment gets its address on the way, and back leads home", async () => {
  const page = await openApp()
  // A member with some parcels, and no address.
  await signIn(page, newPhone().replace(/.$/, '8'))
  await page.evaluate(() => (location.hash = '#/parcels'))
  // Some parcels may not be open to selection, so the first enabled box is taken.
  await page.locator('[data-parcel] input:enabled').first().check()
  await page.getByRole('region', { name: 'Selected' }).getByRole('button', { name: 'Submit' }).click()

  await page.getByRole('button', { name: 'Choose Shipping Address' }).click()
  await addAddress(page, 'Aisyah')
  // Saving the address leads back to the submission, not to a list of addresses.
  await page.waitForURL(/#\/parcels\/submit-parcel/)

  // The button bears either its first label or the new address, depending on whether the app has
  // already filled it in; both open the choice.
  await page.getByRole('button', { name: /Choose Shipping Address|Aisyah/ }).click()
  await page.locator('#chooseAddressModal').getByRole('button', { name: 'Aisyah' }).click()
  await answer(page, 'No')
  await page.getByRole('button', { name: 'Select Delivery Method' }).click()
  await page.getByRole('button', { name: 'Sensitive Item' }).click()
  await page.getByRole('button', { name: 'Air Freight' }).click()
  await page.getByRole('button', { name: 'Ninja Van' }).click()
  await page.getByRole('button', { name: 'Save' }).click()
  await page.getByLabel('I agree to the Lumora').check()
  await page.getByRole('button', { name: 'Submit Shipment' }).click()
  await page.getByRole('button', { name: 'I have read and agree' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Submit', exact: true }).click()
  await page.getByText('Shipment was successfully created.').waitFor()
  await answer(page, 'Ok')
  await page.waitForURL(/#\/shipments$/)

  // Neither the address form nor the submission of parcels that have left lies on the way.
  await back(page)
  // The shipments took the place of the submission, so one step back is the parcels and the next
  // is home.
  await page.waitForURL(/#\/parcels$/)
  await back(page)
  await page.waitForURL(/#\/dashboard/)
})
