/*
 * Mounts the top-up page on a stubbed `fetch` and drives it by clicks under a fake clock.
 * `replies` maps a call to its answer, `sent` collects the POSTs, and `dialogBoxes` holds what the
 * member is told. A test sets `replies` before the step that asks for them, and changes them
 * midway to let a payment go through or fail. `settle` moves the clock on, so that answers, sheets
 * and repeated status calls get their turn.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { press } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
// What plays the phone is there before it is used: no clock here waits for it.
import { plugins } from '@/phone/browser'
import { store } from '@/store'
import Topup from './topup.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

let replies: Record<string, object | number>
/**
 * Each entry is the call, a space and the JSON body; calls other than POSTs aren't recorded.
 */
let sent: string[]

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  dialogBoxes.length = 0
  sent = []
  replies = { 'wallet/bank-transfer': { credit: '12.00', total_unpaid_shipment: 35.5 } }
  vi.stubGlobal('open', vi.fn())
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    // What follows `/api/` is the key looked up in `replies`, so keys are written without host or
    // leading slash.
    const call = url.replace(/^.*\/api\//, '')
    if (method === 'POST') sent.push(`${call} ${body as string}`)
    // A number stands for a bare status, an object with `error` for a 400, another object for a
    // 200. A call with no entry is answered as a payment that was started.
    const reply = replies[call] ?? { success: true, payment_id: 9, payment_url: 'https://pay.example/9' }
    if (typeof reply === 'number') return new Response('', { status: reply })
    return new Response(JSON.stringify(reply), { status: 'error' in reply ? 400 : 200 })
  })
})
afterEach(() => void vi.useRealTimers())

const told = () => dialogBoxes.at(-1)?.body
/**
 * Even with a time of 0 this runs the timers that are due and lets waiting promises go on.
 */
const settle = (time = 0) => vi.advanceTimersByTimeAsync(time)
const shipment = { id: 7, is_invoiced: 1, currency_code: 'MYR', is_donation: false, packages: [] }

/**
 * The invoice's answer is put in place before mounting, because the page asks for it at once. It
 * is used only when `props` name invoice 3; `bill` overrides parts of it.
 */
async function open(props: object = {}, bill: object = {}) {
  replies['invoices/3/payment'] = { amount: 30, invoice: { id: 3, for: 'order' }, ...bill }
  const page = mount(Topup, {
    props,
    attachTo: document.body,
    global: { stubs: { transition: false } },
  })
  await settle()
  // Neighbouring elements give text without a gap, so `12.00Total` is parted into `12.00 Total`
  // before the patterns look at it.
  const text = () =>
    page
      .text()
      .replace(/(?<=\d)(?=[A-Z])|(?<=[a-z])(?=MYR|Free)/g, ' ')
      .replace(/\s+/g, ' ')
  const pay = async () => {
    await page.get('.save button').trigger('click')
    await settle(10)
  }
  // Opens the list from the page's own row, then clicks the first row in the sheet that contains
  // the label. The sheet is sought in the whole document, not in the mounted wrapper.
  const choose = async (label: string) => {
    await page.get('.method-row').trigger('click')
    await settle()
    const rows = [...document.querySelectorAll<HTMLElement>('#payment_method .method-row')]
    rows.find((row) => row.textContent!.includes(label))!.click()
    await settle(300)
  }
  return { page, text, pay, choose }
}
const pressOn = (sheet: string, text: string) =>
  [...document.querySelectorAll<HTMLElement>(`#${sheet} button`)]
    .find((button) => button.textContent!.includes(text))!
    .click()

