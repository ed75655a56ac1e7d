/*
 * Keeps the address book of each member in memory and derives from a kept address what lists show.
 * A demo member starts with the seeded book, others with an empty one. The address calls change
 * the arrays from addressesOf directly, so the order in them is the order that lists tell.
 */
import type { Address, AddressItem } from '../../src/records/address'
import { isDemo } from '../demo'
import { perMember } from '../state'
import { someAddresses, type KeptAddress } from './seed'

/**
 * The first new id is 5201, above the seeded 5101 to 5123.
 */
let lastId = 5200

/** All addresses of a member, the newest first. */
export const addressesOf = perMember((member): KeptAddress[] => (isDemo(member) ? someAddresses(member) : []))

/**
 * Takes the id as it stands in a path. Text that is no number becomes NaN, which equals no id, so
 * the result is undefined.
 */
export const findAddress = (memberId: string, id: number | string) =>
  addressesOf(memberId).find((address) => address.id === Number(id))

export const nextAddressId = () => ++lastId

/** Couriers drive between zones. */
export function zoneOf({ country, postal_code }: Pick<Address, 'country' | 'postal_code'>) {
  if (country === 'Singapore') return 65
  if (country === 'China') return 66
  // Malaysian postcodes are sorted by their first two digits: 53100 gives 53 and zone 61, 80200
  // gives 80 and zone 63.
  const area = Number(postal_code.slice(0, 2))
  // The higher bound must be tested first, or 88 would already end in zone 63. What lies below 40
  // or from 69 to 74 falls to zone 62.
  if (area >= 87) return 64
  if (area >= 75) return 63
  return area >= 40 && area <= 68 ? 61 : 62
}

/** The app sends what it found in small letters. */
const capitalised = (text: string) => text.replace(/(^|\s)\p{Ll}/gu, (start) => start.toUpperCase())

/** An address as lists tell it. */
export function listed(address: KeptAddress, buyers: { id: number; name: string }[]): AddressItem {
  const { id, name, phone, label, delivery_mode, delivery_time, einvoice_buyer_id, postal_code } = address
  const { address_1, address_2, city, province, country } = address
  // Postcode and city share one part without a comma between them. Empty parts are dropped before
  // joining, so a missing second line leaves no double comma.
  const parts = [address_1, address_2, `${postal_code} ${city ?? ''}`.trim(), province, country]
  // A mark that is not set is undefined and so disappears from the JSON, rather than being sent as
  // 0.
  return {
    id,
    name,
    phone_no: phone,
    address: capitalised(parts.filter(Boolean).join(', ')),
    tag: label,
    shipping_address: address.isDefault ? 1 : undefined,
    subscribe_address: address.isSubscribed ? 1 : undefined,
    delivery_mode,
    delivery_time,
    einvoice_buyer_id,
    einvoice_buyer: buyers.find((buyer) => buyer.id === einvoice_buyer_id) ?? null,
    zone_id: zoneOf(address),
    postal_code,
  }
}
