// @vitest-environment node
import { beforeEach, describe, expect, it } from 'vitest'
import texts from '../src/locale/en.json'
import type { Parcel } from '../src/records/parcel'
import { emptyFields } from '../src/records/parcel-fields'
import { call as callAs } from './call.testing'
import { demoEmail, firstPassword } from './demo'

/**
 * `call` reads this when it runs, so a new sign-in changes who makes the calls that follow.
 */
let token: string
/**
 * Counts up with each sign-in, so that no test here meets a member whom an earlier one has
 * changed. The first number is 11000001 followed by the chosen digit.
 */
let tens = 11_000_000

const call = (method: string, path: string, body?: object) => callAs(method, path, body, token)

/**
 * The last digit decides what the new member starts with: these tests use 1 for no parcels and 8
 * for one parcel of each kind.
 */
async function signInWithNumberEnding(digit: number) {
  const phone = `${++tens}${digit}`
  token = (await call('POST', 'login?type=phone', { phone_code: '60', phone, otp: '1234' })).body.data.token
}

async function listed(query = ''): Promise<Parcel[]> {
  const parcels: Parcel[] = []
  // Runs until a page says `end`, and drops that page's parcels, so it relies on `end` coming only
  // with an empty page.
  for (let page = 1; ; page++) {
    const { body } = await call('GET', `parcels?page=${page}${query}`)
    if (body.end) return parcels
    parcels.push(...body.parcels)
  }
}

const remove = (...parcels: Parcel[]) =>
  call('POST', 'parcels/delete-bulk-parcel', { ids: parcels.map(({ id }) => id).join() })

/**
 * Valid as it stands, so a test can spread it and change just the field in question. The empty
 * fields come first, or they would wipe out the values below.
 */
const filled = {
  ...emptyFields(),
  track_no: 'SF1234567890123',
  courier_id: 1,
  item_id: 1,
  price: '250',
  quantity: '2',
  services: [1],
}

