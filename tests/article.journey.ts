/*
 * Starts a Vite server for the workbench, opens its article piece in the app's test page, and
 * checks what is left of the markup: what its links open, whether its script ran, which elements
 * remain and how much room it takes.
 */
import { createServer, type ViteDevServer } from 'vite'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openApp } from './member'

let workbench: ViteDevServer
beforeAll(async () => {
  workbench = await createServer({
    server: { port: 0 },
    cacheDir: 'node_modules/.vite-workbench',
    logLevel: 'error',
  })
  await workbench.listen()
})
afterAll(() => workbench.close())

test('an article with hostile markup is harmless', async () => {
  const page = await openApp()
  // Port 0 lets the system choose a free port, so the address is known only once the server
  // listens.
  await page.goto(`${workbench.resolvedUrls!.local[0]}workbench.html?piece=article`)
  const article = page.locator('#hostile')
  await article.getByText('Plain words').waitFor()
  // A dispatched event also reaches links that are hidden or covered, which a real click would
  // wait for.
  for (const link of await article.locator('a').all()) await link.dispatchEvent('click')

  await expect.poll(() => page.evaluate(() => window.phone!.opened)).toEqual(['https://evil.example/'])
  expect(await page.evaluate(() => (window as { hacked?: unknown }).hacked)).toBeUndefined()
  expect(
    await article
      .locator('script, style, svg, math, iframe, form, input, [style], [onclick], [onerror]')
      .count(),
  ).toBe(0)
  const veil = (await article.locator('.dialog-box-veil').boundingBox())!
  expect(veil.height).toBeLessThan(300)
})
