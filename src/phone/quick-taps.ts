/*
 * The second of two quick taps presses what the first has just brought under the finger: a parcel is deleted, and nobody
 * has read the question. On another sheet or box than the first it counts for nothing. Mouse and keys are left alone.
 */

/** Milliseconds and pixels within which a tap belongs to the last one. */
const [QUICK, NEAR] = [400, 24]

/** The sheet or the box that was tapped; nothing for the screen itself. */
const layerOf = (target: EventTarget | null) => (target as Element).closest('.action-sheet, .dialog-box-veil')

/** The finger that has left the screen, until its click: an older phone's click doesn't tell what made it. */
let finger: PointerEvent | undefined
let last = { x: 0, y: 0, lifted: -Infinity, heard: -Infinity, layer: null as Element | null }

function lift(event: PointerEvent) {
  finger = event.pointerType === 'mouse' ? undefined : event
}

function hear(click: MouseEvent) {
  // Keys, code and screen readers press without a finger, and a label presses its field once more with the same one.
  if (!finger || click.detail === 0) return
  const { clientX: x, clientY: y, timeStamp: lifted } = finger
  finger = undefined
  const [heard, layer] = [performance.now(), layerOf(click.target)]
  // A busy phone tells of taps late: those that waited for the last one came before there was anything to see.
  const isQuick = Math.min(lifted - last.lifted, heard - last.heard) < QUICK
  const isLost = isQuick && Math.hypot(x - last.x, y - last.y) < NEAR && layer !== last.layer
  // One more quick tap belongs to the first, too.
  last = { x, y, lifted, heard, layer: isLost ? last.layer : layer }
  if (!isLost) return
  click.preventDefault()
  click.stopImmediatePropagation()
}

addEventListener('pointerup', lift, { capture: true })
addEventListener('click', hear, { capture: true })