describe('a member without parcels', () => {
  beforeEach(() => signInWithNumberEnding(1))

  it('registers what came with an imported order', async () => {
    const order = { order_id: '4417000000000000001', items: [{ name: 'Coat' }], track_nos: [filled.track_no] }
    // The order has to be there before its parcel is registered, since the parcel takes its
    // products from it.
    await call('POST', 'taobao/new', order)
    const { parcel } = (await call('POST', 'parcels', { ...filled, order_id: order.order_id })).body
    expect(parcel.products).toMatchObject([{ name: 'Coat' }])
  })

  it('registers one, finds it, changes it and deletes it', async () => {
    expect((await call('GET', 'parcels?page=1')).body).toMatchObject({ parcels: [], end: true, search: '' })

    const chosen = { ...filled, parcel_photo: 2, parcel_wood: true, return_shipping_insurance: '25.00' }
    const { parcel } = (await call('POST', 'parcels', chosen)).body
    expect(parcel).toMatchObject({
      status: 'waiting',
      parcel_photo: { status: 'pending', template_id: 2, name: 'Advance Photo Check' },
      parcel_wood: { status: 'processing' },
      return_shipping_insurance: '25.00',
    })
    // The search is sent in small letters and with only the start of the number; it must still
    // match, and comes back in capitals.
    expect((await call('GET', 'parcels?page=1&search=sf12345')).body).toMatchObject({
      parcels: [{ id: parcel.id }],
      record: { to_be_claimed: 0, to_be_received: 1, received: 0 },
      search: 'SF12345',
    })

    // The insurance is still sent as 25.00 with the new price. The 30.00 expected below shows that
    // the service works it out from the price, a tenth of 300.
    await call('PUT', `parcels/${parcel.id}`, {
      ...chosen,
      price: 300,
      parcel_photo: null,
      remark: 'For Mum',
    })
    expect((await call('GET', `parcels/${parcel.id}/edit`)).body).toMatchObject({
      remark: 'For Mum',
      parcel_photo: null,
      services: [{ service_id: 1 }],
      return_shipping_insurance: '30.00',
    })
    // The `parcel_wood` service ordered above is still processing, and that blocks the deletion.
    expect((await remove(parcel)).body.error).toBe('parcel_wood_processing')

    const other = (await call('POST', 'parcels', { ...filled, track_no: 'YT12345678' })).body.parcel
    // One parcel that may not go refuses the whole selection. The other must survive this, or
    // deleting it alone on the next line would fail.
    expect((await remove(other, parcel)).status).toBe(400)
    expect((await remove(other)).status).toBe(200)
    expect(await listed()).toMatchObject([{ id: parcel.id }])
  })

  it('is told every field that is missing or wrong', async () => {
    const wrong = {
      ...filled,
      track_no: '单号',
      courier_id: 998,
      item_id: '',
      is_sensitive: null,
      price: '0',
      quantity: '1.5',
      parcel_photo: 9,
    }
    const { status, body } = await call('POST', 'parcels', wrong)
    expect(status).toBe(422)
    // Comparing the list of keys fixes the order of the errors too, and shows that the valid
    // fields bring none.
    expect(Object.keys(body.errors)).toEqual([
      'track_no',
      'courier_id',
      'item_id',
      'is_sensitive',
      'price',
      'quantity',
      'parcel_photo',
    ])
    // A body without any fields must get the same kind of answer, not make the call fail.
    expect((await call('POST', 'parcels', {})).status).toBe(422)
  })

  // The first case changes nothing and so repeats the number already registered. The other two
  // bring a new number, so they must fail for their own reason.
  it.each([
    [{}, 'parcel_exists'],
    [{ track_no: '4417093820000001015' }, 'cannot_add_invalid_track_no'],
    [
      { track_no: 'JT12345678', item_id: 4, return_shipping_insurance: '25.00' },
      'not_support_return_shipping_insurance',
    ],
  ])('cannot register %o after another: %s', async (difference, error) => {
    await call('POST', 'parcels', filled)
    expect(await call('POST', 'parcels', { ...filled, ...difference })).toEqual({
      status: 400,
      body: { error },
    })
    // The error's name is also a key of the locale, so a refusal without an English text fails
    // here.
    expect(texts.swal.text).toHaveProperty(error)
  })

  it('has the number read from a picture, and the courier from the number', async () => {
    const detect = (image: string) => call('POST', 'parcels/detect-tracking-number', { image })
    // The short picture gives no number, while the same data repeated twenty times gives one.
    expect((await detect('data:image/png;base64,iVBORw0KGgo=')).body.similar).toEqual([])
    const [number] = (await detect(`data:image/png;base64,${'iVBORw0KGgo'.repeat(20)}`)).body.similar
    const { courier_id } = (await call('GET', `parcels/${number}/auto-courier`)).body
    expect((await call('POST', 'parcels', { ...filled, track_no: number, courier_id })).body.success).toBe(
      true,
    )
    // Encoding keeps the slash, the space and the question mark within one part of the path. Such
    // a number has no courier, which is told as null and not as an error.
    expect(
      (await call('GET', `parcels/${encodeURIComponent('a/b ?')}/auto-courier`)).body.courier_id,
    ).toBeNull()
  })
})

