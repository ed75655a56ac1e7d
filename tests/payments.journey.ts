/*
 * Pays in the ways the app offers: a top-up by e-wallet, a shipment through a gateway, a bank
 * transfer with a slip. chooseMethod and payOutside carry the steps that the tests share. Requests
 * are refused, or their answers dropped, on purpose, to show that the amount stays the same and
 * that nothing is reported twice. The last test looks at the balances in the history.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answer, openApp, signIn, signInAsDemo } from './member'

async function chooseMethod(page: Page, current: string, wanted: string) {
  // The button bears the name of the current method, so the caller has to know what is chosen at
  // that moment.
  await page.getByRole('main').getByRole('button', { name: current }).click()
  const sheet = page.getByRole('dialog', { name: 'Select Payment Method' })
  await sheet.getByRole('button', { name: wanted }).click()
  await sheet.waitFor({ state: 'hidden' })
}

/** Presses the pay button, and then a button of the gateway's page, which opens outside the app. */
async function payOutside(page: Page, button: string) {
  // The wait begins before the press and is awaited after it; a page that opened in between would
  // be missed otherwise.
  const opened = page.context().waitForEvent('page')
  await page.getByRole('button', { name: /^Pay \(MYR/ }).click()
  const gateway = await opened
  await gateway.getByRole('button', { name: button }).click()
  await gateway.getByText('You can go back to the app now').waitFor()
  await gateway.close()
}

test('a wallet is topped up by e-wallet, up to its receipt', async () => {
  const page = await openApp()
  await signIn(page)
  await page.getByRole('button', { name: 'Wallet', exact: true }).click()
  await page.getByRole('button', { name: 'Top Up' }).click()
  // The amount fills from the cents: a typed 5 is 0.05, which with 200.00 in the wallet makes
  // 200.05.
  await page.getByRole('textbox', { name: 'Topup Amount' }).pressSequentially('5')
  await page.getByText('RM 200.05 (New Balance)').waitFor()
  await page.getByRole('button', { name: 'MYR 50', exact: true }).click()
  await chooseMethod(page, 'Payment Method', 'Boost Pay')
  await payOutside(page, 'Pay')

  const receipt = page.locator('#receiptModal')
  await receipt.getByText('Payment Successfully').waitFor()
  await receipt.getByText('50.50').waitFor()
  await page.evaluate(() => window.phone!.back())
  // Going back from the receipt leads to the wallet and not to the form that was just paid.
  await page.waitForURL(/#\/wallet$/)
  await page.getByText('Top Up via Boost Pay').first().waitFor()
  // Looks for a part of the text, so a balance of 250.00 passes.
  expect(await page.locator('.balance').first().innerText()).toContain('50.00')
  await page.evaluate(() => window.phone!.back())
  await page.waitForURL(/#\/dashboard/)
})

test('a shipment is rounded up, refused, and paid at the second try', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/shipments'))
  await page.getByRole('tab', { name: 'Unpaid' }).click()
  await page.getByRole('article').getByRole('button', { name: /^Pay/ }).first().click()
  await page.getByText('Order Summary').waitFor()
  await chooseMethod(page, 'My Wallet', "Touch 'n Go Pay")

  // Refuses the first request only; the second try reaches the server.
  await page.route(
    '**/wallet/topup/tng',
    (route) => route.fulfill({ status: 400, json: { error: 'tng_fail' } }),
    {
      times: 1,
    },
  )
  const total = await page.getByRole('button', { name: /^Pay \(MYR/ }).innerText()
  await page.getByRole('button', { name: /^Pay \(MYR/ }).click()
  await page.getByRole('button', { name: 'I am willing' }).click()
  await answer(page, 'Ok')
  // A refused payment must leave the amount as it was before the rounding up was agreed to.
  expect(await page.getByRole('button', { name: /^Pay \(MYR/ }).innerText()).toBe(total)

  // payOutside presses nothing else in the app, so the gateway has to open this time without
  // another question.
  await payOutside(page, 'Pay')
  await page.locator('#receiptModal').getByRole('button', { name: 'Back to Wallet' }).click()
  await page.waitForURL(/#\/wallet$/)
  await page
    .getByText(/Payment To/)
    .first()
    .waitFor()
  // Nothing lies behind that would charge once more.
  await page.evaluate(() => window.phone!.back())
  await page.waitForURL(/#\/shipments/)
})

test('a transfer is reported once, with its slip, though the photo is slow and the answer lost', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => window.phone!.shortcut('wallet-topup'))
  await chooseMethod(page, 'Payment Method', 'Bank Transfer')
  await page.getByText('Lumora').first().click()
  await page.getByLabel('Payer Name').fill('Tan Mei Ling')
  await page.getByRole('button', { name: 'Today' }).click()

  const reports: string[] = []
  await page.route('**/wallet/bank-transfer', async (route) => {
    // Only the sending of a report is tampered with; other requests to the same address pass.
    if (route.request().method() !== 'POST') return route.continue()
    reports.push(route.request().postData()!)
    // The server receives the report, but its answer never reaches the app. To the app this looks
    // like a failure, although the transfer is recorded.
    await route.fetch()
    await route.abort()
  })
  await page.evaluate(() => {
    // Slows down the decoding of pictures by 1.5 seconds, so that "Submit" is pressed while the
    // slip is still being prepared. It is a function and not an arrow, because "this" has to be
    // the image.
    const { decode } = HTMLImageElement.prototype
    HTMLImageElement.prototype.decode = async function () {
      await new Promise((done) => setTimeout(done, 1500))
      return decode.call(this)
    }
  })
  // A screenshot is a real PNG, which the decoding needs.
  const slip = { name: 'slip.png', mimeType: 'image/png', buffer: await page.screenshot() }
  await page.locator('input[type=file]').setInputFiles(slip)
  await page.getByRole('button', { name: /^Submit Top Up/ }).click()
  await answer(page, 'Take a look')
  await page.waitForURL(/#\/wallet$/)
  await page.locator('.pending article').first().waitFor()
  expect(await page.locator('.pending article').count()).toBe(1)
  // One entry means one report. Its first 22 characters are exactly the prefix of a PNG data URL,
  // so a report sent before the slip was ready fails too.
  expect(reports.map((report) => JSON.parse(report).image.base64.slice(0, 22))).toEqual([
    'data:image/png;base64,',
  ])
})

test('drawn to the left, the whole history shows the balances', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/wallet/transaction'))
  await page.getByRole('button', { name: 'Slide Left for Balance' }).click()
  const isInSight = () =>
    page.evaluate(() => {
      // Asks what lies on top at the middle of the balance. If it is covered or off the screen,
      // another element or null comes back, and contains gives false for both.
      const balance = document.querySelector('#right-0')!
      const { x, y, width, height } = balance.getBoundingClientRect()
      return balance.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    })
  await expect.poll(isInSight).toBe(true)
})
