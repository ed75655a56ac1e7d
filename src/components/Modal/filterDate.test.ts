/*
 * Drives the date sheet through its buttons, with the clock held at 31 August 2026, and checks the
 * label and filter it emits. `openSheet` mounts and shows it, `press` clicks buttons by name, and
 * `chosen` and `ends` read back the emitted choice and the two ends on display. The expected dates
 * all depend on that fixed day.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import FilterDateModal from './filterDate.vue'

async function openSheet() {
  const sheet = mount(FilterDateModal, { attachTo: document.body })
  sheet.vm.show()
  await nextTick()
  // Reads the latest event when called, so one sheet can be checked after several choices. It
  // gives undefined if nothing was emitted.
  return { chosen: () => sheet.emitted('buttonFilterDate')?.at(-1) }
}

const buttons = () => [...document.querySelectorAll<HTMLButtonElement>('#filterDateModal button')]
/**
 * An `aria-label` wins over the text, which is how a day is found as "20 August 2026".
 */
const find = (name: string) =>
  buttons().find((button) => (button.getAttribute('aria-label') ?? button.textContent!.trim()) === name)!

async function press(...names: string[]) {
  for (const name of names) {
    find(name).click()
    await nextTick()
  }
}
/** What stands for the start and the end of the member's own range. */
const ends = () =>
  [...document.querySelectorAll('.action-sheet-body .ends .btn')].map((end) => end.textContent!.trim())

// Months count from 0, so 7 is August. `Date` alone is faked, which leaves real timeouts running.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 7, 31, 10), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())
enableAutoUnmount(afterEach)

// Today counts as one of the days: "Last 7 days" goes back 6, from 31 to 25 August, and "Last 90
// days" goes back 89, to 3 June.
test.each([
  ['Today', '31 Aug 26', '2026-08-31', 'today'],
  ['Yesterday', '30 Aug 26', '2026-08-30', 'yesterday'],
  ['Last 7 days', '25 Aug 26 - 31 Aug 26', '2026-08-25,2026-08-31', 'last_week'],
  ['Last 30 days', '02 Aug 26 - 31 Aug 26', '2026-08-02,2026-08-31', 'last_month'],
  ['Last 90 days', '03 Jun 26 - 31 Aug 26', '2026-06-03,2026-08-31', 'last_3_months'],
])('%s', async (name, ...choice) => {
  const { chosen } = await openSheet()
  await press(name)
  expect(chosen()).toEqual(choice)
})

test('the calendar takes a range in either order, or a single day', async () => {
  const { chosen } = await openSheet()
  // The sheet starts with the last 30 days, hence 2 August. The first day pressed becomes both
  // ends; the earlier one pressed next becomes the start.
  await press('Start Date: 02 Aug 26', '20 August 2026')
  expect(ends()).toEqual(['20 Aug 26', '20 Aug 26'])
  await press('5 August 2026', 'Apply')
  expect(chosen()).toEqual(['05 Aug 26 - 20 Aug 26', '2026-08-05,2026-08-20'])

  await press('12 August 2026', 'Apply')
  expect(chosen()).toEqual(['12 Aug 26', '2026-08-12,2026-08-12'])

  await press('Reset')
  expect(ends()).toEqual(['Start Date', 'End Date'])
  expect(find('Apply').disabled).toBe(true)
  // "Back" drops the reset and brings back the range applied last.
  await press('Back')
  expect(ends()).toEqual(['12 Aug 26', '12 Aug 26'])
})

test('the calendar offers the last six months, the shortest of them included', async () => {
  await openSheet()
  await press('Start Date: 02 Aug 26')
  expect(find('Next month').disabled).toBe(true)
  // Stops at the oldest month on offer. Six months before 31 August would be 31 February, which is
  // cut to the 28th, so the 27th is out of reach and the 28th is not.
  while (!find('Previous month').disabled) await press('Previous month')
  expect(find('27 February 2026').disabled).toBe(true)
  expect(find('28 February 2026').disabled).toBe(false)
})

test('after a fixed period the calendar starts empty', async () => {
  await openSheet()
  await press('Today')
  await press('Start Date')
  expect(ends()).toEqual(['Start Date', 'End Date'])
})
