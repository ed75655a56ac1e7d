/*
 * Runs the address form's composable inside a component that draws nothing and drives it as a
 * screen would: it sets fields, calls functions, then reads the form and the dialogs. The http
 * client, navigation, place loader and phone position are mocks, and `answers` holds the replies
 * to `get` by URL. Dialogs land in `dialogBoxes`, where `shownDialog` reads one and `press`
 * answers it. The store and `place` outlive a test, so `beforeEach` puts a known state back.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { goBack, open, place, replace, returnTo } from '@/navigation'
import { currentPosition } from '@/phone/position'
import type { Address } from '@/records/address'
import { store } from '@/store'
import type { AddressOpening } from './next-screen'
import { startAddressForm } from './use-address-form'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn(), put: vi.fn(), delete: vi.fn() } }))
vi.mock('@/navigation', () => ({
  goBack: vi.fn(),
  open: vi.fn(),
  replace: vi.fn(),
  returnTo: vi.fn(),
  place: { query: {} },
  router: { currentRoute: {} },
}))
vi.mock('@/phone/places', () => ({ loadPlaces: (loaded: () => void) => loaded(), dropPlaces: vi.fn() }))
vi.mock('@/phone/position', () => ({
  currentPosition: vi.fn(),
  isPositionOff: (cause: unknown) => cause === 'off',
}))

/**
 * Its `place_id` makes it an address with a map, and tests for typed addresses set that to null.
 * The phone holds the code 60 in front, while the form keeps 123456700 without it.
 */
const saved: Address = {
  id: 5101,
  country: 'Malaysia',
  name: 'Mei Ling',
  phone_code: '60',
  phone: '60123456700',
  address_1: '12',
  address_2: 'jalan kenanga',
  postal_code: '53100',
  city: 'kuala lumpur',
  province: 'Selangor',
  label: 'home',
  place_id: 'place-1',
}
const area = (id: number) => ({ id, name: `area ${id}` })
/**
 * Keyed by the exact URL with its query, and looked up when a request is made; a URL without an
 * entry fails with status 500.
 */
let answers: Record<string, unknown>

beforeEach(() => {
  dialogBoxes.length = 0
  store.setCountryCode('MY')
  cameWith({})
  // Made anew for each test, since some delete or replace entries. The areas nest by their
  // numbers: province 5 has the cities 51 and 52, and 52 has the area 521. The reply for province
  // 3 holds areas, not cities, because the form treats provinces 1 to 4 as their own city.
  answers = {
    'addresses/5101': { address: saved, default_billing: true },
    'addresses/china-provinces.json?parent_id=null': [1, 2, 3, 4, 5].map(area),
    'addresses/china-provinces.json?parent_id=5': [area(51), area(52)],
    'addresses/china-provinces.json?parent_id=52': [area(521)],
    'addresses/china-provinces.json?parent_id=3': [area(31)],
  }
  vi.mocked($http.get).mockImplementation((async (url: string) => {
    if (answers[url] === undefined) throw { status: 500, error: '' }
    return answers[url]
  }) as never)
  // `mockReset` also drops one-time replies that an earlier test left unused, which would
  // otherwise answer here.
  for (const method of ['post', 'put', 'delete'] as const)
    vi.mocked($http[method]).mockReset().mockResolvedValue({ success: true, address_id: 5101 })
  vi.mocked(currentPosition).mockReset().mockResolvedValue('3.1579,101.7116')
  for (const mock of [open, returnTo, goBack]) vi.mocked(mock).mockClear()
})

/**
 * A timer fires after the promise callbacks already queued and those they queue in turn, so even a
 * chain of requests, such as the three lists of a Chinese address, is done by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))

/**
 * The composable provides and watches, so it needs a running `setup`. By the time this returns, a
 * saved address and the phone's position have arrived or failed.
 */
async function openForm(opening: AddressOpening = {}) {
  let addressForm!: ReturnType<typeof startAddressForm>
  mount({
    setup() {
      addressForm = startAddressForm(opening)
      return () => null
    },
  })
  await settle()
  return addressForm
}
const cameWith = (query: object) => Object.assign(place, { query })

