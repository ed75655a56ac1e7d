import { computed, reactive } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import type { CommentsAnswer } from '@/components/Comments/use-commenting'
import { useLoading } from '@/helpers/loading'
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

/** One post with its comments, and what a member does to them. */
export function usePost(id: () => string | number) {
  const { data, loading, failed, load } = useLoading(async () =>
    reactive(await holding($http.get<PostAnswer>(path`posts/${id()}`), 'post')),
  )
  const shown = computed(() => (loading.value || failed.value ? undefined : data.value))

  const results = computed({
    get: () => shown.value?.comments ?? [],
    set: (comments) => shown.value && (shown.value.comments = comments),
  })

  async function toggleLike(liked: Post | Comment, address: string) {
    const answer = await $http.post<LikeAnswer>(`${address}/like-unlike`, {})
    liked.is_like = answer.is_like
    liked.total_like = answer.count_like
    return answer
  }

  return {
    shown,
    loading,
    failed,
    load,
    results,
    like: (post: Post) => toggleLike(post, path`posts/${post.id}`),
    likeComment: (post: Post, comment: Comment) => toggleLike(comment, path`posts/${post.id}/${comment.id}`),
    async mark(post: Post) {
      const answer = await $http.post<{ is_bookmark?: Flag }>(path`posts/${post.id}/bookmark`, {})
      post.is_bookmark = answer.is_bookmark
      return Boolean(answer.is_bookmark)
    },
    comment(content: string, answered?: Comment) {
      const address = answered ? path`posts/${id()}/${answered.id}/reply` : path`posts/${id()}/comment`
      return holding($http.post<CommentsAnswer>(address, { content }), 'comments')
    },
  }
}
