/*
 * Checks what the map component does with drags and look-ups, with the drawn map and the look-up
 * service both replaced. Mounting hands the component's callbacks to the fake `layGround`, which
 * keeps them in `finger`, so a test can play a drag by calling them. Each look-up waits in
 * `answers` until the test settles it, so answers can arrive late, out of order or not at all.
 * Timers are fake, and this shared state is reset before each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { lookUp } from '@/phone/map'
import type { Pin } from '@/records/address-place'
import { layGround } from './ground'
import HereMap from './index.vue'

// `onPlayedDrag` returns a function because subscribing hands back the means to unsubscribe.
vi.mock('@/phone/map', () => ({ lookUp: vi.fn(), mapGround: { url: '' }, onPlayedDrag: () => () => {} }))
vi.mock('./ground', () => ({ layGround: vi.fn() }))

type Told = Parameters<typeof layGround>[2]
/**
 * Belongs to the map mounted last; it can't be used before `openMap`.
 */
let finger: Told
const moveTo = vi.fn()
/**
 * In the order of asking: `answers[0]` is the first look-up of a test, whichever is settled first.
 */
const answers: { resolve: (pin?: Pin) => void; reject: (cause: Error) => void }[] = []

beforeEach(() => {
  vi.useFakeTimers()
  dialogBoxes.length = 0
  answers.length = 0
  moveTo.mockClear()
  vi.mocked(layGround).mockImplementation((_element, _start, told) => {
    finger = told
    // The cast is needed because the real `moveTo` returns a Leaflet map and the fake one returns
    // nothing.
    return { moveTo, drag: () => {}, remove: () => {} } as unknown as ReturnType<typeof layGround>
  })
  vi.mocked(lookUp).mockImplementation(
    () => new Promise((resolve, reject) => answers.push({ resolve, reject })),
  )
})
afterEach(() => void vi.useRealTimers())

const found = (countryName = 'Malaysia'): Pin => ({
  address: { countryName, street: 'Jalan Ampang' },
  position: { lat: 3.1, lng: 101.7 },
})

/**
 * The default applies only to `undefined`, so passing `null` really means a phone without a
 * position.
 */
function openMap(gps: string | null = '3.15,101.71') {
  const map = mount(HereMap, { props: { current_location: '3.1579,101.7116', gps } })
  const emitted = () => (map.emitted<[{ emit: boolean }]>('markerDetail') ?? []).map(([{ emit }]) => emit)
  return { map, emitted }
}
/**
 * The distance is simply claimed, not measured, so a test can choose it freely while the position
 * stays the same.
 */
function drag(metres: number) {
  finger.dragStarted()
  finger.dragged('3.1,101.7', metres)
}
async function answer(index: number, pin?: Pin) {
  answers[index]!.resolve(pin)
  await flushPromises()
}

// With a known phone position, 200 m does not yet fill in the address and 250 m does. Without one,
// even 20 m is enough.
test.each([
  [150, '3.15,101.71', false],
  [200, '3.15,101.71', false],
  [250, '3.15,101.71', true],
  [20, null, true],
])('a drag of %d m from %s fills in the address: %s', async (metres, gps, fills) => {
  const { emitted } = openMap(gps)
  drag(metres)
  await answer(0, found())
  expect(emitted()).toEqual([fills])
})

test('only the newest spot counts, and it fills in what an earlier one was to fill in', async () => {
  const { emitted } = openMap()
  drag(900)
  drag(50)
  await answer(1, found())
  // The older answer arrives last and must be dropped. The 900 m drag was to fill in the address,
  // so the 50 m spot that replaced it does so in its stead.
  await answer(0, found())
  expect(emitted()).toEqual([true])
  // That duty is spent once an answer was used: the same 50 m now gives `false`.
  drag(50)
  await answer(2, found())
  expect(emitted()).toEqual([true, false])
})

test('a spot in a third country is refused and the map goes back to the address', async () => {
  const { emitted } = openMap()
  drag(900)
  await answer(0, found('Thailand'))
  expect([emitted(), shownDialog()?.[1]]).toEqual([
    [],
    'This location do not support GPS service, please complete the form manually',
  ])
  // The map returns to the `gps` position passed to `openMap`, not to where the drag began.
  expect(moveTo).toHaveBeenCalledWith('3.15,101.71')
  drag(900)
  await answer(1, undefined)
  drag(900)
  // Of these last two answers, no pin at all and a pin without an address, just one is told, and
  // the refusal adds none.
  await answer(2, { position: { lat: 3.1, lng: 101.7 } })
  expect(emitted()).toEqual([true])
})

test('a look-up that fails is told and can be asked again', async () => {
  const { map, emitted } = openMap()
  drag(900)
  answers[0]!.reject(new Error('no line'))
  await flushPromises()
  expect(shownDialog()?.[0]).toBe('Oops...')
  await map.get('button').trigger('click')
  // The retry is a second look-up, hence index 1, and it still fills in what the failed one was to
  // fill in.
  await answer(1, found())
  expect([emitted(), map.find('button').exists()]).toEqual([[true], false])
})

test("the phone's position is filled in only while it is still wanted", async () => {
  const { map, emitted } = openMap(null)
  let isWanted = true
  const { useCurrentLocation } = map.vm as unknown as { useCurrentLocation(isWanted: () => boolean): void }
  useCurrentLocation(() => isWanted)
  // Changed after the look-up was asked for but before it is answered, so the wish has to be
  // checked again on arrival. Passing a plain boolean would have frozen it at `true`.
  isWanted = false
  await answer(0, found())
  expect(emitted()).toEqual([])
})

test('the map opens under a finger and closes two seconds after it came to rest', async () => {
  const { map } = openMap()
  const isLarge = () => map.emitted('update:large')?.at(-1)?.[0]
  await map.get('#wall').trigger('touchmove')
  expect(isLarge()).toBe(true)
  // Emitting does not change the prop; the test stands in for the host that passes the new value
  // back.
  await map.setProps({ large: true })
  finger.rested()
  vi.advanceTimersByTime(1900)
  // Coming to rest again restarts the wait. 3800 ms after the first rest only 1900 have passed
  // since the second, so the map stays large; 200 more pass the two seconds.
  finger.rested()
  vi.advanceTimersByTime(1900)
  expect(isLarge()).toBe(true)
  vi.advanceTimersByTime(200)
  expect(isLarge()).toBe(false)
})