/** The map as the form uses it. */
const mapHandle = () => ({ useCurrentLocation: vi.fn(), back: vi.fn(), forget: vi.fn() })
/**
 * `finding` is reactive, so the assignment writes to the ref inside it. The watcher on that ref
 * runs in the next flush, hence the wait before the calls are checked.
 */
const showMap = async ({ finding }: ReturnType<typeof startAddressForm>) => {
  const map = mapHandle()
  finding.map = map as never
  await settle()
  return map
}
/**
 * With `emit` false the form keeps its own address and takes only the position; with true it takes
 * the pin's address and country as well.
 */
const pin = (emit: boolean, countryName = 'Malaysia') => ({
  emit,
  address: { countryName, houseNumber: '5', street: 'Jalan Ampang', postalCode: '50450' },
  position: { lat: 3.2, lng: 101.8 },
})

test('a new address begins where the phone is, unless the member has begun already', async () => {
  const untouched = await openForm()
  expect(untouched.finding.current_location).toBe('3.1579,101.7116')
  expect((await showMap(untouched)).useCurrentLocation).toHaveBeenCalledOnce()

  const typed = await openForm()
  typed.form.address_1 = '5, Jalan Gaya'
  expect((await showMap(typed)).useCurrentLocation).not.toHaveBeenCalled()
  const chosen = await openForm()
  // No field is filled in here; choosing a country counts as a beginning by itself.
  chosen.selectCountry('Singapore')
  expect((await showMap(chosen)).useCurrentLocation).not.toHaveBeenCalled()
})

test('a position that is refused can be asked for again; one that is off is told', async () => {
  // The form's own request at opening uses up the first rejection, the first call below the
  // second, and the last call falls back to the position from `beforeEach`.
  vi.mocked(currentPosition).mockRejectedValueOnce('refused').mockRejectedValueOnce('off')
  const { finding } = await openForm()
  expect([finding.isRefused, dialogBoxes.length]).toEqual([true, 0])
  await finding.getCurrentLocation()
  expect(shownDialog()?.[1]).toBe('Please approve your GPS service for map')
  await finding.getCurrentLocation()
  expect([finding.isRefused, finding.mapStart]).toEqual([false, '3.1579,101.7116'])
})

test("a place's pin that moves a little unlocks the address and keeps its house number", async () => {
  const { form, finding } = await openForm({ address_id: 5101 })
  finding.getMarkerCoordinate(pin(false))
  expect(form).toMatchObject({
    address_1: '12, jalan kenanga',
    street_number: null,
    place_id: null,
    gps: '3.2,101.8',
    postal_code: '53100',
  })
  finding.getMarkerCoordinate(pin(true, 'Singapore'))
  expect(form).toMatchObject({ address_1: '5, Jalan Ampang', postal_code: '50450', country: 'Singapore' })
  // Her number is typed already.
  expect(form.phone_code).toBe('60')
})

test('a place that is no postal address empties the fields and unlocks them', async () => {
  const { form, finding } = await openForm({ address_id: 5101 })
  // Without a `place_id` in the result the address is reset; the receiver's name is no part of
  // that and stays.
  finding.getGoogleData({ name: 'Somewhere', latitude: 3, longitude: 101 })
  expect(shownDialog()?.[1]).toBe('Invalid address')
  expect([form.place_id, form.street_number, form.address_1, form.name]).toEqual([
    null,
    null,
    null,
    'Mei Ling',
  ])
})

test('a place that was tapped by mistake goes with a tap on its own country; a typed address stays', async () => {
  const typed = { ...saved, place_id: null, address_1: '12 Jalan Kenanga', address_2: null }
  answers['addresses/5101'] = { address: typed }
  const { form, finding, selectCountry } = await openForm({ address_id: 5101 })
  selectCountry('Malaysia')
  expect(form.postal_code).toBe('53100')
  const component = (type: string, long_name: string) => ({ types: [type], long_name })
  finding.getGoogleData({
    name: 'Orchard Corner',
    place_id: 'place-2',
    formatted_address: '290 Orchard Rd, 50450 Kuala Lumpur, Malaysia',
    address_components: [component('postal_code', '50450'), component('country', 'Malaysia')],
    latitude: 3,
    longitude: 101,
  })
  expect([form.place_id, form.postal_code]).toEqual(['place-2', '50450'])
  selectCountry('Malaysia')
  expect(form).toMatchObject({ place_id: null, address_1: null, postal_code: null, phone: '123456700' })
})

