import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answer, openApp, signIn } from './member'

const chooser = (page: Page) => page.locator('#chooseAddressModal')

async function choose(page: Page, field: string, option: string) {
  await page.locator('.form-field', { hasText: field }).getByRole('button').click()
  await page.getByRole('dialog').getByRole('button', { name: option }).click()
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
}

/** From the booking to the address form and back. */
async function addAddress(page: Page, name: string) {
  await chooser(page).getByRole('button', { name: 'Add New Address' }).click()
  await expect.poll(() => page.getByLabel('Postal Code *').inputValue()).toBe('50450')
  await page.getByLabel('Recipient *').fill(name)
  await page.getByLabel('Phone Number *').fill('123456789')
  await choose(page, 'Delivery Mode', 'Leave at Door')
  await choose(page, 'Delivery Time', 'Monday to Friday')
  await page.getByRole('button', { name: 'Save' }).click()
  await answer(page, 'Ok')
  await page.waitForURL(/#\/local-shipment\/add/)
}

test('a courier is booked between two addresses that were added on the way, up to the pay page', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => (location.hash = '#/local-shipment'))
  await page.getByRole('button', { name: 'Select Pickup Address' }).click()
  await addAddress(page, 'Aisyah')
  await page.getByRole('button', { name: 'Aisyah' }).waitFor()
  await page.getByRole('button', { name: 'Select Shipping Address' }).click()
  await addAddress(page, 'Ravi')
  // The newest address is the recipient's; each opening begins with an empty booking.
  await page.getByRole('button', { name: 'Ravi' }).waitFor()
  await page.getByRole('button', { name: 'Select Pickup Address' }).click()
  await chooser(page).getByRole('button', { name: 'Aisyah' }).click()

  await page.getByRole('button', { name: 'Pick up' }).click()
  await page.getByLabel('Weight (KG)').fill('2.5')
  const submit = page.getByRole('button', { name: 'Submit' })
  await expect.poll(() => submit.isEnabled()).toBe(true)
  await submit.click()
  expect(await page.getByRole('alertdialog').count()).toBe(0)
  await page.getByLabel("I agree to the Lumora's Terms and Conditions").check()
  await submit.click()
  await page.getByText('Shipment was successfully submitted').waitFor()
  await answer(page, 'Ok')

  await page.getByText('The shipping is waiting for your payment').waitFor()
  await page.route('**/invoice/payment', (route) => route.abort(), { times: 1 })
  await page.getByRole('button', { name: 'Pay (MYR' }).click()
  await answer(page, 'Ok')
  await page.getByRole('button', { name: 'Pay (MYR' }).click()
  await page.getByText('This shipment will be charged a pickup fee of MYR 5.00').waitFor()
  await answer(page, 'Pay')
  await page.waitForURL(/#\/wallet\/topup\?charge_pickup=true/)
})