describe('a member with one parcel of each kind', () => {
  beforeEach(() => signInWithNumberEnding(8))

  it('claims an unclaimed one by its number', async () => {
    const [unclaimed] = await listed('&status=to_be_claimed')
    const { id, track_no, courier_id } = unclaimed!
    expect((await call('GET', `parcels/${track_no}/claim-image`)).body.claim_parcel_image).toMatch(
      /^data:image/,
    )
    // A parcel that belongs to nobody cannot be changed by its id; registering its number, as
    // below, is what claims it.
    expect((await call('PUT', `parcels/${id}`, { ...filled, track_no, courier_id })).body.error).toBe(
      'assign_member',
    )

    const before = (await call('GET', 'parcels?page=1')).body.record
    await call('POST', 'parcels', { ...filled, track_no, courier_id })
    const { parcels, record } = (await call('GET', 'parcels?page=1')).body
    // The same id shows that the claim took over the existing parcel and did not add a second one.
    expect(parcels[0]).toMatchObject({
      id,
      status: 'received',
      member_id: expect.any(String),
      price: '250.00',
    })
    // The earlier counts are spread in, so this also fails if the claim moves any count but these
    // two.
    expect(record).toEqual({
      ...before,
      to_be_claimed: before.to_be_claimed - 1,
      received: before.received + 1,
    })
  })

  it('is told which packages of one number a selection leaves behind', async () => {
    // Relies on the order of the children: the first is the member's own, the second is still
    // unclaimed.
    const main = (await listed()).find(({ childs }) => childs?.length)!
    const [sub, unclaimed] = main.childs!
    const check = async (...parcels: Parcel[]) =>
      (await call('POST', 'parcels/checking', { parcels: parcels.map(({ id }) => id) })).body

    expect(await check(main)).toEqual({
      success: true,
      unselected_related: [sub!.track_no],
      parent_track_nos: [main.track_no],
      sub_parcels: [{ request: main.track_no, sub: [sub!.track_no] }],
    })
    // The relation is told from the other side too: choosing only the child leaves the main parcel
    // behind. `sub_parcels` is then empty, as no main parcel was chosen.
    expect(await check(sub!)).toMatchObject({ unselected_related: [main.track_no], sub_parcels: [] })
    expect(await check(sub!, main)).toMatchObject({ success: true, unselected_related: [] })
    expect((await check(unclaimed!)).errors).toEqual({ parcels: ['swal.text.assign_member'] })
  })

  // Each condition finds a parcel by the very thing that should stop its deletion. The first match
  // must not also meet a refusal that is checked earlier, or another error would come back.
  const refusals: [error: string, isRefused: (parcel: Parcel) => unknown][] = [
    ['some_in_shipment', ({ shipment_id }) => shipment_id],
    ['had_request_pay', ({ request_pay_amount }) => request_pay_amount],
    ['check_service_processing', ({ parcel_photo }) => parcel_photo?.status === 'paid'],
    ['parcel_unpaid', ({ expired_at, expired_parcel }) => expired_at && !expired_parcel],
    ['parcel_shop_order_cannot_delete', ({ shop_order_id }) => shop_order_id],
  ]
  it.each(refusals)('cannot delete what is refused with %s', async (error, isRefused) => {
    const parcel = (await listed()).find(isRefused)
    expect((await remove(parcel!)).body.error).toBe(error)
    expect(texts.swal.text).toHaveProperty(error)
  })

  it('cancels a checking service until it is paid', async () => {
    const parcels = await listed()
    const having = (status: string) => parcels.find(({ parcel_photo }) => parcel_photo?.status === status)!
    const cancel = ({ parcel_photo }: Parcel) =>
      call('POST', `parcels/photos/${parcel_photo!.id}/delete`, parcel_photo!)
    // The paid one is tried first and must be refused; after that only the pending one is
    // cancelled, and its parcel read again.
    expect((await cancel(having('paid'))).body.error).toBe('paid_cannot_cancel')
    const unpaid = having('pending')
    expect((await cancel(unpaid)).body.success).toBe(true)
    expect((await call('GET', `parcels/${unpaid.id}?type=detail`)).body.parcel.parcel_photo).toBeNull()
  })

  it('orders services for a parcel afterwards, insures it and ends that, where it may', async () => {
    const parcels = await listed()
    // Has to be free of whatever would refuse a service or the insurance. The item ids keep to
    // kinds that can be insured, as item 4 is refused in a test above.
    const free = parcels.find(
      ({ status, member_id, item_id, parcel_wood, parcel_photo, shipment_id, shop_order_id }) =>
        status === 'received' &&
        member_id &&
        [1, 2, 3, 6].includes(item_id!) &&
        !parcel_wood &&
        !parcel_photo &&
        !shipment_id &&
        !shop_order_id,
    )!
    // `free` is a copy from the list and does not change with the calls, so the state is read
    // again each time.
    const now = async () => (await call('GET', `parcels/${free.id}?type=detail`)).body.parcel as Parcel
    const order = (field: string, id: number, parcel = free) => {
      // The services not ordered are sent as null. That must not cancel an earlier one: the photo
      // check is still pending after `parcel_wood` is ordered.
      const none = { parcel_photo: null, parcel_wood: null, parcel_vacuum_service: null }
      return call('POST', `parcels/${parcel.id}/add-service`, { ...none, [field]: id })
    }
    expect((await order('parcel_photo', 1)).body.success).toBe(true)
    expect((await order('parcel_photo', 2)).status).toBe(400)
    await order('parcel_wood', 1)
    expect(await now()).toMatchObject({
      parcel_photo: { status: 'pending', template_id: 1 },
      parcel_wood: { status: 'unpaid' },
    })

    const toggle = (parcel = free) => call('POST', `parcels/${parcel.id}/return-shipping-insurance`, {})
    // The parcel may start with or without insurance, so the test compares with the start: one
    // call turns it over, a second brings it back.
    const before = Boolean((await now()).return_shipping_insurance)
    await toggle()
    expect(Boolean((await now()).return_shipping_insurance)).toBe(!before)
    await toggle()
    expect(Boolean((await now()).return_shipping_insurance)).toBe(before)

    // Two parcels that must be refused: one already in a shipment, and one still waiting whose
    // item cannot be insured.
    const refused = [
      (
        await order(
          'parcel_wood',
          1,
          parcels.find(({ shipment_id }) => shipment_id)!,
        )
      ).body.error,
      (await toggle(parcels.find((parcel) => parcel.status === 'waiting' && parcel.item_id! > 6)!)).body
        .error,
    ]
    expect(refused).toEqual(['parcel_in_shipment_cannot_change', 'not_support_return_shipping_insurance'])
  })

  it('follows parcels of these days and of earlier years; of some nothing is known', async () => {
    const lists = await Promise.all(
      (await listed()).map(async ({ id }) => (await call('GET', `parcels/${id}/tracking`)).body.list),
    )
    // Each list is keyed by Unix seconds, here turned into milliseconds for the comparison with
    // `Date.now()`.
    const times = lists.flatMap((list) => Object.keys(list).map((time) => Number(time) * 1000))
    // On 1 January nothing may have happened this year yet.
    expect(Date.now() - Math.max(...times)).toBeLessThan(7 * 24 * 3600_000)
    expect(new Set(times.map((time) => new Date(time).getFullYear())).size).toBeGreaterThan(1)
    expect(lists).toContainEqual([])
  })
})

