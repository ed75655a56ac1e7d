/*
 * Imports one marketplace order as two parcels and returns to the marketplace, which runs in an
 * iframe over the app. A pick inside the frame fills the parcel form outside it, once for each
 * tracking number, and the frame comes back when the last parcel is added.
 */
import { expect, test } from 'vitest'
import { answer, openApp, signIn } from './member'

test('an order picked in the marketplace becomes two parcels, and the marketplace is back', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => (location.hash = '#/taobao'))
  await page.getByRole('button', { name: 'Try Taobao One Click' }).click()
  const marketplace = page.frameLocator('iframe[title=inside]')
  const pick = (seller: string) =>
    marketplace.getByRole('article').filter({ hasText: seller }).getByRole('button').click()

  // One that has no number yet stays where it is.
  await pick('匠心家居工厂店')
  await marketplace.getByText('卖家还没有发货').waitFor()
  await pick('小熊数码专营店')

  const number = page.getByLabel('Tracking No')
  for (const [trackNo, isLast] of [
    ['YT7730001182041', false],
    ['YT7730001182042', true],
  ] as const) {
    // Shows that the form has moved on to this parcel; without the wait the first number could be
    // sent twice.
    await expect.poll(() => number.inputValue()).toBe(trackNo)
    await page.getByRole('button', { name: 'YTO Express' }).waitFor()
    await expect.poll(() => page.getByLabel('Price (CNY)').inputValue()).not.toBe('')
    await page.getByRole('button', { name: 'Add Parcel', exact: true }).click()
    await answer(page, 'Ok')
    // Confirming leads on to the next parcel of the order; after the last one nothing is asked.
    if (!isLast) await answer(page, 'Confirm')
  }

  await marketplace.getByText('已导入').waitFor()
  await marketplace.getByRole('button', { name: '关闭' }).click()
  await page.locator('iframe[title=inside]').waitFor({ state: 'hidden' })
  const order = page.getByRole('article').filter({ hasText: 'YT7730001182041' })
  // One "Added" for each of the two parcels in the same order.
  await expect.poll(() => order.getByText('Added').count()).toBe(2)

  // The orders lie on the way home once, however many were imported.
  await page.evaluate(() => window.phone!.back())
  await page.waitForURL(/#\/dashboard/)
})
