import { open, returnTo } from '@/navigation'
import { useHere } from './while-here'

/**
 * Leads to where the member sees what came of it: in place of the screen that sent it, which would send it once more.
 * Whoever has left that one finds the way back.
 */
export function useWayTo(screen: string) {
  const { isHere } = useHere()
  return () => void (isHere() ? returnTo : open)(screen)
}