test('another country empties the address; names lose what labels cannot print, but not in China', async () => {
  const { form, selectCountry } = await openForm({ address_id: 5101 })
  form.name = "Siew-Ling O'Brien"
  // The watcher on the name runs synchronously, so the cleaned text is there on the next line
  // without a wait.
  expect(form.name).toBe('SiewLing OBrien')
  // Choosing another country sets the phone code even when a number is typed, unlike a moved pin,
  // which leaves 60 in place.
  selectCountry('China')
  expect(form).toMatchObject({ phone_code: 86, phone: '123456700', postal_code: null, place_id: null })
  form.name = '王-小明'
  expect(form.name).toBe('王-小明')
})

test("China's areas are chosen level by level; a city that is a province has no other", async () => {
  const { form, areas, selectCountry, submit } = await openForm()
  selectCountry('China')
  // Names are looked up in the lists, so each list must have arrived before the next choice;
  // otherwise `city_name` would be null.
  await settle()
  areas.selectChinaProvince(5)
  await settle()
  areas.selectChinaCity(52)
  await settle()
  areas.selectChinaArea(521)
  expect(form).toMatchObject({
    province: 5,
    city: 52,
    area: 521,
    city_name: 'area 52',
    area_name: 'area 521',
  })
  areas.selectChinaProvince(3)
  await settle()
  // Province 3 is its own city: 3 is stored for both, the city list holds that single entry, and
  // the areas are asked with parent 3.
  expect([form.city, form.area, areas.levels.city.entries, areas.levels.area.entries]).toEqual([
    3,
    null,
    [area(3)],
    [area(31)],
  ])
  await submit()
  expect(vi.mocked($http.post).mock.lastCall![1]).not.toHaveProperty('area')
  delete answers['addresses/china-provinces.json?parent_id=5']
  areas.selectChinaProvince(5)
  await settle()
  answers['addresses/china-provinces.json?parent_id=5'] = [area(53)]
  expect(areas.levels.city.failed).toBe(true)
  areas.levels.city.again()
  await settle()
  expect(areas.levels.city).toMatchObject({ failed: false, entries: [area(53)] })
})

test('an address in China reopens with its three levels', async () => {
  answers['addresses/5101'] = {
    address: { ...saved, country: 'China', place_id: null, province_code: '5,52,521' },
  }
  const { form, hasMap } = await openForm({ address_id: 5101 })
  expect(form).toMatchObject({
    province_name: 'area 5',
    city_name: 'area 52',
    area: 521,
    area_name: 'area 521',
  })
  expect([hasMap.value, vi.mocked(currentPosition).mock.calls.length]).toEqual([false, 0])
})

test('an address that cannot be loaded is asked for again, or the member goes back to the book', async () => {
  delete answers['addresses/5101']
  const { isReady } = await openForm({ address_id: 5101 })
  expect(shownDialog()).toEqual(['Oops...', 'Something when wrong', 'Confirm', 'Try again'])
  // 'cancel' is the button to try again. The entry is still gone, so the second attempt fails too
  // and 'ok' leads back.
  await press('cancel')
  await press('ok')
  expect(returnTo).toHaveBeenCalledWith('address-book')
  answers['addresses/5101'] = { address: saved }
  expect(isReady.value).toBe(false)
})

test('wishes that the submission knows are filled in where the address has none', async () => {
  cameWith({ delivery_mode: 'leave_at_door', delivery_time: 'mon_sat' })
  answers['addresses/5101'] = { address: { ...saved, delivery_time: 'mon_fri' } }
  const { form } = await openForm({ address_id: 5101 })
  expect([form.delivery_mode, form.delivery_time]).toEqual(['leave_at_door', 'mon_fri'])
})

