/**
 * For the small buttons in a list, such as hearts: each record's sends once at a time, and a failure leaves it as it
 * was.
 */
export function useOncePerRecord() {
  const underWay = new Set<string | number>()
  return async function once(id: string | number, send: () => Promise<unknown>) {
    if (underWay.has(id)) return
    underWay.add(id)
    await send().catch(() => {})
    underWay.delete(id)
  }
}
