/*
 * Drives the logic of the parcel form without its template. `openForm` runs it inside a bare
 * component, so that watchers and leaving behave as on a screen; requests are answered by URL from
 * `answers`, and timers move when a test moves them. A test changes `form`, saves, and compares
 * the body sent, the dialog shown and the place led to. What the tests share is rebuilt before
 * each one.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { returnTo } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import { store } from '@/store'
import type { FormOpening } from './rules'
import { startParcelForm } from './use-parcel-form'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn(), put: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), returnTo: vi.fn(), router: { currentRoute: {} } }))

/**
 * The cast lets in a boolean where the type has none. The service 7 is also in the catalogue
 * below, and the insurance is a tenth of the price.
 */
const parcel: Parcel = {
  id: 12,
  track_no: 'SF1234567890',
  courier_id: 3,
  item_id: 1,
  is_sensitive: true as never,
  price: '250.00',
  quantity: 2,
  remark: null,
  services: [{ service_id: 7 }],
  parcel_photo: { id: 5, template_id: 2, is_paid: 1, status: 'paid' },
  return_shipping_insurance: '25.00',
}
/**
 * The name contains "shoes", which leads the form to item 6 of the catalogue.
 */
const order = { name: 'Winter shoes', image: null, attributes: 'Red', price: 99.5, quantity: 3 }
/**
 * Answers by exact URL. An `Error` is thrown, a promise is waited for, and a URL without an entry
 * gets an empty object.
 */
let answers: Record<string, unknown>

beforeEach(() => {
  // Just these two are faked, so promises and other clocks run as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  dialogBoxes.length = 0
  vi.mocked(returnTo).mockClear()
  // The null among the services is deliberate: the form has to pass over it and offer two.
  answers = {
    'parcels/create': {
      couriers: [],
      items: [{ id: 6, name: 'Shoes', name_en: 'Shoes', keyword: ['shoes'] }],
      services: [null, { id: 7, name: 'Service' }, { id: 8, name: 'Service' }],
      parcel_photo_templates: [],
    },
    'parcels/12/edit': parcel,
    'taobao/9001': { data: order },
  }
  vi.mocked($http.get)
    .mockReset()
    .mockImplementation((async (url: string) => {
      const answer = answers[url]
      if (answer instanceof Error) throw answer
      // This also turns null into an empty object, so a test that needs a null answer must bring
      // its own mock.
      return answer ?? {}
    }) as never)
  vi.mocked($http.post)
    .mockReset()
    .mockResolvedValue({ success: true, parcel: { id: 12 } })
  vi.mocked($http.put)
    .mockReset()
    .mockResolvedValue({ success: true, parcel: { id: 12 } })
})
afterEach(() => void vi.useRealTimers())

/**
 * Lets pending promises finish without moving the clock, so delays such as that before the courier
 * lookup aren't reached.
 */
const settle = () => vi.advanceTimersByTimeAsync(0)
/**
 * Counts by part of the URL: "auto-courier" takes in the lookups for any number.
 */
const asked = (part: string) => vi.mocked($http.get).mock.calls.filter(([url]) => url.includes(part)).length
/** What was sent, exactly: the order of the fields counts too. */
const sent = (method: 'post' | 'put' = 'post') => {
  // The latest call, so it throws if nothing was sent. The trip through JSON drops undefined
  // fields, as sending would, and keeps the order.
  const [url, body] = vi.mocked($http[method]).mock.lastCall!
  return [url, Object.entries(JSON.parse(JSON.stringify(body)))]
}

/**
 * `setup` runs during `mount`, so `parcelForm` is filled by the time it is read. The form is
 * returned once its first requests have been answered.
 */
async function openForm(opening: FormOpening = {}) {
  let parcelForm!: ReturnType<typeof startParcelForm>
  const screen = mount({
    setup() {
      parcelForm = startParcelForm(opening)
      return () => null
    },
  })
  await settle()
  return { ...parcelForm, leave: () => screen.unmount() }
}

/**
 * The press isn't awaited, because anything in it that waits for a timer moves on in `settle`.
 */
