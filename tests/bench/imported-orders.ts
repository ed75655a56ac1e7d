/*
 * Measures scrolling through 500 imported orders. They are first loaded page by page at full speed
 * by jumping to the end of the list; only then is the processor slowed and the frames counted.
 */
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

/** Loads the orders that came over from the marketplace, and scrolls through them. */
const importedOrders: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  const slowDown = (rate: number) => cdp.send('Emulation.setCPUThrottlingRate', { rate })
  await slowDown(1)
  await signIn(page, url)

  const nextPage = () => page.waitForResponse(/\/taobao\/orders\?page=/)
  // The wait starts before the screen opens, or a quick answer could be missed.
  const first = nextPage()
  await openScreen(page, '/taobao')
  for (let answer = await first, rows = 0; rows < 500;) {
    rows += ((await answer.json()) as { taobao_orders: unknown[] }).taobao_orders.length
    // Leaves before waiting for a page that is not needed.
    if (rows >= 500) break
    const next = nextPage()
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
    answer = await next
  }
  await slowDown(SLOWER)
  await countFrames(page)
  // Upwards, because loading has left the page at its end.
  await scrollThrough(page, -60, 300)
  const frames = await tellFrames(page)
  await page.context().close()
  return [`500 imported orders scrolled: ${frames}`]
}

export default importedOrders
