/*
 * Follows rewards from coins to coupon to shipment, and then checks what happens when the answer
 * to a purchase never arrives. The second test runs one routine over a table: every entry names
 * the screen, the call whose answer is to be lost, the presses that lead to that call, and the
 * text by which the purchase is recognised afterwards. The service is told of the coming trouble
 * through a call of its own, made from within the page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Shipment } from '../src/records/shipment'
import { mayTakeCoupon } from '../src/records/shipment-rules'
import { answer, openApp, signInAsDemo } from './member'

test('a member looks in, spends coins on a coupon, and the coupon on a shipment', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/coin'))
  const total = page.locator('.balance strong')
  // The balance is read before checking in, so the test holds whatever the demo member owns at the
  // start.
  const before = Number(await total.innerText())
  await page.getByRole('button', { name: 'Check in', exact: true }).click()
  await answer(page, 'Ok')
  await page.getByRole('button', { name: "You've Already Checked In" }).waitFor()
  expect(Number(await total.innerText())).toBe(before + 2)

  await page.getByRole('button', { name: 'Redeem Coupon' }).click()
  await page.getByRole('button', { name: 'Redeem', exact: true }).first().click()
  await page.getByText('Will use 250 coins').waitFor()
  await answer(page, 'Confirm')
  await page.getByText("You've redeem voucher").waitFor()
  await answer(page, 'Ok')

  // The request is made inside the page, where the member's token lies in localStorage and the
  // relative address leads to the app's own service.
  const { shipments } = await page.evaluate(async () => {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    return (await fetch('api/shipments?page=1&status=unpaid', { headers })).json()
  })
  // The app's own rule picks the shipment, since not every unpaid one need accept a coupon. If
  // none does, the next line fails on undefined.
  const shipment = (shipments as Shipment[]).find(mayTakeCoupon)!
  await page.evaluate((id) => void (location.hash = `#/shipments/${id}/apply-discount`), shipment.id)
  await page.getByRole('button', { name: 'RM 2.5 off shipping' }).first().click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await answer(page, 'Confirm')
  await page.getByRole('alertdialog').getByText('Completed').waitFor()
})

/** Each is carried out once, its answer gets lost, and where the app leads then it can be seen. */
const lostAnswers = [
  {
    screen: 'redeem-coupon',
    call: 'coins/redeem',
    async press(page: Page) {
      await page.getByRole('button', { name: 'Redeem', exact: true }).first().click()
      await answer(page, 'Confirm')
    },
    bought: 'RM 2.5 off shipping',
  },
  {
    screen: 'cashback/exchange-coupon',
    call: 'cashbacks/exchange-coupon',
    async press(page: Page) {
      await page.getByRole('button', { name: 'Coupon', exact: true }).click()
      await page.getByRole('button', { name: 'MYR 3.00' }).click()
      await page.getByRole('button', { name: 'Save' }).click()
      await page.getByRole('button', { name: 'Exchange', exact: true }).click()
    },
    bought: 'RM 3 off shipping',
  },
  {
    screen: 'merchant-vouchers/962001',
    call: 'merchant-vouchers/962001/claim',
    // The question outlives its screen.
    async press(page: Page) {
      // The member leaves while the question is still open and confirms it from the coin screen,
      // so the answer is lost when the voucher's own screen is already gone.
      await page.getByRole('button', { name: 'Claim', exact: true }).click()
      await page.getByText('Do you want to redeem this coupon for 150 coins?').waitFor()
      await page.evaluate(() => window.phone!.back())
      await page.waitForURL(/#\/coin$/)
      await answer(page, 'Confirm')
    },
    // Among older ones of the same voucher.
    bought: new RegExp(`Kopi Lama.*${new Date().toLocaleDateString('sv')}`),
  },
  {
    screen: 'recommend-share/apply-cashback',
    call: 'referrals/apply-cashback',
    async press(page: Page) {
      await page.getByRole('button', { name: 'Bank Account' }).click()
      await page.locator('#SelectBankModal .accounts button').first().click()
      await page.getByRole('button', { name: 'MYR 50', exact: true }).click()
      await page.getByRole('button', { name: 'Submit' }).click()
    },
    bought: 'MYR 50.00',
  },
]

test('whoever never hears what came of a reward is led to it', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  for (const { screen, call, press, bought } of lostAnswers) {
    // Each round starts from the coin screen, because the round before ended wherever its purchase
    // led.
    await page.evaluate(() => (location.hash = '#/coin'))
    await page.waitForURL(/#\/coin$/)
    await page.evaluate(async (path) => {
      const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
      // With afterwards set, the call is carried out before its answer fails, so the member has
      // paid without being told. This has to be arranged before the purchase is made.
      const trouble = { path, method: 'POST', afterwards: true }
      await fetch('api/-/trouble', { method: 'POST', headers, body: JSON.stringify(trouble) })
    }, call)
    await page.evaluate((path) => (location.hash = `#/${path}`), screen)
    // Each round has a counter and a listener of its own. Listeners of earlier rounds stay on the
    // page, but they add to counters that have already been checked. The request that arranges the
    // trouble is a POST too, yet its address ends differently and is not counted.
    let sent = 0
    page.on(
      'request',
      (request) => void (sent += Number(request.method() === 'POST' && request.url().endsWith(call))),
    )
    await press(page)
    await answer(page, 'Take a look')
    // Sections that are hidden may hold a matching card as well, so the search keeps to the
    // visible one.
    await page.locator('.section:visible .card', { hasText: bought }).first().waitFor()
    // A second request could buy the reward twice: the app has to lead to the purchase instead of
    // trying again.
    expect(sent).toBe(1)
  }
})
