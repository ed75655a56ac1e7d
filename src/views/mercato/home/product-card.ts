/** A product as a grid shows it. */
export interface ProductCard {
  key: string | number
  source: string
  source_id: string
  image?: string | null
  name?: string
  /** In yuan. */
  price?: string | number
  /** Its page on the platform. */
  link?: string
}
