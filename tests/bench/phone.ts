import type { Browser, CDPSession, Page } from 'playwright-core'

export const SLOWER = 4

/** One thing that is measured. What it gives is printed, a line each. */
export type Measurement = (browser: Browser, url: string) => Promise<string[]>

/** A phone with a slow processor. */
export async function slowPhone(browser: Browser): Promise<{ page: Page; cdp: CDPSession }> {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
  })
  const page = await context.newPage()
  const cdp = await context.newCDPSession(page)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return { page, cdp }
}

export async function signIn(page: Page, url: string) {
  await page.goto(url)
  await page.getByPlaceholder('Phone No / Email').fill('demo@lumora.example')
  await page.getByPlaceholder('Password').fill('lumora123')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await page.waitForURL(/#\/dashboard/)
}

export const openScreen = (page: Page, path: string) =>
  page.evaluate((path) => void (location.hash = path), path)

/** Draws a finger over the screen, from one point by so many pixels. */
export async function swipe(cdp: CDPSession, [x, y]: [number, number], [right, down]: [number, number]) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', part?: number) =>
    cdp.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: part === undefined ? [] : [{ x: x + right * part, y: y + down * part }],
    })
  await touch('touchStart', 0)
  for (let step = 1; step <= 20; step++) await touch('touchMove', step / 20)
  await touch('touchEnd')
}

/** Counts the frames that the page draws from now on, for `tellFrames`. */
export const countFrames = (page: Page) =>
  page.evaluate(`frames = []; last = performance.now(); (function look() {
    const now = performance.now()
    frames.push(now - last)
    last = now
    requestAnimationFrame(look)
  })()`)

export async function tellFrames(page: Page): Promise<string> {
  const frames = await page.evaluate<number[]>('frames')
  const long = frames.filter((length) => length > 50).length
  return `longest frame ${Math.max(...frames).toFixed(0)} ms, ${long} over 50 ms`
}

/** Scrolls the page, a step each frame. */
export const scrollThrough = (page: Page, step: number, frames: number) =>
  page.evaluate(
    async ([step, frames]) => {
      for (let frame = 0; frame < frames!; frame++) {
        scrollBy(0, step!)
        await new Promise(requestAnimationFrame)
      }
    },
    [step, frames],
  )

/** How long a press takes until the page has drawn its answer. */
export const pressTime = (page: Page, selector: string) =>
  page.evaluate(async (selector) => {
    const start = performance.now()
    document.querySelector<HTMLElement>(selector)!.click()
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    return performance.now() - start
  }, selector)

export async function memory(cdp: CDPSession): Promise<number> {
  await cdp.send('HeapProfiler.collectGarbage')
  return (await cdp.send('Runtime.getHeapUsage')).usedSize
}

export const megabytes = (bytes: number) => (bytes / 2 ** 20).toFixed(1)
