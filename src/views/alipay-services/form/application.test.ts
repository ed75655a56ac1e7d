/*
 * Drives the mounted pay-for-me form with a mocked service and checks what is posted and what the
 * member is told. The setup answer reads `balance` at the moment it is asked for, so a test can
 * change the credit before the form opens or between two tries. Each test starts with no dialogs,
 * no recorded calls and a post that succeeds.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { returnTo } from '@/navigation'
import PayForMeForm from '../pay_for_me_form.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), returnTo: vi.fn(), router: { currentRoute: {} } }))

let balance = 0
beforeEach(() => {
  // Only `Date` is faked, so real timers go on working for `flushPromises`. Month 0 is January.
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 9, 7, 3), toFake: ['Date'] })
  dialogBoxes.length = 0
  vi.clearAllMocks()
  vi.mocked($http.get).mockImplementation((async () => ({
    balance,
    exchange_rate: '1.52',
    transaction_fee: [],
  })) as never)
  vi.mocked($http.post).mockResolvedValue({ success: true, type: 'pay' })
})

/**
 * The balance has to be set before mounting, since the form asks for its setup as soon as it is
 * created.
 */
async function openForm(amount: string, withBalance = 0) {
  balance = withBalance
  const screen = mount(PayForMeForm, { global: { stubs: { AppHeader: true } } })
  await flushPromises()
  await screen.get('input[type=number]').setValue(amount)
  return screen
}
type Screen = Awaited<ReturnType<typeof openForm>>
const submit = async (screen: Screen) => {
  await screen.get('.save button').trigger('click')
  await flushPromises()
}
/**
 * The body of the latest post, which matters where a test submits twice.
 */
const body = () => vi.mocked($http.post).mock.calls.at(-1)![1]

test('the whole form is sent, with what is still to be paid', async () => {
  await submit(await openForm('500'))
  expect($http.post).toHaveBeenCalledWith('daifu/new-service', {
    type: 'pay',
    alipay_phone: null,
    alipay_email: null,
    is_mobile: null,
    total_cny: '500',
    image: { file_name: null, extension: null, size: null, base64: null },
    member_account_name: null,
    paid_at: null,
    total_myr_confirmation: '331.95',
  })
  expect(shownDialog()).toEqual(['Success', 'Pay For Me was successfully submitted', 'Ok'])
  await press('ok')
  expect(returnTo).toHaveBeenCalledWith('alipay-services')
})

// Of 331.95 due without credit, 100 leaves 231.95 and 300 leaves 31.95. The time is filled in once
// the balance is greater than what is still due: 300 > 31.95 holds, 100 > 231.95 doesn't. With 400
// nothing is left to transfer, so the payer's fields are gone.
test.each([
  [100, '231.95', null, true],
  [300, '31.95', '2026-01-05 9:07:03', true],
  [400, '0.00', '2026-01-05 9:07:03', false],
])('with a balance of %d MYR %s is due, paid at %s', async (credit, due, paid_at, hasTransfer) => {
  const screen = await openForm('500', credit)
  expect(screen.text().includes('Payer Name')).toBe(hasTransfer)
  await submit(screen)
  expect(body()).toMatchObject({ total_myr_confirmation: due, paid_at })
})

// Exactly 10000 is still allowed. The cut amount is posted as a number, whereas a typed one stays
// a string.
test('an amount above the most is cut, and the member told', async () => {
  const screen = await openForm('10000')
  expect(shownDialog()).toBeUndefined()
  await screen.get('input[type=number]').setValue('10000.5')
  expect(shownDialog()?.[1]).toContain('10000')
  await submit(screen)
  expect(body()).toMatchObject({ total_cny: 10_000 })
})

test('a refusal stands under its fields; the receipt’s stays until another names it', async () => {
  const screen = await openForm('500')
  const errors = { alipay_email: ['No e-mail.'], 'image.base64': ['No receipt.'] }
  vi.mocked($http.post).mockRejectedValueOnce({ status: 422, error: JSON.stringify({ errors }) })
  await submit(screen)
  expect(screen.text()).toContain('No receipt.')
  await screen.get('input[type=email]').setValue('mei@lumora.example')
  expect(screen.text()).not.toContain('No e-mail.')
  expect(screen.text()).toContain('No receipt.')
})

// An empty string is contained in any text, so the second row only asks that some dialog is shown.
test.each([
  [{ status: 0, error: '' }, 'this may have gone through'],
  [{ status: 400, error: '{"error":"balance_not_enough"}' }, ''],
])('after %o the form stays, and the next try knows the new balance', async (failure, words) => {
  const screen = await openForm('500', 100)
  vi.mocked($http.post).mockRejectedValueOnce(failure)
  // Changed before the failing try, so that the setup loaded after it finds no credit: the sum due
  // rises from 231.95 to 331.95.
  balance = 0
  await submit(screen)
  expect(shownDialog()?.[1]).toContain(words)
  await press('cancel')
  await submit(screen)
  expect(body()).toMatchObject({ total_cny: '500', total_myr_confirmation: '331.95' })
})
