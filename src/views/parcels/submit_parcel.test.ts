/*
 * Runs the submit screen against a fake service and checks what it sends, reads and tells. Tests
 * mount the screen, tap controls by the text they show, then look at the posted bodies, the
 * requested paths and the dialogs. `answers` is the script behind `$http`: `beforeEach` fills it
 * so that a shipment goes through, and a test swaps entries, even midway, to change what the next
 * request gets. Page and dialog list outlive a mounted screen, so `afterEach` empties them.
 */
import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { goBack, open, returnTo } from '@/navigation'
import type { SubmissionForm } from '@/records/submission'
import SubmitParcel from './submit_parcel.vue'

// Vitest lifts these mocks above the imports, so the screen already loads with them.
vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({
  open: vi.fn(),
  returnTo: vi.fn(),
  goBack: vi.fn(),
  place: { query: { parcels: '12,15' } },
  router: { currentRoute: {} },
}))

const home = {
  id: 1,
  name: 'Mei',
  address: 'Kenanga',
  delivery_mode: 'leave_at_door',
  delivery_time: 'mon_sat',
}
/**
 * The first address has both wishes and an e-invoice buyer, so choosing it raises no question. The
 * second has none of these and goes through both questions.
 */
const addresses = [
  { ...home, einvoice_buyer_id: 9 },
  { id: 2, name: 'Farah', address: 'Subang' },
]
const pos = { id: 76, name: 'Pos Laju' }
const jnt = { id: 10, name: 'J&T' }
/**
 * The `status` makes `answer` throw this instead of returning it; the body travels as JSON text in
 * `error`.
 */
const refusal = (status: number, body: object) => ({ status, error: JSON.stringify(body) })

/** By the beginning of the path. What is thrown fails the call, a function answers by the path. */
let answers: Record<string, unknown>
let screen: VueWrapper

async function answer(path: string) {
  // The first match in insertion order wins, so `beforeEach` lists the bare 'shipments' last:
  // placed first, it would answer 'shipments/create' too. Assigning to an existing key keeps its
  // place.
  const key = Object.keys(answers).find((start) => path.startsWith(start))
  const given = key && answers[key]
  const result: unknown = typeof given === 'function' ? given(path) : given
  // Undefined fails like a lost line, with status 0, whether no key matched or a test set it so.
  // `Object()` lets null through as a proper answer, where `in` alone would throw.
  if (result === undefined || 'status' in Object(result)) throw result ?? { status: 0, error: '' }
  return result
}

beforeEach(() => {
  answers = {
    'shipments/create': {
      parcels: [{ id: 12, track_no: 'A1', price: 100, weight_in_kg: 1 }],
      warehouse: { id: 1 },
      freight: { default: 1 },
      services: [
        { id: 1, name: 'Sticker' },
        { id: 22, name: 'Large Box' },
      ],
      other_services: [{ id: 39, name: 'Night', data: 'is_night_delivery' }],
    },
    'addresses?': { addresses, halfEnd: true, member: {} },
    'shipments/freights.json': { air: true, sea: true, land: true },
    'shipments/couriers.json': (path: string) => ({
      couriers: path.includes('is_sensitive=1') ? [jnt] : [pos, jnt],
    }),
    'shipments/other-services.json': { is_night_delivery: true },
    'shipments/get-sendy-dropoff': {
      dropoff_locations: [{ id: 31, company_name: 'Point', total_discount: 3 }],
    },
    shipments: { success: true },
  }
  // The reset also forgets earlier calls, which `passes` and `asked` would otherwise count.
  vi.mocked($http.get)
    .mockReset()
    .mockImplementation(answer as never)
  vi.mocked($http.post)
    .mockReset()
    .mockImplementation(answer as never)
  for (const move of [open, returnTo, goBack]) vi.mocked(move).mockReset()
})
afterEach(() => {
  screen.unmount()
  document.body.innerHTML = ''
  // Emptied in place, because the dialog helpers hold this same array.
  dialogBoxes.length = 0
})

/**
 * The screen is attached to the real document because `controls` searches there, not in the
 * wrapper.
 */
async function start() {
  screen = mount(SubmitParcel, { attachTo: document.body })
  await flushPromises()
}

