/*
 * Checks the decisions around submitting a shipment: what a pass sends, which step follows its
 * answer, what a new address resets, and which services, extras and weight are shown. The form
 * cases start from newSubmission and change only the fields they are about, so they also rest on
 * its defaults.
 */
import { expect, test } from 'vitest'
import type { Parcel } from './parcel'
import {
  estimatedWeight,
  extra,
  extrasOf,
  fieldsOfAddress,
  newSubmission,
  passOf,
  servicesOf,
  stepAfter,
  type PassAnswer,
  type Step,
  type SubmissionForm,
} from './submission'

/**
 * The default donation amount is '0.20', so ticking is_donate alone is enough to send the
 * donation; the case without an amount has to blank it.
 */
const form = (fields: Partial<SubmissionForm> = {}): SubmissionForm => ({
  ...newSubmission({ parcels: [] }, '12,15'),
  ...fields,
})

// Ids 19, 20 and 34 follow their own fields, not the list carried over. With [19, 26] and the red
// packet ticked, 19 is taken out and added again at the end, giving [26, 19] without a duplicate;
// unticked, it stays out.
test.each<[string, Partial<SubmissionForm>, number[]]>([
  ['nothing ticked', { other_services: [26] }, [26]],
  ['a red packet', { other_services: [26], is_red_packet: true }, [26, 19]],
  ['a gift that an earlier pass has carried', { other_services: [19, 26], is_red_packet: 1 }, [26, 19]],
  ['one that was unticked since', { other_services: [19, 26], is_red_packet: false }, [26]],
  ['everything', { is_red_packet: 1, is_poker: 1, is_donate: true }, [19, 20, 34]],
  ['a donation without an amount', { is_donate: true, donation_amount: '' }, []],
])('a pass with %s', (_, fields, other_services) => {
  const pass = passOf(form(fields), true)
  expect(pass).toMatchObject({ parcels: '12,15', other_services, is_checking: true })
})

// Open pickup points win over the kind of pass, so even a final pass can lead back to choosing
// one.
test.each<[string, PassAnswer, boolean, Step]>([
  ['the check', { success: true }, true, 'notice'],
  ['a check that offers pickup points', { success: true, is_open_modal: 1 }, true, 'pickup-point'],
  ['a final pass that does so', { is_open_modal: true }, false, 'pickup-point'],
  ['the final pass', { success: true }, false, 'created'],
])('after %s', (_, answer, isChecking, step) => expect(stepAfter(answer, isChecking)).toBe(step))

test('another address forgets the courier and the pickup point of the old one', () => {
  const before = form({
    courier_id: 10,
    dropoff_id: 3,
    is_dropoff: true,
    pickup_point: { is_collect_pickup: true },
  })
  const address = { id: 7, name: 'Mei', address: '1, Jalan Gaya', delivery_mode: 'leave_at_door' }
  // The address fields must be spread last to overwrite the old choices. This address has no
  // delivery_time, which becomes null instead of keeping an earlier value.
  expect({ ...before, ...fieldsOfAddress(address) }).toMatchObject({
    shipping_address_id: 7,
    delivery_mode: 'leave_at_door',
    delivery_time: null,
    courier_id: null,
    dropoff_id: null,
    is_dropoff: false,
    is_cancel_dropoff: false,
    pickup_point: { is_collect_pickup: false },
  })
})

// Service 22 stays only for the listed couriers, such as 10 and 109; no courier counts as 0, which
// isn't listed.
test.each([
  [10, [1, 22]],
  [109, [1, 22]],
  [76, [1]],
  [undefined, [1]],
])('with courier %s the services %s are offered', (courier, offered) => {
  const services = [1, 22].map((id) => ({ id, name: '' }))
  expect(servicesOf(services, courier).map(({ id }) => id)).toEqual(offered)
})

// A pickup point counts as collection only when dropoff_id and is_dropoff are both set;
// is_collect_pickup alone changes nothing.
test.each<[string, Partial<SubmissionForm>, boolean]>([
  ['delivered', {}, true],
  ['collected at the station', { is_collection: 1 }, false],
  ['collected at a pickup point', { dropoff_id: 3, is_dropoff: true }, false],
  ['with a point that was only tapped', { dropoff_id: 3, pickup_point: { is_collect_pickup: true } }, true],
])('a shipment that is %s: night delivery %s', (_, fields, isOffered) => {
  const night = { id: extra.nightDelivery, name: 'Night', data: 'is_night_delivery' }
  expect(extrasOf(form(fields), [night])).toHaveLength(isOffered ? 1 : 0)
})

// Twelve pieces of 1.5 make 18, and a stock of 0 still counts as one piece of 2, hence 20.00. One
// unweighed parcel hides the whole sum, while an empty list adds up to zero.
test.each<[Partial<Parcel>[], string]>([
  [[], '0.00 KG'],
  [[{ weight_in_kg: 1.25 }, { weight_in_kg: '2.25' }], '3.50 KG'],
  [
    [
      { weight_in_kg: 1.5, stock: 12 },
      { weight_in_kg: 2, stock: 0 },
    ],
    '20.00 KG',
  ],
  [[{ weight_in_kg: 1.5 }, { weight_in_kg: 0 }], '-'],
])('the weight of %o is %s', (parcels, weight) => expect(estimatedWeight(parcels as Parcel[])).toBe(weight))
