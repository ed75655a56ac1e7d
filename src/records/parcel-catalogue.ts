import type { Decimal } from './money'

/** A category of goods. */
export interface Item {
  id: number
  name: string
  name_en: string
  /** Words that tell the category from a marketplace title. */
  keyword?: string[] | null
  /** Words that find it in the chooser. */
  keywords?: string | null
}

/** A courier that brings parcels to the warehouse; 999, "other", stands for all the rest. */
export interface ParcelCourier {
  id: number
  code: string
  name: string
  name_en: string
}

/** What the warehouse can do with a parcel, with its price in ringgit. */
export interface HandlingService {
  id: number
  name: string
  image?: string | null
  price?: Decimal
  service_fee?: string | null
  description?: string | null
}

/** One of the checking services to choose from. */
export type ParcelPhotoTemplate = Omit<HandlingService, 'service_fee'>

/** The app has a drawing for each category, and each courier's logo. */
export const itemPicture = (name_en?: string | null) => `static/parcel-list-img/${name_en}.png`
export const courierLogo = (code: string) => `static/courier-list-img/${code.toLowerCase()}.png`