const controls = () => [...document.querySelectorAll<HTMLButtonElement>('button, label')]
/**
 * A closed sheet can stay in the document, and its buttons would be found by their text.
 */
const isThere = (element: HTMLElement) => !element.closest('.action-sheet:not(.show)')
/** The last one that reads so: sheets lie over the screen. */
const find = (text: string) =>
  controls()
    .filter((one) => isThere(one) && one.textContent!.includes(text))
    .at(-1)
/**
 * Answers settle after each tap, so a text may name a control that only the tap before it brings
 * up. The same text twice finds whichever control is last at that moment.
 */
async function tap(...texts: string[]) {
  for (const text of texts) {
    const control = find(text)
    if (!control) throw new Error(`nothing to tap reads "${text}"`)
    control.click()
    await flushPromises()
  }
}
/**
 * Leaves the last open sheet by its back button, which means without saving.
 */
const closeSheet = async () => {
  const sheet = [...document.querySelectorAll('.action-sheet.show')].at(-1)!
  sheet.querySelector<HTMLElement>('[aria-label="Back"]')!.click()
  await flushPromises()
}

const passes = () =>
  vi.mocked($http.post).mock.calls.map(([, body]) => body as SubmissionForm & { is_checking: boolean })
const asked = (start: string) =>
  vi
    .mocked($http.get)
    .mock.calls.map(([path]) => path)
    .filter((path) => path.startsWith(start))

const toHome = ['Choose Shipping Address', 'Kenanga']
/**
 * Ends with the courier saved. Tests that add 'Pos Laju' after it tap the card to open the chooser
 * again.
 */
const byAir = ['Select Delivery Method', 'Air Freight', 'Pos Laju', 'Save']

test('the service checks first, the member agrees and declines insurance, and one shipment is created', async () => {
  await start()
  await tap(...toHome, ...byAir)
  // The whole list is compared, so a repeated read would fail too. The extras are read once, after
  // saving, for courier 76.
  expect(asked('shipments/')).toEqual([
    'shipments/create?parcels=12,15',
    'shipments/get-sendy-dropoff?address_id=1',
    'shipments/freights.json?address_id=1&warehouse_id=1',
    'shipments/couriers.json?address_id=1&warehouse_id=1&freight=air&is_sensitive=0',
    'shipments/other-services.json?address_id=1&courier_id=76',
  ])

  // Hasty fingers send once.
  const submit = find('Submit Shipment')!
  // Nothing is awaited between the two clicks, so the second arrives while the first pass is under
  // way.
  submit.click()
  submit.click()
  await flushPromises()
  await tap('Understand')
  const last = find('Submit')!
  last.click()
  last.click()
  await flushPromises()
  // By now the answer is in and nothing is under way; `isCreated` is there for this case.
  last.click()
  await flushPromises()

  // Five clicks on two buttons make two posts: one check and one creation.
  expect(passes().map(({ is_checking }) => is_checking)).toEqual([true, false])
  expect(passes()[1]).toMatchObject({
    parcels: '12,15',
    shipping_address_id: 1,
    delivery_mode: 'leave_at_door',
    freight: 'air',
    courier_id: 76,
    insurance_value: '1.00',
    final_payment_amount: 0,
  })
  expect(shownDialog()?.[1]).toBe('Shipment was successfully created.')
  await press('ok')
  expect(returnTo).toHaveBeenCalledExactlyOnceWith('shipments')
})

test('parcels without any service on offer travel all the same', async () => {
  // `useCourier` has to turn null services and extras into empty lists before it filters them.
  const none = { services: null, other_services: null, freight: null, custom_options: null }
  answers['shipments/create'] = { ...(answers['shipments/create'] as object), ...none }
  await start()
  await tap(...toHome, 'Select Delivery Method', 'Land Freight', 'Pos Laju', 'Save', 'Submit Shipment')
  expect(passes()[0]).toMatchObject({ courier_id: 76, services: [], other_services: [] })
})

