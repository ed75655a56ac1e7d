import type { WholeArticle } from './article'

/** A group of help articles. */
export interface HelpCategory {
  handle: string
  /** An icon's classes. */
  icon: string
  name: string
}

export interface Faq {
  id: number
  category_id?: number
  question: string
  /** HTML. */
  answer: string
}

/** What a search over all of the help finds. */
export type HelpHit = ({ kind: 'faq' } & Faq) | ({ kind: 'article' } & WholeArticle)

/** Where the postal code lies, and what it costs more. */
export interface RemoteArea {
  postal_code: string
  city: string
  province: string
  /** In ringgit. */
  price: string | number
}
