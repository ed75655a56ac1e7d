import { computed, reactive } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useLoading } from '@/helpers/loading'
import { keepCurrent } from '@/helpers/on-show'
import type { Comment } from '@/records/comment'
import type { Flag } from '@/records/member'
import type { Post } from '@/records/post'

interface PostAnswer {
  post: Post
  comments?: Comment[]
  /** How many comments there are. */
  all_comments?: number
  reject_reason?: { remark?: string } | null
}

interface LikeAnswer {
  is_like?: Flag
  /** The new total, after an unlike too. */
  count_like?: number
}

/** Likes a post or a comment, or takes that back. */
export async function toggleLike(liked: Post | Comment, address: string) {
  const answer = await holding($http.post<LikeAnswer>(`${address}/like-unlike`, {}), 'count_like')
  liked.is_like = answer.is_like
  liked.total_like = answer.count_like
  return answer
}

/** Bookmarks a post, or takes that back. Tells whether it is a bookmark now. */
export async function toggleBookmark(post: Post) {
  const asked = $http.post<{ is_bookmark?: Flag }>(path`posts/${post.id}/bookmark`, {})
  post.is_bookmark = (await holding(asked, 'is_bookmark')).is_bookmark
  return Boolean(post.is_bookmark)
}

/** One post as a member reads it. */
export function usePost(id: () => string | number) {
  const { data, loading, failed, load, renew } = useLoading(async () =>
    reactive(await holding($http.get<PostAnswer>(path`posts/${id()}`), 'post')),
  )
  keepCurrent(renew)
  /** Nothing while another one is asked for. */
  const shown = computed(() => (loading.value || failed.value ? undefined : data.value))
  return { shown, loading, failed, load }
}
