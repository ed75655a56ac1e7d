/*
 * Follows one phone through a change of language, a change of region and the sign-in of a second
 * member. The country lookup is answered by the test before the app opens, so the region starts as
 * China and the later choice of Malaysia is a real change. The first member's number is kept to
 * compare with the second's.
 */
import { expect, test } from 'vitest'
import { answer, newPage, openPage, signIn } from './member'

test('on the profile the language changes without a line, and the region signs out for whoever is next', async () => {
  const page = await newPage()
  // The service places this phone in China; the member's own choice counts more.
  await page.route('**/get-country-code', (route) => route.fulfill({ json: { country_code: 'CN' } }))
  await openPage(page, {})
  await page.getByRole('button', { name: 'China' }).waitFor()
  await signIn(page)
  await page.getByRole('button', { name: 'Profile', exact: true }).click()
  const number = await page.getByText(/^LU\d+$/).textContent()
  // A phone has the texts of both languages at hand, a browser gets them first.
  await page.waitForFunction(
    () =>
      performance.getEntriesByType('resource').filter(({ name }) => /(first|rest)-/.test(name)).length > 2,
  )

  // Cut only after the texts have loaded: the change must manage with what the page already holds.
  // The reload below needs the line again.
  await page.context().setOffline(true)
  await page.getByRole('button', { name: 'Change Language' }).click()
  await page.getByRole('button', { name: '中文', exact: true }).click()
  await page.getByRole('button', { name: '更改语言' }).waitFor()
  await page.context().setOffline(false)
  await page.reload()
  await page.waitForURL(/#\/dashboard/)

  await page.getByRole('button', { name: '我的', exact: true }).click()
  await page.getByRole('button', { name: '更改地区 中国' }).click()
  await page.getByRole('button', { name: '马来西亚', exact: true }).click()
  await answer(page, '确认')
  await page.waitForURL(/#\/login/)
  await page.getByRole('button', { name: '马来西亚' }).waitFor()
  // Compares the whole storage, so a token or anything else left of the member fails here, as
  // would the looked-up CN.
  expect(await page.evaluate(() => ({ ...localStorage }))).toEqual({
    countryCode: 'MY',
    defaultLanguage: 'zh',
  })

  // The next member finds nothing of the last one.
  await page.getByRole('button', { name: '语言' }).click()
  await page.getByRole('button', { name: 'English' }).click()
  await signIn(page)
  await page.getByRole('button', { name: 'Profile', exact: true }).click()
  expect(await page.getByText(/^LU\d+$/).textContent()).not.toBe(number)
})
