/*
 * Shows the storage details for three parcels and compares the table's cells, then the text that
 * its copy button hands to the mocked `copy`.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { copy } from '@/helpers/clipboard'
import type { Parcel } from '@/records/parcel'
import ParcelReceivedDetail from './parcel_received_detail.vue'

vi.mock('@/helpers/clipboard', () => ({ copy: vi.fn(), isCopied: () => false }))

// Storage is free up to day 30, and day 31 costs RM 1.00. The times turn 16:07 into 04:07 PM and
// 00:30 into 12:30 AM, and the location "X" reads "Pending". A missing date or duration has no
// copied line, whereas the fee keeps its line even when empty.
test.each<[Partial<Parcel>, string[], string[]]>([
  [
    { duration: 30, received_date: '2026-01-05', received_at: '2026-01-05 16:07:00', location: 'X' },
    ['2026-01-05 04:07 PM', 'Pending', '30 Days', '30 Days', '60 Days', 'Free'],
    ['Received date: 2026-01-05 16:07:00', 'Number of days in storage: 30 Day', 'Storage fee: Free'],
  ],
  [
    { duration: 31, received_at: '2026-01-05 00:30:00', location: 'C5-5' },
    ['- 12:30 AM', 'C5-5', '31 Days', '30 Days', '60 Days', 'RM 1.00'],
    ['Number of days in storage: 31 Day', 'Storage fee: RM 1.00'],
  ],
  [{}, ['-', '-', '-', '30 Days', '60 Days', ''], ['Storage fee: ']],
])('a parcel with %o is told and copied', async (fields, shown, copied) => {
  const sheet = mount(ParcelReceivedDetail, { props: { parcel: { id: 1, track_no: 'SF1', ...fields } } })
  sheet.vm.show()
  await nextTick()
  const cells = [...document.querySelectorAll('#parcelReceivedTable td')]
  // Runs of white space are collapsed, so the template's line breaks don't count.
  expect(cells.map((cell) => cell.textContent!.replace(/\s+/g, ' ').trim())).toEqual(shown)
  document.querySelector<HTMLElement>('#parcelReceivedTable footer button')!.click()
  expect(copy).toHaveBeenLastCalledWith(['Track No: SF1', ...copied].join('\n'))
  sheet.unmount()
})
