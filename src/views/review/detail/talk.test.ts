/*
 * Runs useTalk in a bare mounted component with the HTTP client mocked, and checks the call it
 * posts, the state of its box and the dialog it opens. The tests begin with openTalk, which opens
 * the answer box below comment 7 and puts a text in it. The list of dialogs is shared, so it is
 * emptied before each test together with the mocks.
 */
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
  // mount runs setup at once, so talk is assigned before the next line uses it; the component
  // itself renders nothing.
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
  // The success before this emptied the box, so replyComment returns early and the count stays at
  // one.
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

test.each([
  ['another comment', { id: 8 }, 'So do I'],
  ['the same one', { id: 7 }, 'And you?'],
])(
  'what is being written to %s when the answer comes stays, and no refusal stands below it',
  async (_, to, text) => {
    const { reply, errors, showReply, replyComment } = openTalk()
    // With undefined the held promise is rejected with a 422 instead of being resolved.
    for (const answer of [{ success: true }, undefined]) {
      let end = () => {}
      post.mockReturnValueOnce(
        new Promise((resolve, reject) => {
          const refusal = { status: 422, error: '{"errors":{"content":["Too long."]}}' }
          end = () => (answer ? resolve(answer) : reject(refusal))
        }),
      )
      showReply({ id: 7 })
      reply.value = 'So do I'
      const sent = replyComment({ id: 7 })
      // Each row breaks one half of holdsIt: the first has the same text below comment 8, the
      // second another text below comment 7. The refusal then goes to a dialog and errors stays
      // empty.
      showReply(to)
      reply.value = text
      end()
      await sent
      expect([reply.value, errors.value, shownDialog()![1]]).toEqual([
        text,
        {},
        answer ? 'Comment successfully' : 'Too long.',
      ])
    }
  },
)
