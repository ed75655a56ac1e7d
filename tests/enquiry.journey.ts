/*
 * Carries one enquiry from a parcel's menu to its rating. It begins in a dialog, goes on as a
 * conversation on a page of its own, and is rated from the list of tickets. The wait for a reply
 * takes up most of the time, hence the two minutes allowed for the whole test.
 */
import { expect, test } from 'vitest'
import { answer, newPhone, openApp, signIn } from './member'

const photo = {
  name: 'box.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
}

test('an enquiry about a parcel: asked, gone on with by a picture, answered by itself, and rated', async () => {
  const page = await openApp()
  // A member whose number ends so has one parcel of each kind.
  await signIn(page, newPhone().replace(/.$/, '8'))
  await page.evaluate(() => (location.hash = '#/parcels'))
  await page
    .locator('[data-parcel]')
    .first()
    .getByText(/Normal|Sensitive/)
    .click()
  await page.waitForURL(/#\/parcels\/\d+$/)
  await page.getByRole('button', { name: 'More' }).last().click()
  await page.getByRole('menuitem', { name: 'Contact' }).click()

  const dialog = page.getByRole('dialog', { name: 'Submit Enquiry' })
  await dialog.getByRole('button', { name: 'Complaint' }).click()
  await dialog.getByRole('button', { name: 'Continue' }).click()
  await dialog.getByRole('textbox', { name: 'Content' }).fill('The box looks crushed.')
  // The file is set on the input directly, without a chooser. The attachment has to show before
  // the form is submitted, or it could be sent without it.
  await dialog.locator('input[type=file]').setInputFiles(photo)
  await dialog.getByRole('img', { name: 'Attachment' }).waitFor()
  await dialog.getByRole('button', { name: 'Submit' }).click()

  await page.waitForURL(/#\/ticket\/\d+\/tickets$/)
  const messages = page.getByRole('article')
  await messages.getByText('The box looks crushed.').waitFor()

  // Outside the dialog the conversation has its own file input, which main singles out. Choosing a
  // file there opens a preview, recognised by the file's name.
  await page.locator('main input[type=file]').setInputFiles(photo)
  const preview = page.getByRole('dialog').filter({ hasText: 'box.png' })
  await preview.getByRole('textbox').fill('Here it is')
  await preview.getByRole('button', { name: 'Send' }).click()
  await messages.filter({ hasText: 'Here it is' }).getByRole('button', { name: 'Attachment' }).waitFor()
  // The words went out with the picture from the preview, so none may be left in the message
  // field.
  expect(await page.locator('main').getByPlaceholder('Type a message...').inputValue()).toBe('')
  // The next look for news comes after half a minute.
  await messages.filter({ hasText: 'Yvonne' }).waitFor({ timeout: 45_000 })

  // Back leads past the parcel, whose place the enquiry took.
  await page.goBack()
  await page.waitForURL(/#\/parcels$/)
  // The conversation is reached again through the list, where the reply has made room for a
  // review.
  await page.evaluate(() => (location.hash = '#/tickets'))
  await page.getByRole('button', { name: 'Reviews' }).click()
  await page.getByRole('button', { name: '5 stars' }).click()
  await page.getByRole('button', { name: 'Helpful' }).click()
  await answer(page, 'Ok')
  await messages.getByText('Completed').waitFor()
}, 120_000)