async function tap(button: 'ok' | 'cancel') {
  void press(button)
  await settle()
}

test('a new parcel is sent with every field, the empty ones too', async () => {
  const { form, save } = await openForm({ reserveTrackNo: 'YT8812345678901' })
  form.price = '12.50'
  void save()
  await settle()
  // What wasn't chosen goes out as an empty string, an empty list or null. An undefined value
  // would be missing from this list and fail the test.
  expect(sent()).toEqual([
    'parcels',
    [
      ['track_no', 'YT8812345678901'],
      ['courier_id', ''],
      ['item_id', ''],
      ['is_sensitive', 0],
      ['price', '12.50'],
      ['quantity', 1],
      ['services', []],
      ['parcel_photo', ''],
      ['parcel_photo_detail', ''],
      ['force_parcel_freight', ''],
      ['freight_destination', ''],
      ['parcel_wood', ''],
      ['parcel_vacuum_service', ''],
      ['remark', ''],
      ['is_not_add_taobao_order', 0],
      ['return_shipping_insurance', null],
    ],
  ])
  expect(shownDialog()).toEqual(['Success', 'Parcel was successfully created.', 'Ok'])
  // The message has to be read first; leading on comes with its button.
  expect(returnTo).not.toHaveBeenCalled()
  await tap('ok')
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('parcels')
})

test('an edited parcel is sent as it was loaded, with what the member changed', async () => {
  // The item's type is normal, which overrules the loaded `is_sensitive`: 0 is sent below.
  answers['parcels/auto-type?item_id=1'] = { type: 'force_recommend_normal' }
  const { form, services, save } = await openForm({ isEdit: true, id: 12 })
  expect(services.value.map(({ selected }) => selected)).toEqual([true, false])
  // The insurance follows the price: 25.00 for 250 becomes 30.00 for 300.
  form.price = '300'
  // Longer than the 1500 ms after which a courier would be looked for, so the count of 0 below
  // means that a loaded number starts no lookup.
  await vi.advanceTimersByTimeAsync(2000)
  void save()
  await settle()
  const [url, fields] = sent('put')
  expect(url).toBe('parcels/12')
  // The photo check goes out as its template 2, not as its own id 5; the whole record travels in
  // the detail field.
  expect(Object.fromEntries(fields as [string, unknown][])).toMatchObject({
    track_no: 'SF1234567890',
    courier_id: 3,
    is_sensitive: 0,
    price: '300',
    services: [7],
    parcel_photo: 2,
    parcel_photo_detail: parcel.parcel_photo,
    remark: null,
    return_shipping_insurance: '30.00',
  })
  // As many fields as for a new parcel.
  expect(fields).toHaveLength(16)
  expect(asked('auto-courier')).toBe(0)
  await tap('ok')
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('parcels-detail', { params: { id: 12 } })
})

// An empty object is an answer too, but one without a parcel or a catalogue; the form must take it
// as a failure and not open half filled.
test.each<[string, unknown]>([
  ['parcels/12/edit', {}],
  ['parcels/12/edit', null],
  ['parcels/create', {}],
])('without what it stands on, the form is not there: %s with %o', async (url, answer) => {
  // Tested with `in`, so that null reaches the form as null. Other URLs fall through to the usual
  // mock.
  const answers = { [url]: answer }
  const whole = vi.mocked($http.get).getMockImplementation()!
  vi.mocked($http.get).mockImplementation(((path: string) =>
    path in answers ? Promise.resolve(answers[path]) : whole(path)) as never)
  const { failed, isReady, load } = await openForm({ isEdit: true, id: 12 })
  expect([failed.value, isReady.value]).toEqual([true, false])
  vi.mocked($http.get).mockImplementation(whole)
  // The same form recovers by loading again, without being opened anew.
  await load()
  expect([failed.value, isReady.value]).toEqual([false, true])
})

