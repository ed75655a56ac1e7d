/*
 * Mounts the item page with its client and navigation replaced, and checks the two things a member
 * depends on: the prices shown, and the way out when the item can't be read. Each test sets the
 * next answer first and then opens the page, which reads the item on mounting.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { goBack } from '@/navigation'
import ItemPage from './taobao_item_detail.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ goBack: vi.fn(), place: { params: { id: '77' } } }))

const item = { source_id: '77', title: 'Mug', image: 'a.png', images: 'b.png,c.png' }
beforeEach(() => {
  dialogBoxes.length = 0
  // The calls of goBack are counted from zero in each test, on which the exact counts below
  // depend.
  vi.mocked(goBack).mockReset()
})
async function openPage() {
  const page = mount(ItemPage, { global: { stubs: { AppHeader: true } } })
  await flushPromises()
  return page
}

// Prices come as text or as numbers. '16.40' and 16.4 are the same amount, so no former price is
// struck through; 10 against '12.50' does show one.
test.each([
  [{ price: '16.40', price_original: 16.4 }, 'MYR 10.00', undefined],
  [{ price: 10, price_original: '12.50' }, 'MYR 6.10', '12.50'],
])('%o is about %s, and was %s', async (prices, estimate, before) => {
  vi.mocked($http.get).mockResolvedValue({ item: { ...item, ...prices } })
  const page = await openPage()
  expect($http.get).toHaveBeenLastCalledWith('recommends/items/taobao-77.html')
  expect(page.text()).toContain(estimate)
  expect(page.find('s').exists() ? page.get('s').text() : undefined).toBe(before)
})

test('an item that is gone leads back, a lost line to a second try', async () => {
  // What marks the item as gone is the code inside the error text, which is itself JSON.
  vi.mocked($http.get).mockRejectedValueOnce({ status: 400, error: '{"error":"item_not_found"}' })
  await openPage()
  await press('ok')
  expect(goBack).toHaveBeenCalledOnce()
  vi.mocked($http.get).mockRejectedValueOnce({ status: 0 })
  const page = await openPage()
  expect(shownDialog()?.[0]).toBe('Oops...')
  await press('ok')
  // Still one call, the one for the missing item: closing the message about the lost line leaves
  // the member on the page, where the retry button is.
  expect(goBack).toHaveBeenCalledOnce()
  vi.mocked($http.get).mockResolvedValue({ item })
  await page.get('.try-again').trigger('click')
  await flushPromises()
  expect(page.text()).toContain('Mug')
})
