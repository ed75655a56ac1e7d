/*
 * Labels a parcel by its tracking number, adding the item name for the current locale if there is
 * one.
 */
import { locale } from '@/i18n'
import type { Parcel } from '@/records/parcel'

/** "YT1234567890123 (Clothes)" */
export function insuredName({ track_no, item_name_en, item_name_zh }: Parcel) {
  const name = locale.value === 'en' ? item_name_en : item_name_zh
  return name ? `${track_no} (${name})` : track_no
}
