/*
 * Writes posts in the community and follows them through publishing, searching, editing and
 * earning. The two tests lose the line in opposite ways: in the first the post never reaches the
 * service and is sent again by hand, in the second it arrives and just the answer is lost. In the
 * second, a duplicate on the list would make the last waitFor fail, because Playwright refuses a
 * locator that matches two elements.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answer, openApp, signIn } from './member'

const dot = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)
/**
 * The files differ in name alone, which is enough to tell whether all five were taken.
 */
const pictures = [1, 2, 3, 4, 5].map((name) => ({ name: `${name}.png`, mimeType: 'image/png', buffer: dot }))

/** A new post begins with the phone's gallery. */
async function begin(page: Page) {
  // Waiting starts before the click and is awaited after it; the other way round, the chooser
  // could open before anyone listens for it.
  const gallery = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: 'Publish New Article' }).click()
  await (await gallery).setFiles(pictures)
}
/**
 * This returns the poll and not a number: the caller adds the matcher, which is tried again until
 * the count of removable pictures fits or time runs out.
 */
const taken = (page: Page) => expect.poll(() => page.getByRole('button', { name: /Remove picture/ }).count())

async function linkItem(page: Page) {
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  const sheet = page.getByRole('dialog', { name: 'Item link' })
  // A link without an item's id has to raise an alert first; the second link replaces it and finds
  // the item.
  await sheet.getByRole('textbox').fill('https://shop.example/cup')
  await sheet.getByRole('alert').waitFor()
  await sheet.getByRole('textbox').fill('https://shop.example/item.htm?id=684000001234')
  await sheet.getByText('Ceramic cup').waitFor()
  await sheet.getByRole('button', { name: 'Confirm' }).click()
}

test('a post is written, found by its hashtag, changed, and earns by being read', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => (location.hash = '#/community'))
  await begin(page)
  await taken(page).toBe(5)
  await linkItem(page)
  await page.getByLabel('Title').fill('Cups for the whole office')
  await page.getByLabel('Description').fill('Twelve of them.\n#officecups')
  await page.getByRole('button', { name: '#officecups Add new keyword' }).click()

  // A lost line loses nothing.
  await page.route('**/api/posts', (route) => route.abort(), { times: 1 })
  await page.getByRole('button', { name: 'Publish', exact: true }).click()
  await answer(page, 'Close')
  // The route served a single request, so this second press goes through with the text, pictures
  // and link still in the form.
  await page.getByRole('button', { name: 'Publish', exact: true }).click()
  await page.getByText('Create post successfully').waitFor()
  await answer(page, 'Ok')
  await page.waitForURL(/#\/community\/my/)

  await page.getByRole('button', { name: 'Cups for the whole office' }).click()
  const sheet = page.locator('#detailModal')
  await sheet.getByText('Ceramic cup').waitFor()
  // Playwright compares names without regard to case, so the capital letter here makes no
  // difference.
  await sheet.getByRole('button', { name: '#Officecups' }).click()
  await page.waitForURL(/#\/community$/)
  await page.getByRole('button', { name: 'Cups for the whole office' }).click()
  await sheet.getByRole('button', { name: 'More' }).click()
  // The entry is accepted as a menu item or as plain text; first() is needed because both may
  // match the same element.
  await page
    .getByRole('menuitem', { name: 'Edit Article' })
    .or(page.getByText('Edit Article'))
    .first()
    .click()
  await page.getByLabel('Title').fill('Cups for everybody')
  await page.getByRole('button', { name: 'Publish', exact: true }).click()
  await page.getByText('Update post successfully').waitFor()
  await answer(page, 'Ok')
  await page.getByRole('button', { name: 'Cups for everybody' }).waitFor()

  await page.getByRole('tab', { name: 'Income' }).click()
  await page.getByText('0.004', { exact: true }).waitFor()
  await page.getByRole('button', { name: 'Post Views' }).click()
  // The post has been opened twice by now, once from the member's own list and once from the list
  // under its hashtag.
  await page.getByText('Number of views 2').waitFor()
})

test('a post whose pictures come late is published with all of them, and once, though the answer is lost', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => {
    // The original is kept and called with the picture as this, so decoding still works, only
    // three seconds later. The patch is in place before the gallery is opened.
    const { decode } = HTMLImageElement.prototype
    HTMLImageElement.prototype.decode = async function () {
      await new Promise((resolve) => setTimeout(resolve, 3000))
      return decode.call(this)
    }
    location.hash = '#/community'
  })
  await begin(page)
  await page.getByLabel('Title').fill('Seen from all sides')
  await page.getByLabel('Description').fill('Five pictures.')
  // No picture is ready yet, which proves that Publish is pressed too early and that the app has
  // to wait for them.
  await taken(page).toBe(0)
  await page.route('**/api/posts', async (route) => {
    expect(route.request().postDataJSON().images).toHaveLength(5)
    // fetch() lets the service create the post; aborting afterwards hides that from the app.
    // Without the fetch there would be no post to be led to.
    await route.fetch()
    await route.abort()
  })
  await page.getByRole('button', { name: 'Publish', exact: true }).click()
  await answer(page, 'Take a look')
  await page.getByText('Create post successfully').waitFor()
  await page.getByRole('button', { name: 'Ok', exact: true }).click()
  await page.waitForURL(/#\/community\/my/)
  // There is only one of them.
  await page.getByRole('button', { name: 'Seen from all sides' }).waitFor()
})
