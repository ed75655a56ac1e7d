/*
 * Drives the sheet for adding an order through the DOM, with the service's answers held back until
 * the test releases them. The first order is still unanswered when the sheet is hidden, shown
 * again and filled with the next number.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { playService } from '@/api/service.testing'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import ManualAddModal from './ManualAddModal.vue'

vi.mock('@/routes')

test('the next order’s number stays when the last one is added, and can be sent', async () => {
  const answers: ((told: object) => void)[] = []
  const service = playService({
    'cashbacks/manual': () => new Promise((resolve) => answers.push(resolve)),
  })
  const sheet = mount(ManualAddModal, {
    attachTo: document.body,
    global: { stubs: { transition: false } },
  }).vm
  // Looked up anew on each call, because it matches only while the sheet is shown; null means that
  // it is closed.
  const field = () => document.querySelector<HTMLInputElement>('.action-sheet.show input')
  const send = () => document.querySelector<HTMLElement>('.action-sheet.show footer button')!.click()
  async function type(order_no: string) {
    sheet.show()
    await flushPromises()
    field()!.value = order_no
    field()!.dispatchEvent(new Event('input'))
  }
  await type('1111')
  send()
  void sheet.hide()
  await type('2222')
  answers[0]!({ success: true })
  await flushPromises()
  // The message names 1111 because the field holds 2222 by now. The second message below, with the
  // field unchanged, carries no number.
  expect(shownDialog()![1]).toBe('Order has been added successful (1111)')
  await press('ok')
  expect(field()!.value).toBe('2222')

  send()
  expect(service.sent.map(([, sent]) => sent)).toEqual([{ order_no: '1111' }, { order_no: '2222' }])
  answers[1]!({ success: true })
  await flushPromises()
  expect(shownDialog()![1]).toBe('Order has been added successful')
  await press('ok')
  expect(field()).toBeNull()
})
