import type { Decimal } from './money'

/** What a member earned by being read, or by what was bought on a recommendation. */
export interface CreatorStatement {
  type: string
  total_view?: number
  in?: Decimal
  /** Taken back; told where nothing came in. */
  out?: Decimal
  created_at?: string | null
  views?: ViewLine[] | null
  orders?: OrderLine[] | null
}

export interface ViewLine {
  post_title?: string
  total_view?: number
  in?: Decimal
  out?: Decimal
}

export interface OrderLine {
  item_image?: string | null
  /** May hold markup. */
  item_title?: string
  total_commission?: Decimal
  quantity?: number
}
