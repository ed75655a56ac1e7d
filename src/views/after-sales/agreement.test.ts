/*
 * Mounts the agreement screen with the http client and the signature pad mocked, and follows it
 * through signing, failed loads and the wording of amounts and dates. `drawn` links test and pad:
 * a picture set there counts as a signature, and `cleared` counts how often the pad was wiped.
 * One-time replies queued on `get` and `post` are used up in order; after them `get` falls back to
 * its standing answer.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { english } from './agreement/words'
import Agreement from './agreement/index.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({
  open: vi.fn(),
  goBack: vi.fn(),
  place: { params: { id: '9' } },
  router: { currentRoute: {} },
}))
/**
 * Hoisted along with `vi.mock`, so it exists before the pad's factory that refers to it.
 */
const drawn = vi.hoisted(() => ({ picture: '', cleared: 0 }))
vi.mock('signature_pad', () => ({
  default: class {
    addEventListener() {}
    toData = () => []
    off() {}
    clear = () => drawn.cleared++
    isEmpty = () => !drawn.picture
    toDataURL = () => drawn.picture
  },
}))
const get = vi.mocked($http.get)
const post = vi.mocked($http.post)

const claim = {
  id: 9,
  status: 'awaiting_signature',
  category: 'personal',
  data: { name: 'mei ling' },
  plan: 'compensation_lumora_terms',
  refund_amount: '80',
}
const answer = {
  compensation: claim,
  agreement: { ref_no: 'CA-9', status: 'awaiting_signature', user_signature: '' },
}

beforeEach(() => {
  dialogBoxes.length = 0
  Object.assign(drawn, { picture: '', cleared: 0 })
  // Gives the screen a drawing context that offers nothing but `scale`.
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({ scale() {} } as never)
  get.mockReset().mockResolvedValue(answer)
  post.mockReset()
})
// Unmounts after each test, so the screen attached to the document doesn't stay for the next.
enableAutoUnmount(afterEach)

test('it is signed once something is drawn, and changes when the member has read so', async () => {
  const screen = mount(Agreement, { attachTo: document.body, global: { stubs: { transition: false } } })
  await flushPromises()
  expect(screen.text()).toContain('Awaiting Signature from mei ling')
  expect(screen.findAll('.agreement ol')[0]!.findAll('li')).toHaveLength(2)
  const submit = async () => {
    await screen
      .findAll('button')
      .find((button) => button.text() === 'Submit')!
      .trigger('click')
    await flushPromises()
  }
  await submit()
  expect(shownDialog()).toEqual(['Error', 'Please sign before submitting', 'Ok'])
  // Counting starts over here, so that earlier wipes don't hide whether 'ok' wipes the pad exactly
  // once.
  drawn.cleared = 0
  await press('ok')
  expect(drawn.cleared).toBe(1)
  expect(post).not.toHaveBeenCalled()

  drawn.picture = 'data:image/png;base64,QQ=='
  const lost = { status: 0, error: '' }
  // The first lost submission is followed by a look that finds the agreement unsigned, so it is
  // told as failed. The look after the second is lost too, and the dialog then offers another.
  get.mockResolvedValueOnce(answer).mockRejectedValueOnce(lost)
  post.mockRejectedValueOnce(lost)
  await submit()
  expect(shownDialog()).toEqual(['Error', 'Signature submission failed, please try again', 'Ok'])
  await press('ok')
  // Without a line nobody knows whether it was signed.
  post.mockRejectedValueOnce(lost)
  await submit()
  expect(shownDialog()).toContain('Take a look')
  await press('cancel')
  // It was signed all the same.
  post.mockRejectedValueOnce({ status: 400, error: '{"error":"agreement_signed"}' })
  get.mockResolvedValueOnce({
    compensation: { ...claim, status: 'signed', method: 'wallet' },
    agreement: { ref_no: 'CA-9', status: 'signed', user_signature: drawn.picture },
  })
  await submit()
  expect(post).toHaveBeenLastCalledWith('tickets/after-sales/9/agreement/sign', { signature: drawn.picture })
  expect(shownDialog()).toEqual(['Success', 'Signature submitted successfully', 'Ok'])
  // The pad stays until the dialog is confirmed; only then the signed view takes its place.
  expect(screen.find('canvas').exists()).toBe(true)
  await press('ok')
  expect(screen.find('canvas').exists()).toBe(false)
  expect(screen.text()).toContain('Awaiting compensation to Wallet - RM 80.00')
  expect(screen.find('.agreement img').attributes('src')).toBe(drawn.picture)
})

test('a failed load, or an answer without the agreement, can be asked again', async () => {
  get.mockRejectedValueOnce({ status: 0, error: '' }).mockResolvedValueOnce({ compensation: claim })
  const screen = mount(Agreement)
  // Round one follows the rejected request, round two the answer that lacks the agreement; the
  // third request gets the full one.
  for (let time = 0; time < 2; time++) {
    await flushPromises()
    await screen.find('.try-again').trigger('click')
  }
  await flushPromises()
  expect(screen.find('.agreement').exists()).toBe(true)
})

test.each([
  [{ refund_amount: '80' }, 'will pay the Client MYR 80.00.', 'a total compensation of MYR 80.00.'],
  [
    { refund_amount: null },
    'pay the Client the amount agreed in writing.',
    'of the amount agreed in writing.',
  ],
  [
    { refund_amount: null, method: 'discount' },
    'whose total worth is the amount agreed in writing.',
    'receives 3 discount voucher(s)',
  ],
])('with %o the agreement names what is paid', async (terms, item, undertaking) => {
  get.mockResolvedValue({ ...answer, compensation: { ...claim, ...terms }, total_discount_quantity: 3 })
  const screen = mount(Agreement)
  await flushPromises()
  const [items, undertakings] = screen.findAll('.agreement ol').map((list) => list.text())
  expect([items, undertakings]).toEqual([expect.stringContaining(item), expect.stringContaining(undertaking)])
  // An amount of null must not be printed as zero.
  expect(screen.text()).not.toContain('MYR 0.00')
})

// The ending depends on more than the last digit: 11 takes 'th', while 31 takes 'st'. A time
// without a zone is read as local, so the day can't shift.
test.each([
  ['2025-03-07', '7th day of Mar, of 2025'],
  ['2025-11-11', '11th day of Nov, of 2025'],
  ['2025-01-22', '22nd day of Jan, of 2025'],
  ['2025-01-31', '31st day of Jan, of 2025'],
])('on %s it takes effect on the %s', (day, text) =>
  expect(english.effective(new Date(`${day}T10:00`)).join('')).toContain(text),
)
