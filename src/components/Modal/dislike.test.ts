/*
 * Mounts the report sheet with a mocked `$http.post` and checks the path and form that a choice
 * sends, the event the sheet emits and the dialog or message that follows. `openSheet` shows it
 * and `choose` walks through its buttons by their text; the results are then read from the mock,
 * `emitted` and `dialogBoxes`. The mock and the dialog list outlive a test, so both are reset
 * before the next one.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import ReportSheet from './dislike.vue'

vi.mock('@/api/client', () => ({ $http: { post: vi.fn() } }))
const post = vi.mocked($http.post)

async function openSheet(props: object) {
  const sheet = mount(ReportSheet, {
    props,
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  await sheet.vm.show()
  await flushPromises()
  return sheet
}
/**
 * Waits after a click before looking up the next text, because pressing "Report" is what brings up
 * the reasons. The whole trimmed text has to match, and a text that no button has throws at
 * `click()`.
 */
async function choose(...texts: string[]) {
  for (const text of texts) {
    const buttons = [...document.querySelectorAll<HTMLElement>('#dislikeModal button')]
    buttons.find(({ textContent }) => textContent.trim() === text)!.click()
    await flushPromises()
  }
}

beforeEach(() => {
  // The array is emptied in place, since other modules hold the same one.
  dialogBoxes.length = 0
  post.mockReset().mockResolvedValue({ success: true })
})
enableAutoUnmount(afterEach)

const onPost = { type: 'community', dislike_review_id: 12 }
const onReview = { type: 'review', dislike_review_id: 12 }
const ad = { is_hide: false, reason: 'low_ads' }

test.each([
  [onPost, ['Report', 'Low ads'], 'posts/12/report', ad, []],
  [
    { ...onPost, dislike_comment_id: 7 },
    ['No Interested'],
    'posts/12/7/report',
    { is_hide: true },
    ['hide', '12/7'],
  ],
  [onReview, ['No Interested'], 'reviews/12/report', { is_hide: true }, ['hide', '12']],
  [{ ...onReview, dislike_comment_id: 7 }, ['Report', 'Low ads'], 'reviews/12/7/report', ad, []],
])('%o and %o are sent to %s', async (props, choices, path, form, told) => {
  const sheet = await openSheet(props)
  await choose(...choices)
  expect(post.mock.calls).toEqual([[path, form]])
  expect(sheet.emitted('closeModal')).toEqual([told])
  expect(shownDialog()![0]).toBe(form.is_hide ? 'Hided Successful' : 'Report Successful')
})

test.each([
  [{ status: 400, error: '{"error":"post_exists"}' }, 'You have reported about this post'],
  [{ status: 0, error: '' }, 'System error, please try again'],
])('after %o the reasons stay for another try, and the next opening starts anew', async (failure, text) => {
  // One failure is queued; the second post falls back to the success set in `beforeEach`. The
  // single `closeModal` counted below therefore belongs to "Low ads", and the failed "Other"
  // emitted none.
  post.mockRejectedValueOnce(failure)
  const sheet = await openSheet(onPost)
  await choose('Report', 'Other')
  expect(shownDialog()).toEqual(['Oops...', text, 'Ok'])
  await choose('Low ads')
  expect(sheet.emitted('closeModal')).toHaveLength(1)
  await sheet.vm.hide()
  await sheet.vm.show()
  // This button belongs to the first choice, so finding it shows that reopening left the reasons
  // behind. The form must also have lost the earlier reason.
  await choose('No Interested')
  expect(post.mock.lastCall![1]).toEqual({ is_hide: true })
})

test('a message about the reason stands under the list', async () => {
  post.mockRejectedValueOnce({ status: 422, error: '{"errors":{"reason":["Not this one"]}}' })
  await openSheet(onPost)
  await choose('Report', 'Other')
  expect(document.querySelector('#dislikeModal [role=alert]')!.textContent).toBe('Not this one')
  expect(shownDialog()).toBeUndefined()
})