test('insurance that was bought beforehand is not asked for again', async () => {
  await start()
  await tap(...toHome, ...byAir, 'Missing Insurance')
  // The first one insures all parcels together.
  controls()
    .find((one) => isThere(one) && one.textContent!.includes('Please select an option'))!
    .click()
  await flushPromises()
  await tap('MYR 600', 'Save')
  expect(screen.text()).toContain('RM 12.00')
  // With insurance bought, 'Understand' leads straight to the final pass. In the first test a
  // further 'Submit' stands between them.
  await tap('Submit Shipment', 'Understand')
  expect(passes().at(-1)).toMatchObject({
    is_checking: false,
    special_missing_insurance: 600,
    final_payment_amount: 12,
  })
})

test('an address without wishes asks for them, then about the e-invoice', async () => {
  await start()
  await tap('Choose Shipping Address', 'Subang')
  expect(dialogBoxes).toHaveLength(0)
  // Left without a choice, the question still comes, and the shipment can't leave.
  await closeSheet()
  expect(shownDialog()).toEqual(['System Reminder', 'Do you need an E-Invoice?', 'No', 'Yes'])
  // No sits in the dialog's ok place, Yes in its cancel place.
  await press('ok')
  await tap('Submit Shipment')
  // Both wishes are still missing, so `submit` asks for the delivery instead of posting.
  expect(passes()).toHaveLength(0)
  await tap('Leave at Door', 'Monday to Friday', 'Submit Shipment')
  expect(passes()[0]).toMatchObject({
    delivery_mode: 'leave_at_door',
    delivery_time: 'mon_fri',
    is_checking: true,
  })
})

test('an e-invoice is set up where the address is edited', async () => {
  await start()
  await tap('Choose Shipping Address', 'Subang', 'Leave at Door', 'Monday to Friday', 'Confirm')
  await press('cancel')
  // The address doesn't hold the wishes just chosen, so they go along in the query.
  expect(open).toHaveBeenCalledExactlyOnceWith('edit-address', {
    params: { address_id: 2 },
    query: { is_einvoice: '1', delivery_mode: 'leave_at_door', delivery_time: 'mon_fri' },
  })
})

test('the card shows the courier that the request carries', async () => {
  await start()
  await tap(...toHome, ...byAir)
  expect(find('Pos Laju')).toBeDefined()
  // It takes no sensitive goods: the chooser drops it by itself.
  await tap('Pos Laju', 'Sensitive Item', 'Save')
  // For sensitive goods the fake service offers J&T alone, so courier 76 can't stay and the pass
  // carries null.
  expect(find('Pos Laju')).toBeUndefined()
  await tap('Submit Shipment')
  expect(passes()[0]).toMatchObject({ courier_id: null, is_sensitive: 1, other_services: [] })
})

test('an address that nothing travels to says so, once the service has answered, and asks for no choice', async () => {
  let tellFreights!: (answer: object) => void
  // The answer is held back so that the chooser can be read both before and after it.
  answers['shipments/freights.json'] = () => new Promise((resolve) => (tellFreights = resolve))
  await start()
  await tap(...toHome, 'Select Delivery Method')
  const chooser = () => document.querySelector('#selectTransportModal')!.textContent
  expect(chooser()).not.toContain('no delivery')
  tellFreights({ air: false, sea: false, land: false })
  await flushPromises()
  expect(chooser()).toContain('There is no delivery to this address.')
  expect(chooser()).not.toMatch(/please select|try again/)
})

test('a chooser that is left without saving drops the courier, once the service has answered', async () => {
  await start()
  await tap(...toHome, ...byAir, 'Pos Laju')
  // A failed read leaves it open what the courier offers, so `leaveCourier` keeps it.
  answers['shipments/other-services.json'] = undefined
  await closeSheet()
  expect(find('Pos Laju')).toBeDefined()

  // An empty object is still an answer, and with it the courier goes.
  answers['shipments/other-services.json'] = {}
  await tap('Pos Laju')
  await closeSheet()
  expect(find('Pos Laju')).toBeUndefined()
})

test('nothing is sent while the couriers for other goods are on their way', async () => {
  await start()
  await tap(...toHome, ...byAir, 'Pos Laju')
  let tellCouriers!: (answer: object) => void
  answers['shipments/couriers.json'] = () => new Promise((resolve) => (tellCouriers = resolve))
  await tap('Sensitive Item', 'Save', 'Submit Shipment')
  // A post at this point could carry a courier that doesn't take the new goods.
  expect(passes()).toHaveLength(0)
  tellCouriers({ couriers: [jnt] })
  await flushPromises()
  await tap('Submit Shipment')
  expect(passes()[0]).toMatchObject({ courier_id: null, is_checking: true })
})

