/*
 * Presses Enter in three forms and notes where the focus goes. A listener gathers the requests
 * that would send one of these forms, and the list has to be empty at the very end, after all
 * three have been tried.
 */
import { expect, test } from 'vitest'
import { openApp, signInAsDemo } from './member'

test('Enter leads through a form instead of sending it half filled in', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  const sent: string[] = []
  page.on('request', (request) => {
    if (/job-applications\/submit|tickets|join-us/.test(request.url()) && request.method() === 'POST')
      sent.push(request.url())
  })
  const open = (path: string) => page.evaluate((path) => (location.hash = path), path)
  /** The fields that the key leads to. */
  const enter = async (times: number) => {
    const labels: unknown[] = []
    for (; times > 0; times--) {
      await page.keyboard.press('Enter')
      labels.push(await page.evaluate(() => document.activeElement!.closest('.form-field')?.textContent))
    }
    return labels
  }

  await open('#/job-application-form')
  await page.getByLabel('Full Name *').fill('Mei Ling Tan')
  // The name field is where the focus starts, so three presses name the three fields after it.
  expect(await enter(3)).toEqual(['Contact Number *', 'Email *', 'Age *'])

  await open('#/shipments')
  await page.getByRole('tab', { name: 'Dispatched' }).click()
  await page.getByRole('article').getByRole('button', { name: 'Dispatched' }).first().click()
  const tracking = page.getByRole('dialog', { name: 'Tracking Information' })
  await tracking.getByRole('banner').getByRole('button', { name: 'More' }).click()
  await tracking.getByRole('menuitem', { name: 'Submit After Sale' }).click()
  const claim = page.getByRole('dialog', { name: 'After-Sale Form' })
  await claim.getByRole('button', { name: 'Title' }).click()
  await page.getByRole('button', { name: 'Parcel Missing' }).click()
  await claim.getByLabel('Amount of goods').fill('25.50')
  // The amount is the last field to type in here, so one press already leads out of the fields.
  expect(await enter(1)).toEqual([undefined])
  await page.evaluate(() => window.phone!.back())

  await open('#/profile/join-us')
  await page.getByLabel('Name *').fill('Mei Ling Tan')
  // Four fields follow the name, and the fifth press leaves them without sending anything.
  expect(await enter(5)).toEqual(['Phone *', 'Email *', 'Company name', 'Address', undefined])
  expect(sent).toEqual([])
})