const buyer = { need_einvoice: true, einvoice_buyer_id: '0' as const }
// Each row gives the screen, how the form was opened, fields set by hand, the query and the check.
// The rows follow the order in which `openNext` decides, and an earlier condition wins: the
// submission row also wants a new billing profile, and the profile row also comes with
// `is_einvoice`.
test.each<[string, AddressOpening, object, object, () => void]>([
  [
    'the submission',
    { is_submit_parcel: true, query_parcels: '1,2' },
    buyer,
    {},
    () => expect(returnTo).toHaveBeenCalledWith('submit-parcel', { query: { parcels: '1,2' } }),
  ],
  [
    "the shipment's change of address",
    { is_submit_parcel: true, query_shipment: { id: 7 } },
    {},
    {},
    () =>
      expect(returnTo).toHaveBeenCalledWith('edit-address-and-courier', {
        params: { id: 7 },
        query: { shipment: '{"id":7}' },
      }),
  ],
  [
    'the booking',
    { is_local_shipment: true, address_type: 'to', begun_booking: { form: {} } },
    {},
    {},
    () =>
      expect(replace).toHaveBeenCalledWith('add-local-shipment', {
        params: { selected_address_type: 'to', begun_booking: { form: {} } },
      }),
  ],
  [
    'a new billing profile',
    {},
    buyer,
    { is_einvoice: '1' },
    () => expect(replace).toHaveBeenCalledWith('einvoice-buyer-new', { query: { address_id: 5101 } }),
  ],
  ['the screen that asked', {}, {}, { is_einvoice: '1' }, () => expect(goBack).toHaveBeenCalledOnce()],
  ['the book', {}, {}, {}, () => expect(returnTo).toHaveBeenCalledWith('address-book')],
])('a saved address leads on to %s', async (_screen, opening, fields, query, expected) => {
  cameWith(query)
  const { form, submit } = await openForm(opening)
  Object.assign(form, fields)
  await submit()
  expect(shownDialog()).toEqual(['Success', 'Create address successfully', 'Ok'])
  await press('ok')
  expected()
})

test('a refusal without a field on the screen is told, as is a code', async () => {
  const { submit, errors, deleteAddress } = await openForm({ address_id: 5101 })
  vi.mocked($http.put).mockRejectedValueOnce({
    status: 422,
    error: '{"errors":{"label":["No such label."]}}',
  })
  await submit()
  await settle()
  expect([errors.value, shownDialog()?.[1]]).toEqual([{ label: 'No such label.' }, 'No such label.'])
  await press('ok')
  vi.mocked($http.delete).mockRejectedValueOnce({ status: 400, error: '{"error":"subscribe_address"}' })
  deleteAddress()
  await press('ok')
  expect(shownDialog()?.[1]).toBe('Subscribed address cannot be edited and deleted.')
})

test('a new billing profile opens at once for a saved address; what else was changed is saved first', async () => {
  const toProfile = [['einvoice-buyer-new', { query: { address_id: 5101 } }]]
  const untouched = await openForm({ address_id: 5101 })
  untouched.form.need_einvoice = true
  untouched.selectBuyer('0')
  // The wish for an invoice and the buyer are left out of the comparison, so the form still counts
  // as unchanged.
  expect(vi.mocked(open).mock.calls).toEqual(toProfile)

  vi.mocked(open).mockClear()
  // `beforeEach` doesn't clear `replace`, and the whole list of its calls is compared below.
  vi.mocked(replace).mockClear()
  answers['addresses/5101'] = { address: { ...saved, einvoice_buyer_id: 3 } }
  vi.mocked($http.put).mockResolvedValue({ success: true })
  const { form, selectBuyer, submit } = await openForm({ address_id: 5101 })
  Object.assign(form, { name: 'Priya', need_einvoice: true })
  selectBuyer('0')
  expect(open).not.toHaveBeenCalled()
  // The body carries the old profile 3, but the form still holds '0', and that is what leads on to
  // the new profile after 'ok'.
  await submit()
  await press('ok')
  expect([vi.mocked($http.put).mock.lastCall![1], vi.mocked(replace).mock.calls]).toEqual([
    // Whoever steps back from the new one keeps it.
    expect.objectContaining({ name: 'Priya', einvoice_buyer_id: 3 }),
    toProfile,
  ])
})
