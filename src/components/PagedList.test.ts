/*
 * Mounts a paged list whose every load fails and checks when it may ask again. A faked
 * `IntersectionObserver` reports the end of the list as in sight each time it is observed, which
 * would cause endless requests if the list trusted it after a failure. Only the member may cause
 * the next one, by the button or by scrolling.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { usePagedList } from '@/helpers/paged-list'
import PagedList from './PagedList.vue'

/** Whatever is observed is in sight, and tells so a moment later. */
class InSight {
  isObserving = false
  constructor(readonly tell: (entries: object[]) => void) {}
  observe() {
    this.isObserving = true
    // The report comes in a later task, as with a real observer, and is dropped if `disconnect`
    // was called in between.
    setTimeout(() => this.isObserving && this.tell([{ isIntersecting: true }]))
  }
  disconnect() {
    this.isObserving = false
  }
}

test('a first page that fails at once is not asked for again before the member does', async () => {
  vi.stubGlobal('IntersectionObserver', InSight)
  const load = vi.fn().mockRejectedValue(new Error('no line'))
  const screen = mount({
    setup: () => ({ list: usePagedList({ load, rows: () => [], rowKey: Number }) }),
    components: { PagedList },
    template: '<PagedList :list><template #default /></PagedList>',
  })
  await flushPromises()
  // Long enough for the observer's report to arrive, so the single call is not just a matter of
  // checking too early.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(load).toHaveBeenCalledOnce()
  await screen.find('.try-again').trigger('click')
  expect(load).toHaveBeenCalledTimes(2)
  vi.unstubAllGlobals()
})

test('a list whose next page failed is asked for it by the thumb, not by the room that "Try again" takes', async () => {
  vi.stubGlobal('IntersectionObserver', InSight)
  // The clock stands at 1000, so the failure counts as having happened then. A scroll at 1020
  // follows by 20 ms and is ignored as a result of the changed layout, while one at 1300 is taken
  // for the member's.
  vi.spyOn(performance, 'now').mockReturnValue(1000)
  const load = vi.fn().mockRejectedValue(new Error('no line'))
  mount({
    setup: () => ({ list: usePagedList({ load, rows: () => [], rowKey: Number }) }),
    components: { PagedList },
    template: '<PagedList :list><template #default /></PagedList>',
  })
  const scroll = async (timeStamp: number) => {
    // `timeStamp` is read-only on an event, so a property of its own is laid over it.
    dispatchEvent(Object.defineProperty(new Event('scroll'), 'timeStamp', { value: timeStamp }))
    await new Promise((resolve) => setTimeout(resolve, 20))
  }
  await flushPromises()
  await scroll(1020)
  expect(load).toHaveBeenCalledOnce()
  await scroll(1300)
  expect(load).toHaveBeenCalledTimes(2)
  vi.unstubAllGlobals()
})
