/*
 * Opens the sheets of a parcel by name and checks what each offers, what it requests and what it
 * tells the host. Small builders make parcels with a checking, wood or vacuum service in a given
 * state. Helpers then look up the sheet on show and its buttons in the document body, as a member
 * would see them. The network is mocked, so the tests decide on the answers and their order.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import type { Parcel } from '@/records/parcel'
import type { ParcelPhoto, ParcelVacuumService, ParcelWood } from '@/records/parcel-services'
import ParcelSheets from './ParcelSheets.vue'
import type { ParcelSheet } from './sheets'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/routes')

const get = vi.mocked($http.get)
const post = vi.mocked($http.post)
/**
 * The shape of a rejection when no answer came: the request may or may not have been carried out.
 */
const lostLine = { status: 0, error: '' }
const parcel = (fields: Partial<Parcel> = {}): Parcel => ({
  id: 12,
  track_no: 'SF1',
  status: 'received',
  member_id: 5,
  ...fields,
})

// The dialog boxes and both mocks are shared, so they are emptied before each test. By default
// there are no e-invoices and every post succeeds.
beforeEach(() => {
  dialogBoxes.length = 0
  get.mockReset().mockResolvedValue({ invoices: [] })
  post.mockReset().mockResolvedValue({ success: true })
})
enableAutoUnmount(afterEach)

/**
 * The real transition is used instead of the stub of the test library.
 */
const mountSheets = () =>
  mount(ParcelSheets, { attachTo: document.body, global: { stubs: { transition: false } } })
/**
 * Hands back the sheet on show once its first requests have been answered.
 */
async function open(sheets: ReturnType<typeof mountSheets>, name: ParcelSheet, of: Parcel) {
  await sheets.vm.open(name, of)
  await flushPromises()
  return shown()
}
/**
 * The last one in the document if several are open, and undefined when all are closed.
 */
const shown = () => [...document.querySelectorAll<HTMLElement>('.action-sheet.show')].at(-1)
/**
 * Part of the text is enough, so "Cancel" finds "Cancel Parcel". The first match wins.
 */
const button = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('.action-sheet.show button')].find(({ textContent }) =>
    textContent?.includes(text),
  )
async function tap(text: string) {
  button(text)!.click()
  await flushPromises()
}

const invoice = { id: 80 }
/**
 * One second lies between the two times. A service paid at the first has no e-invoices, one paid
 * at the second has them.
 */
const before = '2025-06-30 23:59:59'
const since = '2025-07-01 00:00:00'
/**
 * Paid and invoiced unless the fields say otherwise. The result is a piece of a parcel, to be
 * spread into one.
 */
const photo = (fields: Partial<ParcelPhoto>) => ({
  parcel_photo: { id: 7, is_paid: 1, invoice, ...fields } as ParcelPhoto,
})
const wood = (fields: Partial<ParcelWood>) => ({ parcel_wood: { id: 8, invoice, ...fields } as ParcelWood })
/**
 * A vacuum service refers to its invoice by id, where the other two carry the invoice itself.
 */
const vacuum = (fields: Partial<ParcelVacuumService>) => ({
  parcel_vacuum_service: { id: 9, invoice_id: 80, ...fields } as ParcelVacuumService,
})

// Paying takes an invoice: without one, a pending check can just be cancelled and an unpaid vacuum
// service offers nothing. E-invoices depend on the time of payment, so a paid vacuum service with
// no `paid_at` has none. The menu gives way to them for vacuum, but stays for photos and woods.
test.each<[ParcelSheet, Partial<Parcel>, offered: string]>([
  ['photos', photo({ status: 'complete', paid_at: before }), 'menu'],
  ['photos', photo({ status: 'complete', paid_at: since }), 'menu, e-invoices'],
  ['photos', photo({ status: 'pending', is_paid: 0 }), 'pay, cancel'],
  ['photos', photo({ status: 'pending', is_paid: 0, invoice: null }), 'cancel'],
  ['woods', wood({ status: 'unpaid' }), 'pay'],
  ['woods', wood({ status: 'paid', paid_at: since }), 'menu, e-invoices'],
  ['woods', wood({ status: 'refund' }), ''],
  ['vacuum', vacuum({ status: 'paid', paid_at: before }), 'menu'],
  ['vacuum', vacuum({ status: 'paid', paid_at: since }), 'e-invoices'],
  ['vacuum', vacuum({ status: 'paid' }), ''],
  ['vacuum', vacuum({ status: 'unpaid' }), 'pay'],
  ['vacuum', vacuum({ status: 'unpaid', invoice_id: null }), ''],
])('the sheet "%s" of %o offers: %s', async (name, fields, offered) => {
  const sheet = await open(mountSheets(), name, parcel(fields))
  const found = {
    pay: button('Pay'),
    cancel: button('Cancel'),
    menu: sheet!.querySelector('[aria-haspopup=menu]'),
    'e-invoices': sheet!.textContent?.includes('E-Invoice Detail'),
  }
  // The names come in the order of the keys of `found`, which is why the table says "pay, cancel"
  // and "menu, e-invoices".
  const names = Object.entries(found).flatMap(([key, isThere]) => (isThere ? key : []))
  expect(names.join(', ')).toBe(offered)
})

