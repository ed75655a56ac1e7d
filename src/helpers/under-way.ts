import { alone, isUnderWay } from '@/api/under-way'
import { router } from '@/navigation'
import { forThisMember } from './while-here'

interface Numbered {
  id: number
}

/** Which records of a kind have a deletion on its way, whatever screen sent it: it isn't sent twice. */
export function deletionsUnderWay(kind: string) {
  const nameOf = ({ id }: Numbered) => `deletion of ${kind} ${id}`
  return {
    send: <T>(record: Numbered, request: () => Promise<T>) => forThisMember(alone(nameOf(record), request)),
    isBeingDeleted: (record: Numbered) => isUnderWay(nameOf(record)),
  }
}

/** For the way on after an answer: whoever didn't wait for a slow line isn't called back from elsewhere. */
export function fromThisScreen(run: () => unknown) {
  const screen = router.currentRoute.value
  return () => {
    if (router.currentRoute.value === screen) void run()
  }
}
