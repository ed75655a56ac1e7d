import { path } from '@/api/path'
import type { Post } from '@/records/post'
import { toggleLike } from './use-post'

/** The hearts of a list: each sends once at a time, and stays as it was when that fails. */
export function useLikes() {
  const underWay = new Set<number>()
  return async function likePost(post: Post) {
    if (underWay.has(post.id)) return
    underWay.add(post.id)
    await toggleLike(post, path`posts/${post.id}`).catch(() => {})
    underWay.delete(post.id)
  }
}
