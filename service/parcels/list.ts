/*
 * Counts the given parcels by state, narrows them by the search and then by the status, and has
 * `pageOf` cut the page. The counts come from the whole list, so neither filter changes them.
 */
import { countOf, type Parcel } from '../../src/records/parcel'
import { pageOf } from '../rewards/pages'
import { plainTrackNo } from './numbers'

const counts = ['to_be_claimed', 'to_be_received', 'received']

interface Wanted {
  page?: string
  status?: string
  search?: string
}

/** One page of the list, or what else the searched number is. */
export function listParcels(all: Parcel[], { page, status, search: typed = '' }: Wanted) {
  const fits = (name?: string) => (parcel: Parcel) => countOf(parcel) === name
  const record = Object.fromEntries(counts.map((name) => [name, all.filter(fits(name)).length]))
  const search = plainTrackNo(typed)
  const told = { record, search }

  const found = search ? all.filter((parcel) => parcel.track_no.includes(search)) : all
  // No parcel has the text in its number, so it may be a shipment's order number: `ls7003` becomes
  // `LS7003` and answers with that shipment's id. The status plays no part here.
  if (search && !found.length) {
    const shipment = all.find((parcel) => parcel.shipment?.order_no === search)?.shipment
    return {
      ...told,
      parcels: [],
      end: true,
      ...(shipment ? { shipment_id: shipment.id } : { no_parcel: true }),
    }
  }

  const { rows, ...ends } = pageOf(status ? found.filter(fits(status)) : found, page, 20)
  return { ...told, parcels: rows, ...ends }
}
