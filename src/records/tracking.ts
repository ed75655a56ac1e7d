import dayjs from 'dayjs'

export interface TrackingEntry {
  status?: string | null
  content?: string | null
}

/** What happened to a parcel on its way, by the second of its time; an empty list when nothing is known. */
export type TrackingList<Entry = TrackingEntry> = Record<string, Entry> | []

export interface TrackingStep extends TrackingEntry {
  seconds: number
}

/** The newest first. */
export const trackingSteps = <Entry extends TrackingEntry>(list?: TrackingList<Entry> | null) =>
  Object.entries<Entry>(list ?? {})
    .map(([seconds, step]) => ({ seconds: Number(seconds), ...step }))
    .sort((one, other) => other.seconds - one.seconds)

/** "5 March 4:07 pm"; of another year than this one with the year. */
export function stepTime(seconds: number, now = new Date()) {
  const time = dayjs.unix(seconds)
  return time.format(time.year() === now.getFullYear() ? 'D MMMM h:mm a' : 'D MMMM YYYY h:mm a')
}
