/*
 * Mounts a club's join sheet, holds the service's answer back and submits the form twice with
 * different company names. A single request may go out: the second try is told that the first is
 * under way, and the late answer is still reported afterwards.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { playService } from '@/api/service.testing'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import JoinModal from './JoinModal.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

test('a club is joined once, whatever is typed the second time while the first is on its way', async () => {
  let answer!: (told: object) => void
  const service = playService({ 'clubs/4/join': () => new Promise((resolve) => (answer = resolve)) })
  const sheet = mount(JoinModal, {
    props: { id: 4, club_name: 'BNI', member_type: 'bni' },
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  async function join(company: string) {
    sheet.vm.show()
    await flushPromises()
    const field = document.querySelector<HTMLInputElement>('#joinModal input:not([disabled])')!
    field.value = company
    // Setting the value from a script fires no event, so the form would not learn of the typed
    // name without this one.
    field.dispatchEvent(new Event('input'))
    document.querySelector<HTMLElement>('#joinModal .btn-primary')!.click()
    await flushPromises()
  }
  await join('Kenanga')
  document.querySelector<HTMLElement>('#joinModal .icon-button')!.click()
  await join('Kenanga Trading')
  // The count stays at 1 although the second company name differs from the first.
  expect([service.sent.length, shownDialog()![1]]).toEqual([1, expect.stringContaining('still on its way')])
  await press('ok')
  answer({ success: true })
  await flushPromises()
  expect(shownDialog()![1]).toMatch(/ \(BNI\)$/)
})
