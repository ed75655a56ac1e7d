/*
 * Replays timed taps against the click filter and compares which elements still hear a click. The
 * lift time sits in the event, while the moments of hearing and drawing come from a played clock,
 * so a busy phone can be acted out without waiting. The filter listens on the window in the
 * capture phase, ahead of the test's own listener on the document. Its memory of the last tap
 * lasts across cases, which is why they start ten seconds apart.
 */
import { expect, test, vi } from 'vitest'
import './quick-taps'

document.body.innerHTML = `
  <button id="screen"></button>
  <div class="action-sheet" id="veil"><button id="sheet"></button></div>
  <div class="dialog-box-veil"><button id="question"></button></div>
  <div class="dialog-box-veil"><button id="next"></button></div>`

interface Press {
  x?: number
  /** When the phone tells of it. */
  heard?: number
  by?: 'touch' | 'mouse' | 'screen reader'
}
/**
 * Times are milliseconds from the case's start. With question 0, next 330 and next 660, the first
 * is drawn at 16: 314 later is under 400 and swallowed, 644 later counts, since a swallowed tap
 * doesn't move the mark.
 */
type Presses = [id: string, lifted: number, press?: Press][]

// prettier-ignore
const cases: [string, presses: Presses, heard: string][] = [
  ['answers no question', [['screen', 0], ['question', 150]], 'screen'],
  ['leaves open what the first has opened', [['screen', 0], ['veil', 150]], 'screen'],
  ['presses nothing behind a sheet that the first has closed', [['sheet', 0], ['screen', 300]], 'sheet'],
  ['answers no second question', [['question', 0], ['next', 150]], 'question'],
  ['counts as little as the third', [['screen', 0], ['next', 130], ['next', 260]], 'screen'],
  ['doesn’t hold up those who go on tapping', [['question', 0], ['next', 330], ['next', 660]], 'question next'],
  ['answers nothing that a busy phone shows late', [['screen', 0, { heard: 900 }], ['next', 700, { heard: 910 }]], 'screen'],
  ['answers nothing that a busy phone has just shown', [['screen', 0, { heard: 900 }], ['next', 1200]], 'screen'],
  ['counts on the same sheet', [['sheet', 0], ['sheet', 90], ['sheet', 180]], 'sheet sheet sheet'],
  ['counts elsewhere', [['screen', 0], ['question', 150, { x: 130 }]], 'screen question'],
  ['counts if only the clock of the touches makes it quick', [['screen', 0, { heard: 5000 }], ['question', 3000, { heard: 8000 }]], 'screen question'],
  ['counts by a mouse', [['screen', 0], ['question', 90, { by: 'mouse' }]], 'screen question'],
  ['counts by a screen reader', [['screen', 0], ['question', 90, { by: 'screen reader' }]], 'screen question'],
]

let start = 0
test.each(cases)('a quick second tap %s', (_, presses, expected) => {
  const heard: string[] = []
  const hear = ({ target }: Event) => heard.push((target as Element).id)
  document.addEventListener('click', hear)
  start += 10_000
  const clock = vi.spyOn(performance, 'now')
  /** What came of the last tap is drawn a moment after the phone has told of it. */
  let drawnAt = 0
  let draw = () => {}
  vi.stubGlobal('requestAnimationFrame', (run: () => void) => {
    const at = start + drawnAt
    draw = () => void (clock.mockReturnValue(at), run(), (draw = () => {}))
  })
  for (const [id, lifted, { x = 100, heard = lifted, by = 'touch' } = {}] of presses) {
    // A tap heard before the drawing finds `seen` still at Infinity and is quick whatever its
    // time: 910 comes before 916.
    if (heard > drawnAt) draw()
    drawnAt = heard + 16
    clock.mockReturnValue(start + heard)
    const target = document.getElementById(id)!
    const finger = new PointerEvent('pointerup', { pointerType: by, clientX: x, bubbles: true })
    // The constructor takes no time, so an own property covers the event's.
    Object.defineProperty(finger, 'timeStamp', { value: start + lifted })
    if (by !== 'screen reader') target.dispatchEvent(finger)
    // An older phone's click says no more.
    target.dispatchEvent(new MouseEvent('click', { detail: 1, bubbles: true, cancelable: true }))
  }
  // Left undrawn, the last tap would stay at Infinity and could swallow the next case's first.
  draw()
  document.removeEventListener('click', hear)
  expect(heard.join(' ')).toBe(expected)
})
