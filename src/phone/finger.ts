/*
 * The finger, played by a browser's mouse: cards are swiped and lists pulled down with it. Never loaded on a phone.
 */

/** Pixels from which on a press is no tap any more. */
const DRAG = 8

let pressed: { target: Element; x: number; y: number; isDrag: boolean } | undefined

function touch(type: 'touchstart' | 'touchmove' | 'touchend', { clientX, clientY }: PointerEvent) {
  const { target } = pressed!
  const finger = new Touch({ identifier: 0, target, clientX, clientY })
  const touches = type === 'touchend' ? [] : [finger]
  target.dispatchEvent(
    new TouchEvent(type, {
      bubbles: true,
      cancelable: true,
      touches,
      targetTouches: touches,
      changedTouches: [finger],
    }),
  )
}

function press(event: PointerEvent) {
  // A real finger speaks for itself, and not every desk knows touches.
  if (event.pointerType !== 'mouse' || event.button || !('TouchEvent' in window)) return
  pressed = { target: event.target as Element, x: event.clientX, y: event.clientY, isDrag: false }
  touch('touchstart', event)
}

function move(event: PointerEvent) {
  if (!pressed) return
  pressed.isDrag ||= Math.hypot(event.clientX - pressed.x, event.clientY - pressed.y) > DRAG
  if (pressed.isDrag) touch('touchmove', event)
}

function release(event: PointerEvent) {
  if (!pressed) return
  touch('touchend', event)
  if (pressed.isDrag) {
    addEventListener('click', swallow, { capture: true })
    setTimeout(() => removeEventListener('click', swallow, { capture: true }))
  }
  pressed = undefined
}

/** The click that a mouse makes at the end of its drag, and a finger doesn't. */
function swallow(event: Event) {
  event.stopPropagation()
  event.preventDefault()
}

addEventListener('pointerdown', press, { capture: true })
addEventListener('pointermove', move, { capture: true })
addEventListener('pointerup', release, { capture: true })
addEventListener('pointercancel', release, { capture: true })
// A picture is not carried away.
addEventListener('dragstart', (event) => event.preventDefault())
