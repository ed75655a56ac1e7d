import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import Cashback from './index.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

const calls = ['cashback', 'record'].map((category) => `cashbacks?page=1&category=${category}`)
async function openBoth(answer: object): Promise<[home: string, record: string]> {
  playService(Object.fromEntries(calls.map((call) => [call, answer])))
  const screen = mount(Cashback, { attachTo: document.body })
  await flushPromises()
  const home = screen.text()
  const record = screen.findAll('button').find((one) => one.text() === 'Record')!
  await record.trigger('click')
  await flushPromises()
  return [home, screen.text()]
}

test.each([
  { cashbacks: [] },
  { cashbacks: [], balance: null, cashback: null },
  { end: true, balance: null },
])('whoever has earned nothing yet reads zeros: %j', async (answer) => {
  const [home, record] = await openBoth(answer)
  expect(home).toMatch(/Lifetime Earnings\s*MYR 0\.00/)
  expect(record).toContain('No Record found')
  expect(home + record).not.toContain('Try again')
})

test.each([
  ['a failure', refusing(502)],
  ['an answer that holds nothing', {}],
])('after %s nobody knows, and it can be asked for again', async (_, answer) => {
  for (const text of await openBoth(answer)) {
    expect(text).toContain('Try again')
    expect(text).not.toContain('MYR 0.00')
  }
})
