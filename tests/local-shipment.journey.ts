/*
 * Walks one booking from the empty form to the wallet's top-up, as a member who has just signed in
 * with a new number. The form is left for an address and returned to more than once, and has to
 * keep what was entered. After that a submission without consent is held back, one payment request
 * is cut off, and the next try goes through to the pickup fee.
 */
import { expect, test } from 'vitest'
import { addAddress } from './address-form'
import { answer, openApp, signIn } from './member'

test('a courier is booked between two addresses that were added on the way, up to the pay page', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => (location.hash = '#/local-shipment'))
  await page.getByRole('button', { name: 'Select Pickup Address' }).click()
  await addAddress(page, 'Aisyah')
  await page.waitForURL(/#\/local-shipment\/add/)
  await page.getByRole('button', { name: 'Aisyah' }).waitFor()
  await page.getByRole('button', { name: 'Pick up' }).click()
  await page.getByLabel('Weight (KG)').fill('2.5')
  // A look at the form for a new address leaves everything as it is.
  await page.getByRole('button', { name: 'Select Shipping Address' }).click()
  await page.getByRole('button', { name: 'Add New Address' }).click()
  await page.getByRole('heading', { name: 'Add New Address' }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: 'Select Shipping Address' }).click()
  await addAddress(page, 'Ravi')
  await page.waitForURL(/#\/local-shipment\/add/)
  // What was filled in before is still there.
  await page.getByRole('button', { name: 'Ravi' }).waitFor()
  await page.getByRole('button', { name: 'Aisyah' }).waitFor()
  // The weight was filled in before both later trips to the address form, so this one value covers
  // the abandoned visit and the completed one.
  expect(await page.getByLabel('Weight (KG)').inputValue()).toBe('2.5')
  const submit = page.getByRole('button', { name: 'Submit' })
  await expect.poll(() => submit.isEnabled()).toBe(true)
  await submit.click()
  // The button is enabled although the terms are not agreed to yet. The first press therefore only
  // marks what is missing, and the second one submits.
  await page.locator('.is-missing').waitFor()
  await page.getByLabel("I agree to the Lumora's Terms and Conditions").check()
  await submit.click()
  await page.getByText('Shipment was successfully submitted').waitFor()
  await answer(page, 'Ok')

  await page.getByText('The shipping is waiting for your payment').waitFor()
  // Cuts off the first payment request only, so the same button reaches the server when it is
  // pressed again. The route has to stand before the first press.
  await page.route('**/invoice/payment', (route) => route.abort(), { times: 1 })
  // The name matches as a part of the button's text, so the amount after it need not be known.
  await page.getByRole('button', { name: 'Pay (MYR' }).click()
  await answer(page, 'Ok')
  await page.getByRole('button', { name: 'Pay (MYR' }).click()
  await page.getByText('This shipment will be charged a pickup fee of MYR 5.00').waitFor()
  await answer(page, 'Pay')
  await page.waitForURL(/#\/wallet\/topup\?charge_pickup=true/)
})
