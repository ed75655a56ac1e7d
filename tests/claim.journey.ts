import { expect, test } from 'vitest'
import { answer, openApp, signInAsDemo } from './member'

test('a claim is found, its agreement asked for as a document, read, and signed with a finger', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/after-sales'))
  const waiting = page
    .getByRole('article')
    .filter({ has: page.getByRole('button', { name: 'Sign', exact: true }) })
  await waiting.getByRole('button', { name: 'Download' }).first().click()
  await page.getByRole('dialog').getByRole('button', { name: 'Chinese' }).click()
  await answer(page, 'Ok')

  await waiting.getByRole('button', { name: 'Sign', exact: true }).last().click()
  await page.getByRole('heading', { name: 'COMPENSATION AGREEMENT' }).waitFor()
  await page.getByRole('button', { name: 'Submit' }).click()
  await answer(page, 'Ok')
  // It still covers the pad while it fades away.
  await page.getByRole('alertdialog').waitFor({ state: 'detached' })

  const pad = page.getByRole('img', { name: 'Customer Signature' })
  await pad.scrollIntoViewIfNeeded()
  const { x, y } = (await pad.boundingBox())!
  await page.mouse.move(x + 40, y + 40)
  await page.mouse.down()
  await page.mouse.move(x + 160, y + 90, { steps: 10 })
  await page.mouse.up()
  await page.getByRole('button', { name: 'Submit' }).click()
  await page.getByText('Signature submitted successfully').waitFor()
  await answer(page, 'Ok')
  const signature = page.getByRole('img', { name: 'Signature', exact: true }).first()
  expect(await signature.getAttribute('src')).toMatch(/^data:image\/png;base64,/)
  await pad.waitFor({ state: 'detached' })
})
