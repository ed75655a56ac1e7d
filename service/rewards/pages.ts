/** One page of a list: `end` past its last row, `halfEnd` with it. */
export function pageOf<Row>(all: Row[], page: string | undefined, length = 10) {
  const start = (Math.max(Number(page) || 1, 1) - 1) * length
  const rows = all.slice(start, start + length)
  return { rows, end: rows.length === 0, halfEnd: start + length >= all.length }
}

/** "2026-01-31 15:07:00", so many hours ago. */
export const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toLocaleString('sv')
export const daysAgo = (days: number) => hoursAgo(days * 24)
