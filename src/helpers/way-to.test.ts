/*
 * Walks to a card screen by several ways, calls `showProfile` and checks where back leads.
 */
import { expect, test, vi } from 'vitest'
import { goBack, openPath, place } from '@/navigation'
import { showProfile } from './way-to'

vi.mock('@/routes')

test.each([
  ['what lay behind it', ['/profile', '/my-cards', '/my-cards/tng'], 'setting'],
  [
    'the payment that needed the account',
    ['/profile', '/wallet/topup', '/my-cards', '/my-cards/tng'],
    'my-cards',
  ],
  ['the notification that led there', ['/notifications', '/my-cards/tng'], 'notification'],
])('the profile follows, and back leads to %s', async (_, way, screen) => {
  // With `/setting` first, a profile that is returned to has a screen behind it; elsewhere the
  // profile replaces just the last screen.
  for (const path of ['/setting', ...way]) await openPath(path)
  showProfile()
  await vi.waitFor(() => expect(place.name).toBe('profile'))
  goBack()
  await vi.waitFor(() => expect(place.name).toBe(screen))
})
