import type { Comment } from './comment'

/** What the service publishes: a notice, a video or a help article. */
export interface Article {
  id: number
  category_handle: string
  handle: string
  title: string
  meta_description?: string | null
  label?: string | null
  /** The picture cut for phones; an article without it has none. */
  img?: string | null
  image_url?: string | null
  total_view?: number
  published_at?: string | null
  url?: string
  /** Published this month. */
  is_current_month?: boolean
}

/** An article with all that its own page shows. */
export interface WholeArticle extends Article {
  content?: string | null
  comments?: Comment[]
  /** How many there are. */
  all_comments?: number | null
}

/** "2026-01-31". */
export const publishedDay = ({ published_at }: Article) => published_at?.slice(0, 10)

/** From a label's key to its text; an empty list when there is none. */
export type NoticeLabels = Record<string, string> | []

const knownLabels = ['all', 'notice', 'promotion', 'holiday', 'features', 'news']

/** What notices are filtered by, in the service's order. iOS reads records without one: there the known ones lead. */
export function noticeLabels(labels: NoticeLabels | undefined, isUnordered: boolean) {
  const entries = Object.entries<string>(labels ?? {}).map(([key, text]) => ({ key, text }))
  const place = ({ key }: { key: string }) => knownLabels.indexOf(key) + 1 || knownLabels.length + 1
  return isUnordered ? entries.sort((one, other) => place(one) - place(other)) : entries
}

/** How many notices of a label are new, as its badge tells it. The service counts under the key or under the text. */
export const newNotices = (counts: Record<string, number>, { key, text }: { key: string; text: string }) =>
  Math.min(Number(counts[key] ?? counts[text]) || 0, 9)

export const articlePicture = ({ img, image_url }: Article, isMobile: boolean) =>
  img ? (isMobile ? img : image_url) : 'static/no_image.png'

/** What a member thinks of a delivery, as lists show it. */
export interface ReviewCard {
  id: number
  images?: { url?: string | null }[]
  avatar?: string | null
  gender?: string | null
  review?: string
}

/** A video's own page. Each platform may have it or not. */
export interface VideoArticle extends Article {
  /** HTML. */
  content?: string | null
  youtube_video?: string | null
  bilibili_video?: string | null
}
