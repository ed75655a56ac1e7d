import { looksLikeOrderNumber } from '../../src/records/parcel-number'
import { courierTable } from './couriers'
import { type Dice, dice } from './dice'

/** As the service knows numbers: in capitals, without the blanks that came along with a copied text. */
export const plainTrackNo = (text: unknown) =>
  String(text ?? '')
    .replace(/\s/g, '')
    .toUpperCase()

/** A parcel's number with what the service tells about it. */
export const numbered = (track_no: string) => ({
  track_no,
  track_no_length: track_no.length,
  track_no_regex: looksLikeOrderNumber(track_no),
})

/** The courier that a number tells; none for a marketplace order's. */
export function courierOfNumber(trackNo: string): number | undefined {
  if (looksLikeOrderNumber(trackNo)) return undefined
  return courierTable.find(([, , , , ...prefixes]) =>
    prefixes.some((prefix) => trackNo.startsWith(prefix)),
  )?.[0]
}

/** A number of one of the couriers that members meet daily. */
export function newTrackNo(chances: Dice): string {
  const prefix = chances.pick(courierTable.slice(0, 10))[4]!
  return prefix + chances.digits(/\d/.test(prefix) ? 12 : 13)
}

/** What is read from a picture, given as a data address: the same each time, and nothing from a tiny one. */
export function numbersInPicture(image: string): string[] {
  const content = image.replace(/^data:.*?,/, '')
  if (content.length * 0.75 < 100) return []
  const end = content.slice(-200)
  const chances = dice([...end].reduce((sum, letter) => Math.imul(sum, 31) + letter.charCodeAt(0), 0))
  return [newTrackNo(chances), newTrackNo(chances)]
}
