/*
 * Mounts the card and bank screens over a stubbed `fetch` and follows what they send, which dialog
 * they show and where they lead. The hook before each test resets `replies` and `sent`; a test
 * then changes `replies`, also halfway, because the stub looks an answer up only when a call
 * arrives. Screens that wait for a page in the phone's browser run on fake timers, which must be
 * in place before the screen is mounted.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { open, openPath, place } from '@/navigation'
import { phone } from '@/phone/stand-in'
import AddBankAccount from './AddBankAccount.vue'
import BankAccounts from './bank_accounts.vue'
import CreditCard from './credit_card.vue'
import MyCards from './index.vue'
import Maybank from './maybank.vue'

vi.mock('@/routes')
enableAutoUnmount(afterEach)

/**
 * Answers by the path after `/api/`. An object becomes a JSON body, a number an empty response
 * with that status.
 */
let replies: Record<string, object | number>
let sent: string[]

beforeEach(async () => {
  localStorage.clear()
  // Emptied in place, because the dialog helpers work on this same array.
  dialogBoxes.length = 0
  sent = []
  replies = {
    'account/cards/credit-card': { success: true, credit_cards: [] },
    'account/cards/link-maybank': { url: 'https://bank.example/link' },
    'account/cards/link-tng': { url: 'https://wallet.example/link' },
  }
  await openPath('/my-cards')
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    const call = url.replace(/^.*\/api\//, '')
    // The body follows the path only if there is one, so a plain look-up is logged as `member` and
    // a deletion as `account/cards/credit-card/3/delete {}`.
    sent.push([call, body].filter(Boolean).join(' '))
    // A path without an entry succeeds. The status calls and `member` rely on this.
    const reply = replies[call] ?? { success: true }
    if (typeof reply === 'number') return new Response('', { status: reply })
    // `errors` is asked for first and gives 422, `error` gives 400. `{ success: false }` has
    // neither and stays a 200, so a screen has to read the body to notice it.
    const status = 'errors' in reply ? 422 : 'error' in reply ? 400 : 200
    return new Response(JSON.stringify(reply), { status })
  })
})
afterEach(() => void vi.useRealTimers())

const linked = { data: { last_digits: '5678', expired_at: '2027-01-31', is_expired: true } }

// Only the first row leads away: its answer has no `data`, so there is no link and no failure, and
// `useLink` opens the account's page. The second sets a link, the third a failure, and either one
// holds the wish back. The wish is removed from storage in each row, so it works once at most.
test.each<[string, object | number, screen: string]>([
  ['nothing is linked', { url: 'https://bank.example/link' }, 'maybank'],
  ['an account is linked', linked, 'my-cards'],
  ['the bank can’t tell', 500, 'my-cards'],
])('the wish of a payment to link an account, when %s', async (_, reply, screen) => {
  localStorage.setItem('toggleMaybank', 'true')
  replies['account/cards/link-maybank'] = reply
  mount(MyCards)
  await flushPromises()
  expect([place.name, localStorage.getItem('toggleMaybank')]).toEqual([screen, null])
})

test('a failed look-up says why when its button is pressed, and looks again', async () => {
  replies['account/cards/link-tng'] = 500
  const page = mount(MyCards)
  await flushPromises()
  const connect = () => page.get(`[aria-label="Connect: Touch 'n Go"]`).trigger('click')
  await connect()
  expect(shownDialog()).toContain('Auto Debit failed, please try it again')
  // An answer without `data` means "not linked", which is no failure. Pressing ok looks again and
  // clears the old failure, so the next press opens the page instead of the dialog.
  replies['account/cards/link-tng'] = {}
  await press('ok')
  await flushPromises()
  await connect()
  await flushPromises()
  expect(place.name).toBe('tng')
})

test('a card is deleted after a question; an answer without success says so', async () => {
  const card = { id: 3, type: 'vs', num: '4242', token: 'abc' }
  replies['account/cards/credit-card'] = { success: true, credit_cards: [card] }
  replies['account/cards/credit-card/3/delete'] = { success: false }
  const page = mount(MyCards)
  await flushPromises()
  await page.get('[aria-label="Binded: **** **** **** 4242"]').trigger('click')
  expect(shownDialog()).toContain('Are you sure want to delete credit card **** **** **** 4242 ?')
  await press('ok')
  await flushPromises()
  expect(sent).toContain('account/cards/credit-card/3/delete {}')
  expect(shownDialog()).toContain('Failed to delete credit card, please try again later')
})

