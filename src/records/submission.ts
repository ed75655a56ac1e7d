import type { AddonChoice } from './addon'
import type { AddressItem } from './address'
import type { Freight, FreightFlags } from './courier'
import { emptyRow, premiumsOf, type InsuranceRow, type Insurances } from './insurance'
import type { Flag } from './member'
import { twoDecimals, type Decimal } from './money'
import { parcelTotal, type Parcel } from './parcel'
import type { HandlingService } from './parcel-catalogue'

/** What there is to choose from for the parcels that travel together. */
export interface SubmissionOptions {
  parcels: Parcel[]
  warehouse?: { id: number }
  freight?: FreightFlags | null
  is_sensitive?: Flag
  is_expired?: Flag
  /** The member's standing choices. */
  custom_options?: { auto_disable_autotrack?: Flag; auto_select_autopay?: Flag } | null
  services?: HandlingService[] | null
  other_services?: AddonChoice[] | null
}

/** What the member decides, and, as it stands, what is sent. */
export interface SubmissionForm {
  delivery_time: string | null
  delivery_mode: string | null
  is_sensitive: number
  freight: Freight | ''
  courier_id: number | null
  services: number[]
  remark: string
  is_autotrack: Flag
  /** The member collects the shipment at the courier's station. */
  is_collection: Flag
  is_autopay: Flag
  is_agree: Flag
  is_red_packet: Flag
  is_poker: Flag
  is_donate: boolean
  /** In ringgit, as a text. */
  donation_amount: string
  other_services: number[]
  /** Their ids, joined by commas. */
  parcels: string
  shipping_address_id: number | null
  pickup_id: null
  /** The pickup point near the address that the member took, for a discount. */
  dropoff_id: number | null
  is_cancel_dropoff: boolean
  is_dropoff: boolean
  greetings: Greetings
  pickup_point: { is_collect_pickup: boolean }
  fragile_insurance: InsuranceRow[]
  /** The insured amount, in ringgit, for all parcels together. */
  special_missing_insurance: number | null
  missing_insurance: InsuranceRow[]
  /** The premium of all insurances. */
  final_payment_amount: number
  insurance_value?: string
}

/** A printed card for whoever receives the shipment. */
export interface Greetings {
  sender: string
  receiver: string
  message: string
  template_id: number | ''
}
export const noGreetings = (): Greetings => ({ sender: '', receiver: '', message: '', template_id: '' })

/** A station near the address where the member can collect the shipment. */
export interface PickupPoint {
  id: number
  company_name: string
  /** In kilometres. */
  distance?: Decimal
  address?: string
  /** In ringgit. */
  total_discount?: Decimal
}

/** The services whose ids mean something to the app. */
export const fragileSticker = 1
const boxedService = 22
export const extra = {
  redPacket: 19,
  poker: 20,
  insurance: 21,
  greeting: 26,
  donation: 34,
  nightDelivery: 39,
}

export const newSubmission = (
  { is_sensitive, custom_options }: SubmissionOptions,
  parcels: string,
): SubmissionForm => ({
  delivery_time: null,
  delivery_mode: null,
  is_sensitive: is_sensitive ? 1 : 0,
  freight: '',
  courier_id: null,
  services: [],
  remark: '',
  is_autotrack: custom_options?.auto_disable_autotrack ? 0 : 1,
  is_collection: 0,
  is_autopay: custom_options?.auto_select_autopay ? 1 : 0,
  is_agree: 0,
  is_red_packet: 0,
  is_poker: 0,
  is_donate: false,
  donation_amount: '0.20',
  other_services: [],
  parcels,
  shipping_address_id: null,
  pickup_id: null,
  ...noPickupPoint(),
  greetings: noGreetings(),
  fragile_insurance: [emptyRow()],
  special_missing_insurance: null,
  missing_insurance: [emptyRow()],
  final_payment_amount: 0,
})

export const noPickupPoint = () => ({
  dropoff_id: null,
  is_cancel_dropoff: false,
  is_dropoff: false,
  pickup_point: { is_collect_pickup: false },
})

