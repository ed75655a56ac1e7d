/*
 * Measures two things on one slowed page: scrolling through a feed of a thousand posts, and typing
 * at the end of a long description. The feed is made from the service's own answer, and the
 * processor runs at full speed until the list stands, so that only the scrolling and typing are
 * slowed.
 */
import type { Post } from '../../src/records/post'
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

const POSTS = 1000

/** Scrolls through a thousand posts with pictures, and goes on writing a long one. */
const community: Measurement = async (browser, url) => {
  const { page, cdp } = await slowPhone(browser)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  await page.route('**/api/posts?page=*', async (route) => {
    const answer = await (await route.fetch()).json()
    const some = (answer.posts as Post[]).filter(({ cover_img }) => cover_img)
    // Repeats the posts that have a picture and numbers them from 1 to 1000, so that no id occurs
    // twice.
    const posts = Array.from({ length: POSTS }, (_, nth) => ({ ...some[nth % some.length], id: nth + 1 }))
    await route.fulfill({ json: { posts, end: false } })
  })
  await signIn(page, url)
  await openScreen(page, '/community')
  await page.locator('article').nth(10).waitFor()
  // The route added last is asked first, so from here on further pages come back empty.
  await page.route('**/api/posts?page=*', (route) => route.fulfill({ json: { end: true } }))
  await page.waitForTimeout(1000)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  await countFrames(page)
  await scrollThrough(page, 60, 300)
  const scrolled = await tellFrames(page)

  await openScreen(page, '/community/new')
  const description = page.getByLabel('Description')
  // 30 characters 167 times make 5,010.
  await description.fill('Twelve cups, all whole. #cups '.repeat(167))
  await page.waitForTimeout(1000)
  await countFrames(page)
  await description.press('End')
  await description.pressSequentially('And one more thing #office', { delay: 60 })
  const typed = await tellFrames(page)
  await page.context().close()
  return [
    `${POSTS.toLocaleString('en')} posts scrolled: ${scrolled}`,
    `typing into a post of 5,000 characters: ${typed}`,
  ]
}

export default community
