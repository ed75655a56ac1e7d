import dayjs from 'dayjs'

export interface Appointment {
  status: string
  /** Its start, by the phone's own clock. */
  appointment_at: string
  type: string
  content: string
  admin_name?: string | null
  reason?: string | null
}

/** Half an hour in which the member can be called. */
export interface Slot {
  time: string
  /** Its start, "09:30". */
  value: string
  disabled: boolean
}

const HALF_HOUR = 30

/** Starts every half hour from one time up to another. */
function starts(from: string, to: string): string[] {
  const all: string[] = []
  for (
    let time = dayjs(`2000-01-01 ${from}`);
    time.format('HH:mm') <= to;
    time = time.add(HALF_HOUR, 'minute')
  )
    all.push(time.format('HH:mm'))
  return all
}
const weekday = [...starts('09:30', '12:30'), ...starts('14:00', '17:30')]
const saturday = starts('09:30', '11:30')
const SATURDAY = 6

/** A day's slots. Those that begin within half an hour, and those that are taken, can't be chosen. */
export function slotsOf(day: string, taken: string[] = [], now: Date = new Date()): Slot[] {
  const takenTimes = taken.map((at) => dayjs(at).format('HH:mm'))
  return (dayjs(day).day() === SATURDAY ? saturday : weekday).map((value) => {
    const start = dayjs(`${day} ${value}`)
    return {
      value,
      time: `${value} - ${start.add(HALF_HOUR, 'minute').format('HH:mm')}`,
      disabled: start.diff(now, 'minute') <= HALF_HOUR || takenTimes.includes(value),
    }
  })
}

/** "5 March 2:30 pm", in another year "2023 March 5 2:30 pm". */
export const appointmentTime = (at: string, now: Date = new Date()) =>
  dayjs(at)
    .locale('en')
    .format(dayjs(at).isSame(now, 'year') ? 'D MMMM h:mm a' : 'YYYY MMMM D h:mm a')

export const appointmentTopics = ['shipment_related', 'parcel_related', 'order_related', 'other'] as const
