/*
 * Shapes what the parcel form offers: it fills gaps in the catalogue, describes the two services
 * that have a form field of their own, and builds the cards. The choosers work with a `selected`
 * tick, whereas the cards read the choice from the form and hand it to chosenFirst as `isChosen`.
 * A tick in a chooser therefore doesn't move a card until it is written to the form.
 */
import { chosenFirst } from '@/components/Service/card'
import { t } from '@/i18n'
import type { Flag } from '@/records/member'
import type { HandlingService, Item, ParcelCourier, ParcelPhotoTemplate } from '@/records/parcel-catalogue'
import type { ParcelFields } from '@/records/parcel-fields'

/** What there is to choose from. */
export interface Catalogue {
  couriers: ParcelCourier[]
  items: Item[]
  services: HandlingService[]
  parcel_photo_templates: ParcelPhotoTemplate[]
  /** Whether the member has to choose between ship and plane. */
  force_parcel_freight?: { is_force_parcel?: Flag } | null
  is_vacuum_packing?: Flag
}

/** A list that the service left out is empty. */
export const fullCatalogue = (answer: Partial<Catalogue>): Catalogue => ({
  ...answer,
  couriers: answer.couriers ?? [],
  items: answer.items ?? [],
  services: answer.services ?? [],
  parcel_photo_templates: answer.parcel_photo_templates ?? [],
})

/** A service in its chooser, ticked or not. */
export type Choosable<Service> = Service & { selected: boolean }

/** Offered beside those of the catalogue, each with a field of its own. */
export interface FixedService {
  /**
   * Also the name of the form field that holds the choice.
   */
  id: 'parcel_wood' | 'parcel_vacuum_service'
  name: string
  /**
   * For the frame a bare number, "20.00", which serviceCards turns into "MYR 20.00 / 0.1 M3"; for
   * vacuum packing a translated text that is passed on as it is.
   */
  price: string
  description: string
  image: string
}

/**
 * A function, so that the texts are translated when it is called and each caller gets an object of
 * its own to tick.
 */
export const woodenFrame = (): Choosable<FixedService> => ({
  id: 'parcel_wood',
  name: t('parcels.wooden_frame_protection'),
  price: '20.00',
  description: t('parcels.wooden_description'),
  image: 'static/service-wood-frame.png',
  selected: false,
})

export const vacuumPacking = (): Choosable<FixedService> => ({
  id: 'parcel_vacuum_service',
  name: t('parcels.vacuum_service.title'),
  price: t('parcels.vacuum_service.start_price'),
  description: t('parcels.vacuum_service.description'),
  image: 'static/service-vacuum-package.png',
  selected: false,
})

export const serviceCards = (
  form: Pick<ParcelFields, 'services' | 'parcel_wood' | 'parcel_vacuum_service'>,
  services: HandlingService[],
  [wood, vacuum]: [FixedService, FixedService],
) =>
  chosenFirst([
    { ...wood, price: `MYR ${wood.price} / 0.1 M3`, isChosen: Boolean(form.parcel_wood) },
    { ...vacuum, isChosen: Boolean(form.parcel_vacuum_service) },
    ...services.map((service) => ({
      ...service,
      price: `MYR ${service.price}`,
      isChosen: form.services.includes(service.id),
      hasBadge: true,
    })),
  ])

/**
 * The form holds one template id, not a list, and it is compared strictly: "3" wouldn't tick
 * template 3.
 */
export const checkingCards = (chosen: ParcelFields['parcel_photo'], templates: ParcelPhotoTemplate[]) =>
  chosenFirst(
    templates.map((template) => ({
      ...template,
      price: `MYR ${template.price}`,
      isChosen: template.id === chosen,
      hasBadge: true,
    })),
  )