test('an amount is keyed in sen; nothing is topped up without one', async () => {
  const { page, text, pay } = await open()
  expect(text()).toContain('Pay (MYR 20.00)')
  const field = page.get<HTMLInputElement>('#topupValue')
  const shown = []
  // Digits without a point count as sen, so `20005` is 200.05; a second point is dropped, so
  // `1.2.3` becomes 1.23; an emptied field counts as 0.00.
  for (const typed of ['20005', '1.2.3', '']) {
    await field.setValue(typed)
    shown.push([field.element.value, /Pay \(MYR ([\d.]+)/.exec(text())![1]])
  }
  expect(shown).toEqual([
    ['20005', '200.05'],
    ['1.23', '1.23'],
    ['', '0.00'],
  ])
  await pay()
  // Pressing with 0.00 neither sends anything nor raises an alert.
  expect([sent, dialogBoxes.length]).toEqual([[], 0])
  await page.get('.unpaid').trigger('click')
  // The unpaid shipments come to 35.50, and the 12.00 in the wallet is taken off: 23.50.
  expect(text()).toContain('Pay (MYR 23.50)')
})

test('the wallet pays a bill whole, or takes its share off it', async () => {
  const { text } = await open({ invoice_id: 3 })
  // The bill is 30 and the wallet holds 12.00, which leaves 18.00 for another method.
  expect(text()).toMatch(/Deduct Wallet Balance - MYR 12\.00 Total MYR 18\.00.*Pay \(MYR 18\.00\)/)
  // A credit of 50 covers the 30 whole, so nothing is deducted and the wallet itself becomes the
  // method, without a fee.
  replies['wallet/bank-transfer'] = { credit: 50 }
  const other = await open({ invoice_id: 3 })
  expect(other.text()).toMatch(/My Wallet.*Transaction Fee Free ?Total MYR 30\.00/)
  expect(other.text()).not.toContain('Deduct')
})

test('a share of the balance is not the whole bill: the wallet is refused', async () => {
  replies['wallet/topup/fpx_bankList'] = { credit: 20, banks: {} }
  replies['wallet/bank-transfer'] = { credit: 20 }
  const { choose, text } = await open({ invoice_id: 3 })
  // The 20 in the wallet is already taken off the 30. The remaining 10 is less than the credit,
  // yet the wallet can't pay it, as the same 20 would be used twice.
  expect(text()).toContain('Pay (MYR 10.00)')
  await choose('My Wallet')
  expect(told()).toContain('Insufficient balance')
})

test('a saved card is refused while cards are closed', async () => {
  // The closed method `vs` is also the type of the saved card below, which is why that card is
  // refused.
  replies['wallet/bank-transfer'] = { credit: 0, temporarily_closed_methods: ['vs'], banks: null }
  replies['wallet/topup/fpx_bankList'] = {
    credit: 0,
    banks: {},
    credit_cards: [{ id: 4, type: 'vs', num: '1234', token: 'abc' }],
  }
  const { page, choose } = await open({ invoice_id: 3 })
  await choose('1234')
  expect(told()).toBe('Temporarily Closed')
  // The refused card isn't kept as the method: the row still shows its placeholder.
  expect(page.get('.method-row').text()).toBe('Payment Method')
})

test('a bank that the app has no text for goes by its name', async () => {
  replies['wallet/bank-transfer'] = { credit: 0 }
  replies['wallet/topup/fpx_bankList'] = { credit: 0, banks: { AGRO99: { name: 'Agro Bank', status: 'A' } } }
  // A remembered method is taken up when the page opens, so it has to be stored before mounting.
  localStorage.setItem('payment_method', 'AGRO99')
  const { page } = await open({ invoice_id: 3 })
  expect(page.get('.method-row').text()).toBe('Agro Bank')
})

test('a shipment is rounded up once; after a refusal the next try begins with what is owed', async () => {
  replies['wallet/bank-transfer'] = { credit: 0 }
  replies['wallet/topup/tng'] = { error: 'tng_fail' }
  localStorage.setItem('payment_method', 'tng')
  const { pay, text } = await open({ invoice_id: 3 }, { amount: 12.3, shipment })
  // The first press only brings up the question about a donation, hence no POST yet.
  await pay()
  expect(sent).toEqual([])
  pressOn('shipmentDonationModal', 'RM 0.20')
  await settle(300)
  // The 0.20 is both added to the 12.30 owed, making 12.50, and named on its own.
  expect(sent).toEqual(['wallet/topup/tng {"amount":12.5,"donation_amount":"0.20","invoice_id":3}'])
  dialogBoxes.pop()!.okAction?.()
  // The donation is off again: the page shows 0.50 more than the 12.30 owed, and rounding that
  // 12.80 up to 13.00 is what gave the 0.20.
  expect(text()).toContain('Pay (MYR 12.80)')
  await pay()
  // The question isn't put a second time, so this press sends at once, without `donation_amount`.
  expect(sent[1]).toBe('wallet/topup/tng {"amount":12.3,"invoice_id":3}')
})

test('a code that has run out is renewed once, unless the line is gone', async () => {
  replies['wallet/topup/duitnow'] = { success: true, payment_id: 9, qr_code: 'https://pay.example/9' }
  replies['wallet/topup/duitnow/9/status'] = 500
  const { pay, choose } = await open()
  await choose('DuitNow')
  await pay()
  // The code's time is over by now, but each status call fails. Without an answer it isn't known
  // whether the code was paid, so no new one is made.
  await settle(75_000)
  expect([sent.length, dialogBoxes.length]).toEqual([1, 0])
  replies['wallet/topup/duitnow/9/status'] = { success: false }
  await settle(10_000)
  // Now the service answers that it isn't paid: a second code is made and the member is told of
  // it.
  expect([sent.length, told()]).toEqual([2, expect.stringContaining('expired')])
  await settle(80_000)
  // The second code runs out too. That adds one more dialog but no third code, and the sheet
  // closes.
  expect([sent.length, dialogBoxes.length]).toEqual([2, 2])
  expect(document.querySelector('#duitnowModal')).toBeNull()
})

test('a code runs out while a banking app is in front, too', async () => {
  replies['wallet/topup/duitnow'] = { success: true, payment_id: 9, qr_code: 'https://pay.example/9' }
  replies['wallet/topup/duitnow/9/status'] = { success: false }
  const { pay, choose } = await open()
  await choose('DuitNow')
  await pay()
  const sheet = () => document.querySelector('#duitnowModal')!.textContent
  await settle(12_000)
  // A code is shown as good for 60 seconds, of which 12 have passed.
  expect(sheet()).toContain('within 48 seconds')
  // The phone stops the page's timers meanwhile.
  vi.setSystemTime(Date.now() + 90_000)
  // One tick after the jump is enough, because the time left is worked out from the clock and not
  // by counting ticks.
  await settle(1000)
  expect(sheet()).not.toContain('seconds')
})

test('whoever pays in another app finds their code, and is heard of a moment after the return', async () => {
  replies['wallet/topup/duitnow'] = { success: true, payment_id: 9, qr_code: 'https://pay.example/9' }
  replies['wallet/topup/duitnow/9/status'] = { success: false }
  const { pay, choose } = await open()
  await choose('DuitNow')
  await pay()
  plugins.App.tell('pause')
  // Longer than the code's 60 seconds, but spent in another app.
  await settle(95_000)
  store.setResume(true)
  await settle(4000)
  // Four seconds after the return the code is still neither renewed nor reported as expired, which
  // leaves time for the payment to be heard of.
  expect([sent.length, dialogBoxes.length]).toEqual([1, 0])
  replies['wallet/topup/duitnow/9/status'] = { success: true }
  await settle(10_000)
  expect(document.querySelector('#receiptModal')).not.toBeNull()
  expect([sent.length, dialogBoxes.length]).toEqual([1, 0])
})

// After the name come the time that passes, how many codes are made by then, and whether a code's
// sheet is still open.
test.each([
  ['has run out', 75_000, 2, true],
  ['has run out, as the next one has,', 150_000, 2, false],
  ['was closed', 75_000, 1, false],
])('a code that %s may be paid yet: its receipt follows', async (how, time, made, isNext) => {
  let codes = 0
  Object.defineProperty(replies, 'wallet/topup/duitnow', {
    // Each read counts up, so the first code is payment 1 and its successor payment 2, with a
    // status call each. `beforeEach` builds a new `replies`, so this property doesn't outlast the
    // test.
    get: () => ({ success: true, payment_id: ++codes, qr_code: 'https://pay.example/' }),
  })
  replies['wallet/topup/duitnow/1/status'] = { success: false }
  replies['wallet/topup/duitnow/2/status'] = { success: false }
  const { page, pay, choose } = await open()
  await choose('DuitNow')
  await pay()
  // Closing the sheet by hand must not bring a second code, though the first is still asked about.
  if (how === 'was closed') document.querySelector<HTMLElement>('#duitnowModal header button')!.click()
  await settle(time)
  expect([codes, document.querySelector('#duitnowModal') !== null]).toEqual([made, isNext])
  // It is the first code that gets paid, even in the case where the second is on show.
  replies['wallet/topup/duitnow/1/status'] = { success: true }
  await settle(5000)
  expect(document.querySelector('#duitnowModal')).toBeNull()
  expect(document.querySelector('#receiptModal')).not.toBeNull()
  // "Please try it again" has gone, and nothing can be.
  expect([dialogBoxes.length, page.get('.section').isVisible()]).toEqual([0, false])
})

test('what can’t be loaded can’t be paid, but asked for again', async () => {
  replies['invoices/3/payment'] = 500
  const page = mount(Topup, { props: { invoice_id: 3 } })
  await settle()
  // Without the bill there is no amount to trust, so the pay button is left out altogether.
  expect(page.find('.save').exists()).toBe(false)
  replies['invoices/3/payment'] = { amount: 30, invoice: { id: 3 } }
  await page.get('.try-again').trigger('click')
  await settle()
  // Both calls are made again: 30 from the invoice less the wallet's 12.00.
  expect(page.text()).toContain('Pay (MYR 18.00)')
  expect(place.name).toBeUndefined()
})

test.each([
  ['leads back', false, 'wallet'],
  ['leaves whoever has gone on where they are', true, 'coin'],
])('the alert about a refused bill %s', async (_, isLeft, screen) => {
  await openPath('/wallet')
  // The second screen gives the way back something to leave, with the wallet beneath it.
  await openPath('/wallet/topup')
  replies['invoices/3/payment'] = { error: 'already_pay' }
  const page = mount(Topup, { props: { invoice_id: 3 } })
  await settle()
  vi.useRealTimers()
  if (isLeft) {
    // The alert outlives the page. Its button is pressed after the page has gone, and must then
    // not move the member from the new screen.
    page.unmount()
    await openPath('/coin')
  }
  await press('ok')
  await vi.waitFor(() => expect(place.name).toBe(screen))
})
