import { onBeforeUnmount, onMounted, ref } from 'vue'

/**
 * How many of many things to draw by now: the first ones at once, the others frame by frame, so that a full screen
 * stands as quickly as an empty one.
 */
export function useGradually(first: number, all: () => number, step = 1) {
  const drawn = ref(first)
  let frame = 0
  const go = () => {
    if (drawn.value >= all()) return
    frame = requestAnimationFrame(() => {
      drawn.value += step
      go()
    })
  }
  onMounted(go)
  onBeforeUnmount(() => cancelAnimationFrame(frame))
  return drawn
}

/** Whether the member comes back to where this screen was scrolled to: it needs its whole length at once. */
export const isScrolledBack = () => Boolean(history.state?.scroll?.top)
