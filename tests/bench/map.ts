/*
 * Measures how smoothly the address form's map follows a finger, once its first picture is there
 * and it has had time to settle.
 */
import { countFrames, openScreen, signIn, slowPhone, swipe, tellFrames, type Measurement } from './phone'

/** Draws a finger to and fro over the address form's map. */
const map: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  await signIn(page, url)
  await openScreen(page, '/address-book/add-address')
  await page.locator('#mapContainer img').first().waitFor()
  await page.waitForTimeout(2000)
  await countFrames(page)
  for (const way of [1, -1, 1, -1]) {
    // Sideways the four swipes cancel out; downwards they add up to 320 pixels.
    await swipe(cdp, [195, 200], [way * 160, 80])
    await page.waitForTimeout(300)
  }
  const frames = await tellFrames(page)
  await page.context().close()
  return [`the map dragged to and fro: ${frames}`]
}

export default map
