/*
 * Turns the records of the checking and wood services into labelled lines for display. The main
 * lines are always there, even with no value, while a time gets its line only once it has a date.
 * Labels are translated here, and amounts are joined with their currency.
 */
import { inCapitals } from '@/helpers/texts'
import { t } from '@/i18n'
import { decimal } from '@/records/money'
import type { ParcelPhoto, ParcelWood } from '@/records/parcel-services'
import { serviceTime } from '@/records/service-status'

/** A line of a service's details. */
export interface ServiceRow {
  label: string
  value?: string | number | null
  /** The class of its letters. */
  colour?: string
}

/**
 * Gives a list of one line or none, so that callers can spread it and an absent date leaves no
 * gap.
 */
const time = (label: string, date?: string | null): ServiceRow[] =>
  date ? [{ label: t(`parcel_detail.${label}`), value: serviceTime(date) }] : []

/**
 * Compared as plain strings, "9.00" would count as more than "10.00", so both go through
 * `decimal`. An amount paid exactly is no longer owed.
 */
export const isCheckingOwed = ({ total_pay, total_price }: ParcelPhoto) =>
  decimal(total_pay) < decimal(total_price)

/**
 * The counts read "taken / ordered", with 0 for whatever is absent: three photos of five give "3 /
 * 5". A cancelled check keeps its amount line but without a value. The colour goes by the money
 * paid, not by the status.
 */
export function checkingRows(photo: ParcelPhoto): ServiceRow[] {
  const { attachments, photo_quantity, is_video, cancelled_at, currency_code, total_price } = photo
  return [
    { label: t('parcel_detail.category'), value: photo.name && inCapitals(photo.name) },
    {
      label: t('parcel.photos.num_of_photo'),
      value: `${attachments?.photo?.length ?? 0} / ${photo_quantity || 0}`,
    },
    {
      label: t('parcel.photos.num_of_video'),
      value: `${attachments?.video?.length ?? 0} / ${is_video || 0}`,
    },
    {
      label: t('parcel.photos.amount_to_pay'),
      value: cancelled_at ? undefined : `${currency_code} ${total_price}`,
      colour: isCheckingOwed(photo) ? 'color-orange' : 'color-green',
    },
  ]
}

/**
 * `processed_at` is labelled as the time of submission here, but as that of processing for woods.
 */
export const checkingTimes = ({ processed_at, complete_at }: ParcelPhoto) => [
  ...time('submitted_at', processed_at),
  ...time('completed_at', complete_at),
]

/**
 * The attachments are one plain list here, not split into photo and video. An absent price is
 * passed on as it is, so no currency stands alone. Every status but "unpaid" is green, a refund
 * included.
 */
export function woodRows({ attachments, total_price, currency_code, status }: ParcelWood): ServiceRow[] {
  return [
    { label: t('parcel.photos.num_of_photo'), value: attachments?.length },
    {
      label: t('parcel.photos.amount_to_pay'),
      value: total_price && `${currency_code} ${total_price}`,
      colour: status === 'unpaid' ? 'color-red' : 'color-green',
    },
  ]
}

export const woodTimes = ({ processed_at, paid_at }: ParcelWood) => [
  ...time('processed_at', processed_at),
  ...time('paid_at', paid_at),
]
