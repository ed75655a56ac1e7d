/*
 * Checks that toggleBookmark takes true and 1 as set, false and 0 as not set.
 */
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { toggleBookmark } from './use-post'

test.each([
  [{ is_bookmark: true }, true],
  [{ is_bookmark: 1 }, true],
  [{ is_bookmark: false }, false],
  [{ is_bookmark: 0 }, false],
])('after %o it is a bookmark: %s', async (answer, isBookmark) => {
  vi.spyOn($http, 'post').mockResolvedValue(answer)
  expect(await toggleBookmark({ id: 31 })).toBe(isBookmark)
})

test('an answer that tells nothing changes nothing', async () => {
  // Without is_bookmark in the answer the promise rejects before the post is written to, so true
  // stays.
  vi.spyOn($http, 'post').mockResolvedValue({})
  const post = { id: 31, is_bookmark: true }
  await expect(toggleBookmark(post)).rejects.toBeDefined()
  expect(post.is_bookmark).toBe(true)
})
