import { onBeforeUnmount, onMounted, watch, type ShallowRef } from 'vue'

interface Growing {
  busy: boolean
  failed: boolean
  /** Nothing is there yet, and may be by the next scroll. */
  resting?: boolean
  next(): unknown
}

/** Asks a list for more when its foot comes near the screen. */
export function useNearEnd(
  foot: Readonly<ShallowRef<HTMLElement | null>>,
  list: () => Growing,
  margin = 1600,
) {
  const watcher = new IntersectionObserver(
    (entries) => entries.at(-1)!.isIntersecting && void list().next(),
    {
      rootMargin: `${margin}px 0px`,
    },
  )
  /** Asks anew whether the end is near: the observer itself tells only of changes. */
  function look() {
    watcher.disconnect()
    if (foot.value) watcher.observe(foot.value)
  }

  const waitsForScroll = () => list().failed || list().resting

  let lastMove = 0
  /** Each new movement of the thumb asks once. */
  function lookAfterFailure({ timeStamp }: Event) {
    const isNewMove = timeStamp - lastMove > 150
    lastMove = timeStamp
    if (isNewMove && waitsForScroll() && !list().busy) look()
  }

  onMounted(() => {
    look()
    // A sheet's own scrolling too.
    addEventListener('scroll', lookAfterFailure, { capture: true, passive: true })
  })
  onBeforeUnmount(() => {
    watcher.disconnect()
    removeEventListener('scroll', lookAfterFailure, { capture: true })
  })

  watch(
    () => list().busy,
    (busy) => {
      if (busy) return
      if (!waitsForScroll()) return look()
      // Then the member's next scroll asks, not the list by itself, nor the room that "Try again" takes: the browser
      // moves the page for it.
      watcher.disconnect()
      lastMove = performance.now()
    },
    { flush: 'post' },
  )
  return look
}
