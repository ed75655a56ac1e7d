/** Milliseconds in which a second tap is the end of a double tap, not a change of mind. */
const DOUBLE_TAP = 400

/**
 * For the small buttons that turn something around, such as hearts: each record's sends once at a time, and a failure
 * leaves it as it was.
 */
export function useOncePerRecord() {
  const underWay = new Set<string | number>()
  return async function once(id: string | number, send: () => Promise<unknown>) {
    if (underWay.has(id)) return
    underWay.add(id)
    await Promise.all([send().catch(() => {}), new Promise((resolve) => setTimeout(resolve, DOUBLE_TAP))])
    underWay.delete(id)
  }
}
