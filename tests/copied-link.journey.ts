/*
 * Puts links on the phone's clipboard and resumes the app, which should offer the item behind
 * them.
 */
import { expect, test } from 'vitest'
import { openApp, signIn } from './member'

test('a product link copied in a shopping app shows its item, once the member allows it', async () => {
  const page = await openApp()
  await signIn(page)
  const comeBackWith = (text: string) =>
    page.evaluate((text) => {
      window.phone!.clipboard = text
      window.phone!.resume()
    }, text)

  await comeBackWith('【Mug 350ml】 https://item.taobao.com/item.htm?id=77')
  await page.getByRole('button', { name: 'Allow', exact: true }).click()
  const item = page.locator('#taobaoItemDetailModal')
  await item.getByText('Mug 350ml').waitFor()
  // The clipboard is emptied once the link is used.
  expect(await page.evaluate(() => window.phone!.clipboard)).toBe('')

  // Here nobody presses Allow: the permission given for the first link has to hold for the second.
  await comeBackWith('【Teapot】 https://item.taobao.com/item.htm?id=88')
  await item.getByText('Teapot').waitFor()
  await item.getByRole('button', { name: 'Buy Now' }).click()
  await item.waitFor({ state: 'hidden' })
  expect(await page.evaluate(() => window.phone!.opened)).toEqual(['https://item.taobao.com/item.htm?id=88'])
})
