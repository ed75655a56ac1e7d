import { writeOnShow } from './on-show'
import { forThisMember, useHere } from './while-here'

/** Milliseconds in which a second tap is the end of a double tap, not a change of mind. */
const DOUBLE_TAP = 400

/**
 * For the small buttons that turn something around, such as hearts: each record's sends once at a time, and a failure
 * leaves it as it was. Whoever moves on at once sees it there, too.
 */
export function useOncePerRecord() {
  const { isHere } = useHere()
  const underWay = new Set<string | number>()
  return async function once(id: string | number, send: () => Promise<unknown>) {
    if (underWay.has(id)) return
    underWay.add(id)
    const sent = send()
    writeOnShow(sent)
    const told = forThisMember(sent, isHere).catch(() => {})
    await Promise.all([told, new Promise((resolve) => setTimeout(resolve, DOUBLE_TAP))])
    underWay.delete(id)
  }
}
