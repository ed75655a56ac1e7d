/*
 * Turns a parcel into the small labels of its card. parcelBadges lists the extras, such as ordered
 * services, in a fixed order, and statusBadge tells where the parcel is. Both build plain data
 * from the parcel and the translations and keep no state, so a changed parcel just needs another
 * call.
 */
import type { ParcelSheet } from '@/components/Parcel/sheets'
import { stateText } from '@/helpers/state-text'
import { t } from '@/i18n'
import { isCashOnDeliveryUnpaid, isPendingClaim, type Parcel } from '@/records/parcel'
import { isMarketplaceOrderNumber } from '@/records/parcel-number'
import { checkingState, isInsured, vacuumState, woodState } from '@/records/parcel-services'
import { stateTones } from '@/records/service-status'

/**
 * The badges of the three services have a `subject`, as their text is a bare state. Those for
 * unpaid cash on delivery, sea freight and an invalid number have no `sheet`.
 */
export interface Badge {
  text: string
  icon: string
  /**
   * The whole class name, prefix included, such as "chip-orange".
   */
  colour: string
  /** What a tap opens. */
  sheet?: ParcelSheet
  /** What a state belongs to, for who can't see the icon. */
  subject?: string
}

/** What a card tells about its parcel beyond the goods themselves. */
export function parcelBadges(parcel: Parcel): Badge[] {
  const { parcel_photo: photo, parcel_wood: wood, parcel_vacuum_service: vacuum } = parcel
  // An entry whose condition fails is false, null or undefined and is dropped at the end. The
  // number of products needs its `Boolean`, since a plain 0 wouldn't fit this type.
  const badges: (Badge | false | null | undefined)[] = [
    isCashOnDeliveryUnpaid(parcel) && {
      text: `${t('parcels.request_pay')} CNY ${parcel.request_pay_amount}`,
      icon: 'fas fa-hand-holding-dollar',
      colour: 'chip-orange',
    },
    parcel.freight === 'sea' && {
      text: t('parcels.freight.sea'),
      icon: 'fas fa-ship',
      colour: 'chip-lightblue',
    },
    photo && {
      text: stateText(`parcels.photos.statuses.${photo.status}`, photo.status),
      icon: 'fas fa-camera',
      colour: `chip-${stateTones[checkingState(photo)]}`,
      subject: t('parcel.photos.title'),
      sheet: 'photos',
    },
    wood && {
      text: stateText(`parcels.woods.statuses.${wood.status}`, wood.status),
      icon: 'fas fa-border-all',
      colour: `chip-${stateTones[woodState(wood)]}`,
      subject: t('parcels.wooden_frame_protection'),
      sheet: 'woods',
    },
    vacuum && {
      text: stateText(`parcels.vacuum_service.statuses.${vacuum.status}`, vacuum.status),
      icon: 'fas fa-compress',
      colour: `chip-${stateTones[vacuumState(vacuum)]}`,
      subject: t('parcels.vacuum_service.title'),
      sheet: 'vacuum',
    },
    Boolean(parcel.products?.length) && {
      text: t('parcels.product'),
      icon: 'fas fa-bag-shopping',
      colour: 'chip-lightblue',
      sheet: 'products',
    },
    isMarketplaceOrderNumber(parcel) && {
      text: t('common.invalid_track_no'),
      icon: 'fas fa-triangle-exclamation',
      colour: 'chip-red',
    },
    isInsured(parcel) && {
      text: t('parcel.return_shipping_insurance.title'),
      icon: 'fas fa-shield-halved',
      colour: 'chip-green',
      sheet: 'insurance',
    },
  ]
  // With `!!badge` TypeScript can infer the narrower type; `filter(Boolean)` would leave the falsy
  // ones in it.
  return badges.filter((badge) => !!badge)
}

/**
 * The order counts: a status with both "waiting" and "received" in it gets the clock. An empty
 * one, which statusBadge passes for a missing status, falls through to the truck.
 */
const statusIcon = (status: string) => {
  if (status.includes('waiting')) return 'far fa-clock'
  if (status.includes('received')) return 'far fa-circle-check'
  return /expired|destroyed/.test(status) ? 'fas fa-ban' : 'fas fa-truck'
}

/** Where the parcel is. */
export const statusBadge = (parcel: Parcel) =>
  isPendingClaim(parcel)
    ? { icon: 'fas fa-circle-exclamation', text: t('parcels.ai_identify.ai_identified') }
    : {
        icon: statusIcon(parcel.status ?? ''),
        text: stateText(`parcels.statuses.${parcel.status}`, parcel.status),
      }
