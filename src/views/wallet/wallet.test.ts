/*
 * Tests the wallet, its statement and the withdrawal form against a stubbed `fetch`. Each test
 * sets `answer`, which gets the call and its body and gives the reply; `sent` keeps all calls that
 * pass through that stub. Some tests put another `fetch` in its place once the page has loaded, to
 * decide how the withdrawal alone is answered. Where a dialog leads is read from `place`.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import Wallet from './index.vue'
import Transaction from './transaction.vue'
import Withdraw from './withdraw.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

let answer: (call: string, body?: string) => object | number
let sent: string[]

beforeEach(async () => {
  dialogBoxes.length = 0
  sent = []
  await openPath('/wallet')
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    const call = url.replace(/^.*\/api\//, '')
    // A call without a body is kept as its bare path, one with a body as path, space and JSON.
    sent.push([call, body].filter(Boolean).join(' '))
    const reply = answer(call, body as string)
    if (typeof reply === 'number') return new Response('', { status: reply })
    // The reply's shape sets the status: `errors` gives 422, `error` gives 400, anything else 200.
    const status = 'errors' in reply ? 422 : 'error' in reply ? 400 : 200
    return new Response(JSON.stringify(reply), { status })
  })
})

const line = {
  record_type: 'payment',
  record: { id: 5, type: 'tng' },
  in: '20.00',
  balance: '20.00',
  updated_at: '',
}

// Each row holds the member, the screen reached in the end, and how many buttons the dialog has; 0
// means that no dialog comes up.
test.each([
  [{ is_identified: 0, phone: '60123' }, 'identification', 2],
  [{ is_identified: 1, phone: '' }, 'wallet', 1],
  [{ is_identified: -1, phone: '60123' }, 'wallet-withdraw', 0],
])('%o may withdraw, or is led to what is missing', async (member, screen, buttons) => {
  answer = () => ({ member, credit: '5.00', statements: [] })
  const wallet = mount(Wallet)
  await flushPromises()
  expect(wallet.text()).not.toContain('Pending')
  await wallet.findAll('.balance button')[1]!.trigger('click')
  // The shown dialog is a list of title, text and then its buttons, so two are taken off. With no
  // dialog the fallback of 2 gives 0.
  expect(Math.max((shownDialog()?.length ?? 2) - 2, 0)).toBe(buttons)
  if (buttons) await press('ok')
  await flushPromises()
  expect(place.name).toBe(screen)
})

test('a wallet that failed to load can be asked for again', async () => {
  answer = () => 500
  const wallet = mount(Wallet)
  await flushPromises()
  // Changed between the two attempts, so only the retry can bring the line on show.
  answer = () => ({ member: {}, credit: '5.00', statements: [line] })
  await wallet.get('.try-again').trigger('click')
  await flushPromises()
  expect(wallet.text()).toContain('Top Up via Touch')
})

test('the statement is asked for by days, kind and page, and from where the service lets it begin', async () => {
  const day = (days: number) => dayjs().subtract(days, 'day').format('YYYY-MM-DD')
  // The service names its earliest day only on the call marked as first; page 2 ends the list.
  answer = (call) =>
    call.includes('page=1')
      ? { statements: [line, line], halfEnd: true, date: call.includes('first') ? day(60) : undefined }
      : { end: true }
  const page = mount(Transaction, { attachTo: document.body })
  await flushPromises()
  const filters = page.findAll('.filters button')
  // The label has already moved from the default thirty days to the 60 the service allows.
  expect(filters[0]!.text()).toBe(
    `${dayjs().subtract(60, 'day').format('DD MMM YY')} - ${dayjs().format('DD MMM YY')}`,
  )
  expect(page.findAll('article')).toHaveLength(2)
  await filters[1]!.trigger('click')
  await flushPromises()
  // The third button stands for refunds, as the last call below shows.
  document.querySelectorAll<HTMLElement>('#filterModal .kinds button')[2]!.click()
  await flushPromises()
  const calls = sent.filter((call) => call.startsWith('wallet/transactions'))
  // Day 29 back up to today makes thirty days, both ends counted.
  expect(calls[0]).toBe(
    `wallet/transactions?filter_date=${day(29)},${day(0)}&type=null&page=1&first_load=true`,
  )
  // The new filter starts at page 1 again, keeps the range that the service gave, and no longer
  // carries `first_load`.
  expect(calls.at(-1)).toBe(`wallet/transactions?filter_date=${day(60)},${day(0)}&type=refund&page=1`)
})

test('a withdrawal goes to a chosen bank, in the name that was verified', async () => {
  const banks = [{ id: 4, name: 'Maybank', bank_image: 'maybank' }]
  // Only the withdrawal has a body, so that is how it is told from the call that loads the form.
  answer = (_, body) => (body ? {} : { member: { identification_name: 'TAN MEI LING' }, banks })
  const page = mount(Withdraw, { attachTo: document.body })
  await flushPromises()
  await page.get('input[type=number]').setValue('200.01')
  // The page adds 4.00 to the 200.01, but the request further down carries the keyed 200.01 alone.
  expect(page.text()).toMatch(/MYR 4\.00.*MYR 204\.01/)
  await page.get('.save button').trigger('click')
  // Without a bank the press ends in this dialog; the rest of the form stays as it was for the
  // second try.
  expect(shownDialog()).toContain('Please select a bank')
  await press('ok')

  await page.get('.choice').trigger('click')
  await flushPromises()
  document.querySelector<HTMLElement>('.bank-tiles button')!.click()
  await page.get('.save button').trigger('click')
  await flushPromises()
  expect(sent.at(-1)).toBe(
    'wallet/refund {"amount":"200.01","bank_id":4,"account_number":"","account_name":"TAN MEI LING"}',
  )
  expect(shownDialog()).toContain('Withdraw was successfully submitted')
})

// `null` is valid JSON and counts as done. `Done` isn't JSON, so despite its status 200 the
// outcome is uncertain. The third is a refusal with a known code, which offers the way to put it
// right.
test.each([
  ['null', 'successfully submitted'],
  ['Done', 'may have gone through'],
  ['{"error":"balance_not_enough"}', 'Verify Now'],
])('a withdrawal answered with %s is told', async (reply, told) => {
  answer = () => ({ member: {}, banks: [{ id: 4, name: 'Maybank', bank_image: 'maybank' }] })
  const page = mount(Withdraw, { attachTo: document.body })
  await flushPromises()
  await page.get('.choice').trigger('click')
  await flushPromises()
  document.querySelector<HTMLElement>('.bank-tiles button')!.click()
  // Replaced only after the banks are loaded, so this reply meets the withdrawal and not the
  // form's own call.
  vi.stubGlobal('fetch', async () => new Response(reply, { status: reply.includes('error') ? 400 : 200 }))
  await page.get('.save button').trigger('click')
  await flushPromises()
  expect(String(shownDialog())).toContain(told)
})

/**
 * Fills in the form, presses save and leaves the request hanging; the caller settles it through
 * `reply`.
 */
