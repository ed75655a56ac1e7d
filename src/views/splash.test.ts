/*
 * Checks when the splash gives way to the next screen, and that the page's own brand element shows
 * just as long. Each test sets up the page or the storage, mounts the component and moves a faked
 * clock to either side of the expected moment.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { openPath, place } from '@/navigation'
import Splash from './splash.vue'

vi.mock('@/routes')

beforeEach(async () => {
  localStorage.clear()
  await openPath('/')
  // The clock is stopped only once the path is open: a timer that the opening waited for would
  // never fire.
  vi.useFakeTimers()
})
enableAutoUnmount(afterEach)
afterEach(() => {
  vi.useRealTimers()
  document.body.innerHTML = ''
})

/** The page as it stands when the app comes, its brand seen for a while. */
function startPage(seenFor: number, isHidden = false) {
  document.body.innerHTML = `<div id="brand" ${isHidden ? 'hidden' : ''}></div>`
  // With 600 the entry lies 600 ms back, which leaves 400 of the 1000.
  const startTime = performance.now() - seenFor
  vi.spyOn(performance, 'getEntriesByName').mockReturnValue([{ startTime } as PerformanceEntry])
}

/**
 * Looks 10 ms before the moment and 10 ms after it: for 400 at 390 and at 410. For 0 the first
 * step falls away, and the screen has 20 ms to change.
 */
async function expectToOpen(screen: string, milliseconds: number) {
  if (milliseconds > 0) await vi.advanceTimersByTimeAsync(milliseconds - 10)
  expect(place.name).toBe('splash')
  await vi.advanceTimersByTimeAsync(20)
  expect(place.name).toBe(screen)
}

test.each([
  { brand: 'seen before the app came', start: () => startPage(600), left: 400 },
  { brand: 'seen for long on a slow phone', start: () => startPage(3000), left: 0 },
  { brand: 'that comes back with a later splash', start: () => startPage(9000, true), left: 1000 },
  { brand: 'that the page lacks', start: () => {}, left: 1000 },
])('the login opens after a second of the brand $brand', async ({ start, left }) => {
  start()
  mount(Splash)
  await expectToOpen('login', left)
})

// The longer of load and brand decides.
test.each([
  { load: 300, opens: 1000 },
  { load: 1500, opens: 1500 },
])('a member who loads in $load ms is in after $opens', async ({ load, opens }) => {
  localStorage.setItem('token', 'abc')
  vi.spyOn($http, 'get').mockImplementation(
    () => new Promise((resolve) => setTimeout(() => resolve({ member: {} } as never), load)),
  )
  mount(Splash)
  await expectToOpen('dashboard', opens)
})

test('the brand is there as long as the splash', () => {
  startPage(0, true)
  const isSeen = () => !document.getElementById('brand')!.hidden
  const splash = mount(Splash)
  expect(isSeen()).toBe(true)
  splash.unmount()
  expect(isSeen()).toBe(false)
})