test('an imported order is registered number by number, and then leads back to the import', async () => {
  // The pending photo check in the answer must not change the way: the import decides where it
  // goes on.
  vi.mocked($http.post).mockResolvedValue({
    success: true,
    parcel: { id: 12, parcel_photo: { status: 'pending' } },
  })
  const query = { track_no: 'A1', track_nos: 'A1,B2,C3', order_id: '9001', setAutoOpenTaobao: 'true' }
  const { form, save } = await openForm({ query })
  // Price and quantity come from the order, the number from the query.
  expect(form).toMatchObject({ track_no: 'A1', price: 99.5, quantity: 3, item_id: 6 })
  expect(asked('parcels/A1/auto-courier')).toBe(1)

  // A save sends the number now in the form. Its success message is followed by a reminder, and
  // confirming that brings the next number; after C3 there is no reminder.
  for (const trackNo of ['A1', 'B2', 'C3']) {
    void save()
    await settle()
    // `order_id` comes last, after the fields of an ordinary parcel, and stays the same for the
    // three numbers.
    const fields = sent()[1] as [string, unknown][]
    expect([fields[0], fields.at(-1)]).toEqual([
      ['track_no', trackNo],
      ['order_id', '9001'],
    ])
    await tap('ok')
    if (trackNo === 'C3') break
    expect(shownDialog()?.[0]).toBe('System Reminder')
    await tap('ok')
  }
  expect(store.autoOpenTaobao).toBe(true)
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('taobao')
})

test('the courier is looked for once the typing has stopped, and only for the number in the field', async () => {
  answers['parcels/1234567890123/auto-courier'] = { courier_id: 4 }
  const { form, leave } = await openForm()
  form.track_no = '1234567890'
  // The change after 1000 ms starts the wait afresh. Were it not so, the lookup would come 500 ms
  // later, within the 1499 that must stay quiet.
  await vi.advanceTimersByTimeAsync(1000)
  form.track_no = '1234567890123'
  await vi.advanceTimersByTimeAsync(1499)
  expect(asked('auto-courier')).toBe(0)
  await vi.advanceTimersByTimeAsync(1)
  expect([asked('auto-courier'), form.courier_id]).toEqual([1, 4])

  // Holds the answer for ZT1 back until the field says ZT12. It then belongs to a number no longer
  // there, so courier 4 stays and 9 is dropped.
  let answer!: (late: object) => void
  answers['parcels/ZT1/auto-courier'] = new Promise((resolve) => (answer = resolve))
  form.track_no = 'ZT1'
  await vi.advanceTimersByTimeAsync(1500)
  form.track_no = 'ZT12'
  answer({ courier_id: 9 })
  await settle()
  expect(form.courier_id).toBe(4)

  leave()
  // Leaving also cancels the wait for ZT12: the two lookups are those for the long number and ZT1.
  await vi.advanceTimersByTimeAsync(1500)
  expect(asked('auto-courier')).toBe(2)
})

test('a number goes out as labels have it, whatever was copied with it; blanks between its letters stay', async () => {
  // A zero-width space in front and a blank behind go as soon as the form opens; the blank inside
  // is part of the number.
  const { form, save } = await openForm({ reserveTrackNo: '\u200BSF 1234 ' })
  expect(form.track_no).toBe('SF 1234')
  // Marks for the writing direction and a line break, none of them visible in the field. Lookup
  // and sending both have to be free of them.
  form.track_no = '\u202D YT8812345678901\u202C\r\n'
  await vi.advanceTimersByTimeAsync(1500)
  expect(asked('parcels/YT8812345678901/auto-courier')).toBe(1)
  void save()
  await settle()
  expect(sent()[1]).toContainEqual(['track_no', 'YT8812345678901'])
})

// The warning needs 19 digits: 18 are too few, and 19 characters that begin with letters don't
// count.
test.each([
  ['1234567890123456789', true],
  ['123456789012345678', false],
  ['SF34567890123456789', false],
])('the number %s brings the warning: %o', async (trackNo, isWarned) => {
  const { form } = await openForm()
  form.track_no = trackNo
  // One tick is enough, as the warning doesn't wait for the typing to stop.
  await nextTick()
  expect(shownDialog()?.[0]).toBe(isWarned ? 'Attention' : undefined)
})

