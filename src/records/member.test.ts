/*
 * Checks what is read out of a member's record: whose a record is, how far identity and student
 * status have come, and how many days remain before a deletion. The functions are pure, and
 * today's date is passed in, so the results don't depend on the clock.
 */
import { expect, test } from 'vitest'
import { daysUntilDeletion, identityState, isOwn, mayBeStudent, studentState, type Member } from './member'

test('a record is the member’s own whatever zeros stand before the number', () => {
  expect(isOwn({ id: 'LU000123' }, { member_id: 123 })).toBe(true)
  expect(isOwn({ id: 'LU000123' }, { member_id: '000124' })).toBe(false)
  // Without an id nothing is the member's own, not even a record that has no member either.
  expect(isOwn({}, { member_id: null })).toBe(false)
})

test.each<[Member, string]>([
  [{ is_identified: 1 }, 'verified'],
  [{ is_identified: -1, identification_no: '900101-01-1234' }, 'rejected'],
  [{ is_identified: 0, identification_no: '900101-01-1234' }, 'pending'],
  [{ is_identified: 0, identification_no: '' }, 'not_verified'],
])('identity of %o is %s', (member, state) => expect(identityState(member)).toBe(state))

// The order of the checks shows here: with is_student 0 even an expired success is "waiting". A -1
// is truthy and gets past that check, and only together with "fail" does it give "failed".
test.each<[Member, string | undefined]>([
  [{}, undefined],
  [{ is_student: 0, member_student: { status: 'success', expired: 1 } }, 'waiting'],
  [{ is_student: 1, member_student: { status: 'success', expired: 1 } }, 'expired'],
  [{ is_student: -1, member_student: { status: 'fail' } }, 'failed'],
  [{ is_student: 1, member_student: { status: 'success' } }, 'verified'],
  [{ is_student: 1, member_student: { status: 'fail' } }, 'not_verified'],
])('student state of %o is %s', (member, state) => expect(studentState(member)).toBe(state))

test('grown-ups and whoever applied before may ask for the student status', () => {
  expect(mayBeStudent({ age: 17, is_student: 0 })).toBe(false)
  // The -1 left by a refusal counts as having applied, so age no longer matters.
  expect(mayBeStudent({ age: 17, is_student: -1 })).toBe(true)
  expect(mayBeStudent({ age: 18, is_student: 0 })).toBe(true)
})

test('days until the deletion count calendar days, whatever the time of day', () => {
  const lateToday = new Date(2026, 2, 20, 23, 59)
  // Barely more than nine days lie between these two moments, yet the result is 10, because only
  // the date parts are compared.
  expect(daysUntilDeletion({ terminated_at: '2026-03-30 00:00:01' }, lateToday)).toBe(10)
  expect(daysUntilDeletion({ terminated_at: '2026-03-20' }, lateToday)).toBe(0)
  expect(daysUntilDeletion({ terminated_at: '2026-03-19' }, lateToday)).toBe(-1)
  expect(daysUntilDeletion({}, lateToday)).toBe(0)
})
