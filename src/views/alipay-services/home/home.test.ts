/*
 * Checks the home screen of the payment service: the currency calculator, the questions asked
 * before an application, and the FAQ texts and sheet. The service and the navigation are mocked,
 * so a test sets the member's state through `openHome` and reads the outcome from the inputs, the
 * dialogs or the recorded `open` calls.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { open } from '@/navigation'
import { store } from '@/store'
import Home from '../index.vue'
import { answerTo, computedContacts } from './faq'
import FaqSheet from './FaqSheet.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: {} }))

const home = { balance: 0, exchange_rate: '1.52', total_pending_approve: 0, total_pending_process: 2 }
beforeEach(() => {
  dialogBoxes.length = 0
  // Forgets earlier calls, so that `calls[0]` belongs to the running test.
  vi.mocked(open).mockReset()
})
// The FAQ sheet is attached to the document and would otherwise be found by later queries.
afterEach(() => void (document.body.innerHTML = ''))

async function openHome(more: object = {}) {
  vi.mocked($http.get).mockResolvedValue({ ...home, ...more })
  const screen = mount(Home, { global: { stubs: { AppHeader: true } } })
  await flushPromises()
  return screen
}

// The rate is yuan for one ringgit: 10 × 1.52 is 15.20, and 100 / 1.52 is 65.79. An emptied field
// counts as zero for the other one.
test('ringgit become yuan and back; the field that is typed in stays as it is', async () => {
  const [myr, cny] = (await openHome()).findAll<HTMLInputElement>('input')
  const shown = () => [myr!.element.value, cny!.element.value]
  expect(shown()).toEqual(['1.00', '1.52'])
  await myr!.setValue('10')
  expect(shown()).toEqual(['10', '15.20'])
  await cny!.setValue('100')
  expect(shown()).toEqual(['65.79', '100'])
  await cny!.setValue('')
  expect(shown()).toEqual(['0.00', ''])
})

// Identification comes before the phone, and '1', 1 and true all count as done. With both done no
// dialog is shown and the application opens directly.
test.each([
  [{}, 'You have not verified your identification number, do you want to go to verify?', 'identification'],
  [{ is_identified: '1' }, 'You Have Not Verified Your Phone Number', 'phone-verify'],
  [{ is_identified: 1, is_identified_phone: true }, undefined, 'apply-freight-collect'],
])('of a member with %o it asks %s first', async (known, question, screen) => {
  const page = await openHome(known)
  await page.findAll('.balance-card button')[1]!.trigger('click')
  expect(shownDialog()?.[1]).toBe(question)
  if (question) await press('ok')
  expect(vi.mocked(open).mock.calls[0]![0]).toBe(screen)
})

// Only the first word of a contact becomes bold; the tags inside the second contact come out
// escaped.
test('an answer names the contacts and the account, and nothing in them is markup', () => {
  const receiver = { contacts: ['Alipay a@b.example', 'WeChat <i>id</i>'], account_bank: 'maybank' }
  const contacts = '<b>Alipay</b> a@b.example or <b>WeChat</b> &lt;i&gt;id&lt;/i&gt;'
  expect(computedContacts(receiver)).toBe(contacts)
  expect(answerTo('max_combined', receiver)).toContain(contacts)
  expect(answerTo('bank_account', receiver)).toContain('MAYBANK')
})

test('a group opens its questions, not their answers', async () => {
  store.setDaifu([])
  const sheet = mount(FaqSheet, { attachTo: document.body })
  void sheet.vm.show()
  await flushPromises()
  document.querySelector<HTMLElement>('#faqModal .group')!.click()
  await flushPromises()
  // Only the first group was clicked, so 7 is the number of its questions alone.
  expect(document.querySelectorAll('#faqModal .entry')).toHaveLength(7)
  expect(document.querySelectorAll('#faqModal .answer')).toHaveLength(0)
})
