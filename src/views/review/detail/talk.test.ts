import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { useTalk } from './use-talk'

vi.mock('@/api/client', () => ({ $http: { post: vi.fn() } }))
const post = vi.mocked($http.post)
const written = vi.fn()

beforeEach(() => {
  dialogBoxes.length = 0
  written.mockClear()
  post.mockReset().mockResolvedValue({ success: true })
})

function openTalk() {
  let talk!: ReturnType<typeof useTalk>
  mount({ setup: () => ((talk = useTalk(() => 82, written)), () => null) })
  talk.showReply({ id: 7 })
  talk.reply.value = 'So do I'
  return talk
}

test('an answer goes to its comment, an empty one nowhere', async () => {
  const { reply, replyComment } = openTalk()
  await replyComment({ id: 7 })
  expect(post.mock.calls).toEqual([['reviews/82/7/reply', { id: 7, review_id: 82, content: 'So do I' }]])
  expect([reply.value, written.mock.calls.length]).toEqual(['', 1])
  await replyComment({ id: 7 })
  expect(post).toHaveBeenCalledOnce()
})

test.each([
  ['{"errors":{"content":["Too long."]}}', 422, 'Too long.', undefined],
  ['{"errors":{"comment":["Too long."]}}', 422, 'Too long.', undefined],
  ['{"sec":42}', 400, undefined, "You can't comment twice within 1 minute, left 42 seconds"],
  ['{"error":"report_exists"}', 400, undefined, /already|report/i],
  ['{}', 400, undefined, /error/i],
])('%s is told where it belongs, and the text stays', async (error, status, below, dialog) => {
  post.mockRejectedValue({ status, error })
  const { reply, errors, replyComment } = openTalk()
  await replyComment({ id: 7 })
  expect([errors.value.reply, reply.value]).toEqual([below, 'So do I'])
  if (dialog) expect(shownDialog()?.[1]).toMatch(dialog)
  else expect(shownDialog()).toBeUndefined()
})