test.each([
  ['topup', 'wallet-topup'],
  [undefined, 'profile'],
])('a card saved for %s leads on', async (invoice_id, screen) => {
  vi.useFakeTimers()
  replies['account/cards/tokenization'] = { tokenization_id: 8 }
  replies['account/cards/tokenization/8'] = { html: '<p>Card</p>' }
  const page = mount(CreditCard, { props: { invoice_id } })
  await page.get('.save button').trigger('click')
  await vi.advanceTimersByTimeAsync(100)
  // The HTML of the answer is opened as a base64 data URL. Five seconds later that page is closed
  // and the success is told.
  expect(phone.inside).toContain('data:text/html;base64,')
  await vi.advanceTimersByTimeAsync(5000)
  expect([phone.inside, shownDialog()]).toEqual(['', ['Success', 'Create credit card successfully', 'Ok']])
  // The action is run by hand, and the fake clock is then moved on so that the navigation can
  // finish.
  dialogBoxes.pop()!.okAction!()
  await vi.advanceTimersByTimeAsync(100)
  expect([place.name, place.params]).toEqual([screen, {}])
})

test('after a new card the member is back at the payment that lacked it, not at a second one', async () => {
  await open('wallet-topup', { params: { invoice_id: 42, ids: [7] } })
  // The position tells one history entry from another of the same name. Two more screens are
  // opened on top, so coming back gives this number again, while a newly opened payment would give
  // a higher one.
  const position = history.state.position
  await open('my-cards', { params: { invoice_id: 42 } })
  await open('credit-card', { params: { invoice_id: 42 } })
  vi.useFakeTimers()
  replies['account/cards/tokenization'] = { tokenization_id: 8 }
  replies['account/cards/tokenization/8'] = { html: '<p>Card</p>' }
  const page = mount(CreditCard, { props: { invoice_id: 42 } })
  await page.get('.save button').trigger('click')
  await vi.advanceTimersByTimeAsync(5100)
  vi.useRealTimers()
  await press('ok')
  await vi.waitFor(() => expect(place.name).toBe('wallet-topup'))
  // The card screen was given only the invoice, so `ids: [7]` shows that the old entry itself is
  // back.
  expect([history.state.position, place.params]).toEqual([position, { invoice_id: 42, ids: [7] }])
})

test('a bank is unlinked on its own page, and the member is loaded anew', async () => {
  vi.useFakeTimers()
  replies['account/cards/link-maybank'] = linked
  replies['account/cards/unlink-maybank'] = { url: 'http://localhost:1/unlink' }
  const page = mount(Maybank)
  // Moving the clock by 0 lets the pending answers settle without any waiting time passing.
  await vi.advanceTimersByTimeAsync(0)
  expect(page.text()).toContain('Update Valid Date')
  await page.findAll('button').at(-1)!.trigger('click')
  await vi.advanceTimersByTimeAsync(100)
  expect(phone.inside).toBe('http://localhost:1/unlink')
  await vi.advanceTimersByTimeAsync(5000)
  // The order counts: first the status is asked with `is_unlink=true`, then the member is loaded.
  expect(sent.slice(-2)).toEqual(['account/cards/maybank/status?is_unlink=true', 'member'])
})

test('a sixth bank account is refused; a form without a bank says so after its messages', async () => {
  const account = { id: 1, bank_name: 'Maybank', account_no: '1', account_name: 'TAN' }
  // Five accounts are the limit itself, so the press that would add a sixth gets the dialog.
  replies['bank-accounts'] = { bank_accounts: [1, 2, 3, 4, 5].map((id) => ({ ...account, id })) }
  const list = mount(BankAccounts)
  await flushPromises()
  await list.get('.extended').trigger('click')
  expect(shownDialog()).toContain('Bank account cannot more than five(5)')

  // The stub goes by path and not by method, so this entry now answers the saving of the form, as
  // a 422.
  replies['bank-accounts'] = { errors: { account_no: ['Missing.'] } }
  const form = mount(AddBankAccount)
  await form.get('.save button').trigger('click')
  await flushPromises()
  expect(sent.at(-1)).toBe('bank-accounts {"account_name":"","account_no":"","bank_name":"","type":null}')
  expect([form.text().includes('Missing.'), shownDialog()?.[1]]).toEqual([true, 'Please select a bank'])
})
