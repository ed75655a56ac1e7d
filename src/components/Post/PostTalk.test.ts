/*
 * Tests what becomes of a comment when its answer comes late or not at all. The component is
 * mounted on post 12 with two comments; a test opens the field through write, sends with say, and
 * then changes the scene before the service's answer is dealt with.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { closeTopSheet } from '@/helpers/sheets'
import type { Comment } from '@/records/comment'
import type { Post } from '@/records/post'
import { store } from '@/store'
import PostTalk from './PostTalk.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

const comments: Comment[] = [
  { id: 1, member_id: 8, first_name: 'Ann', content: 'Thanks' },
  { id: 2, member_id: 9, first_name: 'Bob', content: 'Nice' },
]
/**
 * Written by member 123, who is signed in as LU000123, with the very words the second test sends.
 */
const mine: Comment = { id: 3, member_id: 123, first_name: 'Mei', content: 'Found it' }

async function openTalk() {
  store.setMember({ id: 'LU000123' })
  const talk = mount(PostTalk, {
    props: { post: { id: 12 } as Post, comments },
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  // Looks only in a sheet that is shown, and anew at each call, as the field may have changed.
  const field = () => document.querySelector<HTMLTextAreaElement>('.action-sheet.show textarea')
  async function say(text: string) {
    field()!.value = text
    field()!.dispatchEvent(new Event('input'))
    await flushPromises()
    // Nothing is awaited after this, so a test can act while the request is under way.
    field()!.form!.dispatchEvent(new Event('submit'))
  }
  return { talk, field, say }
}

test('whoever answers somebody else by the time a reply arrives keeps the field', async () => {
  let answer!: (told: object) => void
  playService({ 'posts/12/1/reply': () => new Promise((resolve) => (answer = resolve)) })
  const { talk, field, say } = await openTalk()
  talk.vm.write(comments[0])
  await flushPromises()
  await say('Found it')
  closeTopSheet()
  talk.vm.write(comments[1])
  // Answers the reply to Ann while the field is open for Bob, which must neither close nor fill
  // it.
  answer({ comments })
  await flushPromises()
  expect([field()?.value, field()?.placeholder]).toEqual(['', 'Reply to @Bob:'])
})

test('who has left a comment whose answer was lost is told that it has arrived', async () => {
  const service = playService({
    'posts/12/comment': refusing(504),
    'posts/12': { comments: [...comments, mine] },
  })
  const { talk, say } = await openTalk()
  talk.vm.write()
  await flushPromises()
  await say('Found it')
  talk.unmount()
  await flushPromises()
  expect(service.sent).toHaveLength(1)
  // This looks the post up, and comment 3 is found there.
  await press('ok')
  await flushPromises()
  expect(shownDialog()![1]).toBe('Comment successfully')
})
