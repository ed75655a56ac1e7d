/*
 * Measures a list of at least 2,000 parcels: scrolling, the answer of a tick box, and the memory
 * held while the filter changes. Loading and the filter changes run at full speed; only the
 * scrolling and the tick are slowed.
 */
import {
  countFrames,
  megabytes,
  memory,
  openScreen,
  pressTime,
  scrollThrough,
  signIn,
  slowPhone,
} from './phone'
import { SLOWER, tellFrames, type Measurement } from './phone'

/** Loads a long list, scrolls through it frame by frame, ticks a parcel, and changes the filter again and again. */
const parcels: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  const slowDown = (rate: number) => cdp.send('Emulation.setCPUThrottlingRate', { rate })
  await slowDown(1)
  await signIn(page, url)

  const nextPage = () => page.waitForResponse(/\/parcels\?page=/)
  const first = nextPage()
  await openScreen(page, '/parcels')
  for (let answer = await first, rows = 0; rows < 2000;) {
    // Counts what really arrived, so the size of a page doesn't matter.
    rows += ((await answer.json()) as { parcels: unknown[] }).parcels.length
    const next = nextPage()
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
    answer = await next
  }
  await slowDown(SLOWER)
  await countFrames(page)
  await scrollThrough(page, -60, 300)
  const frames = await tellFrames(page)
  const tick = await pressTime(page, 'article input[type=checkbox]')

  await slowDown(1)
  await page.evaluate(() => scrollTo(0, 0))
  const used: number[] = []
  for (let change = 0; change < 21; change++) {
    // Waits for the response from before the press, so that a quick one isn't missed.
    const answer = nextPage()
    await page.getByRole('button', { name: /In Transit/i }).click()
    await answer
    await page.waitForTimeout(100)
    // `change` counts from 0, so 0, 10 and 20 stand for 1, 11 and 21 changes. `memory` collects
    // garbage first, so growth means something is still held.
    if (change % 10 === 0) used.push(await memory(cdp))
  }
  await page.context().close()
  return [
    `2,000 parcels scrolled: ${frames}; a tick box answers in ${tick.toFixed(0)} ms`,
    `memory after 1, 11 and 21 changes of the filter: ${used.map(megabytes).join(', ')} MB`,
  ]
}

export default parcels
