import { onScopeDispose } from 'vue'

/** What the screens on view have asked the service for: each asks for it anew. */
const onShow = new Set<() => unknown>()

/**
 * For what a screen shows of the service's. It may change while the screen is open: `renew` asks for it without a sign,
 * and leaves the member's place and ticks alone. Forms don't belong here, so that nothing typed is lost.
 */
export function keepCurrent(renew: () => unknown) {
  onShow.add(renew)
  onScopeDispose(() => onShow.delete(renew))
}

/** Presses that write their answer into a record on view, such as hearts. */
const writing = new Set<Promise<unknown>>()
let presses = 0

export function writeOnShow(sent: Promise<unknown>) {
  presses++
  const settled = sent.catch(() => {}).finally(() => writing.delete(settled))
  writing.add(settled)
}

/** For what is asked for anew: an answer that such a press came between is older, and would take its record away. */
export async function sincePresses<T>(ask: () => Promise<T>): Promise<T> {
  // One may be followed by the next.
  while (writing.size > 0) await Promise.all(writing)
  const before = presses
  const answer = await ask()
  return presses === before ? answer : sincePresses(ask)
}

export const renewOnShow = (known?: Set<unknown>) =>
  [...onShow].filter((renew) => !known?.has(renew)).forEach((renew) => void renew())

/**
 * For a change that is sent now: gives what tells of its end whatever has come on view since. Once the sender has gone,
 * such as a sheet, it can't tell its host: all that is on view hears of it.
 */
export function tellNewcomers(isHere = () => true) {
  const known = new Set(onShow)
  return () => renewOnShow(isHere() ? known : undefined)
}
