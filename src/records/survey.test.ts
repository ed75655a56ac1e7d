/*
 * Checks how stored answers are turned back into form entries, one question at a time under the
 * key opt0, and when a survey counts as answered.
 */
import { expect, test } from 'vitest'
import { isAnswered, surveyForm, type SurveyEntry } from './survey'

const options = ['Air', 'Sea', 'Land']

// Digits are read as a place among the three options, so '2' is chosen and 7 is dropped, while
// other text becomes the member's own choice. For a checkbox the stored values are the places, not
// the keys, and they come out in option order.
test.each<[string, unknown, SurveyEntry]>([
  ['textarea', 'Fine', 'Fine'],
  ['textarea', undefined, ''],
  ['club_member', null, ''],
  ['mcq', undefined, { options: '', other_content: '' }],
  ['mcq', 0, { options: 0, other_content: '' }],
  ['mcq', '2', { options: 2, other_content: '' }],
  ['mcq', 7, { options: '', other_content: '' }],
  ['mcq', 'By bike', { options: 'other', other_content: 'By bike' }],
  ['checkbox', undefined, { options: [], other_content: '' }],
  ['checkbox', { 0: 2, 1: 0, other: 'abc' }, { options: [0, 2, 'other'], other_content: 'abc' }],
  ['checkbox', ['1'], { options: [1], other_content: '' }],
  ['checkbox', { other: '1' }, { options: ['other'], other_content: '1' }],
  ['rating', 5, null],
])('the answer to a question "%s" stored as %o', (type, stored, entry) => {
  const survey = { name: '', questions: [{ type, title: '', options, other: true }] }
  expect(surveyForm(survey, { opt0: stored })).toEqual([entry])
})

// Place 0 is falsy but still a place; it is dropped here only because there are no options.
test.each([
  ['mcq', 0, ''],
  ['checkbox', { 0: 0 }, []],
])('a question "%s" without options has none chosen', (type, stored, chosen) => {
  const survey = { name: '', questions: [{ type, title: '', options: null }] }
  expect(surveyForm(survey, { opt0: stored })).toEqual([{ options: chosen, other_content: '' }])
})

// Keys are counted, not values, so an empty text still makes the survey answered.
test('a survey is answered once anything is stored', () =>
  expect([null, [], {}, { opt0: '' }].map(isAnswered)).toEqual([false, false, false, true]))
