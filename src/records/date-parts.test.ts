/*
 * Checks the lengths of months, and the way between a date's text and its chosen parts.
 */
import { expect, test } from 'vitest'
import { dateText, daysInMonth, readDate } from './date-parts'

// 1900 divides by 100 but not by 400, so its February has 28 days.
test.each([
  [2024, 2, 29],
  [2023, 2, 28],
  [1900, 2, 28],
  [2026, 12, 31],
  [2026, null, 0],
  [null, 4, 0],
])('year %o, month %o: %i days', (year, month, days) =>
  expect(daysInMonth({ year, month, day: null })).toBe(days),
)

// An empty text gives three nulls, never undefined.
test('a date is written once it is whole, and read back with or without a time', () => {
  expect(dateText({ year: 2023, month: 3, day: 5 })).toBe('2023-03-05')
  expect(dateText({ year: 2023, month: 3, day: null })).toBeUndefined()
  expect(readDate('1994-08-17 00:00:00')).toEqual({ year: 1994, month: 8, day: 17 })
  expect(readDate('')).toEqual({ year: null, month: null, day: null })
})
