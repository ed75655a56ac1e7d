import { reactive } from 'vue'
import { forThisMember } from './while-here'

interface Numbered {
  id: number
}

/** Remembers which records have a deletion on its way, whatever screen sent it: it isn't sent twice. */
export function deletionsUnderWay() {
  const ids = reactive(new Set<number>())

  function send<T>({ id }: Numbered, request: () => Promise<T>) {
    ids.add(id)
    return forThisMember(request().finally(() => ids.delete(id)))
  }
  return { send, isBeingDeleted: ({ id }: Numbered) => ids.has(id) }
}

/** For the way on after an answer: whoever didn't wait for a slow line isn't called back from elsewhere. */
export function fromThisScreen(run: () => unknown) {
  const entry = history.state?.position
  return () => {
    if (history.state?.position === entry) void run()
  }
}
