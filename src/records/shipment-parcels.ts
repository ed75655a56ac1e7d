import { decimal, plainNumber } from './money'
import type { Parcel } from './parcel'
import type { Shipment } from './shipment'

/** Pieces under a number; one where that isn't told. */
export const piecesOf = ({ stock }: Parcel) => Math.trunc(Number(stock)) || 1

const sum = <Row>(rows: Row[] | null | undefined, value: (row: Row) => number) =>
  plainNumber((rows ?? []).reduce((total, row) => total + value(row), 0))

/** What the parcels weighed, and what is charged for the packages made of them. */
export function packingWeights({ parcels, packages, calculation_unit, status }: Shipment) {
  const before = sum(parcels, (parcel) => decimal(parcel.weight_in_kg) * piecesOf(parcel))
  const after = sum(packages, (one) => decimal(calculation_unit === 'KG' ? one.weight : one.volumetric))
  return {
    before: `${before.toFixed(3)} KG`,
    after: status === 'ready' ? '-' : `${after.toFixed(3)} ${calculation_unit}`,
  }
}

export const parcelPieces = ({ parcels }: Shipment) => sum(parcels, piecesOf)

export const packagePieces = ({ packages }: Shipment) =>
  sum(
    packages?.flatMap((one) => one.parcels ?? []),
    ({ quantity }) => Math.trunc(Number(quantity)) || 1,
  )
