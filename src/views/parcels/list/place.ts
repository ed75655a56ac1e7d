import { isDeleted } from '@/helpers/parcel-deletion'
import type { RowHeights } from '@/helpers/row-heights'
import { returnTo } from '@/navigation'
import type { Parcel, ParcelCount } from '@/records/parcel'
import { session } from '@/session'

export type ParcelFilter = 'all' | ParcelCount

/** The list as the member left it. */
interface Place {
  rows: Parcel[]
  /** The next page to ask for. */
  page: number
  /** The one that follows those to be asked for anew. */
  neededPage: number
  end: boolean
  heights: RowHeights
  status: ParcelFilter
  search: string
  /** The ids of the ticked parcels. */
  selected: number[]
  counts: Record<ParcelCount, number>
}

/** Waits for the same member's way back to the history entry that it was left in. */
let left: (Place & { entry: string }) | undefined

const thisEntry = () => `${session.token} ${history.state?.position}`

export function keepPlace(place: Place) {
  left = { ...place, entry: thisEntry() }
}

export function takePlace(): Place | undefined {
  const place = left?.entry === thisEntry() ? left : undefined
  if (!place) return undefined
  left = undefined
  return {
    ...place,
    rows: place.rows.filter((parcel) => !isDeleted(parcel)),
    selected: place.selected.filter((id) => !isDeleted({ id })),
  }
}

/** Shows the whole list in place of the current screen. */
export function showWholeList() {
  left = undefined
  void returnTo('parcels')
}

/** The ticks outlive the app itself. The page is read later, by the loads that bring the list back to its length. */
export function storeSelection(selected: number[], page: number, status: ParcelFilter) {
  localStorage.setItem('selected', selected.join())
  localStorage.setItem('parcel-page', String(page))
  localStorage.setItem('parcel-status', status)
}

export function takeSelection(): { selected: number[]; status: ParcelFilter } | undefined {
  const selected = localStorage.getItem('selected')
  const status = localStorage.getItem('parcel-status')
  if (selected === null || !status) return undefined
  localStorage.removeItem('selected')
  localStorage.removeItem('parcel-status')
  const ids = selected.split(',').map((id) => parseInt(id))
  return { selected: ids.filter((id) => id > 0), status: status as ParcelFilter }
}

export const storedPage = () => Number(localStorage.getItem('parcel-page'))
export const forgetStoredPage = () => localStorage.removeItem('parcel-page')
