/*
 * Turns a parcel into rows of label and value: one list for what was sent and the measures of one
 * piece, one for the totals over its pieces. A row stays in its place even if its value is
 * unknown; the value is then empty, and showing that is left to the caller.
 */
import { piecesText } from '@/helpers/parcel-pieces'
import { inCapitals } from '@/helpers/texts'
import { t } from '@/i18n'
import { decimal, plainNumber, twoDecimals } from '@/records/money'
import { parcelTotal, type Parcel } from '@/records/parcel'

/**
 * Without a weight the size counts as unknown too, even if a length is there. Length alone decides
 * whether it was measured; width and height are taken to come with it. 30, 20 and 10 give "30 x 20
 * x 10 CM".
 */
function size({ weight_in_kg, size_length, size_width, size_height }: Parcel) {
  if (!decimal(weight_in_kg)) return undefined
  // Weighed, and not measured yet: nothing is said, as opposed to a dash.
  return size_length ? `${size_length} x ${size_width} x ${size_height} CM` : ' '
}

const pieces = (parcel: Parcel) =>
  parcel.stock &&
  piecesText({ ...parcel, stock_text: null, stock_pallet: parcel.stock_unit ? parcel.stock_pallet : null })

/** What was sent, and one piece of it as the warehouse measured it. */
export function parcelFacts(parcel: Parcel) {
  // A quantity of 0 or null drops the " x " part: "garments" with 2 reads "Garments x 2", without
  // a quantity "Garments".
  const { courier_name_locale: courier, item_name_locale: item, quantity, price, weight_in_kg } = parcel
  return [
    { label: t('parcel_detail.courier'), value: courier && inCapitals(courier) },
    { label: t('parcel_detail.item'), value: item && inCapitals(item) + (quantity ? ` x ${quantity}` : '') },
    { label: t('parcel_detail.price'), value: decimal(price) ? `CNY ${price}` : undefined },
    { label: t('parcels.weight'), value: decimal(weight_in_kg) ? `${weight_in_kg} KG` : undefined },
    { label: t('parcels.volume'), value: size(parcel) },
    { label: t('parcels.pcs'), value: pieces(parcel) },
  ]
}

/** Of all its pieces. */
export function parcelTotals(parcel: Parcel) {
  // The names on the left depend on the order of the measures. The cast is needed because `map`
  // forgets that there are three.
  const [weight, volumetric, cubic] = (['weight_in_kg', 'volumetric', 'cubic_meter'] as const).map(
    (measure) => plainNumber(parcelTotal(parcel, measure)),
  ) as [number, number, number]
  // A total of 0 or NaN gives no value.
  return [
    { label: t('parcels.total_weight'), value: weight ? `${weight} KG` : undefined },
    {
      label: t('parcels.total_m3'),
      value: volumetric > 0 ? `${twoDecimals(volumetric)} KG` : undefined,
      hint: t('parcels.volumetric_fomula'),
    },
    {
      label: t('parcels.cubic_m3'),
      value: cubic > 0 ? `${cubic} M³` : undefined,
      hint: t('parcels.cubic_volume_formula'),
    },
  ]
}
