import { expect, test } from 'vitest'
import type { Shipment } from '../src/records/shipment'
import { mayTakeCoupon } from '../src/records/shipment-rules'
import { answer, openApp, signInAsDemo } from './member'

test('a member looks in, spends coins on a coupon, and the coupon on a shipment', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/coin'))
  const total = page.locator('.balance strong')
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

  const { shipments } = await page.evaluate(async () => {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    return (await fetch('api/shipments?page=1&status=unpaid', { headers })).json()
  })
  const shipment = (shipments as Shipment[]).find(mayTakeCoupon)!
  await page.evaluate((id) => void (location.hash = `#/shipments/${id}/apply-discount`), shipment.id)
  await page.getByRole('button', { name: 'RM 2.5 off shipping' }).first().click()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await answer(page, 'Confirm')
  await page.getByRole('alertdialog').getByText('Completed').waitFor()
})
