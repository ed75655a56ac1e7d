/*
 * Mounts the whole calculator and plays a member who taps, types and pauses, with fake timers in
 * place of real waiting. The mocked client answers by path from answers, and a test changes an
 * entry there to make the service slow, refusing or silent. start leaves the screen with area,
 * kind of goods and freight chosen.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import Calculator from './index.vue'

vi.mock('@/api/client', () => ({ $http: { post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), goBack: vi.fn() }))

const fee = { price: '48.75', currency: 'MYR', weight: 2.5, unit: 'KG' }
let answers: Record<string, unknown>
/**
 * Gives the bodies posted to one path, so that requests for couriers and for the fee are counted
 * apart.
 */
const calls = (path: string) =>
  vi
    .mocked($http.post)
    .mock.calls.filter(([asked]) => asked === path)
    .map(([, body]) => body)

beforeEach(() => {
  vi.useFakeTimers()
  answers = { 'calculator/get-couriers': [{ id: 76, name: 'Pos Laju' }], 'calculator/get-price': fee }
  // A path whose entry is undefined is rejected with status 0, as if no answer had come.
  vi.mocked($http.post)
    .mockReset()
    .mockImplementation((async (path: string) => answers[path] ?? Promise.reject({ status: 0 })) as never)
})
afterEach(() => vi.useRealTimers())

async function start() {
  const screen = mount(Calculator)
  const tap = async (...texts: string[]) => {
    for (const text of texts) {
      // Takes the first button that contains the text. The flush after each tap lets buttons that
      // depend on an answer appear before the next one is looked for.
      await screen
        .findAll('button')
        .find((button) => button.text().includes(text))!
        .trigger('click')
      await flushPromises()
    }
  }
  const type = (label: string, value: string) => screen.get(`input[placeholder="${label}"]`).setValue(value)
  const pause = async () => {
    await vi.advanceTimersByTimeAsync(500)
    await flushPromises()
  }
  await tap('West Malaysia', 'Normal Goods', 'Air Freight')
  return { screen, tap, type, pause }
}

test('couriers are asked for once all is chosen, the fee once the typing pauses', async () => {
  const { screen, tap, type, pause } = await start()
  expect(calls('calculator/get-couriers')).toEqual([
    { warehouse_id: 1, zone_ids: 1, freight: 'air', is_sensitive: '0' },
  ])
  await tap('Pos Laju')
  await pause()
  // A courier alone isn't enough: without weight or volume no fee is asked for.
  expect(calls('calculator/get-price')).toEqual([])
  // Two entries without a pause between them lead to one request, with the last value, 2.5.
  await type('Enter weight', '2')
  await type('Enter weight', '2.5')
  await pause()
  expect(calls('calculator/get-price')).toEqual([
    { zone_ids: 1, freight: 'air', courier_id: 76, weight: 2.5, volume: 0 },
  ])
  expect(screen.text()).toContain('MYR 48.75')
})

test('another area takes the old fee away, also one that is still being reckoned', async () => {
  const { screen, tap, type, pause } = await start()
  await tap('Pos Laju')
  let tell!: (late: object) => void
  // The fee is held back until tell is called, which happens after the area has changed; the late
  // answer must not be shown.
  answers['calculator/get-price'] = new Promise((resolve) => (tell = resolve))
  await type('Enter weight', '2.5')
  await pause()
  await tap('Sabah')
  tell(fee)
  await flushPromises()
  expect(screen.text()).not.toContain('48.75')
  expect(screen.text()).toContain('Please enter weight or volume')
})

test('a refusal is told by its code; what got no answer can be asked for again', async () => {
  const { screen, tap, type, pause } = await start()
  await tap('Pos Laju')
  answers['calculator/get-price'] = { error: 'courier_not_available' }
  await type('Enter weight', '9')
  await pause()
  // The member should read a sentence here, not the key of a text.
  expect(screen.find('.color-red').text()).not.toContain('swal')

  answers['calculator/get-price'] = undefined
  await type('Enter weight', '3')
  await pause()
  // The weight stays at 3, so it is the tap on "Try again" that brings the new request.
  answers['calculator/get-price'] = fee
  await tap('Try again')
  await pause()
  expect(screen.text()).toContain('MYR 48.75')
})
