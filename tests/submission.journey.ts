/*
 * Sends two parcels from the list as one shipment, through address, delivery method and terms, and
 * lets the sending fail in two ways. The service is asked for the shipments before and after, so
 * the test can tell a lost request from a lost answer. The parcel numbers read from the list at
 * the start are looked for in the new shipment at the end.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Shipment } from '../src/records/shipment'
import { isInSight } from './in-sight'
import { answer, newPhone, openApp, signIn } from './member'

/** Asks the service as the app does. */
const ask = <Answer>(page: Page, path: string, body?: object): Promise<Answer> =>
  page.evaluate(
    async ([path, body]) => {
      // Without a body this is a GET, with one a POST. The answer is read as JSON whatever its
      // status, so a refusal doesn't throw here.
      const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
      const options = { method: body ? 'POST' : 'GET', headers, body: body && JSON.stringify(body) }
      return (await fetch(`api/${path}`, options)).json()
    },
    [path, body] as const,
  )

const address = {
  country: 'Malaysia',
  name: 'Aisyah',
  phone_code: '60',
  phone: '123456789',
  address_1: '5, Jalan Melati',
  postal_code: '53100',
  city: 'Kuala Lumpur',
  province: 'Kuala Lumpur',
  label: 'home',
  delivery_mode: 'leave_at_door',
  delivery_time: 'mon_sat',
}

test('two parcels from the list travel by air; with an answer cut off there is one shipment, and a way to it', async () => {
  const page = await openApp()
  // A member with some parcels, and no shipment that anybody else looks at.
  await signIn(page, newPhone().replace(/.$/, '8'))
  await ask(page, 'addresses', address)
  // Taken before anything is submitted, as the count at the end is compared with this one.
  const before = await ask<{ shipments: Shipment[] }>(page, 'shipments?page=1')

  await page.evaluate(() => (location.hash = '#/parcels'))
  const boxes = page.locator('[data-parcel] input:enabled')
  // Reading all boxes at once doesn't wait for them: without this line the list could still be
  // empty.
  await boxes.first().waitFor()
  // The label of each box is its parcel number with a # in front, which is taken off again at the
  // end.
  const numbers = await boxes.evaluateAll((all) => all.map((box) => box.ariaLabel!))
  for (const number of numbers.slice(0, 2)) await page.getByLabel(number, { exact: true }).check()
  await page.getByRole('region', { name: 'Selected' }).getByRole('button', { name: 'Submit' }).click()
  await page.waitForURL(/#\/parcels\/submit-parcel/)

  await page.getByRole('button', { name: 'Choose Shipping Address' }).click()
  await page.getByRole('button', { name: '5, Jalan Melati' }).click()
  await answer(page, 'No')
  await page.getByRole('button', { name: 'Select Delivery Method' }).click()
  await page.getByRole('button', { name: 'Sensitive Item' }).click()
  await page.getByRole('button', { name: 'Air Freight' }).click()
  await page.getByRole('button', { name: 'Ninja Van' }).click()
  await page.getByRole('button', { name: 'Save' }).click()

  // The terms are still to be accepted.
  const submit = page.getByRole('button', { name: 'Submit Shipment' })
  await submit.click()
  await page.getByText('Please agree to the terms').waitFor()
  await answer(page, 'Ok')
  const terms = page.getByLabel('I agree to the Lumora')
  // Asked repeatedly, as the page may still be scrolling to the box when the message closes.
  await expect.poll(() => isInSight(terms)).toBe(true)
  await terms.check()

  await submit.click()
  await page.getByRole('button', { name: 'I have read and agree' }).click()
  // The first sending is stopped in the browser and never reaches the service, so nothing is saved
  // and the member may submit again.
  await page.route('**/api/shipments', (route) => route.abort(), { times: 1 })
  await page.getByRole('dialog').getByRole('button', { name: 'Submit', exact: true }).click()
  await answer(page, 'Close')

  await submit.click()
  await page.getByRole('button', { name: 'I have read and agree' }).click()
  // Set only now, and for a single request: this time the shipment is saved although its answer is
  // lost. The app must therefore offer to look for it.
  await ask(page, '-/trouble', { path: 'shipments', method: 'POST', afterwards: true, times: 1 })
  await page.getByRole('dialog').getByRole('button', { name: 'Submit', exact: true }).click()
  await answer(page, 'Take a look')
  await page.waitForURL(/#\/shipments$/)

  const { shipments } = await ask<{ shipments: Shipment[] }>(page, 'shipments?page=1')
  // Two sendings but one shipment more: with 3 before there must be 4 now.
  expect(shipments).toHaveLength(before.shipments.length + 1)
  await page.getByRole('article').filter({ hasText: shipments[0]!.order_no }).click()
  await page.getByRole('tab', { name: 'Parcel' }).click()
  for (const number of numbers.slice(0, 2))
    await page.getByText(number.replace('#', ''), { exact: true }).waitFor()
})
