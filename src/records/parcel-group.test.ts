/*
 * Pins down how a main parcel and its sub-parcels are found, summed, ticked together and reported
 * when left behind. The cases share one family: `main` lists its sub-parcels, and `sub` looks at
 * the same family from below, through its `parent`.
 */
import { expect, test } from 'vitest'
import type { Parcel } from './parcel'
import { forgottenSubParcels, groupTotal, hasSubParcels, parcelGroup, siblingsToTick } from './parcel-group'

const subParcels: Parcel[] = [
  { id: 2, track_no: 'A1-1', member_id: 123, weight_in_kg: '2.2' },
  { id: 3, track_no: 'A1-2', member_id: 123 },
  { id: 4, track_no: 'A1-3', member_id: null },
]
const main: Parcel = { id: 1, track_no: 'A1', member_id: null, weight_in_kg: 1.1, childs: subParcels }
/**
 * A copy that knows its parent; the entry inside `main.childs` stays bare, so siblings have to be
 * matched by id, not by object.
 */
const sub: Parcel = { ...subParcels[0]!, parent_id: 1, parent: main, childs: [] }

test('a group is the main parcel and its sub-parcels, from wherever one looks', () => {
  expect(parcelGroup(main).map(({ id }) => id)).toEqual([1, 2, 3, 4])
  expect([main, sub].every(hasSubParcels)).toBe(true)
  expect(hasSubParcels({ id: 5, track_no: 'B7' })).toBe(false)
  expect(hasSubParcels({ ...sub, parent: { id: 1, track_no: 'A1' } })).toBe(false)
})

test('the sums of a group are free of binary noise', () => {
  // In floating point 1.1 + 2.2 gives 3.3000000000000003; the two parcels without a weight add 0.
  expect(groupTotal(main, 'weight_in_kg')).toBe(3.3)
  expect(groupTotal(main, 'cubic_meter')).toBe(0)
})

// Id 4 has no member and is left out. In the third row 3 is already selected, which leaves the
// main parcel, 1.
test.each<[string, Parcel, number[], number[]]>([
  ['the main parcel', main, [1], [2, 3]],
  ['a sub-parcel', sub, [2], [3, 1]],
  ['a sub-parcel beside ticked ones', sub, [3, 9, 2], [1]],
  ['a sub-parcel whose main parcel isn’t told', { ...sub, parent: null }, [2], [1]],
  ['a parcel by itself', { id: 5, track_no: 'B7' }, [5], []],
])('ticking %s brings its siblings along', (_, parcel, selected, siblings) =>
  expect(siblingsToTick(parcel, selected)).toEqual(siblings),
)

test('sub-parcels left behind are counted for each main number', () => {
  const unselected_related = ['A1-1', 'A1-2', 'B7-1']
  expect(forgottenSubParcels({ unselected_related, parent_track_nos: ['A1', 'B7', 'A1'] })).toEqual([
    { track_no: 'A1', count: 2 },
    { track_no: 'B7', count: 1 },
  ])
  // A filled `sub_parcels` takes precedence: B7 isn't reported, and C3 without a list counts 0.
  expect(
    forgottenSubParcels({
      unselected_related,
      parent_track_nos: ['B7'],
      sub_parcels: [{ request: 'A1', sub: ['A1-1', 'A1-2'] }, { request: 'C3' }],
    }),
  ).toEqual([
    { track_no: 'A1', count: 2 },
    { track_no: 'C3', count: 0 },
  ])
})
