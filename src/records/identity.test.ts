/*
 * Checks which sample card is drawn: the number's last digit decides, and the gender only while
 * that digit is missing.
 */
import { expect, test } from 'vitest'
import { sampleCard } from './identity'

// The third last group of "940817-14-556" is one digit short, so index 13 is empty.
test.each([
  ['940817-14-5567', 'F', 'male'],
  ['940817-14-5564', 'M', 'female'],
  ['940817-14-5560', 'M', 'female'],
  ['940817-14-556', 'F', 'female'],
  ['', 'M', 'male'],
  [null, undefined, 'male'],
] as const)('the sample for the number %o of a member "%s"', (number, gender, who) =>
  expect(sampleCard(number, { gender })).toBe(`static/malaysia_ic_${who}.png`),
)
