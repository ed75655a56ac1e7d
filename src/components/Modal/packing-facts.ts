import { t, textOr } from '@/i18n'
import { decimal, plainNumber, twoDecimals } from '@/records/money'
import { parcelTotal, type Measure, type Parcel } from '@/records/parcel'
import type { SelectionTotals } from '@/records/parcel-selection'

/** A row of the packing details. Without a value it reads "-", and its copied line ends in the unit alone. */
export interface PackingFact {
  label: string
  value?: string | number | null
  unit: string
  /** What is copied in place of value and unit. */
  copied?: string
}

export function parcelFacts(parcel: Parcel): PackingFact[] {
  const { weight_in_kg, size_length, size_width, size_height, stock } = parcel
  const total = (measure: Measure, shown: (amount: number) => string | number) =>
    decimal(parcel[measure]) ? shown(parcelTotal(parcel, measure)) : ''
  const volumetric = total('volumetric', twoDecimals)

  return [
    { label: 'parcel_detail.weight', value: decimal(weight_in_kg) ? weight_in_kg : '', unit: 'KG' },
    {
      label: 'parcel_detail.size',
      value: decimal(size_length) ? `${size_length} x ${size_width} x ${size_height}` : '',
      unit: 'CM',
    },
    { label: 'parcels.pcs', unit: '', copied: copiedPieces(parcel) },
    { label: 'parcels.total_weight', value: total('weight_in_kg', plainNumber), unit: 'KG' },
    // Shown only once the pieces are counted, but copied as if there were one.
    { label: 'parcels.total_volume', value: stock ? volumetric : '', unit: 'KG', copied: `${volumetric} KG` },
    { label: 'parcels.total_cubic', value: total('cubic_meter', twoDecimals), unit: 'M3' },
  ]
}

function copiedPieces({ stock, stock_unit, stock_pallet }: Parcel) {
  const unit = stock_unit ? textOr(`parcel_detail.stocks.${stock_unit}`, stock_unit) : 'pcs'
  const pieces = stock ? `${stock}${unit}` : '-'
  return stock_pallet ? `${pieces} ${stock_pallet}${t('parcel_detail.stocks.pallet')}` : pieces
}

export function selectionFacts(totals: SelectionTotals): PackingFact[] {
  const count = (label: string, value: number) => {
    const unit = t('common.quantity')
    return { label, value, unit, copied: `${value}${unit}` }
  }
  const total = (label: string, value: string, unit: string) => ({
    label,
    value: value === '-' ? '' : value,
    unit,
  })
  return [
    count('parcels.parcel_quantity', totals.quantity),
    total('parcels.estimated_weight', totals.weight, 'KG'),
    total('parcels.estimated_volume', totals.volumetric, 'KG'),
    total('parcels.estimated_cubic', totals.cubic_meter, 'M3'),
    ...(totals.num_waiting > 0 ? [count('parcels.parcel_waiting', totals.num_waiting)] : []),
  ]
}

/** The facts as they are copied, under the parcel's number where there is one parcel. */
export const factsText = (facts: PackingFact[], track_no?: string) =>
  [
    ...(track_no ? [`${t('parcels.track_no')}: ${track_no}`] : []),
    ...facts.map(({ label, value, unit, copied }) => `${t(label)}: ${copied ?? `${value} ${unit}`}`),
  ].join('\n')
