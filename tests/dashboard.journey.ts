/*
 * Covers what a member meets around the dashboard: the warehouse address, an invitation, a
 * notification and the live chat. The clipboard, the back button and notifications are worked
 * through window.phone. Both tests look at what must not carry over, be it a closed invitation
 * after a reload or one member's chat after another signs in.
 */
import { expect, test } from 'vitest'
import { openApp, signIn } from './member'

test('at home a member copies the warehouse address, closes an invitation, and follows a notification', async () => {
  const page = await openApp()
  await signIn(page)
  await page.getByRole('button', { name: 'One-click copy' }).click()
  const number = await page.getByText(/^LU\d+$/).innerText()
  // The copied address must carry this member's own number. It is polled because the click does
  // not wait for the clipboard.
  await expect.poll(() => page.evaluate(() => window.phone!.clipboard)).toContain(`收货人: Lumora#${number}`)

  const invitation = page.getByRole('button', { name: 'Subscribe Lumora Pro' })
  await invitation.waitFor()
  await page.getByRole('button', { name: 'Close', exact: true }).click()
  await invitation.waitFor({ state: 'detached' })

  // The notification opens the closed app: the shipments lie on top of the dashboard.
  await page.reload()
  await page.evaluate(() => window.phone!.push({ redirect: '/shipments' }))
  await page.waitForURL(/#\/shipments/)
  await page.evaluate(() => window.phone!.back())
  await page.waitForURL(/#\/dashboard/)
  // count() does not wait, so the dashboard has to be there first; otherwise zero invitations
  // would prove nothing.
  await page.getByText(number, { exact: true }).waitFor()
  expect(await invitation.count()).toBe(0)
})

test('the live chat speaks for whoever is signed in', async () => {
  const page = await openApp()
  await signIn(page)
  await page.getByRole('button', { name: 'Page 3' }).click()
  await page.getByRole('button', { name: 'Live Chat' }).click()
  const chat = page.locator('#live-chat')
  await chat.getByText(/\[LU\d+\]/).waitFor()
  const first = await chat.innerText()
  await page.evaluate(() => window.phone!.back())
  await chat.waitFor({ state: 'hidden' })

  await page.evaluate(() => (location.hash = '#/setting'))
  await page.getByRole('button', { name: 'Logout' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Logout' }).click()
  await signIn(page)
  await page.getByRole('button', { name: 'Page 3' }).click()
  await page.getByRole('button', { name: 'Live Chat' }).click()
  await chat.getByText(/\[LU\d+\]/).waitFor()
  // The chat's text holds the member's number, so the same text would mean that it still speaks
  // for the first member.
  expect(await chat.innerText()).not.toBe(first)
  // Opening the chat for a second member must not load its script again.
  expect(await page.locator('script[src*="chat.js"]').count()).toBe(1)
})
