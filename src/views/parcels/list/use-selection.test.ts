/*
 * Checks useSelection() on its own, over a small reactive list in place of the paged one. select()
 * builds both, and the list's next() brings the given parcels or fails, setting selectEnd as a
 * finished load would. Tests tick through toggle() or toggleAll() and read the ids back in the
 * order of ticking; the select-all box follows in a watcher, hence the nextTick() before it is
 * read.
 */
import { effectScope, nextTick, ref, shallowReactive } from 'vue'
import { expect, test } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import type { Parcel } from '@/records/parcel'
import { useSelection } from './use-selection'

const parcel = (id: number, fields: Partial<Parcel> = {}): Parcel => ({
  id,
  track_no: `SF${id}`,
  status: 'received',
  member_id: 1,
  weight_in_kg: id,
  ...fields,
})

/** A selection over loaded parcels; `more` are brought by the next load, and none means that it fails. */
function select(rows: Parcel[], more?: Parcel[], restored?: number[]) {
  // Shallow, so that replacing rows is noticed but pushing to them would not be.
  const list = shallowReactive({
    rows,
    end: false,
    busy: false,
    refreshing: false,
    failed: false,
    async next() {
      list.failed = !more
      list.rows = [...list.rows, ...(more ?? [])]
      selection.selectEnd.value = list.end = !list.failed
    },
  })
  // The scope stands in for a component, to hold the computed values and the watcher.
  const selection = effectScope().run(() => useSelection(list, ref(false), restored))!
  return { list, selection }
}

test('the packages under one number are ticked together, and unticked one by one', () => {
  const main = parcel(1)
  const subs = [
    parcel(2, { parent_id: 1, parent: main }),
    parcel(3, { parent_id: 1, parent: main, member_id: null }),
  ]
  main.childs = subs
  const { selection } = select([main, ...subs, parcel(4)])
  selection.toggle(subs[0]!)
  // Parcel 2 comes first as the one pressed, then its main parcel. Parcel 3, without a member_id,
  // is not ticked along.
  expect(selection.selected.value).toEqual([2, 1])
  selection.toggle(subs[0]!)
  expect(selection.selected.value).toEqual([1])
})

test('the totals still count a ticked parcel whose page a refresh took away', () => {
  const { list, selection } = select([parcel(1), parcel(2)])
  selection.toggle(list.rows[0]!)
  selection.toggle(list.rows[1]!)
  // This reading matters: ticked is computed lazily and can remember parcel 2 only if it was
  // evaluated before the row went. Afterwards the weight is 5 for the fresh parcel 1 plus the
  // remembered 2.
  expect(selection.totals.value.weight).toBe('3.00')
  list.rows = [parcel(1, { weight_in_kg: 5 })]
  expect(selection.totals.value).toMatchObject({ quantity: 2, weight: '7.00' })
})

test('"select all" loads what is left and ticks whatever may travel; the next change unticks the box', async () => {
  const blocked = parcel(3, { member_id: null })
  const { list, selection } = select([parcel(1), parcel(2)], [blocked, parcel(4)], [2])
  // toggleAll() returns nothing to wait for. The await merely yields once, which is enough because
  // next() settles at once here.
  await selection.toggleAll()
  expect(selection.selected.value).toEqual([1, 2, 4])
  await nextTick()
  expect(selection.selectAll.value).toBe(true)

  selection.toggle(list.rows[0]!)
  await nextTick()
  expect(selection.selectAll.value).toBe(false)
  selection.toggle(list.rows[0]!)
  await nextTick()
  expect(selection.selectAll.value).toBe(true)
})

test('a load of all pages that fails ends, says so and leaves the ticks', async () => {
  const { selection } = select([parcel(1)], undefined, [1])
  const loading = selection.toggleAll()
  expect(selection.loading_all.value).toBe(true)
  await loading
  expect([selection.loading_all.value, selection.selectAll.value, selection.selected.value]).toEqual([
    false,
    false,
    [1],
  ])
  expect(dialogBoxes.at(-1)?.body).toBe('System error, please try again')
})
