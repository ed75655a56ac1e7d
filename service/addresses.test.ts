// @vitest-environment node
import { beforeAll, expect, test } from 'vitest'
import { newAddress } from '../src/records/address-form'
import { call } from './call.testing'
import { demoEmail, firstPassword } from './demo'

/**
 * Filled once by beforeAll; the tests below share it and send no other token.
 */
let token: string
/**
 * Reads token at the time of the call, so it may be defined here but must not be called before
 * beforeAll has signed in.
 */
const ask = (method: string, path: string, body?: object) => call(method, path, body, token)

beforeAll(async () => {
  const { body } = await call('POST', 'login?type=email', { email: demoEmail, password: firstPassword })
  token = body.data.token
})

const fields = {
  ...newAddress(),
  name: 'Aisyah',
  phone: '123456789',
  address_1: '5, jalan gaya',
  postal_code: '88000',
  city: 'kota kinabalu',
  province: 'Sabah',
  delivery_mode: 'leave_at_door',
  delivery_time: 'mon_fri',
}

test('a saved address stands first, comes back whole, and can go again', async () => {
  const { address_id } = (await ask('POST', 'addresses', fields)).body
  const [first] = (await ask('GET', 'addresses?page=1&label=all')).body.addresses
  // The number comes back with 60 in front, and postcode 88000 begins with 88, which zoneOf puts
  // in zone 64.
  expect(first).toMatchObject({ id: address_id, phone_no: '60123456789', zone_id: 64 })
  expect(first.address).toBe('5, Jalan Gaya, 88000 Kota Kinabalu, Sabah, Malaysia')
  const { address } = (await ask('GET', `addresses/${address_id}`)).body
  // The record keeps the small letters that were sent; capitals are put in when the list is told.
  expect(address).toMatchObject({ phone: '60123456789', address_1: '5, jalan gaya', place_id: null })
  expect((await ask('DELETE', `addresses/${address_id}`)).body).toEqual({ success: true })
  expect((await ask('GET', `addresses/${address_id}`)).status).toBe(404)
})

test('what is missing is told field by field', async () => {
  // Both faults come in one answer. The check for blank fields runs before the one for digits, so
  // city stands before postal_code among the keys.
  const { status, body } = await ask('POST', 'addresses', { ...fields, postal_code: '123', city: '' })
  expect([status, Object.keys(body.errors)]).toEqual([422, ['city', 'postal_code']])
})

test('the default and the subscribed address stay', async () => {
  // The marked addresses may stand on different pages, so three pages are joined before the
  // search. This counts on the first test having removed its own address.
  const pages = await Promise.all([1, 2, 3].map((page) => ask('GET', `addresses?page=${page}`)))
  const all: Record<string, unknown>[] = pages.flatMap(({ body }) => body.addresses)
  const refusal = async (mark: string) =>
    (await ask('DELETE', `addresses/${all.find((address) => address[mark])!.id}`)).body.error
  expect([await refusal('shipping_address'), await refusal('subscribe_address')]).toEqual([
    'cannot_delete_default_address',
    'subscribe_address',
  ])
  expect(pages.map(({ body }) => [body.end, body.halfEnd])).toEqual([
    [false, false],
    [false, false],
    [false, true],
  ])
})
