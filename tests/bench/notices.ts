/*
 * Measures scrolling through 300 search results with the word marked in their titles. The app
 * searches as usual, but the answer is built here from the service's unfiltered notices, and the
 * processor is slowed only once the marks are on the screen.
 */
import type { Article } from '../../src/records/article'
import {
  countFrames,
  openScreen,
  scrollThrough,
  signIn,
  SLOWER,
  slowPhone,
  tellFrames,
  type Measurement,
} from './phone'

const CARDS = 300

/** Scrolls through what a search found, with the word marked in each title. */
const notices: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  await page.route('**/articles/notices?*', async (route) => {
    const answer = await (
      await route.fetch({
        url: route
          .request()
          .url()
          .replace(/&search=.*/, ''),
      })
    ).json()
    const some = answer.articles as Article[]
    const articles = Array.from({ length: CARDS }, (_, nth) => {
      const article = some[nth % some.length]!
      // The added words give every title a "sea" to mark.
      return { ...article, id: nth + 1, title: `${article.title}: sea and air` }
    })
    await route.fulfill({ json: { articles, halfEnd: true } })
  })
  await signIn(page, url)
  await openScreen(page, '/notices')
  await page.getByRole('button', { name: 'Search' }).click()
  await page.locator('header input').fill('sea')
  await page.locator('mark').nth(2).waitFor()
  await page.waitForTimeout(1000)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })

  await countFrames(page)
  await scrollThrough(page, 60, 300)
  const scrolled = await tellFrames(page)
  // Without marks the scrolling would have measured something easier.
  if ((await page.locator('mark').count()) === 0) throw new Error('No word is marked any more')
  await page.context().close()
  return [`${CARDS} notices scrolled, a word marked in each: ${scrolled}`]
}

export default notices
