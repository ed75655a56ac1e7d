import { textOr } from '@/i18n'
import type { Parcel } from '@/records/parcel'

/** A stretch of the text that tells how many pieces came; units may be set smaller than their numbers. */
export interface PiecesPart {
  text: string
  isUnit: boolean
}

const number = (text: string): PiecesPart => ({ text, isUnit: false })
const unit = (name: string): PiecesPart => ({
  text: textOr(`parcel_detail.stocks.${name}`, name),
  isUnit: true,
})

/** "2 box 1 pack" in the member's language: the first of each unit is translated. */
function translated(text: string): PiecesPart[] {
  const units = new Set(['pack', 'box', 'carton'])
  return text.split(/(pack|box|carton)/).map((part) => (units.delete(part) ? unit(part) : number(part)))
}

/** How many pieces came under a number, and on how many pallets; nothing while that isn't known. */
export function piecesParts({ stock_text, stock, stock_unit, stock_pallet }: Parcel): PiecesPart[] {
  const parts = stock_text
    ? translated(stock_text)
    : stock
      ? [number(`${stock} `), unit(stock_unit || 'pcs')]
      : []
  if (stock_pallet) parts.push(number(`${parts.length > 0 ? ' ' : ''}${stock_pallet} `), unit('pallet'))
  return parts
}

export const piecesText = (parcel: Parcel) =>
  piecesParts(parcel)
    .map(({ text }) => text)
    .join('')
