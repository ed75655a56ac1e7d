import dayjs from 'dayjs'

/** What happened to a parcel on its way, by the second of its time; an empty list when nothing is known. */
export type TrackingList = Record<string, { status?: string | null; content?: string | null }> | []

export interface TrackingStep {
  seconds: number
  status?: string | null
  content?: string | null
}

/** The newest first. */
export const trackingSteps = (list?: TrackingList | null): TrackingStep[] =>
  Object.entries(list ?? {})
    .map(([seconds, step]) => ({ seconds: Number(seconds), ...step }))
    .sort((one, other) => other.seconds - one.seconds)

/** "5 March 4:07 pm"; of another year than this one with the year. */
export function stepTime(seconds: number, now = new Date()) {
  const time = dayjs.unix(seconds)
  return time.format(time.year() === now.getFullYear() ? 'D MMMM h:mm a' : 'D MMMM YYYY h:mm a')
}
