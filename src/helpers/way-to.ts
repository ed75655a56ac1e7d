import { open, replace, returnTo, screensBehind } from '@/navigation'
import { useHere } from './while-here'

/**
 * Leads to where the member sees what came of it: in place of the screen that sent it, which would send it once more.
 * Whoever has left that one finds the way back.
 */
export function useWayTo(...screen: Parameters<typeof open>) {
  const { isHere } = useHere()
  return () => void (isHere() ? returnTo : open)(...screen)
}

/**
 * The profile follows. Whoever was sent to this screen from elsewhere, say from a withdrawal or a payment, finds the way
 * back there.
 */
export function showProfile() {
  const origin = screensBehind().find((name) => name !== 'my-cards')
  void (origin === 'profile' ? returnTo : replace)('profile')
}
