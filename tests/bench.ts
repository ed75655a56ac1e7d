/* How quick the app is on a slow phone. One thing alone: ONLY=dashboard npm run bench. */
import { chromium } from 'playwright-core'
import community from './bench/community'
import conversation from './bench/conversation'
import dashboard from './bench/dashboard'
import importedOrders from './bench/imported-orders'
import map from './bench/map'
import notices from './bench/notices'
import parcels from './bench/parcels'
import { serveBuild } from './bench/serve'
import shop from './bench/shop'
import start from './bench/start'
import statement from './bench/statement'
import { findChromium } from './chromium'

/**
 * The keys are the names that `ONLY` is compared with, and their order is the order of the run.
 */
const measurements = {
  start,
  dashboard,
  parcels,
  map,
  conversation,
  statement,
  community,
  importedOrders,
  shop,
  notices,
}

const browser = await chromium.launch({ executablePath: findChromium() })
const app = await serveBuild('dist')
try {
  for (const [name, measure] of Object.entries(measurements)) {
    // Without `ONLY` each name is compared with itself and nothing is skipped; `ONLY=map` leaves
    // just the map.
    if ((process.env.ONLY ?? name) !== name) continue
    // Each measurement is awaited before the next begins, so they don't compete for the processor.
    for (const line of await measure(browser, app.url)) console.log(line)
  }
} finally {
  // Reached after a failure too, for a measurement may throw.
  await browser.close()
  app.close()
}
