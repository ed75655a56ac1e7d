import type { Freight } from './courier'
import { decimal, plainNumber, twoDecimals, type Decimal } from './money'

/** Where a parcel may go; there is no fourth one. */
export const areas = [
  { id: 1, name: 'west_malaysia', img: 'WM', country: 'MY' },
  { id: 2, name: 'sarawak', img: 'EM', country: 'MY' },
  { id: 3, name: 'sabah', img: 'EM', country: 'MY' },
  { id: 5, name: 'singapore', img: 'merlion', country: 'SG' },
] as const

export const goodsTypes = [
  { name: 'normal', value: '0' },
  { name: 'sensitive', value: '1' },
] as const

export const feeFreights: { name: string; value: Freight }[] = [
  { name: 'air_freight', value: 'air' },
  { name: 'sea_freight', value: 'sea' },
]

/** Parcels of one kind, as typed. */
export interface FeeParcel {
  /** In kilograms; sizes in centimetres, the volume in cubic metres, each of one piece. */
  weight: Decimal
  length: Decimal
  width: Decimal
  height: Decimal
  volume: Decimal
  quantity: Decimal
  /** The volume was reckoned from the sizes. */
  isMeasured?: boolean
}

const noSizes = { length: '', width: '', height: '' }
export const newFeeParcel = (): FeeParcel => ({ weight: '', ...noSizes, volume: '', quantity: 1 })

const sizeOf = ({ length, width, height }: FeeParcel) =>
  plainNumber((decimal(length) * decimal(width) * decimal(height)) / 1_000_000)

/** Another size: the volume follows, as soon as all three are there. */
export function measured(parcel: FeeParcel): Partial<FeeParcel> {
  const isComplete = [parcel.length, parcel.width, parcel.height].every((size) => decimal(size) > 0)
  return isComplete ? { volume: sizeOf(parcel), isMeasured: true } : { volume: '' }
}

/** A volume of its own, or one that lost a size, leaves the old sizes without a meaning: they go. */
export function withoutOldSizes(parcel: FeeParcel): FeeParcel {
  const isOutdated = parcel.volume === '' ? parcel.isMeasured : decimal(parcel.volume) !== sizeOf(parcel)
  return isOutdated ? { ...parcel, ...noSizes, isMeasured: false } : parcel
}

const counts = ({ quantity, volume }: FeeParcel) =>
  decimal(quantity) > 0 && (volume === '' || decimal(volume) > 0)

export function feeTotals(parcels: FeeParcel[]) {
  const total = (measure: 'weight' | 'volume') =>
    plainNumber(
      parcels.filter(counts).reduce((sum, one) => sum + decimal(one[measure]) * decimal(one.quantity), 0),
    )
  return { weight: total('weight'), volume: total('volume') }
}

/** What the service reckons. */
export interface Fee {
  /** A code, where there is no price. */
  error?: string
  price?: Decimal
  currency?: string
  /** What is charged, with its unit. */
  weight?: Decimal
  unit?: string
  /** For members of the paid edition. */
  pro_member_price?: Decimal
}

/** How much less the paid edition pays, in per cent. */
export const savingOf = ({ price, pro_member_price }: Fee) =>
  twoDecimals(((decimal(price) - decimal(pro_member_price)) / decimal(price)) * 100)
