/** Year first, in local time. Written by hand because thousands are made at once. */
const told = (time: Date) =>
  new Date(time.getTime() - time.getTimezoneOffset() * 60_000).toISOString().slice(0, 19).replace('T', ' ')

export const now = () => told(new Date())

/** On that day, at an hour at which a warehouse works. */
export function daysAgo(days: number): string {
  const time = new Date()
  time.setDate(time.getDate() - days)
  if (days) time.setHours(9 + (days % 9), (days * 7) % 60)
  return told(time)
}
