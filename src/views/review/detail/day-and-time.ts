import dayjs from 'dayjs'

/** "2026-01-31 3:05 PM". */
export const dayAndTime = (value?: string | null) => (value ? dayjs(value).format('YYYY-MM-DD h:mm A') : '')
