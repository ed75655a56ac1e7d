/*
 * Mounts the profile screen with a member signed in and the service held back: a post never
 * settles, and the profile read waits until a test answers it. That keeps apart what the screen
 * shows from the store and what it shows after the answer. The tests read the counters or change
 * the region through the menu row and its dialog.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { place, replace } from '@/navigation'
import { SocialSignIn } from '@/phone/social'
import { session } from '@/session'
import { store } from '@/store'
import Profile from './index.vue'

vi.mock('@/routes')
vi.mock('@/phone/social', () => ({ SocialSignIn: { disconnectGoogle: vi.fn() } }))

/**
 * Set when the screen asks for the profile, so a test can call it only after mounting; a later
 * request replaces it.
 */
let answerProfile: (body: unknown) => void

beforeEach(async () => {
  localStorage.clear()
  dialogBoxes.length = 0
  store.$reset()
  store.setMember({ id: 'LU1', full_name: 'Mei', level_id: 3, point: 5, credit: 7.5 })
  store.setCountryCode('MY')
  session.start('first')
  // Neither Google's sign-out nor a post ever settles here, so a sign-out that waited for one of
  // them would not reach the login.
  vi.mocked(SocialSignIn.disconnectGoogle).mockReturnValue(new Promise(() => {}))
  vi.spyOn($http, 'post').mockReturnValue(new Promise(() => {}))
  vi.spyOn($http, 'get').mockImplementation((url) =>
    url === 'profile'
      ? new Promise<unknown>((resolve) => (answerProfile = resolve))
      : Promise.reject(new Error('No line')),
  )
  await replace('profile')
})

const counters = (screen: ReturnType<typeof mount>) => screen.findAll('strong').map((it) => it.text())

async function changeCountry(screen: ReturnType<typeof mount>, country: string) {
  const row = screen.findAll('.menu-row').find((it) => it.text().startsWith('Change Region'))!
  await row.trigger('click')
  await flushPromises()
  const choices = [...document.querySelectorAll<HTMLElement>('#changecountry [aria-pressed]')]
  choices.find((choice) => choice.textContent!.includes(country))!.click()
  expect(shownDialog()?.[1]).toContain('will log out')
  await press('ok')
  await flushPromises()
}

test('the counters stand at once and are brought up to date', async () => {
  store.setExperience(72.9)
  const screen = mount(Profile)
  expect(counters(screen)).toEqual(['5', 'MYR\u00a07.50', '0'])
  // 72.9 is cut to 72; rounding would have given 73.
  expect(screen.find('.level').text()).toContain('72%')
  answerProfile({ point: 6, credit: '1200.00', available_coupons_count: 2, cart_quantity: 12 })
  await flushPromises()
  expect(counters(screen)).toEqual(['6', 'MYR\u00a01200.00', '2'])
  expect(localStorage.cart_quantity).toBe('12')
  expect(screen.findComponent({ name: 'mercato' }).props('cart_quantity')).toBe(12)
  screen.unmount()
})

test('another region signs out, also while nothing answers, and a late profile writes nothing', async () => {
  localStorage.setItem('allowPaste', 'yes')
  const screen = mount(Profile)
  await changeCountry(screen, 'Malaysia')
  // MY is the region already, so confirming Malaysia leaves both the session and the screen as
  // they were.
  expect([session.token, place.name]).toEqual(['first', 'profile'])

  // Taken before the change, because the way to the login must add no entry to the history.
  const before = history.length
  await changeCountry(screen, 'China')
  answerProfile({ point: 99, cart_quantity: 12 })
  await flushPromises()
  expect([place.name, store.countryCode, store.member.point]).toEqual(['login', 'CN', 5])
  expect(history.length).toBe(before)
  // Comparing the whole storage also catches a cart_quantity written by the late answer. The
  // setting allowPaste outlives the sign-out, with 'yes' rewritten as 'true'.
  expect({ ...localStorage }).toEqual({ defaultLanguage: 'en', countryCode: 'CN', allowPaste: 'true' })
  expect(SocialSignIn.disconnectGoogle).toHaveBeenCalledTimes(1)
  screen.unmount()
})
