import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { openPath, place } from '@/navigation'
import { store } from '@/store'
import Level from './index.vue'

vi.mock('@/routes')
/**
 * Hoisted because the mock's factory below, which is moved above the imports, writes to it.
 */
const charts = vi.hoisted((): { data: { labels: string[]; datasets: { data: number[] }[] } }[] => [])
vi.mock('chart.js', () => ({
  Chart: class {
    static register() {}
    constructor(_canvas: unknown, settings: (typeof charts)[number]) {
      charts.push(settings)
    }
    destroy() {}
  },
  ...{ BarController: 0, BarElement: 0, CategoryScale: 0, LinearScale: 0, Tooltip: 0 },
}))

/**
 * The 380 points reached and the 120 still to go make the 500 shown as the goal; 380 of 500 is the
 * 76 percent in experience.
 */
const progress = {
  level_point: 380,
  experience: 76,
  next_level_point: 120,
  expected_spend: 500.8,
  point_times: '1.50',
}
let service: ReturnType<typeof playService>
beforeEach(async () => {
  localStorage.clear()
  charts.length = 0
  store.$reset()
  store.setMember({ level_id: 3, full_name: 'Mei', currency: 'MYR' })
  service = playService({ 'account/member-level': progress })
  await openPath('/profile/level')
})
enableAutoUnmount(afterEach)

async function openScreen() {
  const screen = mount(Level)
  await flushPromises()
  await vi.waitFor(() => expect(screen.find('.loading-picture').exists()).toBe(false))
  // Waits for modules that are imported on demand, so the tests don't look before they have
  // arrived.
  await vi.dynamicImportSettled()
  return screen
}

test('a level tells the way to the next one; the highest is full, whatever the answer says', async () => {
  const screen = await openScreen()
  expect(screen.get('.progress').text()).toBe('380 / 500')
  expect(screen.get('.progress-bar').attributes('style')).toContain('76%')
  await vi.waitFor(() => expect(screen.get('.next').text()).toBe('120 points to Lv 4'))
  expect(screen.get('footer').element.textContent).toContain('Coin Acquired x 1.5  Times')

  // Only the member changes here. The answer still speaks of 120 points to go, but level 5 is the
  // highest and wins over it.
  store.setMember({ level_id: 5 })
  await flushPromises()
  expect(screen.get('.progress').text()).toBe('MAX')
  expect(screen.get('.progress-bar').attributes('style')).toContain('100%')
  expect(screen.get('.next').text()).toBe('You had reached max level')
})

// An answer without figures counts as a failure, just like no answer: both offer another try.
test.each([
  ['could not be loaded', refusing(0)],
  ['came without its figures', {}],
])('a level that %s is asked for again', async (_, answer) => {
  service.answers['account/member-level'] = answer
  const screen = await openScreen()
  service.answers['account/member-level'] = progress
  await screen.get('.try-again').trigger('click')
  await flushPromises()
  expect(screen.get('.progress').text()).toBe('380 / 500')
})

const graph = [
  { month: 12, total_pay: '20.50' },
  { month: 1, total_pay: 7 },
]
/**
 * The warehouse decides which details open: 1 leads to a shipment, 5 to a local shipment.
 */
const purchase = (id: number, warehouse_id: number) => ({
  id,
  order_no: `LS${id}`,
  status: 'transit',
  courier: { warehouse_id, freight: 'air', name: 'Swift' },
  paid_at: '2026-03-05 14:07:00',
  currency_code: 'MYR',
  total_pay: '9.00',
})

test.each([
  [1, 'shipments-detail'],
  [5, 'local-shipment-detail'],
])('a purchase from warehouse %d opens its details, and back leads to the same tab', async (from, name) => {
  const purchase_history = [purchase(7, from)]
  service.answers['account/purchase-history?page=1'] = { graph, half_year_total_pay: 0, purchase_history }
  service.answers['account/purchase-history?page=2'] = { end: true }
  localStorage.setItem('level-tab', 'progress')
  const screen = await openScreen()
  // The remembered tab is used once: the screen removes it on opening, and a tap on a purchase
  // writes it again for the way back.
  expect(localStorage.getItem('level-tab')).toBe(null)
  // Months become short names, and a sum sent as text becomes a number: 12 with '20.50' is Dec
  // with 20.5.
  expect(charts[0]!.data).toMatchObject({ labels: ['Dec', 'Jan'], datasets: [{ data: [20.5, 7] }] })
  // The number 0 shows no half-year sum, whereas the text '0.00' in the next test does.
  expect(screen.text()).not.toContain('Half Year')
  const row = screen.get('.paid-shipment')
  expect(row.text()).toMatch(/In Transit.*LS7.*Swift.*2026-03-05 2:07 PM.*MYR 9.00/s)
  await row.trigger('click')
  await vi.waitFor(() => expect([place.name, place.params.id]).toEqual([name, '7']))
  expect(localStorage.getItem('level-tab')).toBe('progress')
})

test('sums stand above an empty history', async () => {
  service.answers['account/purchase-history?page=1'] = { graph, half_year_total_pay: '0.00', end: true }
  localStorage.setItem('level-tab', 'progress')
  const screen = await openScreen()
  // The chart is drawn even though the first page has no purchases and is also the last.
  expect(charts.length).toBe(1)
  expect(screen.text()).toMatch(/Mei's purchasing record.*MYR 0.00.*Half Year Purchase Total.*No Record/s)
})
