import { nextTick } from 'vue'

const reachable =
  'a[href], button:not(:disabled), input:not(:disabled), select:not(:disabled), textarea:not(:disabled), [tabindex="0"]'

/** Keeps the focus inside a dialog or sheet while it is open, and brings it back afterwards. */
export function useFocusInside(element: () => HTMLElement | null | undefined) {
  let before: Element | null = null

  const stops = () =>
    [...(element()?.querySelectorAll<HTMLElement>(reachable) ?? [])].filter(
      (stop) => stop.offsetParent !== null,
    )

  return {
    async enter(first: () => HTMLElement | null | undefined = element) {
      before = document.activeElement
      await nextTick()
      first()?.focus({ preventScroll: true })
    },
    leave() {
      const active = document.activeElement
      // Another sheet or box may have taken the focus meanwhile.
      const isHere = active === document.body || element()?.contains(active)
      if (isHere && before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true })
      before = null
    },
    /** For the `keydown` of the Tab key. */
    turn(event: KeyboardEvent) {
      const all = stops()
      const [first, last] = [all[0], all.at(-1)]
      if (!first || !last) return event.preventDefault()
      const active = document.activeElement
      const isOutside = !all.includes(active as HTMLElement)
      if (event.shiftKey ? isOutside || active === first : isOutside || active === last) {
        event.preventDefault()
        ;(event.shiftKey ? last : first).focus()
      }
    },
  }
}
