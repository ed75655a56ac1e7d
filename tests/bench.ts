/* How quick the app is on a slow phone: its start next to a bare page's, a long list and a map under the thumb. */
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import type { AddressInfo } from 'node:net'
import { chromium, type Browser, type CDPSession, type Page } from 'playwright-core'
import { build } from 'vite'
import { app as service } from '../service/app'
import { findChromium } from './chromium'

const SLOWER = 4
const RUNS = 9

/** Serves a build compressed, as a web server does. */
async function serveBuild(root: string) {
  const app = new Hono().use(compress()).route('/', service)
  app.use('/*', serveStatic({ root }))
  const server = serve({ fetch: app.fetch, port: 0 })
  await new Promise((resolve) => server.once('listening', resolve))
  return { url: `http://localhost:${(server.address() as AddressInfo).port}/`, close: () => server.close() }
}

async function slowPhone(browser: Browser): Promise<{ page: Page; cdp: CDPSession }> {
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

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!
const megabytes = (bytes: number) => (bytes / 2 ** 20).toFixed(1)
const kilobytes = (bytes: number) => (bytes / 1000).toFixed(0)

async function memory(cdp: CDPSession) {
  await cdp.send('HeapProfiler.collectGarbage')
  return (await cdp.send('Runtime.getHeapUsage')).usedSize
}

const tellWhenReady = `(function look() {
  if (document.querySelector('input')?.getClientRects().length) document.documentElement.dataset.ready = performance.now()
  else requestAnimationFrame(look)
})()`

/** Until the field can be typed into: milliseconds, bytes by kind, and the memory then. */
async function measureStart(browser: Browser, url: string, waits = 0) {
  const times: number[] = []
  const bytes = { script: 0, stylesheet: 0, other: 0 }
  let used = 0
  for (let run = 0; run < RUNS; run++) {
    const { page, cdp } = await slowPhone(browser)
    await cdp.send('Network.enable')
    const kinds = new Map<string, string>()
    const loaded = { script: 0, stylesheet: 0, other: 0 }
    cdp.on('Network.responseReceived', ({ requestId, type }) => kinds.set(requestId, type.toLowerCase()))
    cdp.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
      const kind = kinds.get(requestId)
      loaded[kind === 'script' || kind === 'stylesheet' ? kind : 'other'] += encodedDataLength
    })
    // The page itself looks at each frame: asking from outside would cost it time.
    await page.addInitScript({ content: tellWhenReady })
    await page.goto(url)
    await page.waitForTimeout(waits + 1000)
    times.push(Number(await page.locator('html').getAttribute('data-ready')) - waits)
    Object.assign(bytes, loaded)
    used = await memory(cdp)
    await page.context().close()
  }
  return { time: median(times), ...bytes, used }
}

async function signIn(page: Page, url: string) {
  await page.goto(url)
  await page.getByPlaceholder('Phone No / Email').fill('demo@lumora.example')
  await page.getByPlaceholder('Password').fill('lumora123')
  await page.getByRole('button', { name: 'Login', exact: true }).click()
  await page.waitForURL(/#\/dashboard/)
}

const tellFrames = ({ longest, over50 }: { longest: number; over50: number }) =>
  `longest frame ${longest.toFixed(0)} ms, ${over50} over 50 ms`
const readFrames = (frames: number[]) => ({
  longest: Math.max(...frames),
  over50: frames.filter((length) => length > 50).length,
})

const countFrames = `frames = []; last = performance.now(); (function look() {
  const now = performance.now()
  frames.push(now - last)
  last = now
  requestAnimationFrame(look)
})()`

/** Draws a finger to and fro over the address form's map. */
async function measureMap(browser: Browser, url: string) {
  const { page, cdp } = await slowPhone(browser)
  await signIn(page, url)
  await page.evaluate(() => (location.hash = '#/address-book/add-address'))
  await page.locator('#mapContainer img').first().waitFor()
  await page.waitForTimeout(2000)
  await page.evaluate(countFrames)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number, y = 0) =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y }] })
  for (const way of [1, -1, 1, -1]) {
    await touch('touchStart', 195, 200)
    for (let step = 1; step <= 40; step++) await touch('touchMove', 195 + way * step * 4, 200 + step * 2)
    await touch('touchEnd')
    await page.waitForTimeout(300)
  }
  const frames = await page.evaluate<number[]>('frames')
  await page.context().close()
  return readFrames(frames)
}

const copies = (row: { id: number }, count: number) =>
  Array.from({ length: count }, (_, nth) => ({ ...row, id: nth + 1 }))

