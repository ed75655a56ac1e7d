/*
 * Checks the half hours offered for a call and the text of an appointment's time. The current time
 * is passed in, so the results don't depend on the day of the run.
 */
import { expect, test } from 'vitest'
import { appointmentTime, slotsOf } from './appointment'

const friday = '2026-03-06'
const open = (now: string, day = friday, taken: string[] = []) =>
  slotsOf(day, taken, new Date(now)).filter(({ disabled }) => !disabled)

test('a weekday has fifteen half hours with a break, a Saturday five', () => {
  // The current time lies before both days. Closed slots would count in the length as well.
  const [week, saturday] = [friday, '2026-03-07'].map((day) => slotsOf(day, [], new Date('2026-03-01')))
  expect(week).toHaveLength(15)
  expect(week!.map(({ time }) => time).slice(6, 8)).toEqual(['12:30 - 13:00', '14:00 - 14:30'])
  expect(saturday!.map(({ value }) => value)).toEqual(['09:30', '10:00', '10:30', '11:00', '11:30'])
})

// Whole minutes are compared: from 08:59:01 to 09:30 it is 30 minutes and 59 seconds, which counts
// as 30 and closes the slot.
test.each([
  ['09:00:00', '10:00'],
  ['08:59:00', '09:30'],
  ['08:59:01', '10:00'],
  ['16:59:00', '17:30'],
  ['16:59:01', undefined],
])('today at %s the first slot is %s', (time, first) =>
  expect(open(`${friday}T${time}`)[0]?.value).toBe(first),
)

test('a slot that somebody has taken is closed', () => {
  const slots = open('2026-03-01', friday, ['2026-03-06 14:00:00'])
  expect(slots).toHaveLength(14)
  expect(slots.some(({ value }) => value === '14:00')).toBe(false)
})

test('an appointment of another year tells it', () => {
  const now = new Date('2026-06-01')
  expect(appointmentTime('2026-03-05 14:30:00', now)).toBe('5 March 2:30 pm')
  expect(appointmentTime('2023-03-05 14:30:00', now)).toBe('2023 March 5 2:30 pm')
})