test('a check tells how far it is, and what it waits for', async () => {
  const taken = { photo: ['a', 'b', 'c'], video: [] }
  const sheets = mountSheets()
  // Three photos of five make "3 / 5". No video was ordered or taken, hence "0 / 0", and a
  // cancelled check shows a dash for its amount.
  const sheet = await open(
    sheets,
    'photos',
    parcel(photo({ attachments: taken, photo_quantity: 5, cancelled_at: since })),
  )
  expect(sheet!.textContent).toMatch(/Number of Photo:\s*3 \/ 5\s*Number of Video:\s*0 \/ 0\s*Amount:\s*-/)
  const nothing = { photo: [], video: [] }
  // The same sheet element is filled anew with the second parcel, so `sheet` can still be read
  // below.
  await open(sheets, 'photos', parcel(photo({ status: 'pending', is_paid: 0, attachments: nothing })))
  expect(sheet!.textContent).toContain('Photo / Video will be taken after payment.')
})

// Three openings make two requests, for the photo services 7 and 70. The storage sheet asks for
// none, although its parcel has a photo service 71.
test('e-invoices are those of the service on show, and other sheets ask for none', async () => {
  const sheets = mountSheets()
  await open(sheets, 'photos', parcel(photo({ paid_at: since })))
  await open(sheets, 'photos', parcel({ id: 13, ...photo({ id: 70, paid_at: since }) }))
  await open(sheets, 'storage', parcel({ id: 14, ...photo({ id: 71, paid_at: since }) }))
  expect(get.mock.calls.map(([url]) => url)).toEqual(
    [7, 70].map((id) => `invoices?limit=10&page=1&invoice=parcelPhoto&invoice_id=${id}`),
  )
})

test('a cancelled check closes its sheet; after a lost answer the screen is renewed, and it can be tried again', async () => {
  const sheets = mountSheets()
  const check = photo({ status: 'pending', is_paid: 0 })
  await open(sheets, 'photos', parcel(check))
  // Only the first attempt is lost. The second falls back to the success set before each test.
  post.mockRejectedValueOnce(lostLine)
  await tap('Cancel Parcel')
  await press('ok')
  await flushPromises()
  // The host is told of a change even though the call failed, since the cancellation may have
  // reached the service.
  expect([shownDialog()?.[1], sheets.emitted('changed')?.length]).toEqual([
    'System error, please try again',
    1,
  ])
  await press('ok')

  await tap('Cancel Parcel')
  await press('ok')
  await flushPromises()
  // The photo record itself is sent along as the body.
  expect(post).toHaveBeenLastCalledWith('parcels/photos/7/delete', check.parcel_photo)
  await press('ok')
  await flushPromises()
  // The sheet has closed, and the second `changed` belongs to the attempt that succeeded.
  expect([shown(), sheets.emitted('changed')?.length]).toEqual([undefined, 2])
})

test('tracking is asked for once a record, newest first, and a late answer of another parcel does nothing', async () => {
  // Each request leaves its resolver here, so the answers can be given in any order: 0 is for
  // parcel 12, 1 for parcel 13.
  const answers: ((list: object) => void)[] = []
  get.mockImplementation(() => new Promise((resolve) => answers.push((list) => resolve({ list }))))
  const sheets = mountSheets()
  const [one, other] = [parcel(), parcel({ id: 13 })]
  await open(sheets, 'tracking', one)
  await open(sheets, 'tracking', other)
  answers[1]!({ 1741100000: { content: 'First' }, 1741200000: { status: 'transit', content: 'Then' } })
  // Parcel 12 is answered last, while parcel 13 is on show. Its step must not appear there.
  answers[0]!({ 1741000000: { content: 'Of another one' } })
  await flushPromises()
  // JavaScript lists whole-number keys in ascending order, so "Then", with the higher key, comes
  // first only if the sheet turns the order round.
  expect([...shown()!.querySelectorAll('li p')].map((step) => step.textContent)).toEqual(['Then', 'First'])
  // Opening the same record again adds no third request.
  await open(sheets, 'tracking', other)
  expect(get.mock.calls.map(([url]) => url)).toEqual(['parcels/12/tracking', 'parcels/13/tracking'])
})

// No answer at all, an answer without a list and an empty list all have to end in the same
// message.
test.each([[null], [{}], [{ list: [] }]])(
  'an answer such as %o tells that nothing is known',
  async (answer) => {
    get.mockResolvedValue(answer)
    const sheet = await open(mountSheets(), 'tracking', parcel())
    expect(sheet!.textContent).toContain('This parcel has no tracking information')
  },
)
