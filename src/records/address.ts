import type { Flag, Member } from './member'

export const countries = [
  { name: 'Malaysia', phone_code: 60, code: 'MY', flag: 'static/MY.png' },
  { name: 'Singapore', phone_code: 65, code: 'SG', flag: 'static/SG.png' },
  { name: 'China', phone_code: 86, code: 'CN', flag: 'static/CN.png' },
] as const
export type Country = (typeof countries)[number]['name']

export const phoneCode = (country: string | null) =>
  countries.find(({ name }) => name === country)?.phone_code ?? 60

/** Those whose addresses can be found by name or on the map. */
export const isOnMap = (country: string) => country === 'Malaysia' || country === 'Singapore'

/** What a saved address is called, with its sign. The form offers those that are `offered`. */
export const addressLabels = [
  { key: 'home', icon: 'fas fa-house', colour: 'color-orange', offered: true },
  { key: 'company', icon: 'fas fa-briefcase', colour: 'color-yellow', offered: true },
  { key: 'school', icon: 'fas fa-graduation-cap', colour: 'color-lightblue', offered: true },
  { key: 'warehouse', icon: 'fas fa-warehouse', colour: 'color-green', offered: true },
  { key: 'customer', icon: 'fas fa-user-group', colour: 'color-green' },
  { key: 'friend', icon: 'fas fa-face-grin-wink', colour: 'color-red' },
  { key: 'residential', icon: 'fas fa-building', colour: 'color-green', offered: true },
  { key: 'shoplot', icon: 'fas fa-shop', colour: 'color-red', offered: true },
  { key: 'factory', icon: 'fas fa-industry', colour: 'color-blue', offered: true },
  { key: 'shopping_mall', icon: 'fas fa-cart-shopping', colour: 'color-red', offered: true },
  { key: 'other', icon: 'far fa-circle-dot', colour: 'color-purple', offered: true },
]

export const labelSign = (key?: string | null): { icon: string; colour: string } =>
  addressLabels.find((label) => label.key === key) ?? { icon: 'fas fa-question', colour: 'color-red' }

export const deliveryModes = [
  'leave_at_door',
  'delivery_in_person',
  'put_at_mailroom',
  'put_at_security_guard',
  'put_inside_premise',
  'office_hour_only',
]
export const deliveryTimes = ['mon_fri', 'mon_sat']

/** The wishes for a delivery, which both shapes of the record carry. */
interface DeliveryWishes {
  delivery_mode?: string | null
  delivery_time?: string | null
  einvoice_buyer_id?: number | null
}

/** An address in a list. */
export interface AddressItem extends DeliveryWishes {
  id: number
  name: string
  /** The country's code and the number in one. */
  phone_no?: string | null
  /** All of it in one line. */
  address: string
  /** Its label. */
  tag?: string | null
  /** The member's default. */
  shipping_address?: Flag
  subscribe_address?: Flag
  einvoice_buyer?: { name?: string } | null
  /** The member has said whether invoices for it are e-invoices. */
  is_einvoice_notified?: Flag
  zone_id?: number | null
  postal_code?: string | null
}

/** The whole record; shipments and orders carry it too. */
export interface Address extends DeliveryWishes {
  id: number
  country: Country
  name: string
  company?: string | null
  phone_code: string
  /** With the country's code in front. */
  phone: string
  /** With a place: the house number. */
  address_1: string
  /** With a place: the line that it was found by. */
  address_2?: string | null
  postal_code: string
  city?: string | null
  province?: string | null
  /** In China: the ids of province, city and area. */
  province_code?: string | null
  latitude?: number | string | null
  longitude?: number | string | null
  label: string
  /** The place that it was taken from; none when it was typed or pinned. */
  place_id?: string | null
}

/** Who receives what goes there, as it is copied; on the screen `getAddressName` says it. */
export const recipientName = ({ company, name }: { company?: string | null; name?: string | null }) =>
  company ? `${company} (${name ?? ''})` : (name ?? '')

type Place = Partial<
  Record<'address_1' | 'address_2' | 'postal_code' | 'city' | 'province' | 'country', string | null>
>

/** The parts of an address in the order in which they are read; at home the country goes without saying. */
export const addressParts = (
  { address_1, address_2, postal_code, city, province, country }: Place,
  { isAtHome = false } = {},
) => [address_1, address_2, postal_code, city, province, ...(isAtHome ? [] : [country])]

export type AddressMark = 'billing' | 'shipping' | 'pickup' | 'subscribe'

/** What the member uses an address for; the texts stand under "address_book.". */
export function addressMarks(
  address: AddressItem,
  member: Pick<Member, 'billing_address_id' | 'pickup_address_id'> | undefined,
): AddressMark[] {
  const marks: [AddressMark, unknown][] = [
    ['billing', member?.billing_address_id === address.id],
    ['shipping', address.shipping_address],
    ['pickup', member?.pickup_address_id === address.id],
    ['subscribe', address.subscribe_address],
  ]
  return marks.filter(([, isSet]) => isSet).map(([mark]) => mark)
}

/** Names travel on labels that only print these signs. */
export const printable = (text: string) => text.replace(/[^a-zA-Z0-9 !@#$%^&*()_+{}|/.,]/g, '')

/** The loaded addresses in which every word of the search stands, in the name, the number or the address. */
export function findAddresses(addresses: AddressItem[], search: string) {
  const words = search.toLowerCase().split(' ')
  return addresses.filter(({ name, phone_no, address }) => {
    const texts = [name, phone_no ?? '', address].map((text) => String(text ?? '').toLowerCase())
    return words.every((word) => texts.some((text) => text.includes(word)))
  })
}

/** The labels to filter a book by, the most used first. */
export function labelChips(counts: Record<string, number>, selected: string, loaded: number) {
  if (selected === 'all' && loaded < 5) return []
  const used = addressLabels
    .map(({ key }) => ({ key, count: Number(counts[key]) || 0 }))
    .filter(({ count }) => count > 0)
    .sort((one, other) => other.count - one.count)
  const all = { key: 'all', count: used.reduce((sum, { count }) => sum + count, 0) }
  return used.length > 1 ? [all, ...used] : used
}
