/*
 * Plays the referral service from a table of paths and checks how the tabs, the commission summary
 * and the paged list work together. One test lets the summary fail and come later; the other moves
 * between a tab clicked on the screen and one asked for by navigation.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { open } from '@/navigation'
import Referrals from './index.vue'

vi.mock('@/routes')
/**
 * Mock factories run before the file's own constants exist, so this holder is hoisted with them.
 * Calling ask stands for scrolling near the end of the list.
 */
const nearEnd = vi.hoisted(() => ({ ask: () => {} }))
vi.mock('@/helpers/near-end', () => ({
  useNearEnd: (_foot: unknown, list: () => { next(): void }) => (nearEnd.ask = () => list().next()),
}))
enableAutoUnmount(afterEach)

const summary = { home: true, share_link: 'https://lumora.example/r/1', total_cash_rebate: 236.4, data: null }
/**
 * Two rows a page: from 1 gives Bank 1 and Bank 2.
 */
const withdrawals = (from: number) => ({
  referrals: [from, from + 1].map((id) => ({
    id,
    status: 'pending',
    total: '20.00',
    bank_name: `Bank ${id}`,
  })),
})

test('commission is told once it is known, and stands still while more withdrawals come', async () => {
  const { answers } = playService({
    'referrals?page=1&category=home': refusing(500),
    'referrals?page=1&category=withdraw': withdrawals(1),
    'referrals?page=2&category=withdraw': () => new Promise(() => {}),
  })
  const screen = mount(Referrals)
  await flushPromises()
  await screen.findAll('[role=tab]').at(-1)!.trigger('click')
  await flushPromises()
  expect(screen.text()).toContain('Try again')
  // The withdrawals did arrive, but the page waits for the summary too and fails with it. The
  // check also rules out listed rows, since their 20.00 contains 0.00.
  expect(screen.text()).not.toContain('0.00')

  answers['referrals?page=1&category=home'] = summary
  await screen.get('.try-again').trigger('click')
  await flushPromises()
  expect(screen.text()).toContain('236.40')
  // Page 2 never answers, so the list stays in the middle of loading while the total is checked.
  nearEnd.ask()
  await flushPromises()
  expect(screen.text()).toContain('236.40')
})

test('whoever is led to the withdrawals gets there from another tab, too', async () => {
  playService({
    'referrals?page=1&category=home': summary,
    'referrals?page=1&category=withdraw': withdrawals(1),
  })
  const toWithdrawals = () => open('recommend-share', { params: { category: 'withdraw' } })
  await toWithdrawals()
  const screen = mount(Referrals)
  await flushPromises()
  // By the second round the place names the withdrawals already, because a click on a tab changes
  // only the list's category; opening the same place again must still switch the tab.
  for (const time of ['first', 'second']) {
    await screen.get('[role=tab]').trigger('click')
    await flushPromises()
    expect(screen.text()).not.toContain('Bank 1')
    await toWithdrawals()
    await flushPromises()
    expect(screen.text(), `the ${time} time`).toContain('Bank 1')
  }
})
