/*
 * Follows a notification to the post it is about, replies to a comment there, and then hides the
 * post. The reply is tried empty, then sent with a double press, and looked for again after the
 * post was closed and reopened. The last check leaves the screen and asks the server.
 */
import { expect, test } from 'vitest'
import { answer, openApp, signIn } from './member'

test('a notification leads to its post, whose comment is answered; then the post is hidden', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => (location.hash = '#/notifications'))
  const notification = page.getByRole('article').filter({ hasText: 'My desk setup' })
  await notification.getByRole('button', { name: 'Open' }).click()
  const post = page.getByRole('dialog', { name: 'My desk setup' })

  await post.getByRole('button', { name: 'Clean. Where is the cable tray from?' }).click()
  const field = page.getByPlaceholder('Reply to @Jun Hao:')
  // Two spaces are text to the field but say nothing, so they have to be refused like an empty
  // comment.
  await field.fill('  ')
  await page.getByRole('button', { name: 'Send' }).click()
  await page.getByText('Comment cannot be empty!').waitFor()
  await answer(page, 'Ok')
  await field.fill('From the same shop')
  // Two quick presses must send one reply; the count below would be 2 otherwise.
  await page.getByRole('button', { name: 'Send' }).dblclick()
  await post.getByText('Comment send').waitFor()
  // count() doesn't wait for anything, so the sending has to be over before it is read.
  await field.waitFor({ state: 'hidden' })
  expect(await post.getByText('From the same shop').count()).toBe(1)

  // The back button closes the post, and it opens again.
  await page.evaluate(() => window.phone!.back())
  await post.waitFor({ state: 'hidden' })
  await notification.getByRole('button', { name: 'Open' }).click()
  await post.getByText('From the same shop').waitFor()

  await post.getByRole('button', { name: 'Report' }).click()
  await page.getByRole('button', { name: 'No Interested' }).click()
  await page.getByText('This content hided successful').waitFor()
  await answer(page, 'Ok')
  await post.waitFor({ state: 'hidden' })
  // Uses the token that the app stored to fetch the member's record, so the hiding is checked
  // where it is kept and not only by the dialog going away.
  const member = await page.evaluate(async () => {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    return (await fetch('api/member', { headers })).json()
  })
  expect(member.community.map(({ id }: { id: number }) => id)).not.toContain(31)
})
