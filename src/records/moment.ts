import dayjs from 'dayjs'

/** "2026-01-31 15:07 PM", as the service's own letters have it. */
export const moment = (date?: string | null) => (date ? dayjs(date).format('YYYY-MM-DD H:mm A') : '')
export const day = (date?: string | null) => (date ? dayjs(date).format('YYYY-MM-DD') : '')