test('a courier that goes after the check means a new check', async () => {
  await start()
  await tap(...toHome, ...byAir, 'Submit Shipment')
  // Stands in for the chooser, so that the courier goes exactly between the check and the final
  // pass.
  screen.findComponent({ name: 'SelectTransport' }).vm.$emit('lost')
  await tap('Understand', 'Submit')
  // `checkedCourier` is 76 while the form holds null. They differ, so the second pass is again a
  // check and creates nothing.
  expect(passes().map(({ courier_id, is_checking }) => [courier_id, is_checking])).toEqual([
    [76, true],
    [null, true],
  ])
})

test('a service that only the last courier takes doesn’t go with another one', async () => {
  await start()
  await tap(...toHome, 'Select Delivery Method', 'Air Freight', 'J&T', 'Save')
  await tap('Large Box', 'Large Box', 'Save', 'J&T', 'Pos Laju')
  // The failed read keeps Pos Laju in the form. `leaveCourier` still calls `offerServices`, which
  // removes service 22, ticked under J&T.
  answers['shipments/other-services.json'] = undefined
  await closeSheet()
  await tap('Submit Shipment')
  expect(passes()[0]).toMatchObject({ courier_id: 76, services: [] })
})

test('a greeting card that went with its courier is no longer ticked, and keeps its words', async () => {
  answers['shipments/create'] = {
    ...(answers['shipments/create'] as object),
    other_services: [{ id: 26, name: 'Greeting Card', data: 'is_greeting' }],
  }
  answers['shipments/other-services.json'] = { is_greeting: true }
  answers['shipments/get-greeting-template'] = { template: [{ id: 1, image: '' }] }
  await start()
  await tap(...toHome, ...byAir, 'Greeting Card', 'Greeting Card')
  const message = () => document.querySelector<HTMLTextAreaElement>('#greeting-message')!
  message().value = 'Enjoy!'
  // Setting the value from a script fires no event, so the form would not hear of the words.
  message().dispatchEvent(new Event('input'))
  // Sensitive goods drop Pos Laju and the ticked card with it; J&T then offers the card anew.
  await tap('Preview', 'Submit', 'Pos Laju', 'Sensitive Item', 'J&T', 'Save', 'Greeting Card')
  await tap('Greeting Card')
  expect(message().value).toBe('Enjoy!')
  await tap('Preview', 'Submit', 'Submit Shipment')
  expect(passes().at(-1)).toMatchObject({ other_services: [26], greetings: { message: 'Enjoy!' } })
})

test('a pickup point is taken with both its checks passed, and goes with its address', async () => {
  await start()
  await tap(...toHome, ...byAir)
  answers.shipments = { success: true, is_open_modal: 1 }
  await tap('Submit Shipment', 'Extra Discount', 'Use Pickup Point')
  expect(shownDialog()?.[1]).toBe('Please check the box if you want to proceed')
  await press('ok')
  // This one is the form's own check: the unticked box held the pickup point back.
  expect(passes()).toHaveLength(1)

  answers.shipments = refusal(422, { errors: { dropoff_id: ['swal.text.temporarily_closed'] } })
  document.querySelector<HTMLElement>('#is_collect_pickup')!.click()
  await tap('Use Pickup Point')
  expect(shownDialog()?.[1]).not.toContain('swal')
  await press('ok')
  await closeSheet()
  await tap('Submit Shipment')
  // Pass 0 was the check, pass 1 the refused pickup point. Pass 2 keeps the point's id, but with
  // both flags false it isn't taken.
  expect(passes()[2]).toMatchObject({ dropoff_id: 31, is_dropoff: false, is_cancel_dropoff: false })
  // The third pass met the same refusal, and its dialog would lie over the next steps.
  dialogBoxes.length = 0

  answers.shipments = { success: true, is_open_modal: 1 }
  await tap('Submit Shipment')
  answers.shipments = { success: true }
  await tap('Use Pickup Point')
  // Taking the point is itself a check; the shipment follows only with the final pass.
  expect(passes().at(-1)).toMatchObject({ dropoff_id: 31, is_dropoff: true, is_checking: true })
  await tap('Understand', 'Submit')
  expect(passes().at(-1)).toMatchObject({ dropoff_id: 31, is_dropoff: true, is_checking: false })
})

