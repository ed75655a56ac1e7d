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
  const list = await measureList(browser, app.url)
  console.log(`2,000 parcels scrolled: ${tellFrames(list)}; a tick box answers in ${list.tick.toFixed(0)} ms`)
  console.log(`the map dragged to and fro: ${tellFrames(await measureMap(browser, app.url))}`)
  console.log(`memory after 1, 11 and 21 changes of the filter: ${list.used.map(megabytes).join(', ')} MB`)
} finally {
  await browser.close()
  app.close()
  bare.close()
}
