/** A day as it is chosen: its year, its month from 1 to 12, and its number. */
export interface DateParts {
  year: number | null
  month: number | null
  day: number | null
}

export const noDate = (): DateParts => ({ year: null, month: null, day: null })

/** None until both year and month are chosen. */
export const daysInMonth = ({ year, month }: DateParts) =>
  year && month ? new Date(year, month, 0).getDate() : 0

/** "2023-03-05"; nothing while a part is missing. */
export function dateText({ year, month, day }: DateParts): string | undefined {
  if (!year || !month || !day) return undefined
  return [String(year).padStart(4, '0'), twoDigits(month), twoDigits(day)].join('-')
}
const twoDigits = (number: number) => String(number).padStart(2, '0')

/** Reads the date that a text begins with. */
export function readDate(text: string | null | undefined): DateParts {
  const found = /^(\d{4})-(\d{2})-(\d{2})/.exec(text ?? '')
  return found ? { year: Number(found[1]), month: Number(found[2]), day: Number(found[3]) } : noDate()
}
