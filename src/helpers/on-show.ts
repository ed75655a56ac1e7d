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
