import { build } from 'vite'
import type { Browser } from 'playwright-core'
import { megabytes, memory, slowPhone, SLOWER, type Measurement } from './phone'
import { serveBuild } from './serve'

const RUNS = 9

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!
const kilobytes = (bytes: number) => (bytes / 1000).toFixed(0)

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

/** The app's start, next to that of a page with nothing but the field. */
const start: Measurement = async (browser, url) => {
  await build({
    root: 'tests/bare',
    configFile: 'vite.config.ts',
    logLevel: 'error',
    build: { outDir: '../../dist-bare', emptyOutDir: true },
  })
  const bare = await serveBuild('dist-bare')
  const bareStart = await measureStart(browser, bare.url)
  bare.close()
  // The splash stays for a second whatever the phone: what counts is the rest.
  const appStart = await measureStart(browser, url, 1000)
  return [
    `CPU slowed ${SLOWER} times, median of ${RUNS} starts, until the field can be typed into:`,
    ...Object.entries({ 'bare page': bareStart, 'the app': appStart }).map(
      ([name, start]) =>
        `  ${name.padEnd(10)} ${start.time.toFixed(0).padStart(5)} ms  ${kilobytes(start.script)} KB script  ` +
        `${kilobytes(start.stylesheet)} KB styles  ${kilobytes(start.other)} KB other  ${megabytes(start.used)} MB memory`,
    ),
    `  the app takes ${(appStart.time / bareStart.time).toFixed(2)} times the bare page's time`,
  ]
}

export default start
