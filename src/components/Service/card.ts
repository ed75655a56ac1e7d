/** A service as a strip shows it. */
export interface ServiceCard {
  id: number | string
  name: string
  image?: string | null
  /** Its price, or another line about it. */
  price?: string | null
  isChosen: boolean
  /** A chosen one says so in words too. */
  hasBadge?: boolean
}

export const chosenFirst = (cards: ServiceCard[]) =>
  [...cards].sort((one, other) => Number(other.isChosen) - Number(one.isChosen))
