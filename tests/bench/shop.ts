/*
 * Measures how smoothly a slowed phone scrolls a long list of search results, and how soon a
 * product answers taps on its options. Loading runs at full speed, and the CPU is slowed just
 * before each measurement. countFrames and tellFrames are called in pairs around the work they
 * measure.
 */
import { countFrames, openScreen, pressTime, scrollThrough, signIn, slowPhone } from './phone'
import { SLOWER, tellFrames, type Measurement } from './phone'

const perPage = 40

/** Scrolls through a thousand search results, and taps options of a product with a thousand variants. */
const shop: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  const slowDown = (rate: number) => cdp.send('Emulation.setCPUThrottlingRate', { rate })
  await slowDown(1)
  await signIn(page, url)
  await openScreen(page, '/mercato')
  let pages = 0
  // Listening starts before the search is made, so that its first answer counts too.
  page.on('response', (answer) => void (pages += answer.url().includes('search-product') ? 1 : 0))
  await page.getByRole('button', { name: 'Phone case', exact: true }).click()
  await page
    .getByRole('button', { name: /Phone Case/ })
    .first()
    .waitFor()
  // With 40 results to a page, 26 answers make 1040 and the loop goes on; the 27th makes 1080 and
  // ends it.
  while (pages * perPage <= 1000 + perPage) {
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
    await page.waitForTimeout(50)
  }
  await slowDown(SLOWER)
  await countFrames(page)
  await scrollThrough(page, -60, 300)
  const results = await tellFrames(page)

  await slowDown(1)
  await page.evaluate(() => scrollTo(0, 0))
  await page
    .getByRole('button', { name: /Phone Case/ })
    .first()
    .click()
  await page.getByRole('group', { name: 'Pattern' }).waitFor()
  await page.waitForTimeout(500)
  await slowDown(SLOWER)
  await countFrames(page)
  const taps: number[] = []
  // Both numbers count from one, as CSS does: [2, 9] presses the button that is the ninth child in
  // the second section.
  for (const [group, option] of [
    [1, 3],
    [2, 2],
    [1, 20],
    [2, 9],
    [1, 41],
  ])
    taps.push(
      await pressTime(
        page,
        `#ShopProductModal section[role=group]:nth-of-type(${group}) button:nth-child(${option})`,
      ),
    )
  const options = await tellFrames(page)
  await page.context().close()
  return [
    `1,000 search results scrolled: ${results}`,
    `options of 1,000 variants: the new price within ${Math.max(...taps).toFixed(0)} ms; ${options}`,
  ]
}

export default shop
