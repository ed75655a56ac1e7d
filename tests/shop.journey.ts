/*
 * Buys a backpack from the search to the finished order, and pays on the second attempt. The first
 * e-wallet is refused by an answer of the test's own; the second opens its gateway in a page of
 * its own and leads back to the wallet. The quantity chosen on the product is checked again at the
 * very end, in the order.
 */
import type { Page } from 'playwright-core'
import { test } from 'vitest'
import { answer, openApp, signInAsDemo } from './member'

const back = (page: Page) => page.evaluate(() => window.phone!.back())
const sheet = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name })

async function payWith(page: Page, method: string) {
  // The button is called by what is chosen at the moment, so one pattern serves the first attempt
  // and the one after a refusal.
  await page
    .getByRole('button', { name: /Payment Method|Wallet|Pay$/ })
    .first()
    .click()
  await sheet(page, 'Select Payment Method').getByRole('button', { name: method }).click()
  await page.getByRole('button', { name: /^Pay \(MYR/ }).click()
}

test('from a search to the order in the list: refused by one e-wallet, paid by another', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.getByRole('button', { name: 'Shop', exact: true }).click()
  await sheet(page, 'Shop').getByRole('button', { name: 'Taobao' }).click()
  await page.getByRole('button', { name: 'Backpack', exact: true }).click()
  await page
    .getByRole('button', { name: /City Backpack/ })
    .first()
    .click()

  const product = sheet(page, /City Backpack/)
  await product.getByRole('button', { name: 'Black', exact: true }).click()
  // Makes the quantity 2, which the order later shows as "x 2".
  await product.getByRole('button', { name: 'One more' }).click()
  await product.getByRole('button', { name: /Buy Now/ }).click()

  await page.getByRole('button', { name: 'Please select your shipping address' }).click()
  await sheet(page, 'Choose Shipping Address').getByText('Farah Nabila').click()
  await page.getByRole('button', { name: 'Air Freight' }).click()

  // Holds for this one address only, so the payment by Boost reaches the service.
  await page.route('**/wallet/topup/tng', (route) =>
    route.fulfill({ status: 400, json: { error: 'system_error' } }),
  )
  await payWith(page, "Touch 'n Go Pay")
  await answer(page, 'Ok')
  // Waits from before the click, since the gateway may open before the next line runs.
  const gateway = page.context().waitForEvent('page')
  await payWith(page, 'Boost Pay')
  await (await gateway).getByRole('button', { name: 'Pay' }).click()
  await page.getByRole('button', { name: 'Back to Wallet' }).click()
  await page.waitForURL(/#\/wallet/)

  await page.evaluate(() => (location.hash = '#/mercato/order'))
  const newest = page.getByRole('article').first()
  await newest.getByText('Assigned').waitFor()
  await newest.click()
  await page.getByText('City Backpack').waitFor()
  await page.getByText('CNY 111.80 x 2').waitFor()
  await back(page)
  await page.waitForURL(/#\/mercato\/order$/)
  // The list must still be there after going back, with the order in the same state.
  await newest.getByText('Assigned').waitFor()
})
