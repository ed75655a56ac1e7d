/*
 * Drives the form for a new billing profile as a member would, with the client, the navigation and
 * the member's record mocked. The tests open the form, press Save and look at what was posted,
 * which dialog is shown and where the navigation was sent. Dialogs live in a shared list outside
 * the component, so they are read and pressed through helpers.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { getMemberData } from '@/helpers/member'
import { goBack, goBackTwice, place, returnTo, screensBehind } from '@/navigation'
import { newProfile } from '@/records/billing-profile'
import NewBuyer from './new-buyer.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({
  goBack: vi.fn(),
  goBackTwice: vi.fn(),
  returnTo: vi.fn(),
  screensBehind: vi.fn(() => ['edit-address']),
  place: { query: {} },
  router: { currentRoute: {} },
}))
vi.mock('@/helpers/member', () => ({ getMemberData: vi.fn() }))

const offered = {
  id_types: { individual: ['ic', 'passport'], business: ['brn'] },
  phone_codes: ['60', '65'],
  states: { '14': 'Kuala Lumpur' },
  countries: { MYS: 'Malaysia', SGP: 'Singapore' },
  billing_address: null,
}
beforeEach(() => {
  dialogBoxes.length = 0
  // This forgets the calls but not the answers given to the mocks, so the usual answers are set
  // again below.
  vi.clearAllMocks()
  vi.mocked($http.get).mockResolvedValue(offered)
  vi.mocked($http.post).mockResolvedValue({})
  vi.mocked(getMemberData).mockResolvedValue(true)
  // The mocked place is one object for all tests, and an address set by one would otherwise reach
  // the next.
  place.query.address_id = undefined as never
})

async function openForm() {
  const screen = mount(NewBuyer, { global: { stubs: { AppHeader: true } } })
  await flushPromises()
  return screen
}
type Screen = Awaited<ReturnType<typeof openForm>>
const button = (screen: Screen, text: string) =>
  screen.findAll('button').find((one) => one.text().includes(text))!
/**
 * flushPromises runs after the click, so that the answer and what follows from it are done before
 * the test goes on.
 */
const save = (screen: Screen) => button(screen, 'Save').trigger('click').then(flushPromises)
/**
 * The payload of the latest post; the address is the argument before it.
 */
const body = () => vi.mocked($http.post).mock.calls.at(-1)![1]

test('a foreign business sends all fields, those out of sight too', async () => {
  const screen = await openForm()
  await button(screen, 'Registered Business').trigger('click')
  await button(screen, 'Local (Malaysia)').trigger('click')
  await flushPromises()
  // The sheet is not found within the mounted screen, so its rows are looked up in the whole
  // document.
  const rows = [...document.querySelectorAll<HTMLElement>('.action-sheet button')]
  rows.find((row) => row.textContent!.includes('Overseas'))!.click()
  await flushPromises()
  expect(screen.text()).not.toContain('ID Number')
  await save(screen)
  // Starts from an untouched profile and changes three fields. The id_type is still sent although
  // its field is no longer shown.
  const expected = { ...newProfile(null), buyer_type: 'business', business_origin: 'foreign', id_type: 'brn' }
  expect(body()).toEqual(expected)
})

test('what is refused stands under its field until that changes', async () => {
  const screen = await openForm()
  const message = 'The tax number is required.'
  // Rejects once only. The body is JSON in a string, with the messages listed by field name.
  vi.mocked($http.post).mockRejectedValueOnce({
    status: 422,
    error: JSON.stringify({ errors: { tin_number: [message] } }),
  })
  await save(screen)
  expect(screen.text()).toContain(message)
  const field = screen.findAll('.form-field').find((one) => one.text().includes('(TIN)'))!
  // A new value in this field takes its message away without another request.
  await field.get('input').setValue('123456789')
  expect(screen.text()).not.toContain(message)
})

test.each([
  ['{"error":"invalid_tin_number"}', 400, 'Invalid Tax Identification Number (TIN) format'],
  ['{"error":"invalid_phone"}', 400, 'Invalid phone number format'],
])('the refusal %s is told', async (error, status, text) => {
  const screen = await openForm()
  // These bodies hold a code and no fields, so the refusal comes as a dialog and not under a
  // field.
  vi.mocked($http.post).mockRejectedValueOnce({ status, error })
  await save(screen)
  expect(shownDialog()).toEqual(['Error', text, 'Confirm'])
})

test('after a lost answer the member’s record is asked for, where an address finds the profile', async () => {
  vi.mocked($http.post).mockRejectedValueOnce({ status: 0, error: '' })
  await save(await openForm())
  expect(shownDialog()?.[1]).toContain('may have gone through')
  // The first request for the record goes out as soon as the answer is lost, before the dialog is
  // closed.
  expect(getMemberData).toHaveBeenCalledOnce()
  // The line may come back only while the member reads that.
  await press('ok')
  // Closing it asks a second time and then leads to the list of profiles.
  expect(getMemberData).toHaveBeenCalledTimes(2)
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('einvoice-buyer-list')
})

test('once the session has ended, nothing more is asked for', async () => {
  // Also a failure, but one marked as signed out, which must not set off the renewal that a lost
  // answer does.
  vi.mocked($http.post).mockRejectedValueOnce({ status: 401, error: '{}', isSignedOut: true })
  await save(await openForm())
  expect(getMemberData).not.toHaveBeenCalled()
})

test('for an address it leads back past the address’s form, else it stays', async () => {
  await save(await openForm())
  expect(shownDialog()).toEqual(['Success', 'Billing Information Successfully updated!', 'Confirm'])
  await press('ok')
  // Without an address the record is loaded anew and the form stays where it is.
  expect(goBackTwice).not.toHaveBeenCalled()
  // Must be set before the form opens, as the composable reads it once at its start.
  place.query.address_id = '5102'
  await save(await openForm())
  expect(body()).toMatchObject({ address_id: '5102' })
  await press('ok')
  // The address's form lies directly behind, so two steps back are due.
  expect(goBackTwice).toHaveBeenCalledOnce()
  // That of a new address has given way already.
  vi.mocked(screensBehind).mockReturnValue(['address-book'])
  await save(await openForm())
  await press('ok')
  // The counts add up over the whole test: goBackTwice keeps its one call from before, and goBack
  // gets its first.
  expect([vi.mocked(goBackTwice), vi.mocked(goBack)].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})
