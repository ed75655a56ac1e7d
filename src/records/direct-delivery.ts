import { decimal, twoDecimals, type Decimal } from './money'
import type { Flag, Member } from './member'
import type { Parcel } from './parcel'
import type { HandlingService } from './parcel-catalogue'

/** Where members collect parcels themselves. */
export interface PickupLocation {
  id: number
  name: string
  /** In one line. */
  full_address?: string
  address_1?: string
  address_2?: string | null
  postcode?: string
  city?: string
  province?: string
  country?: string
}

/** What a parcel costs one way. */
export interface DirectQuote {
  /** In kilograms. */
  weight: Decimal
  price: Decimal
  currency: string
  /** In ringgit, as are all that follow. */
  collection_fee?: Decimal
}
export type DirectQuotes = Record<string, DirectQuote>

export interface DirectDelivery {
  parcel: Parcel
  pickup_locations?: PickupLocation[] | null
  member?: Pick<Member, 'currency' | 'direct_delivery'> | null
  /** For normal goods, and for sensitive ones. A way that doesn't take them may be there without a quote. */
  result?: Record<string, DirectQuote | null>[] | null
  services?: HandlingService[] | null
  warehousing_cost?: Decimal
  name?: string | null
  phone?: string | null
}

export interface DirectDeliveryForm {
  name: string | null
  phone: string | null
  pickup_id: number | ''
  services: number[]
  remark: string | null
  is_sensitive: number
  is_autotrack: Flag
  is_agree: Flag
  /** The member agrees to collect it. */
  is_collection: Flag
  freight: string
}

export const newDirectDelivery = (
  { parcel, pickup_locations, member, name, phone }: DirectDelivery,
  freight: string,
  isTracked: boolean,
): DirectDeliveryForm => ({
  name: name ?? '',
  phone: phone ?? '',
  pickup_id: firstPoint(pickup_locations ?? [], member?.direct_delivery?.pickup_id),
  services: [],
  remark: null,
  is_sensitive: parcel.is_sensitive ? 1 : 0,
  is_autotrack: isTracked ? 1 : 0,
  is_agree: 0,
  is_collection: 0,
  freight,
})

/** The member's usual one, if it is among those that are offered. */
const firstPoint = (points: PickupLocation[], usual?: number) =>
  (points.find(({ id }) => id === usual) ?? points[0])?.id ?? usual ?? ''

/** Its address in one line, made of its parts. */
export const pointAddress = ({ address_1, address_2, postcode, city, province, country }: PickupLocation) =>
  [address_1, address_2, `${postcode} ${city}`, `${province} ${country}`].filter(Boolean).join(', ')

/** What each way costs the goods that it takes: normal ones, or sensitive ones. */
export const offeredWays = ({ result }: DirectDelivery, is_sensitive: number) =>
  Object.fromEntries(
    Object.entries(result?.[is_sensitive] ?? {}).flatMap(([way, quote]) => (quote ? [[way, quote]] : [])),
  )

/** How the price comes about; nothing where there is none. */
export function reckoning(quote: DirectQuote | undefined, freight: string) {
  const [weight, price] = [decimal(quote?.weight), decimal(quote?.price)]
  if (!quote || weight <= 0) return undefined
  const per_kg = freight === 'sea' ? 1 : 0.1
  return {
    weight: twoDecimals(weight),
    currency: quote.currency,
    per_kg,
    price: twoDecimals((per_kg * price) / weight),
    total: twoDecimals(price),
  }
}

/** What is to be paid: the way itself, and what comes on top of it. */
export function directPayment(
  quote: DirectQuote,
  { services, warehousing_cost }: Pick<DirectDelivery, 'services' | 'warehousing_cost'>,
  chosen: number[],
) {
  const fees = {
    addon_price: (services ?? [])
      .filter(({ id }) => chosen.includes(id))
      .reduce((sum, { price }) => sum + decimal(price), 0),
    collection_fee: decimal(quote.collection_fee),
    warehousing_cost: decimal(warehousing_cost),
  }
  const extras = Object.entries(fees).filter(([, amount]) => amount > 0)
  const total = extras.reduce((sum, [, amount]) => sum + amount, decimal(quote.price))
  return {
    total: twoDecimals(total),
    extras: extras.map(([name, amount]) => ({ name, amount: twoDecimals(amount) })),
  }
}
