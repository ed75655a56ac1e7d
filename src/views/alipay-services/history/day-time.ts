import dayjs from 'dayjs'

/** "2026-01-31 6:05 PM"; nothing without a time. */
export const dayTime = (time?: string | null) => (time ? dayjs(time).format('YYYY-MM-DD h:mm A') : '')
