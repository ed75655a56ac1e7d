import type { Flag } from './member'

/** What a member wrote under a post, a review or an article. */
export interface Comment {
  id: number
  /** The writer's number, without the letters before it. */
  member_id?: number | string | null
  first_name?: string
  avatar?: string | null
  gender?: string | null
  level?: number
  content?: string
  created_at?: string | null
  updated_at?: string | null
  total_like?: number
  is_like?: Flag
  /** The replies, which have none of their own. */
  sub_comments?: Comment[]
}

/** Among comments only the higher levels are worn. */
export const wearsLevel = (comment: Comment) => (comment.level ?? 0) >= 4

interface Face {
  avatar?: string | null
  gender?: string | null
}

/** A member's picture, or the drawn one of whoever has none; `unknown` is for a gender that isn't told. */
export function avatarOf(
  { avatar, gender }: Face,
  { man = 'static/avatar_boy.png', unknown = man }: { man?: string; unknown?: string } = {},
) {
  if (avatar) return avatar
  if (gender === 'F') return 'static/avatar_girl.png'
  return gender === 'M' ? man : unknown
}
