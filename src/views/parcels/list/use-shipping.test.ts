/*
 * Checks how useShipping() submits the ticked parcels: a refused check ends in a dialog and leaves
 * the button usable, an accepted one opens the form. $http.post and the navigation are mocked, and
 * dialogBoxes is emptied before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, shallowRef } from 'vue'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { open } from '@/navigation'
import type { Selection } from './use-selection'
import { useShipping } from './use-shipping'

vi.mock('@/api/client', () => ({ $http: { post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn() }))
const post = vi.mocked($http.post)
beforeEach(() => (dialogBoxes.length = 0))

/**
 * The cast passes a selection with nothing but selected, as submitParcel() doesn't touch untick.
 */
const ship = () =>
  effectScope().run(() => useShipping({ selected: shallowRef([3, 1]) } as unknown as Selection))!

test.each<[string, object, string]>([
  ['an unreadable fault', { status: 500, error: '<html>' }, 'System error, please try again'],
  ['a lost line', { status: 0, error: '' }, 'System error, please try again'],
  ['an answer without success', { success: false }, 'System error, please try again'],
  [
    'a field’s message',
    { status: 422, error: '{"errors":{"parcels":["swal.text.had_request_pay"]}}' },
    'This parcel has Cash on Delivery parcel that need to be paid first, please contact our Customer Service for more details',
  ],
])('a submission refused by %s is told, and can be sent again', async (_, answer, text) => {
  // Answers with a status stand for failed requests and are thrown; success: false arrives as an
  // ordinary answer and has to be refused all the same.
  if ('status' in answer) post.mockRejectedValueOnce(answer)
  else post.mockResolvedValueOnce(answer)
  const { is_disabled, submitParcel } = ship()
  await submitParcel()
  expect([shownDialog()?.[1], is_disabled.value]).toEqual([text, false])
  expect(open).not.toHaveBeenCalled()
})

test('a submission is checked once, however often it is pressed', async () => {
  post.mockClear().mockResolvedValue({ success: true })
  const { submitParcel } = ship()
  // The second call comes before the first has its answer, and is dropped while the action is
  // busy. The ids keep their order of ticking.
  await Promise.all([submitParcel(), submitParcel()])
  expect(post.mock.calls).toEqual([['parcels/checking', { parcels: [3, 1] }]])
  expect(open).toHaveBeenCalledExactlyOnceWith('submit-parcel', { query: { parcels: '3,1' } })
})
