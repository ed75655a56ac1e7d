/*
 * Picks the chips to show for one parcel, from its own fields and from the state of its photo and
 * wood services. Every possible chip is written down in the order of display, with a false or
 * missing value where it doesn't apply, and those are taken out at the end.
 */
import type { ParcelSheet } from '@/components/Parcel/sheets'
import { stateText } from '@/helpers/state-text'
import { t } from '@/i18n'
import { decimal } from '@/records/money'
import { isPendingClaim, type Parcel } from '@/records/parcel'
import { isMarketplaceOrderNumber } from '@/records/parcel-number'
import { checkingState, woodState } from '@/records/parcel-services'
import { stateTones } from '@/records/service-status'

export interface ParcelBadge {
  text: string
  /**
   * A class such as "chip-red", not a bare colour.
   */
  colour: string
  icon?: string
  /** What a tap opens; else it opens the parcel. */
  sheet?: ParcelSheet
}

/** What is special about one of an order's parcels. */
export function parcelBadges(parcel: Parcel): ParcelBadge[] {
  const { parcel_photo: photo, parcel_wood: wood } = parcel
  // `Boolean` turns a 0, as from an empty list of products, into a plain false. Photo and wood
  // chips take their wording from the status itself, but their colour from the tone of the state
  // derived from it.
  const badges: (ParcelBadge | false | null | undefined)[] = [
    Boolean(parcel.is_sensitive) && { text: t('parcels.sensitive'), colour: 'chip-red' },
    decimal(parcel.request_pay_amount) !== 0 && { text: t('parcels.request_pay'), colour: 'chip-red' },
    parcel.freight === 'sea' && {
      text: t('parcels.freight.sea'),
      icon: 'fas fa-ship',
      colour: 'chip-blue',
    },
    photo && {
      text: stateText(`parcels.photos.statuses.${photo.status}`, photo.status),
      icon: 'fas fa-camera',
      colour: `chip-${stateTones[checkingState(photo)]}`,
      sheet: 'photos',
    },
    wood && {
      text: stateText(`parcels.woods.statuses.${wood.status}`, wood.status),
      icon: 'fas fa-box-open',
      colour: `chip-${stateTones[woodState(wood)]}`,
      sheet: 'woods',
    },
    isPendingClaim(parcel) && { text: t('parcels.ai_identify.ai_identified'), colour: 'chip-green' },
    Boolean(parcel.products?.length) && {
      text: t('parcels.product'),
      icon: 'fas fa-box',
      colour: 'chip-blue',
      sheet: 'products',
    },
    isMarketplaceOrderNumber(parcel) && { text: t('common.invalid_track_no'), colour: 'chip-red' },
  ]
  return badges.filter((badge) => !!badge)
}