/** A day full of news: how soon the dashboard stands after the tap, and whether it moves or stutters then. */
async function measureDashboard(browser: Browser, url: string) {
  const { page } = await slowPhone(browser)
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
    state.shift = 0
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) state.shift += (entry as unknown as { value: number }).value
    }).observe({ type: 'layout-shift' })
    const start = performance.now()
    const home = [...document.querySelectorAll('nav button')].find((tab) => tab.textContent?.includes('Home'))
    ;(home as HTMLElement).click()
    while (!document.querySelector('.warehouse-address')) await new Promise(requestAnimationFrame)
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    return performance.now() - start
  })
  await page.waitForTimeout(1500)
  const shift = await page.evaluate(() => (window as unknown as { shift: number }).shift)
  await page.evaluate(countFrames)
  await page.evaluate(async () => {
    const rows = [...document.querySelectorAll('.slides')]
    for (let step = 0; step < 200; step++) {
      scrollBy(0, 30)
      for (const row of rows) row.scrollLeft += 6
      await new Promise(requestAnimationFrame)
    }
  })
  const frames = await page.evaluate<number[]>('frames')
  await page.context().close()
  return { painted, shift, ...readFrames(frames) }
}

/** Loads a long list, scrolls through it frame by frame, ticks a parcel, and changes the filter again and again. */
async function measureList(browser: Browser, url: string) {
  const { page, cdp } = await slowPhone(browser)
  const slowDown = (rate: number) => cdp.send('Emulation.setCPUThrottlingRate', { rate })
  await slowDown(1)
  await signIn(page, url)

  const nextPage = () => page.waitForResponse(/\/parcels\?page=/)
  const toTop = () => page.evaluate(() => scrollTo(0, 0))
  const first = nextPage()
  await page.evaluate(() => (location.hash = '#/parcels'))
  for (let answer = await first, rows = 0; rows < 2000;) {
    rows += ((await answer.json()) as { parcels: unknown[] }).parcels.length
    const next = nextPage()
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
    answer = await next
  }
  await slowDown(SLOWER)

  const frames = await page.evaluate(async () => {
    const lengths: number[] = []
    let last = await new Promise<number>(requestAnimationFrame)
    for (let step = 0; step < 300; step++) {
      scrollBy(0, -60)
      const now = await new Promise<number>(requestAnimationFrame)
      lengths.push(now - last)
      last = now
    }
    return lengths
  })
  const tick = await page.evaluate(async () => {
    const boxes = [...document.querySelectorAll<HTMLElement>('article input[type=checkbox]')]
    const start = performance.now()
    boxes.find((box) => box.getBoundingClientRect().top > 100)!.click()
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    return performance.now() - start
  })

  await slowDown(1)
  await toTop()
  const used: number[] = []
  for (let change = 0; change < 21; change++) {
    const answer = nextPage()
    await page.getByRole('button', { name: /In Transit/i }).click()
    await answer
    await page.waitForTimeout(100)
    if (change % 10 === 0) used.push(await memory(cdp))
  }
  await page.context().close()
  return { ...readFrames(frames), tick, used }
}

await build({
  root: 'tests/bare',
  configFile: 'vite.config.ts',
  logLevel: 'error',
  build: { outDir: '../../dist-bare', emptyOutDir: true },
})
const browser = await chromium.launch({ executablePath: findChromium() })
const [app, bare] = [await serveBuild('dist'), await serveBuild('dist-bare')]
try {
  const bareStart = await measureStart(browser, bare.url)
  // The splash stays for a second whatever the phone: what counts is the rest.
  const appStart = await measureStart(browser, app.url, 1000)
  console.log(`CPU slowed ${SLOWER} times, median of ${RUNS} starts, until the field can be typed into:`)
  for (const [name, start] of Object.entries({ 'bare page': bareStart, 'the app': appStart }))
    console.log(
      `  ${name.padEnd(10)} ${start.time.toFixed(0).padStart(5)} ms  ${kilobytes(start.script)} KB script  ` +
        `${kilobytes(start.stylesheet)} KB styles  ${kilobytes(start.other)} KB other  ${megabytes(start.used)} MB memory`,
    )
  console.log(`  the app takes ${(appStart.time / bareStart.time).toFixed(2)} times the bare page's time`)
  const home = await measureDashboard(browser, app.url)
  console.log(
    `a full dashboard: there ${home.painted.toFixed(0)} ms after the tap, shifted by ${home.shift.toFixed(3)}; ` +
      `scrolled: ${tellFrames(home)}`,
  )
  const list = await measureList(browser, app.url)
  console.log(`2,000 parcels scrolled: ${tellFrames(list)}; a tick box answers in ${list.tick.toFixed(0)} ms`)
  console.log(`the map dragged to and fro: ${tellFrames(await measureMap(browser, app.url))}`)
  console.log(`memory after 1, 11 and 21 changes of the filter: ${list.used.map(megabytes).join(', ')} MB`)
} finally {
  await browser.close()
  app.close()
  bare.close()
}
