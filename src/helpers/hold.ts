import { useTimers } from './while-here'

/** Milliseconds that a press lasts to be a hold. */
const HOLD = 1000
/** Pixels that a resting finger may tremble. */
const TREMBLE = 10

/** The click that ends a hold counts for nothing, whatever lies under the finger by then. */
function ignoreItsClick() {
  const ignore = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
  }
  addEventListener('click', ignore, { capture: true, once: true })
  for (const next of ['pointerdown', 'keydown'])
    addEventListener(next, () => removeEventListener('click', ignore, true), { capture: true, once: true })
}

/** For a control that also answers to being held: its listeners, and whether a click is the end of a hold. */
export function useHold(held: () => void) {
  const { after } = useTimers()
  let stop: (() => void) | undefined
  let from = { x: 0, y: 0 }
  let isHeld = false

  function release() {
    stop?.()
    stop = undefined
  }
  const listeners = {
    pointerdown({ button, clientX: x, clientY: y }: PointerEvent) {
      isHeld = false
      if (button) return
      from = { x, y }
      release()
      stop = after(HOLD, () => {
        isHeld = true
        ignoreItsClick()
        held()
      })
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.hypot(clientX - from.x, clientY - from.y) > TREMBLE) release()
    },
    pointerup: release,
    pointercancel: release,
    /** Comes from a resting finger too; alone it's the other mouse button, or the menu key. */
    contextmenu(event: Event) {
      event.preventDefault()
      if (!stop && !isHeld) held()
    },
  }
  return { listeners, wasHeld: () => isHeld }
}
