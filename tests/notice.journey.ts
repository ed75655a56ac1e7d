/*
 * Takes a newly signed-in member through a single notice, from the filtered list to its survey and
 * its comments. The survey is sent once incomplete and once complete, and is opened again at the
 * end to read back the stored answer. The steps build on each other, so their order can't be
 * changed.
 */
import { expect, test } from 'vitest'
import { answer, openApp, signIn } from './member'

test('a member finds a notice, answers its survey, comments, and reads the survey again', async () => {
  const page = await openApp()
  await signIn(page)
  await page.evaluate(() => (location.hash = '#/notices'))
  await page.getByRole('navigation').getByRole('button', { name: 'Promotion' }).click()
  await page.getByText('Member Day').click()
  // A locator is looked up anew at each use, so the same one serves again after the survey was
  // sent.
  const takeSurvey = page.getByRole('button', { name: 'Take the survey' })
  await takeSurvey.click()

  const survey = page.getByRole('dialog', { name: 'Survey Form' })
  await survey.getByText('By sea').click()
  // Only the first question is answered here, so the form has to name the second.
  await survey.getByRole('button', { name: 'Submit' }).click()
  await page.getByText('Question 2 is required').waitFor()
  await answer(page, 'Confirm')
  await survey.getByText('Furniture').click()
  await survey.getByLabel('What could we do better?').fill('Nothing comes to mind.')
  await survey.getByRole('button', { name: 'Submit' }).click()
  await page.getByText('was successfully submitted').waitFor()
  await answer(page, 'Confirm')

  await page.getByText(/People who like to comment|Give a comment/).click()
  await page.getByRole('textbox').last().fill('A fine day')
  await page.getByRole('button', { name: 'Send' }).click()
  await page.getByText('Comment send').waitFor()
  await page.getByText('3 comments').waitFor()

  await takeSurvey.click()
  expect(await survey.getByRole('radio', { name: 'By sea' }).isChecked()).toBe(true)
  // An answered survey can be read but not sent again, so its button has to go.
  await survey.getByRole('button', { name: 'Submit' }).waitFor({ state: 'detached' })
})
