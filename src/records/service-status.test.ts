/*
 * Checks the drawings and times shown for a parcel's services, when those services are offered,
 * and how much volume vacuum packing saves. Picture cases run from a service's status to a path
 * under "static/status/", and only the unpaid drawing depends on the language.
 */
import { expect, test } from 'vitest'
import type { Parcel } from './parcel'
import { areServicesOffered, volumeSaved, type ParcelPhoto, type ParcelWood } from './parcel-services'
import { checkingPicture, serviceTime, vacuumPicture, woodPicture } from './service-status'

// While payment is pending the name doesn't matter. Afterwards it's compared in lower case, and an
// unknown or missing name falls back to the video check. "refund" has no suffix of its own and
// names its drawing directly; an empty status has none.
test.each<[status: string, name: string | undefined, picture: string | undefined]>([
  ['pending', 'Video Check', 'unpaid_zh'],
  ['paid', 'Normal Photo Check', 'normal-photo-pending'],
  ['paid', '高级验货', 'advance-photo-pending'],
  ['paid', 'Video Check', 'video-check-pending'],
  ['complete', '普通验货', 'normal-photo-completed'],
  ['complete', 'ADVANCE PHOTO CHECK', 'advance-photo-completed'],
  ['complete', undefined, 'video-check-completed'],
  ['refund', 'Video Check', 'refund'],
  ['', 'Video Check', undefined],
])('a checking service that is "%s" and named %s is drawn as %s', (status, name, picture) => {
  const photo = { id: 1, status, name } as ParcelPhoto
  expect(checkingPicture(photo, 'zh')).toBe(picture && `static/status/${picture}.png`)
})

test('frames and vacuum packing have drawings of their own', () => {
  const woods = (['processing', 'unpaid', 'paid', 'refund'] as ParcelWood['status'][]).map((status) =>
    woodPicture({ id: 1, status }, 'en'),
  )
  // The slice takes off "static/status/", 14 characters, and ".png".
  expect(woods.map((path) => path!.slice(14, -4))).toEqual([
    'wooden-service-pending',
    'unpaid_en',
    'wooden-service-completed',
    'refund',
  ])
  const vacuums = (['pending', 'unpaid', 'paid'] as const).map((status) =>
    vacuumPicture({ id: 1, status }, 'en'),
  )
  expect(vacuums.map((path) => path!.slice(14, -4))).toEqual([
    'vacuum-service-pending',
    'unpaid_en',
    'vacuum-service-completed',
  ])
})

// 40x30x20 is 24000 and 40x30x10 is 12000, so half is saved. A saving of half a per cent, a larger
// second size, a capital X or a missing size gives nothing.
test.each<[sizes: string[] | undefined, saved: number | undefined]>([
  [['40x30x20', '40x30x10'], 50],
  [['10x10x10', '10x10x7.1'], 29],
  [['30x10x10', '20x10x10'], 33],
  [['100x10x10', '99.5x10x10'], undefined],
  [['10x10x10', '20x10x10'], undefined],
  [['40X30X20', '40X30X10'], undefined],
  [['40x30x20'], undefined],
  [['40x30x20', ''], undefined],
  [undefined, undefined],
])('vacuum packing from and to %o saves %s %%', (size, saved) => {
  expect(volumeSaved({ id: 1, remark: size && { size } })).toBe(saved)
})

// Each case changes one thing about a parcel that qualifies, as the fields are spread last. The
// length alone doesn't rule services out; together with `track_no_regex` it does.
test.each<[boolean, Partial<Parcel>]>([
  [true, {}],
  [true, { status: 'received' }],
  [false, { status: 'dispatched' }],
  [false, { shipment_id: 7 }],
  [false, { member_id: null }],
  [false, { shop_order_id: 3 }],
  [false, { track_no_regex: 1, track_no_length: 19 }],
  [true, { track_no_length: 19 }],
])('services are offered (%s) for a parcel with %o', (isOffered, fields) => {
  const parcel: Parcel = { id: 1, track_no: 'SF1', status: 'waiting', member_id: 5, ...fields }
  expect(areServicesOffered(parcel)).toBe(isOffered)
})

// Day and month are padded with zeros, but hour and minute aren't: 16:07 reads "4:7 PM".
test('times are told as they always were', () => {
  expect(serviceTime('2025-03-05 16:07:00')).toBe('05-03-2025 4:7 PM')
})
