/*
 * Runs the booking composable in a bare effect scope, without a component, and answers its
 * requests by hand. The resolvers are kept in request order, so the second day can be answered
 * before the first. Afterwards one booking is refused and the next accepted, and the callback has
 * to wait until the success dialog is confirmed.
 */
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { useBooking } from './use-booking'

vi.mock('@/routes')

test('a late answer closes no slot of another day, and a refusal is told', async () => {
  const answers: ((answer: object) => void)[] = []
  vi.spyOn($http, 'get').mockImplementation(() => new Promise((resolve) => answers.push(resolve as never)))
  const booked = vi.fn()
  const { form, time_slot, submit } = effectScope().run(() => useBooking(booked))!
  const isOpen = (start: string) => time_slot.value.find(({ value }) => value === start)?.disabled === false

  form.date = '2099-03-06'
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  form.date = '2099-03-05'
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[1]!({ slots: [{ appointment_at: '2099-03-05 15:00:00' }] })
  await vi.waitFor(() => expect(isOpen('15:00')).toBe(false))
  // This answer is for 2099-03-06, which the form has left. If it were applied, 10:00 would be
  // closed on 2099-03-05.
  answers[0]!({ slots: [{ appointment_at: '2099-03-06 10:00:00' }] })
  // One timer turn lets the pending promise callbacks run first, so a wrongly applied answer would
  // show.
  await new Promise((resolve) => setTimeout(resolve))
  expect(isOpen('10:00')).toBe(true)

  form.time = '10:00'
  const post = vi.spyOn($http, 'post')
  post.mockRejectedValueOnce({ status: 400, error: '{"error":"appointment_booked"}' })
  await submit()
  expect(shownDialog()).toContain('There is already an appointment at this time')
  await press('ok')
  post.mockResolvedValueOnce({ success: true })
  await submit()
  expect(booked).not.toHaveBeenCalled()
  await press('ok')
  expect(booked).toHaveBeenCalled()
})
