import type { Parcel } from '../../src/records/parcel'
import { mainParcel, parcelGroup, type SelectionCheck } from '../../src/records/parcel-group'
import { tickRefusal } from '../../src/records/parcel-selection'

/** Why a parcel can't travel, as a code of `swal.text`. */
export function travelRefusal(parcel?: Parcel) {
  if (!parcel) return 'some_not_exist'
  return parcel.shipment_id ? 'some_in_shipment' : tickRefusal(parcel)
}

/** Which relatives of the chosen parcels could travel too, but were left out. */
export function checkSiblings(chosen: Parcel[]): SelectionCheck {
  const numbersLeftOut = (parcels?: Parcel[] | null) =>
    (parcels ?? [])
      .filter((parcel) => parcel.member_id && !parcel.shipment_id && !chosen.includes(parcel))
      .map((parcel) => parcel.track_no)
  const mains = [...new Set(chosen.map(mainParcel))].filter(
    (main) => numbersLeftOut(parcelGroup(main)).length,
  )
  return {
    success: true,
    unselected_related: mains.flatMap((main) => numbersLeftOut(parcelGroup(main))),
    parent_track_nos: mains.map((main) => main.track_no),
    sub_parcels: mains
      .map((main) => ({ request: main.track_no, sub: numbersLeftOut(main.childs) }))
      .filter(({ sub }) => sub.length),
  }
}
