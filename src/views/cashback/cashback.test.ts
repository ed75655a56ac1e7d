/*
 * Mounts the cashback screen against played answers and reads the text of its first tab and of its
 * Record tab. The cases keep apart a member who has earned nothing, a balance that just one of the
 * two answers tells, and requests that bring nothing usable, after which no zero may be shown.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import Cashback from './index.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

const calls = ['cashback', 'record'].map((category) => `cashbacks?page=1&category=${category}`)
const playBoth = (answer: object) => playService(Object.fromEntries(calls.map((call) => [call, answer])))

async function openBoth(): Promise<[home: string, record: string]> {
  const screen = mount(Cashback, { attachTo: document.body })
  await flushPromises()
  // Read before the click, since the same screen shows the other tab afterwards.
  const home = screen.text()
  const record = screen.findAll('button').find((one) => one.text() === 'Record')!
  await record.trigger('click')
  await flushPromises()
  return [home, screen.text()]
}

// The last answer has no list. On the first tab the presence of the balance key makes up for it,
// even with null as its value.
test.each([
  { cashbacks: [] },
  { cashbacks: [], balance: null, cashback: null },
  { end: true, balance: null },
])('whoever has earned nothing yet reads zeros: %j', async (answer) => {
  playBoth(answer)
  const [home, record] = await openBoth()
  expect(home).toMatch(/Lifetime Earnings\s*MYR 0\.00/)
  expect(record).toContain('No Record found')
  expect(home + record).not.toContain('Try again')
})

test('a balance that is known stays where the next tab doesn’t tell it', async () => {
  const [first, second] = calls
  playService({ [first!]: { cashbacks: [], balance: '12.30' }, [second!]: { cashbacks: [] } })
  expect((await openBoth())[1]).toContain('12.30')
})

// An empty object has neither cashbacks nor balance, so the rows come out undefined instead of as
// an empty list.
test.each([
  ['a failure', refusing(502)],
  ['an answer that holds nothing', {}],
])('after %s nobody knows, and it can be asked for again', async (_, answer) => {
  playBoth(answer)
  for (const text of await openBoth()) {
    expect(text).toContain('Try again')
    expect(text).not.toContain('MYR 0.00')
  }
})
