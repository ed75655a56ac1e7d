/*
 * The second of two quick taps presses what the first has just brought under the finger: a parcel is deleted, and nobody
 * has read the question. On another sheet or box than the first it counts for nothing. Mouse and keys are left alone.
 */

/** Milliseconds and pixels within which a tap belongs to the last one. */
const [QUICK, NEAR] = [400, 24]
/** Milliseconds after which none does: on some phones the touches tell an earlier time than the page. */
const OVER = 2000

/** The sheet or the box that was tapped; nothing for the screen itself. */
const layerOf = (target: EventTarget | null) => (target as Element).closest('.action-sheet, .dialog-box-veil')

/** The finger that has left the screen, until its click: an older phone's click doesn't tell what made it. */
let finger: PointerEvent | undefined
/** The last tap that counted, and when the member saw what came of it. */
let last = { x: 0, y: 0, layer: null as Element | null, seen: -Infinity }

function lift(event: PointerEvent) {
  finger = event.pointerType === 'mouse' ? undefined : event
}

function hear(click: MouseEvent) {
  // Keys, code and screen readers press without a finger, and a label presses its field once more with the same one.
  if (!finger || click.detail === 0) return
  const { clientX: x, clientY: y, timeStamp: lifted } = finger
  finger = undefined
  const layer = layerOf(click.target)
  const isNear = Math.hypot(x - last.x, y - last.y) < NEAR
  const isQuick = lifted - last.seen < QUICK && performance.now() - last.seen < OVER
  if (layer !== last.layer && isNear && isQuick) {
    click.preventDefault()
    click.stopImmediatePropagation()
    return
  }
  // A busy phone shows it late, and tells of the taps that came meanwhile before it does.
  const tap = (last = { x, y, layer, seen: Infinity })
  requestAnimationFrame(() => (tap.seen = performance.now()))
}

addEventListener('pointerup', lift, { capture: true })
addEventListener('click', hear, { capture: true })
