import { reactive } from 'vue'

interface Numbered {
  id: number
}

/** Remembers which records have a deletion on its way, whatever screen sent it: it isn't sent twice. */
export function deletionsUnderWay() {
  const ids = reactive(new Set<number>())

  async function send<T>({ id }: Numbered, request: () => Promise<T>) {
    ids.add(id)
    try {
      return await request()
    } finally {
      ids.delete(id)
    }
  }
  return { send, isBeingDeleted: ({ id }: Numbered) => ids.has(id) }
}