async function withdraw() {
  answer = () => ({ member: {}, banks: [{ id: 4, name: 'Maybank', bank_image: 'maybank' }] })
  await openPath('/wallet/withdraw')
  const page = mount(Withdraw, { attachTo: document.body })
  await flushPromises()
  await page.get('.choice').trigger('click')
  await flushPromises()
  document.querySelector<HTMLElement>('.bank-tiles button')!.click()
  let reply!: (response: Response | Promise<never>) => void
  // `reply` gets its value when `fetch` is called, so it can be handed out only after the press.
  const fetching = vi.fn(() => new Promise<Response>((resolve) => (reply = resolve)))
  vi.stubGlobal('fetch', fetching)
  await page.get('.save button').trigger('click')
  return { page, reply, fetching }
}

test('a withdrawal whose answer got lost may have been made: the member is led to the wallet, and keeps the form', async () => {
  const { page, reply, fetching } = await withdraw()
  // Resolving with a rejected promise makes `fetch` itself fail, as it does when the connection is
  // lost.
  reply(Promise.reject(new TypeError('no line')))
  await flushPromises()
  expect(shownDialog()).toEqual([
    'System Reminder',
    expect.stringContaining('this may have gone through'),
    'Take a look',
    'Close',
  ])
  // The request isn't repeated by itself, since that could withdraw twice, and the chosen bank is
  // still there.
  expect([fetching.mock.calls.length, page.get('.choice').text()]).toEqual([
    1,
    expect.stringContaining('Maybank'),
  ])
  await press('ok')
  await vi.waitFor(() => expect(place.name).toBe('wallet'))
})

test('whoever has left hears that the withdrawal was made, and stays where they are', async () => {
  const { page, reply } = await withdraw()
  // The page goes while its request is still open; the answer comes when the member is already
  // elsewhere.
  page.unmount()
  await openPath('/coin')
  reply(new Response('{}'))
  await flushPromises()
  expect(shownDialog()?.[1]).toContain('Withdraw was successfully submitted')
  await press('ok')
  // The dialog is still shown, but its button no longer leads to the wallet.
  expect(place.name).toBe('coin')
})

test('a withdrawal’s message that no field shows is told', async () => {
  const { reply } = await withdraw()
  // The form has no field for `currency`, so its message would go unseen if it weren't told in a
  // dialog.
  reply(new Response('{"errors":{"currency":["Only ringgit can be withdrawn."]}}', { status: 422 }))
  await flushPromises()
  expect(shownDialog()).toContain('Only ringgit can be withdrawn.')
})

test('whoever isn’t identified is led there from the form', async () => {
  // Here the call that loads the form is itself refused, so the dialog comes without a press.
  answer = () => ({ error: 'identification_failed' })
  mount(Withdraw)
  await flushPromises()
  expect(shownDialog()).toContain('Verify Now')
  await press('ok')
  await flushPromises()
  expect(place.name).toBe('identification')
})
