/*
 * Measures a dashboard whose feeds have been filled up: the time from the tap to the drawn screen,
 * how far the layout shifts, and the frames while its carousels are swiped and the page scrolls.
 * The tap is made from the profile, so that the dashboard has to be built again.
 */
import { countFrames, scrollThrough, signIn, slowPhone, swipe, tellFrames, type Measurement } from './phone'

/**
 * Repeats one row with ids from 1 to `count`.
 */
const copies = (row: { id: number }, count: number) =>
  Array.from({ length: count }, (_, nth) => ({ ...row, id: nth + 1 }))

/** A day full of news: how soon the dashboard stands after the tap, and whether it moves or stutters then. */
const dashboard: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  await page.route('**/api/member', async (route) => {
    const answer = await (await route.fetch()).json()
    for (const [feed, count] of Object.entries({ notices: 30, videos: 20, community: 20, reviews: 20 }))
      answer[feed] = copies(answer[feed][0], count)
    await route.fulfill({ json: answer })
  })
  await signIn(page, url)
  await page.getByRole('button', { name: 'Profile', exact: true }).click()
  await page.waitForURL(/#\/profile/)
  await page.waitForTimeout(1000)
  const painted = await page.evaluate(async () => {
    const state = window as unknown as { shift: number }
    // Kept on `window` because a later `evaluate` reads the sum, after the waiting below, so that
    // late shifts count too.
    state.shift = 0
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) state.shift += (entry as unknown as { value: number }).value
    }).observe({ type: 'layout-shift' })
    const start = performance.now()
    const home = [...document.querySelectorAll('nav button')].find((tab) => tab.textContent?.includes('Home'))
    ;(home as HTMLElement).click()
    while (!document.querySelector('.guides')) await new Promise(requestAnimationFrame)
    // A frame callback runs before the frame is painted and the timeout inside it comes after, so
    // the time includes the drawing.
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    return performance.now() - start
  })
  await page.locator('.warehouse-address').waitFor()
  await page.waitForTimeout(1500)
  const shift = await page.evaluate(() => (window as unknown as { shift: number }).shift)

  const rows = page.locator('.slides')
  // The first look from outside takes the page a long frame of its own.
  await rows.first().scrollIntoViewIfNeeded()
  await countFrames(page)
  for (let row = 0; row < (await rows.count()); row++) {
    await rows.nth(row).scrollIntoViewIfNeeded()
    const before = await rows.nth(row).evaluate((slides) => slides.scrollLeft)
    const box = (await rows.nth(row).boundingBox())!
    // From 320 to 60 across, at half the height of the row.
    await swipe(cdp, [320, box.y + box.height / 2], [-260, 0])
    await page.waitForTimeout(500)
    const after = await rows.nth(row).evaluate((slides) => slides.scrollLeft)
    // A carousel that never moves would give fine frames and a worthless result.
    if (after === before) throw new Error(`the carousel ${row + 1} stays where it is`)
  }
  // A negative step goes up, as the last carousel has left the page further down.
  await scrollThrough(page, -30, 200)
  const frames = await tellFrames(page)
  await page.context().close()
  return [
    `a full dashboard: there ${painted.toFixed(0)} ms after the tap, shifted by ${shift.toFixed(3)}; ` +
      `swiped and scrolled: ${frames}`,
  ]
}

export default dashboard
