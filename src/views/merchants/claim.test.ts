/*
 * Plays the claiming of a voucher and the tabs of the offers against canned answers. The first
 * test takes the screen away while its question is open and then answers it; the second changes
 * the query under a screen that stays mounted. Both read the outcome from the dialogs, the current
 * place or the selected tab.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { playService } from '@/api/service.testing'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { open, openPath, place } from '@/navigation'
import Deals from './deals.vue'
import Voucher from './detail.vue'

vi.mock('@/routes')

test('coins spent by a question that outlived its screen still bring a code', async () => {
  const { sent } = playService({
    'merchant-vouchers/7': { voucher: { name: 'Kopi', point: 50, is_available: true } },
    'merchant-vouchers/7/claim': { history: { code: 'KOPI-1', is_scanable: 0 } },
  })
  await openPath('/merchant-vouchers/7')
  const screen = mount(Voucher)
  await flushPromises()
  await screen.get('.claim button').trigger('click')
  expect(shownDialog()?.[1]).toBe('Do you want to redeem this coupon for 50 coins?')
  // The question stays open although its component is gone, so the claim and the way to the codes
  // must not depend on the mounted screen.
  screen.unmount()

  await press('ok')
  expect(sent).toEqual([['merchant-vouchers/7/claim', {}]])
  expect(shownDialog()?.[1]).toBe('Coupon claimed successfully')
  await press('ok')
  await vi.waitFor(() =>
    expect([place.name, place.query.tab]).toEqual(['merchant-deals', 'redeemed_history']),
  )
})

test('whoever is led to the claimed codes gets there from the offers, too', async () => {
  playService({
    'merchant-vouchers?member_type=non_pro&label=all&page=1': { vouchers: [] },
    'merchant-promotion/histories?page=1': { histories: [{ code: 'KOPI-1', redeemed_at: '2025-06-01' }] },
  })
  await openPath('/merchant-promotion')
  const screen = mount(Deals)
  const chosen = () => screen.get('[role=tab][aria-selected=true]').text()
  const [offers, codes] = screen.findAll('[role=tab]').map((tab) => tab.text())
  expect(chosen()).toBe(offers)
  await open('merchant-deals', { query: { tab: 'redeemed_history' } })
  await flushPromises()
  expect([chosen(), screen.text()]).toEqual([codes, expect.stringContaining('KOPI-1')])
  // `get` takes the first tab, the offers. The selection changes a little later than the click,
  // hence the wait.
  await screen.get('[role=tab]').trigger('click')
  await vi.waitFor(() => expect(chosen()).toBe(offers))
})
