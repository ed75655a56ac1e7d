/*
 * Drives the navigation bar inside a small host that keeps the active tab, with three fake sheets
 * on the real sheet stack. A press goes from the bar to `open` or to a sheet's `show`, and closing
 * a sheet calls the `onHide` that came with it. The tests then read which tabs are marked
 * `aria-current`, how far the sheets dim, and which screens were opened.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { defineComponent, h, ref } from 'vue'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { hideSheet, sheetStack, type SheetHandle, type SheetOptions } from '@/helpers/sheets'
import { open, place } from '@/navigation'
import Appnav from './index.vue'

vi.mock('@/navigation', () => ({ open: vi.fn(), place: { name: '' } }))
enableAutoUnmount(afterEach)
// Timers are faked before the bar is mounted, so that `press` can move the clock itself. The
// record of `open` is cleared because the tests compare all of its calls.
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
})
afterEach(() => vi.useRealTimers())

/** A screen with the bar, which keeps the active tab and has the three sheets. */
function host(screen: string, first: string) {
  // The mocked `place` is one object shared by all the tests here, so each host writes its own
  // screen into it.
  Object.assign(place, { name: screen })
  const dims: Record<string, number | undefined> = {}
  for (const id of ['serviceModal', 'mercatoModal', 'ticketModal']) {
    // The options of the last `show` are kept, since `hide` has to call the `onHide` among them.
    let shown: SheetOptions = {}
    const sheet: SheetHandle = {
      id,
      locked: false,
      show: (options = {}) => void ((shown = options), (dims[id] = options.dim)),
      hide: async () => shown.onHide?.(),
    }
    sheetStack.mount(sheet)
    onTestFinished(() => sheetStack.unmount(sheet))
  }
  // What the bar emits comes back to it as `active`, so a highlight proves the whole round trip
  // and not just the press.
  const active = ref<string | null>(first)
  const bar = mount(
    defineComponent(() => () => h(Appnav, { active: active.value, onAction: (tab) => (active.value = tab) })),
  )
  const press = async (name: string) => {
    await bar
      .findAll('button')
      .find((button) => button.text() === name)!
      .trigger('click')
    // Runs whatever timers fall due within 10 ms, along with the promises between them, before
    // anything is checked.
    await vi.advanceTimersByTimeAsync(10)
  }
  const highlighted = () => bar.findAll('[aria-current]').map((tab) => tab.text())
  return { press, highlighted, dims }
}

// The service tab is marked `isOnlyWhileOpen` and loses its highlight as the sheet closes. The
// shop tab is not, and keeps it.
test('a sheet keeps its tab highlighted while it is open; the shop keeps it after that', async () => {
  const { press, highlighted, dims } = host('dashboard', 'dashboard')
  await press('Service')
  expect(highlighted()).toEqual(['Service'])
  await hideSheet('serviceModal')
  expect(highlighted()).toEqual([])
  await press('Shop')
  await hideSheet('mercatoModal')
  expect(highlighted()).toEqual(['Shop'])
  expect(dims).toEqual({ serviceModal: 0.2, mercatoModal: undefined })
})

// Unlike on the dashboard, the pressed Support tab does not take the highlight here, neither while
// its sheet is open nor afterwards.
test('the feed keeps its tab under a sheet', async () => {
  const { press, highlighted, dims } = host('community', 'community')
  await press('Support')
  expect(dims).toEqual({ ticketModal: 0.2 })
  expect(highlighted()).toEqual(['Post'])
  await hideSheet('ticketModal')
  expect(highlighted()).toEqual(['Post'])
})

test('screens open, but for the current one', async () => {
  const { press, highlighted } = host('profile', 'home')
  // "home" is the key of no tab, as the home tab goes by "dashboard", so nothing is highlighted.
  expect(highlighted()).toEqual([])
  await press('Profile')
  expect(open).not.toHaveBeenCalled()
  await press('Home')
  await press('Post')
  expect(vi.mocked(open).mock.calls).toEqual([['dashboard'], ['community']])
})
