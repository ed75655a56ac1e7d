/*
 * Steps for the address form that journeys share: picking from a field's dialog, and adding a
 * whole address, which makes two such picks before it saves.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { answer } from './member'

export async function choose(page: Page, field: string, option: string) {
  await page.locator('.form-field', { hasText: field }).getByRole('button').click()
  await page.getByRole('dialog').getByRole('button', { name: option }).click()
  // The next pick looks for a dialog too, so this one must be gone first.
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
}

/** From a chooser of addresses to the form, which the phone's position fills in, and to where it leads. */
export async function addAddress(page: Page, name: string) {
  await page.locator('#chooseAddressModal').getByRole('button', { name: 'Add New Address' }).click()
  // Polled because the position fills the form in some time after it opens.
  await expect.poll(() => page.getByLabel('Postal Code *').inputValue()).toBe('50450')
  await page.getByLabel('Recipient *').fill(name)
  await page.getByLabel('Phone Number *').fill('123456789')
  await choose(page, 'Delivery Mode', 'Leave at Door')
  await choose(page, 'Delivery Time', 'Monday to Friday')
  await page.getByRole('button', { name: 'Save' }).click()
  await answer(page, 'Ok')
}
