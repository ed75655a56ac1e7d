import type { Member } from './member'

const drawing = (who: 'male' | 'female') => `static/malaysia_ic_${who}.png`

/** The last digit of a Malaysian identity card's number tells a woman by being even; until it's there, the record does. */
export function sampleCard(number: string | null, { gender }: Member) {
  const last = number?.charAt(13)
  if (last) return drawing(Number(last) % 2 === 0 ? 'female' : 'male')
  return drawing(gender === 'F' ? 'female' : 'male')
}
