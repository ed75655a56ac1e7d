/*
 * Measures the frames of a slowed phone while a long statement is scrolled and then swiped
 * sideways. The service's real answer is repeated until it is long enough, so the lines keep their
 * true shape.
 */
import type { StatementLine } from '../../src/records/statement'
import {
  countFrames,
  openScreen,
  scrollThrough,
  signIn,
  SLOWER,
  slowPhone,
  swipe,
  tellFrames,
  type Measurement,
} from './phone'

const LINES = 1000

/** Scrolls through a long statement, and draws it aside to see the balances. */
const statement: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  await page.route('**/wallet/transactions*', async (route) => {
    const answer = await (await route.fetch()).json()
    const lines = answer.statements as StatementLine[]
    // The lines are used in turn: with 20 of them, the one at 20 is the first again. An empty
    // answer would fill the list with undefined.
    const statements = Array.from({ length: LINES }, (_, nth) => lines[nth % lines.length])
    await route.fulfill({ json: { statements, end: false } })
  })
  await signIn(page, url)
  await openScreen(page, '/wallet/transaction')
  await page.locator('article').nth(10).waitFor()
  // Playwright asks the route added last first, so from here on a request for more brings no
  // lines, just the end.
  await page.route('**/wallet/transactions*', (route) => route.fulfill({ json: { end: true } }))
  await page.waitForTimeout(1000)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })

  await countFrames(page)
  await scrollThrough(page, 60, 300)
  const scrolled = await tellFrames(page)
  await countFrames(page)
  for (const way of [-1, 1, -1]) {
    await swipe(cdp, [250, 400], [way * 150, 0])
    await page.waitForTimeout(800)
  }
  const drawn = await tellFrames(page)
  // The last swipe goes left, so the balances should be showing; if they are not, the frames
  // counted say nothing about drawing aside.
  const { x } = (await page.locator('[id^=right-]').first().boundingBox())!
  if (x > 390) throw new Error('The balances are still out of sight')
  await page.context().close()
  return [`${LINES} lines of the statement scrolled: ${scrolled}; drawn aside: ${drawn}`]
}

export default statement
