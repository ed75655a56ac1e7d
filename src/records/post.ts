import type { Flag } from './member'
import type { Decimal } from './money'
import { fullSize } from './picture'

/** What a member published in the community. Lists carry fewer fields than the post itself. */
export interface Post {
  id: number
  title?: string
  type?: string
  /** -1 once moderation took the post down. */
  status?: number | string | null
  is_hide?: Flag
  cover_img?: string | null
  images?: (string | null)[] | null
  description?: { description?: string | null; keywords?: string[] } | null
  /** The text as it was typed, hashtags included. */
  description_orig?: string | null
  url?: string
  /** The author's number, without the letters before it. */
  member_id?: number | string | null
  member?: { avatar?: string | null; gender?: string | null; full_name?: string; level_id?: number }
  created_at?: string | null
  total_view?: number
  total_like?: number
  /** What the author earned with it, in ringgit. */
  total_income?: Decimal
  is_like?: Flag
  is_bookmark?: Flag
  link_items?: LinkedItem[]
}

/** A marketplace item that the author recommends. Prices are in yuan. */
export interface LinkedItem {
  id: number
  source_id?: string
  title?: string
  image?: string | null
  price?: Decimal
  price_original?: Decimal
  is_tmall?: number | null
}

/** Taken down, and its author should mend it. */
export const isRejected = (post: Post) => Number(post.status) === -1 && !post.is_hide

export const isHot = (post: Post) => (post.total_view ?? 0) >= 5000

/** Whether whoever wrote a comment also wrote the post. */
export const isByAuthor = (post: Post, comment: { member_id?: number | string | null }) =>
  Boolean(post.member_id) && Number(comment.member_id) === Number(post.member_id)

/** "MYR 12.50"; nothing while the post has earned nothing. */
export const earnings = ({ total_income: income }: Post) =>
  income && Number(income) !== 0 ? `MYR ${income}` : undefined

/** The pictures to show, never none. Several are shown in full size, a single one as it comes. */
export function picturesOf({ images }: Post): string[] {
  if (!images || images.length < 2) return [images?.[0] || 'static/no_image.png']
  return images.map(fullSize)
}

/** The key of the text that tells what kind of post it is; only the feed's cards name an article. */
export function typeBadge({ type }: Post, where?: 'feed') {
  if (type === 'share' || type === 'enquiry') return `community.posts.type.${type}`
  return type === 'article' && where === 'feed' ? 'community.tab.article' : undefined
}

/** The key of the marketplace's name. */
export function marketplaceOf({ is_tmall: tmall }: LinkedItem) {
  if (tmall === 0) return 'community.new.link.taobao'
  return tmall === 1 ? 'community.new.link.tmall' : undefined
}

/** The price before a reduction, if there was one. */
export const priceBefore = ({ price, price_original: before }: LinkedItem) =>
  before && Number(before) !== Number(price) ? before : undefined
