// @vitest-environment node
import { beforeEach, expect, test } from 'vitest'
import type { Parcel } from '../src/records/parcel'
import { tickRefusal } from '../src/records/parcel-selection'
import { newSubmission, passOf, type SubmissionForm } from '../src/records/submission'
import { call } from './call.testing'
import { demoEmail, firstPassword } from './demo'

let token: string
let parcels: Parcel[]
const ask = async (method: string, path: string, body?: object) => call(method, path, body, token)

// Each test signs in anew and takes two parcels that may still be shipped: in no shipment yet, not
// refused by tickRefusal and not sensitive. The sensitive case below sets its flag through the
// form instead.
beforeEach(async () => {
  token = (await call('POST', 'login?type=email', { email: demoEmail, password: firstPassword })).body.data
    .token
  const all: Parcel[] = (await ask('GET', 'parcels?page=1&status=received')).body.parcels
  parcels = all
    .filter((parcel) => !parcel.shipment_id && !tickRefusal(parcel) && !parcel.is_sensitive)
    .slice(0, 2)
  // With fewer than two parcels the tests would fail later for unrelated reasons, so the setup
  // stops here.
  expect(parcels).toHaveLength(2)
})

/**
 * A function rather than a constant, because parcels is filled again before each test.
 */
const ids = () => parcels.map(({ id }) => id).join()
const home = { shipping_address_id: 5101, delivery_mode: 'leave_at_door', delivery_time: 'mon_sat' }
/**
 * The given fields are spread last and so win over the address, the delivery choices and the
 * agreed terms. isChecking tells passOf whether to build the trial pass or the final one.
 */
const send = (fields: Partial<SubmissionForm>, isChecking: boolean) => {
  const form = { ...newSubmission({ parcels: [] }, ids()), ...home, is_agree: true, ...fields }
  return ask('POST', 'shipments', passOf(form, isChecking))
}
/**
 * Only the first page is counted, so comparing before and after relies on that page having room
 * for one more.
 */
const count = async () => (await ask('GET', 'shipments?page=1&status=waiting')).body.shipments.length

test('a check creates nothing, the final pass one shipment with its parcels, and a second one is refused', async () => {
  const before = await count()
  const byAir = { freight: 'air', courier_id: 76, other_services: [26], is_donate: true } as const
  // The const assertion makes other_services a readonly tuple; the fresh array replaces it with a
  // mutable one.
  const fields = { ...byAir, other_services: [26], special_missing_insurance: 300 }
  expect((await send(fields, true)).body).toEqual({ success: true, is_open_modal: false })
  expect(await count()).toBe(before)

  const { shipment_id } = (await send(fields, false)).body
  const { shipment } = (await ask('GET', `shipments/${shipment_id}`)).body
  // Both lists are sorted, so membership is compared and not order.
  expect(shipment.parcels.map(({ id }: Parcel) => id).sort()).toEqual(parcels.map(({ id }) => id).sort())
  const charges = shipment.addons.map(({ addon_id, price }: { addon_id: number; price: string }) => [
    addon_id,
    price,
  ])
  // Arrays are compared place by place, so the order of the charges is checked as well as their
  // prices.
  expect(charges).toEqual([
    [26, '1.00'],
    [34, '0.20'],
    [21, '6.00'],
  ])
  // The same two parcels are sent again, and by now they belong to the shipment created above.
  expect(await send(fields, false)).toEqual({ status: 400, body: { error: 'some_in_shipment' } })
  expect(await count()).toBe(before + 1)
})

test('pickup points are offered until one was taken or declined, on the final pass too', async () => {
  const near = { freight: 'sea', courier_id: 10, shipping_address_id: 5103 } as const
  expect((await send(near, true)).body.is_open_modal).toBe(true)
  expect((await send(near, false)).body.is_open_modal).toBe(true)
  expect((await send({ ...near, is_cancel_dropoff: true }, true)).body.is_open_modal).toBe(false)
})

// Each case is sent as a check and starts from the valid defaults, so its own fields cause the
// refusal. toMatchObject lets the answer hold more, such as a message.
test.each<[string, Partial<SubmissionForm>, object]>([
  ['without a courier', {}, { errors: { courier_id: [expect.any(String)] } }],
  [
    'with sensitive goods',
    { freight: 'air', courier_id: 76, is_sensitive: 1 },
    { error: 'courier_not_available' },
  ],
  ['to another country', { freight: 'air', courier_id: 52 }, { error: 'courier_not_available' }],
  [
    'without the terms',
    { freight: 'air', courier_id: 76, is_agree: false },
    { errors: { is_agree: [expect.any(String)] } },
  ],
])('a shipment %s is refused', async (_, fields, refusal) => {
  expect((await send(fields, true)).body).toMatchObject(refusal)
})
