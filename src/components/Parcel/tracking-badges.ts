/*
 * Gathers the short coloured labels that describe a parcel, such as its status, its freight, its
 * services and what the member still has to do. Each possible badge is worked out in a fixed
 * order, and those that do not apply are dropped at the end. Texts come from the translations, and
 * some of the colours from the state of a service.
 */
import { stateText } from '@/helpers/state-text'
import { t } from '@/i18n'
import { isCashOnDeliveryUnpaid, isToBeClaimed, type Parcel } from '@/records/parcel'
import { isDoubtfulTrackNo } from '@/records/parcel-number'
import { woodState } from '@/records/parcel-services'
import { checkingDot, stateTones } from '@/records/service-status'

interface Badge {
  text: string
  colour: string
  icon?: string
}

/** What a member should know about a parcel while looking for it. */
export function trackingBadges(parcel: Parcel): Badge[] {
  const { parcel_photo: photo, parcel_wood: wood, products, is_sensitive } = parcel
  // The order here is the order on screen. Sensitive or normal always gives a badge, so the result
  // is never empty. A received parcel by sea with nothing else to tell gets three: its status,
  // normal and sea. `Boolean` keeps an empty status or a count of 0 from ending up in the list as
  // a value.
  const badges: (Badge | false | null | undefined)[] = [
    Boolean(parcel.status) && {
      text: stateText(`parcels.statuses.${parcel.status}`, parcel.status),
      colour: 'gray',
    },
    is_sensitive
      ? { text: t('parcel_detail.sensitive'), colour: 'red' }
      : { text: t('parcel_detail.normal'), colour: 'gray' },
    isCashOnDeliveryUnpaid(parcel) && { text: t('parcels.request_pay'), colour: 'red' },
    parcel.freight === 'sea' && { text: t('parcels.freight.sea'), colour: 'blue', icon: 'fas fa-ship' },
    photo && {
      text: stateText(`parcels.photos.statuses.${photo.status}`, photo.status),
      colour: checkingDot(photo) ?? 'orange',
      icon: 'fas fa-camera',
    },
    wood && {
      text: stateText(`parcels.woods.statuses.${wood.status}`, wood.status),
      colour: stateTones[woodState(wood)],
    },
    Boolean(products?.length) && { text: t('parcels.product'), colour: 'blue' },
    isToBeClaimed(parcel) && { text: t('parcels.claim_parcel'), colour: 'red' },
    isDoubtfulTrackNo(parcel.track_no) && { text: t('common.invalid_track_no'), colour: 'red' },
  ]
  // TypeScript reads `!!badge` as a type guard, so the result is a `Badge[]` without a cast.
  return badges.filter((badge) => !!badge)
}