test.each<[string, unknown, string, string]>([
  ['gives its first number', { similar: ['YT8812345678901', 'SF1'] }, 'YT8812345678901', 'System Reminder'],
  ['without a number changes nothing', { similar: [] }, 'JD0012345678', 'Oops...'],
  ['that can’t be sent changes nothing', new Error('no answer'), 'JD0012345678', 'Oops...'],
])('a picture %s', async (_, answer, trackNo, title) => {
  const { form, isReading, readPicture } = await openForm({ reserveTrackNo: 'JD0012345678' })
  if (answer instanceof Error) vi.mocked($http.post).mockRejectedValueOnce(answer)
  else vi.mocked($http.post).mockResolvedValueOnce(answer)
  // Not awaited, so that `isReading` can be seen while the picture is on its way.
  void readPicture(new File(['number'], 'order.png', { type: 'image/png' }))
  expect(isReading.value).toBe(true)
  // Reading the file may take longer than `settle` allows for, so this polls for the dialog.
  await vi.waitFor(() => expect(shownDialog()?.[0]).toBe(title))
  // The picture goes as a data URL, with the bytes of the file in base64.
  expect(sent()).toEqual(['parcels/detect-tracking-number', [['image', 'data:image/png;base64,bnVtYmVy']]])
  expect([form.track_no, isReading.value]).toEqual([trackNo, false])
})

/**
 * The client gives an error's body as text. A string passes unchanged, so a body that isn't JSON
 * can be tried too.
 */
const refusal = (status: number, body: unknown) => ({
  status,
  error: typeof body === 'string' ? body : JSON.stringify(body),
})
test.each<[string, object, string | undefined]>([
  [
    'names the fields in the answer’s order',
    refusal(422, {
      errors: { quantity: ['Missing.'], force_parcel_freight: ['Missing.'], track_no: ['Missing.'] },
    }),
    'Please fill in all the field (Quantity, Tracking No)',
  ],
  [
    'says nothing where the field itself shows it',
    refusal(422, { errors: { freight_destination: ['Missing.'] } }),
    undefined,
  ],
  ['tells its reason', refusal(400, { error: 'parcel_exists' }), 'Parcel has already exist'],
  ['without any field is the system’s error', refusal(422, { errors: {} }), 'System error, please try again'],
  ['that comes as an answer', { success: false }, 'System error, please try again'],
  ['of a field that the form lacks', refusal(422, { errors: { order_id: ['Too old.'] } }), 'Too old.'],
  [
    'without a readable answer may be none',
    refusal(500, '<html>'),
    'No answer came back, but this may have gone through. Please take a look before you try again.',
  ],
])('a refusal %s, and the form can be sent again', async (_, failure, text) => {
  // A failure with a status is thrown like an HTTP error; one without comes as an ordinary answer
  // that says no.
  if ('status' in failure) vi.mocked($http.post).mockRejectedValueOnce(failure)
  else vi.mocked($http.post).mockResolvedValueOnce(failure)
  const { form, errors, sending, save } = await openForm()
  Object.assign(form, { remark: 'For Mei', force_parcel_freight: 'sea' })
  void save()
  await settle()
  // For undefined there must be no dialog at all.
  expect(shownDialog()?.[1]).toBe(text)
  expect([sending.value, form.remark]).toEqual([false, 'For Mei'])

  // Nobody has pressed the button of the first dialog, so it would still be the one shown.
  dialogBoxes.length = 0
  void save()
  await settle()
  // The failure was for one call, so this save succeeds, and it leaves none of the earlier field
  // errors behind.
  expect([shownDialog()?.[0], errors.value]).toEqual(['Success', {}])
})

test('whoever has left the form hears of its answer, and is not led on', async () => {
  const { save, leave } = await openForm()
  void save()
  // The member leaves before the answer is there; saving goes on without the form.
  leave()
  await settle()
  expect(shownDialog()?.[0]).toBe('Success')
  await tap('ok')
  // Leading on now would pull the member away from wherever they have gone.
  expect(returnTo).not.toHaveBeenCalled()
})
