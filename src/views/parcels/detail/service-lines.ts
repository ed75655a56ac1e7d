/*
 * Lists the services that a parcel has, ready to be shown with their texts, colour and sheet. Each
 * kind has a function of its own, which takes its record from the loaded answer and gives nothing
 * if the parcel lacks it. `serviceLines` joins the results in a fixed order and drops the gaps, so
 * callers never meet an empty entry.
 */
import { stateText } from '@/helpers/state-text'
import { t } from '@/i18n'
import type { ParcelSheet } from '@/components/Parcel/sheets'
import type { Parcel } from '@/records/parcel'
import type { HandlingService, ParcelPhotoTemplate } from '@/records/parcel-catalogue'
import { isInsured, vacuumState, woodState } from '@/records/parcel-services'
import { checkingDot, serviceTime, stateTones, type StatusTone } from '@/records/service-status'
import { vacuumPacking, woodenFrame } from '../form/services'
import type { ParcelAnswer } from './use-parcel'

/** A service that a parcel has, and how far it is. */
export interface ServiceLine {
  image?: string | null
  name: string
  /**
   * Finished text, with the currency already in it where one is known.
   */
  price?: string
  status: string
  tone: StatusTone
  icon?: string
  /**
   * Left out as long as the service has no finishing date.
   */
  complete_at?: string
  /**
   * The sheet that belongs to the service. Lines from the handling catalogue have none.
   */
  sheet?: ParcelSheet
}

/**
 * An empty date counts as none, so `serviceTime` is given real text only.
 */
const time = (date?: string | null) => (date ? serviceTime(date) : undefined)

/** In the catalogue's order, each once. */
function handling({ services }: Parcel, catalogue: HandlingService[]): ServiceLine[] {
  // The catalogue leads, not the parcel: a service that it no longer lists gets no line, and one
  // applied twice gets a single line. Name and price are the catalogue's as well. The empty array
  // makes `flatMap` skip an entry.
  return catalogue.flatMap(({ id, name, price, image }) => {
    const applied = services?.find(({ service_id }) => service_id === id)
    if (!applied) return []
    // The processing date alone decides: with one the line is complete and green, without one paid
    // and orange.
    const isDone = Boolean(applied.processed_at)
    return {
      image,
      name,
      price: `MYR ${price}`,
      status: t(`parcel.photos.statuses.${isDone ? 'complete' : 'paid'}`),
      tone: isDone ? 'green' : 'orange',
      complete_at: time(applied.processed_at),
    }
  })
}

/**
 * Image, name and price are those the form offers for a frame; the parcel's own record gives just
 * state and time.
 */
function frame({ parcel_wood: wood }: Parcel): ServiceLine | undefined {
  if (!wood) return undefined
  const { image, name, price } = woodenFrame()
  return {
    image,
    name,
    price: `MYR ${price}`,
    status: stateText(`parcels.woods.statuses.${wood.status}`, wood.status),
    tone: stateTones[woodState(wood)],
    complete_at: time(wood.processed_at),
    sheet: 'woods',
  }
}

/**
 * The template is needed for the image alone. If it isn't among those offered, the line still
 * stands, with name and price from the photo check itself.
 */
function checking(
  { parcel_photo: photo }: Parcel,
  templates: ParcelPhotoTemplate[],
): ServiceLine | undefined {
  if (!photo) return undefined
  return {
    image: templates.find(({ id }) => id === photo.template_id)?.image,
    name: photo.name ?? '',
    price: `${photo.currency_code} ${photo.total_price}`,
    status: stateText(`parcels.photos.statuses.${photo.status}`, photo.status),
    tone: checkingDot(photo) ?? 'orange',
    icon: 'fas fa-camera',
    complete_at: time(photo.complete_at),
    sheet: 'photos',
  }
}

/**
 * The total may be missing, and then no price is given; it is shown without a currency. This line
 * carries no finishing time.
 */
function packing({ parcel_vacuum_service: vacuum }: Parcel): ServiceLine | undefined {
  if (!vacuum) return undefined
  const { image, name } = vacuumPacking()
  return {
    image,
    name,
    price: vacuum.total_price ? String(vacuum.total_price) : undefined,
    status: stateText(`parcels.vacuum_service.statuses.${vacuum.status}`, vacuum.status),
    tone: stateTones[vacuumState(vacuum)],
    sheet: 'vacuum',
  }
}

/**
 * Insurance has no stages: it is there or not, hence the fixed status and colour.
 */
function insurance(parcel: Parcel): ServiceLine | undefined {
  if (!isInsured(parcel)) return undefined
  return {
    image: 'static/return-shipping-insurance.png',
    name: t('parcel.return_shipping_insurance.title'),
    price: `MYR ${parcel.return_shipping_insurance}`,
    status: t('parcel.return_shipping_insurance.selected'),
    tone: 'green',
    icon: 'fas fa-check',
    sheet: 'insurance',
  }
}

/**
 * The order here is the order on the screen. Missing lists count as empty, and the filter also
 * narrows the type to real lines.
 */
export const serviceLines = ({ parcel, services, parcel_photo_templates }: ParcelAnswer): ServiceLine[] =>
  [
    ...handling(parcel, services ?? []),
    frame(parcel),
    checking(parcel, parcel_photo_templates ?? []),
    packing(parcel),
    insurance(parcel),
  ].filter((line) => !!line)
