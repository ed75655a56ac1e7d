import dayjs, { type Dayjs } from 'dayjs'

/** The days between which records are listed, both included. */
export interface DateRange {
  startDate: string
  endDate: string
}

/** How many days before today each fixed period starts and ends. */
const periods = {
  today: [0, 0],
  yesterday: [1, 1],
  last_week: [6, 0],
  last_month: [29, 0],
  last_3_months: [89, 0],
} as const

export type Period = keyof typeof periods
export const periodKeys = Object.keys(periods) as Period[]

export const asDay = (day: Dayjs) => day.format('YYYY-MM-DD')
/** As members read a day, in either language: "05 Mar 26". */
export const dayLabel = (day: string) => dayjs(day).format('DD MMM YY')

/** Text for the member and filter for the service. */
interface Choice {
  label: string
  filter: string
}

const rangeLabel = ({ startDate, endDate }: DateRange) =>
  [...new Set([startDate, endDate])].map(dayLabel).join(' - ')

/** A period of one day is asked for by that day alone. */
export function choosePeriod(period: Period, now = dayjs()): Choice {
  const [startDate, endDate] = periods[period].map((days) => asDay(now.subtract(days, 'day'))) as [
    string,
    string,
  ]
  const filter = startDate === endDate ? startDate : `${startDate},${endDate}`
  return { label: rangeLabel({ startDate, endDate }), filter }
}

/** A range of the member's own is asked for by both its ends, even if they are the same day. */
export const chooseRange = (range: DateRange): Choice => ({
  label: rangeLabel(range),
  filter: `${range.startDate},${range.endDate}`,
})
