/*
 * Mounts the Taobao item dialog, presses its primary button and answers the redirect request in
 * three ways. An answer with a link must close the sheet and hand over to `openOutside`, while an
 * empty or null answer must leave it open and tell the member once.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { openOutside } from '@/phone/outside'
import { store } from '@/store'
import ItemDialog from './taobao_item_detail.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: {} }))
vi.mock('@/phone/outside', () => ({ openOutside: vi.fn() }))
enableAutoUnmount(afterEach)
beforeEach(() => (dialogBoxes.length = 0))

test.each([
  [{ item_url: 'https://item.taobao.com/item.htm?id=77' }, false, 0],
  [{}, true, 1],
  [null, true, 1],
])('"Buy Now" answered by %o: open still: %s, told: %i', async (answer, isOpen, told) => {
  // The last check counts calls from zero, so the calls of the previous row have to go first.
  vi.mocked(openOutside).mockReset()
  vi.mocked($http.get).mockResolvedValue(answer)
  store.setTbItem({ source_id: '77', title: 'Mug', image: 'a.png' })
  const dialog = mount(ItemDialog, { attachTo: document.body })
  await flushPromises()
  document.querySelector<HTMLElement>('#taobaoItemDetailModal .btn-primary')!.click()
  await flushPromises()
  expect($http.get).toHaveBeenLastCalledWith('recommends/items/taobao-77/redirect')
  expect(dialog.findComponent({ name: 'Sheet' }).vm).toMatchObject({ isOpen })
  // With a link the pair is [0, 1], without one it is [1, 0]: a dialog box or a way out, but not
  // both.
  expect([dialogBoxes.length, vi.mocked(openOutside).mock.calls.length]).toEqual([told, isOpen ? 0 : 1])
})
