import type { Flag } from './member'
import type { Decimal } from './money'

/** An item of the Chinese marketplace, as the service knows it; its prices are in yuan. */
export interface MarketplaceItem {
  /** Its number there. */
  source_id: string | number
  title: string
  image: string
  /** More pictures, joined by commas. */
  images?: string | null
  is_tmall?: Flag
  seller_name?: string | null
  price?: Decimal
  price_original?: Decimal
  /** How many have bought it. */
  volume?: number | null
}

export const itemPictures = ({ image, images }: MarketplaceItem) => [
  image,
  ...(images ?? '').split(',').filter(Boolean),
]