// The text 'swal' marks the case without fixed words: its dialog must show neither a raw key nor
// the general error. Of two refused fields, the first one's message is told.
test.each<[string, object, string]>([
  ['a code', refusal(400, { error: 'courier_not_available' }), 'swal'],
  ['a field', refusal(422, { errors: { is_agree: ['Please agree.'], remark: ['No.'] } }), 'Please agree.'],
  ['a lost line', { status: 0, error: 'timeout' }, 'System error, please try again'],
])('%s is told, and the second try goes out', async (_, failure, text) => {
  await start()
  await tap(...toHome, ...byAir)
  answers.shipments = failure
  await tap('Submit Shipment')
  if (text !== 'swal') expect(shownDialog()?.[1]).toBe(text)
  else expect(shownDialog()?.[1]).not.toMatch(/swal|System error/)
  await press('ok')
  answers.shipments = { success: true }
  await tap('Submit Shipment')
  expect(find('Understand')).toBeDefined()
})

test('a shipment that may exist is looked for, wherever the member is; nothing is sent again by itself', async () => {
  await start()
  await tap(...toHome, ...byAir, 'Submit Shipment', 'Understand')
  let lose!: (failure: object) => void
  answers.shipments = () => new Promise((_, reject) => (lose = reject))
  await tap('Submit')
  screen.unmount()
  // Such an answer leaves open whether the shipment was created, so the dialog must not call it a
  // plain failure.
  lose({ status: 502, error: '<html>' })
  await flushPromises()
  expect(shownDialog()?.[1]).toContain('this may have gone through')
  await press('ok')
  expect(open).toHaveBeenCalledExactlyOnceWith('shipments')
  // One check and one final pass: the lost one wasn't repeated.
  expect(passes()).toHaveLength(2)
})

test('whoever left during the final pass hears of the shipment, and stays where they are', async () => {
  await start()
  await tap(...toHome, ...byAir, 'Submit Shipment', 'Understand')
  let create!: (answer: object) => void
  answers.shipments = () => new Promise((resolve) => (create = resolve))
  await tap('Submit')
  screen.unmount()
  create({ success: true })
  await flushPromises()
  expect(shownDialog()?.[1]).toBe('Shipment was successfully created.')
  await press('ok')
  // `whileHere` holds the move back, since the screen is gone by the time ok is pressed.
  expect(returnTo).not.toHaveBeenCalled()
})

test('a refusal that comes as an answer is told in its words; a check that says nothing is passed', async () => {
  await start()
  await tap(...toHome, ...byAir)
  answers.shipments = { success: false, error: 'some_in_shipment' }
  await tap('Submit Shipment')
  expect(shownDialog()?.[1]).toContain('shipment')
  await press('ok')
  answers.shipments = null
  await tap('Submit Shipment', 'Understand')
  // A clear refusal in the final pass means there is no shipment, so the dialog must not say that
  // there may be one.
  answers.shipments = { success: false, error: 'some_in_shipment' }
  await tap('Submit')
  expect(shownDialog()?.[1]).not.toMatch(/System error|may have/)
})

test('parcels that can’t travel lead back; a lost line can be tried again', async () => {
  const options = answers['shipments/create']
  // Options without a warehouse can't start the form, so the screen offers another try.
  answers['shipments/create'] = { ...(options as object), warehouse: null }
  await start()
  answers['shipments/create'] = undefined
  await tap('Try again')
  answers['shipments/create'] = refusal(400, { error: 'some_in_shipment', track_no: 'A1' })
  await tap('Try again')
  // The action is kept so that it can be run once more after the screen has gone.
  const { okAction } = dialogBoxes.at(-1)!
  await press('ok')
  expect(goBack).toHaveBeenCalledOnce()
  screen.unmount()
  // With the screen unmounted `whileHere` does nothing, and the count stays at one.
  okAction!()
  expect(goBack).toHaveBeenCalledOnce()
  answers['shipments/create'] = options
  await start()
  expect(screen.text()).toContain('1.00 KG')
})
