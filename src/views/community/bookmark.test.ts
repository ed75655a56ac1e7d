/*
 * Mounts the bookmark list together with the sheet that shows a post, and checks that what happens
 * to a post inside the sheet reaches its row in the list. Requests are answered by path, and the
 * toggling ones may be answered with a state the list didn't expect.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { playService } from '@/api/service.testing'
import LikeButton from '@/components/Comments/LikeButton.vue'
import PostSheet from '@/components/Post/PostSheet.vue'
import { renewOnShow } from '@/helpers/on-show'
import Bookmarks from './bookmark.vue'

vi.mock('@/routes', () => ({ screens: [] }))

/**
 * The post's id is ten times the bookmark's, so a mix-up of the two would ask for a wrong path:
 * bookmark 2 holds post 20.
 */
const bookmark = (id: number) => ({ id, post: { id: id * 10, title: `Post ${id}` } })

test('a bookmark that was taken away, inside its post or elsewhere, leaves the list and stays away', async () => {
  const { answers, sent } = playService({
    'posts/bookmarks?page=1': { bookmarks: [bookmark(1), bookmark(2), bookmark(3)], halfEnd: true },
    'posts/10': { post: bookmark(1).post },
    'posts/10/bookmark': { is_bookmark: false },
  })
  const screen = mount(Bookmarks, { attachTo: document.body })
  const titles = () => screen.findAll('h3').map((title) => title.text())
  await flushPromises()

  await screen.get('h3 button').trigger('click')
  await flushPromises()
  document.querySelector<HTMLElement>('#detailModal .fa-bookmark')!.closest('button')!.click()
  await flushPromises()
  screen.getComponent(PostSheet).vm.$emit('closeModal')
  await flushPromises()
  expect(titles()).toEqual(['Post 2', 'Post 3'])

  // Taken away on another phone, the first request only brings it back.
  let isBookmark = false
  // Each request flips the flag, so the first answers true and the second false. The removal is
  // complete after two.
  answers['posts/20/bookmark'] = () => ({ is_bookmark: (isBookmark = !isBookmark) })
  await screen.get('.delete').trigger('click')
  await flushPromises()
  expect([titles(), isBookmark]).toEqual([['Post 3'], false])
  // One request was sent for post 10 and two for post 20; the loads don't count here.
  expect(sent).toHaveLength(3)
})

test('a post that is liked inside is liked in the list, though that was renewed meanwhile', async () => {
  // A function builds new objects for each load. After the renewal the row is no longer the object
  // that the sheet was opened from, and the like has to reach the new one.
  playService({
    'posts/bookmarks?page=1': () => ({ bookmarks: [bookmark(1)], halfEnd: true }),
    'posts/10': { post: bookmark(1).post },
    'posts/10/like-unlike': { is_like: 1, count_like: 7 },
  })
  const screen = mount(Bookmarks, { attachTo: document.body })
  await flushPromises()
  await screen.get('h3 button').trigger('click')
  await flushPromises()
  renewOnShow()
  await flushPromises()
  document.querySelector<HTMLElement>('#detailModal .fa-heart')!.closest('button')!.click()
  await flushPromises()
  // The 7 can only come from the answer to the like, as the played bookmarks carry no count.
  expect(screen.getComponent(LikeButton).text()).toContain('7')
})
