/*
 * Mounts the coins page against played answers and checks the daily check-in from its button. It
 * covers how each kind of reply is told, how the page catches up when the app is resumed, and
 * where a reply leads that arrives after the member has left the page.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { playService } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import { store } from '@/store'
import Coins from './index.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)
// The list of dialogs is shared by the tests. Setting its length to 0 empties it in place, so no
// test reads a dialog left by an earlier one.
afterEach(() => void (dialogBoxes.length = 0))

const systemError = 'System error, please try again'

// The last column tells whether the button ends up disabled. After closed_today the coins aren't
// loaded again, so it stays enabled; a reply without success counts as no answer, and the renewed
// coins disable it.
test.each([
  [{ success: true, point: 2 }, "You've received 2 coin(s)", true],
  [{ success: false, message: 'already_check_in' }, "You've Already Checked In", true],
  [{ success: false, message: 'closed_today' }, systemError, false],
  [{}, systemError, true],
])('a check-in answered by %j is told as "%s"', async (reply, text, isDone) => {
  const { answers } = playService({
    coins: { user_point: 10, is_check_in_today: false, signinn: [1], final_signinn: 1 },
    'coins/check-in': () => {
      // From here on the service counts the member as checked in, whatever the reply says, so the
      // button shows whether the page has loaded again.
      answers.coins = { user_point: 12, is_check_in_today: true, signinn: [1], final_signinn: 1 }
      return reply
    },
  })
  const screen = mount(Coins)
  await flushPromises()
  const button = screen.get<HTMLButtonElement>('.balance .btn-primary')
  await button.trigger('click')
  await flushPromises()
  expect(shownDialog()?.[1]).toBe(text)
  expect(button.element.disabled).toBe(isDone)
})

test('whoever comes back the next morning can check in', async () => {
  const coins = { user_point: 10, is_check_in_today: true, signinn: [1], final_signinn: 1 }
  const { answers } = playService({ coins })
  const screen = mount(Coins)
  await flushPromises()
  const button = screen.get<HTMLButtonElement>('.balance .btn-primary')
  expect(button.element.disabled).toBe(true)
  answers.coins = { ...coins, is_check_in_today: false }
  // Resuming makes the mounted page ask again, and the new false has to replace the true it was
  // showing.
  store.setResume(true)
  await flushPromises()
  expect(button.element.disabled).toBe(false)
})

test('whoever left during the check-in is led back to the ways to more coins', async () => {
  let checkIn!: (answer: object) => void
  const coins = { user_point: 10, is_check_in_today: false, signinn: [1], final_signinn: 1 }
  playService({ coins, 'coins/check-in': () => new Promise((resolve) => (checkIn = resolve)) })
  const screen = mount(Coins)
  await flushPromises()
  await screen.get('.balance .btn-primary').trigger('click')
  screen.unmount()
  await openPath('/dashboard')
  checkIn({ success: true, point: 2 })
  await flushPromises()
  expect(shownDialog()).toContain('Get More Coins')

  // Stands for the screen that opens.
  const opened = mount(Coins, { global: { stubs: { teleport: true } } })
  // The button runs the callback of the unmounted page, which opens the coin route and then shows
  // the sheet by its name. The second mount must exist by then.
  await press('ok')
  await flushPromises()
  expect([place.name, opened.find('[role=dialog]').text()]).toEqual([
    'coin',
    expect.stringContaining('Referral Programme'),
  ])
})