/** What another address changes: couriers and pickup points are those of one address. */
export const fieldsOfAddress = ({ id, delivery_mode, delivery_time }: AddressItem) => ({
  shipping_address_id: id,
  delivery_mode: delivery_mode ?? null,
  delivery_time: delivery_time ?? null,
  courier_id: null,
  ...noPickupPoint(),
})

/** The form as it is sent: first to be checked, then to become a shipment. */
export function passOf(form: SubmissionForm, is_checking: boolean) {
  const ticked: [id: number, isTicked: unknown][] = [
    [extra.redPacket, form.is_red_packet],
    [extra.poker, form.is_poker],
    [extra.donation, form.is_donate && form.donation_amount],
  ]
  const chosen = form.other_services.filter((id) => !ticked.some(([one]) => one === id))
  const other_services = [...chosen, ...ticked.filter(([, isTicked]) => isTicked).map(([id]) => id)]
  return { ...form, other_services, is_checking }
}

/** What the service says to either pass. */
export interface PassAnswer {
  success?: boolean
  error?: string
  /** There are pickup points to choose from. */
  is_open_modal?: Flag
}
export type Step = 'pickup-point' | 'notice' | 'created'

export function stepAfter({ is_open_modal }: PassAnswer, is_checking: boolean): Step {
  if (is_open_modal) return 'pickup-point'
  return is_checking ? 'notice' : 'created'
}

/** Without a premium the member is asked about insurance once more. */
export const isUninsured = ({ final_payment_amount }: SubmissionForm) => final_payment_amount < 1

/** One service is only for couriers that take large boxes. */
export const servicesOf = (services: HandlingService[], courierId?: number | null) =>
  [10, 11, 101, 102, 103, 109].includes(courierId ?? 0)
    ? services
    : services.filter(({ id }) => id !== boxedService)

/** Nobody comes to the door of a member who collects the shipment. */
export const isCollected = ({ is_collection, dropoff_id, is_dropoff }: SubmissionForm) =>
  Boolean(is_collection || (dropoff_id && is_dropoff))

export const extrasOf = (form: SubmissionForm, extras: AddonChoice[]) =>
  isCollected(form) ? extras.filter(({ id }) => id !== extra.nightDelivery) : extras

/** "3.50 KG", of every piece; "-" where the warehouse hasn't weighed them all. */
export function estimatedWeight(parcels: Parcel[]) {
  const weights = parcels.map((parcel) => parcelTotal(parcel, 'weight_in_kg'))
  if (weights.some((weight) => !weight)) return '-'
  return `${twoDecimals(weights.reduce((sum, weight) => sum + weight, 0))} KG`
}

export const insurancesOf = (form: SubmissionForm): Insurances => ({
  fragile: form.fragile_insurance,
  missing: form.missing_insurance,
  allItems: form.special_missing_insurance,
})

export const withInsurances = (insured: Insurances) => ({
  fragile_insurance: insured.fragile,
  missing_insurance: insured.missing,
  special_missing_insurance: insured.allItems,
  final_payment_amount: premiumsOf(insured).all,
})

/** Gifts, insurance and donations have their own place on the screen. */
const withOwnPlace = [extra.redPacket, extra.poker, extra.insurance, extra.donation]
export const isInCatalogue = ({ id }: AddonChoice) => !withOwnPlace.includes(id)

/** In ringgit; the first is none. */
export const donationAmounts = ['0.00', '0.20', '0.50', '1.00', '3.00', '5.00', '10.00']

/** The parcels as the address of their screen carries them. A broken text holds none. */
export function readParcels(text?: string): Parcel[] {
  try {
    const parcels: unknown = JSON.parse(text ?? '[]')
    return Array.isArray(parcels) ? parcels.filter((parcel) => (parcel as Parcel | null)?.id) : []
  } catch {
    return []
  }
}

/** Those in whose number every piece of the search stands. */
export function findNumbers(parcels: Parcel[], search: string) {
  const pieces = search.toLowerCase().split(' ')
  return parcels.filter(({ track_no }) => {
    const number = String(track_no).toLowerCase()
    return pieces.every((piece) => number.includes(piece))
  })
}
