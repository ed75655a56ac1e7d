/*
 * Measures a long conversation in three stages on one page: opening it, typing a reply and
 * scrolling back. The service's answer is stretched to 500 messages before it reaches the app, and
 * each stage starts its own count of frames and adds one line to the result.
 */
import { countFrames, openScreen, signIn, slowPhone, tellFrames, type Measurement } from './phone'

/** A conversation of 500 messages: opened, answered in and scrolled back. */
const conversation: Measurement = async (browser, url) => {
  const { page } = await slowPhone(browser)
  await page.route(/\/tickets\/\d+\/tickets$/, async (route) => {
    const answer = await (await route.fetch()).json()
    const { chats } = answer as { chats: object[] }
    // Goes round the messages that came, with ids from 1 to 500 so that each stays distinct.
    answer.chats = Array.from({ length: 500 }, (_, nth) => ({ ...chats[nth % chats.length], id: nth + 1 }))
    await route.fulfill({ json: answer })
  })
  await signIn(page, url)
  await openScreen(page, '/tickets')
  await page.getByRole('button', { name: 'View Detail' }).first().waitFor()
  await page.waitForTimeout(1500)

  const lines: string[] = []
  const measure = async (what: string, run: () => Promise<unknown>) => {
    await countFrames(page)
    await run()
    lines.push(`a conversation of 500 messages, ${what}: ${await tellFrames(page)}`)
  }
  await measure('opened', async () => {
    await page.getByRole('button', { name: 'View Detail' }).first().click()
    // Counted from 0, so opening ends when the fortieth message is there.
    await page.locator('.message').nth(39).waitFor({ timeout: 60_000 })
  })
  await measure('a reply typed', () =>
    page.getByPlaceholder('Type a message...').pressSequentially('When will the last package leave?', {
      delay: 60,
    }),
  )
  await measure('scrolled back', () =>
    page.evaluate(async () => {
      // Nearly as quick as a thumb can.
      for (let frame = 0; frame < 300; frame++) {
        // A smaller `scrollTop` moves towards the older messages: 300 frames of 60 pixels are at
        // most 18,000.
        document.querySelector('.message-area')!.scrollTop -= 60
        await new Promise(requestAnimationFrame)
      }
    }),
  )
  await page.context().close()
  return lines
}

export default conversation
