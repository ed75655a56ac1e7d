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
}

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
