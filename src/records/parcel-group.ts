import { decimal, plainNumber } from './money'
import type { Measure, Parcel } from './parcel'

// One tracking number can cover several packages: a main parcel and its sub-parcels.

export const mainParcel = (parcel: Parcel) => parcel.parent ?? parcel

export const hasSubParcels = (parcel: Parcel) => Boolean(mainParcel(parcel).childs?.length)

export const parcelGroup = (main: Parcel) => [main, ...(main.childs ?? [])]

/** One piece of each parcel; 0 while nothing is measured. */
export const groupTotal = (main: Parcel, measure: Measure) =>
  plainNumber(parcelGroup(main).reduce((sum, parcel) => sum + decimal(parcel[measure]), 0))

/** The ids that a newly ticked parcel brings along, the main parcel last. */
export function siblingsToTick(parcel: Parcel, selected: readonly number[]): number[] {
  const isMain = Boolean(parcel.childs?.length)
  const subParcels = (isMain ? parcel.childs : parcel.parent?.childs) ?? []
  const siblings = subParcels.filter((sub) => sub.member_id).map((sub) => sub.id)
  if (!isMain && parcel.parent_id) siblings.push(parcel.parent_id)
  return siblings.filter((id) => id !== parcel.id && !selected.includes(id))
}

/** What the service says about the siblings of a selection. */
export interface SelectionCheck {
  success?: boolean
  unselected_related?: string[] | null
  parent_track_nos?: string[] | null
  sub_parcels?: { request: string; sub?: unknown[] | null }[] | null
}

/** The main numbers whose sub-parcels were left behind, and how many of them. */
export function forgottenSubParcels(check: SelectionCheck): { track_no: string; count: number }[] {
  if (check.sub_parcels?.length)
    return check.sub_parcels.map(({ request, sub }) => ({ track_no: request, count: sub?.length ?? 0 }))
  return [...new Set(check.parent_track_nos)].map((track_no) => ({
    track_no,
    count: check.unselected_related?.filter((number) => number.startsWith(track_no)).length ?? 0,
  }))
}
