import { isToBeClaimed, type Parcel } from '../../src/records/parcel'
import { plainTrackNo } from './numbers'

const pageLength = 20

const filters = {
  to_be_claimed: isToBeClaimed,
  to_be_received: (parcel: Parcel) => !isToBeClaimed(parcel) && parcel.status === 'waiting',
  received: (parcel: Parcel) => !isToBeClaimed(parcel) && parcel.status === 'received',
}

interface Wanted {
  page?: string
  status?: string
  search?: string
}

/** One page of the list, or what else the searched number is. */
export function listParcels(all: Parcel[], { page = '1', status = '', search: typed = '' }: Wanted) {
  const record = Object.fromEntries(
    Object.entries(filters).map(([name, fits]) => [name, all.filter(fits).length]),
  )
  const search = plainTrackNo(typed)
  const told = { record, search }

  const found = search ? all.filter((parcel) => parcel.track_no.includes(search)) : all
  if (search && !found.length) {
    const shipment = all.find((parcel) => parcel.shipment?.order_no === search)?.shipment
    return {
      ...told,
      parcels: [],
      end: true,
      ...(shipment ? { shipment_id: shipment.id } : { no_parcel: true }),
    }
  }

  const fits = filters[status as keyof typeof filters] ?? (() => true)
  const chosen = found.filter(fits)
  const start = (Number(page) - 1) * pageLength
  const parcels = chosen.slice(start, start + pageLength)
  return { ...told, parcels, end: !parcels.length, halfEnd: start + pageLength >= chosen.length }
}