it('pages through the thousands of the demo member, by state and by number', async () => {
  const account = { email: demoEmail, password: firstPassword }
  token = (await call('POST', 'login?type=email', account)).body.data.token
  const { record, parcels } = (await call('GET', 'parcels?page=1')).body
  expect(parcels).toHaveLength(20)

  const all = await listed()
  // A set of ids, so a parcel that turned up on two pages would leave the number short of 3000.
  expect(new Set(all.map(({ id }) => id)).size).toBe(3000)
  // What a filter lists must agree with the count that the first page gives for that state.
  for (const status of ['to_be_claimed', 'to_be_received', 'received'])
    expect(await listed(`&status=${status}`)).toHaveLength(record[status])
  // With 20 to a page, page 150 holds the last of the 3000. `halfEnd` marks it, while `end` waits
  // for the page after.
  expect((await call('GET', 'parcels?page=150')).body).toMatchObject({ end: false, halfEnd: true })

  const search = async (text: string) => (await call('GET', `parcels?page=1&search=${text}`)).body
  // The parcel at index 2000 would stand on page 101, so finding it on page 1 shows that the
  // search covers the whole list before it is cut into pages.
  expect((await search(all[2000]!.track_no)).parcels).toMatchObject([{ id: all[2000]!.id }])
  expect(await search('NOSUCHNUMBER')).toMatchObject({ end: true, no_parcel: true, search: 'NOSUCHNUMBER' })
  const { shipment } = all.find((parcel) => parcel.shipment)!
  // The order number of a shipment leads to that shipment's id instead of a list of parcels.
  expect(await search(shipment!.order_no!)).toMatchObject({ end: true, shipment_id: shipment!.id })
})
