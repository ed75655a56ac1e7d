import type { Comment } from './comment'
import type { Flag } from './member'

/** What a member thinks of a delivery, as the feed tells it. */
export interface FeedReview {
  id: number
  name?: string
  level?: number
  avatar?: string | null
  gender?: string | null
  /** Its age in words. */
  time_readable?: string
  /** The face's path below "static". */
  rating?: { img?: string | null } | null
  review?: string
  images?: (string | null)[] | null
  total_like?: number
  total_comment?: number
  is_like?: Flag
  url?: string
}

/** One review with the talk below it. */
export interface ReviewDetail {
  review: {
    id: number
    rating?: number
    review?: string
    images?: { url?: string | null }[] | null
    created_at?: string | null
    gender?: string | null
    /** The service's own answer. */
    admin_review?: string | null
    shipment?: {
      member?: { id?: number | string; first_name?: string; level_id?: number } | null
    } | null
  }
  results?: Comment[]
  review_url?: string
  is_like?: Flag
  avatar?: string | null
  /** Whoever reads it. */
  member_id?: number | string
  total_like?: number
}

export interface LikeAnswer {
  count_like?: number
  count_unlike?: number
}

/** Turns a like around, with the new total that the service has counted. */
export function flipLike(
  liked: { is_like?: Flag; total_like?: number },
  { count_like, count_unlike }: LikeAnswer,
) {
  liked.is_like = !liked.is_like
  liked.total_like = count_like || count_unlike || 0
}
