import { isOnMap, phoneCode, printable, type Address } from './address'
import type { Flag } from './member'

/** An address as its form sends it. */
export interface AddressFields {
  country: string
  name: string | null
  company: string | null
  phone_code: number | string
  /** Without the country's code. */
  phone: string | null
  /** The house number, while the address is that of a place. */
  street_number: string | null
  address_1: string | null
  address_2: string | null
  postal_code: string | null
  /** In China the ids of city and province. */
  city: string | number | null
  province: string | number | null
  province_name: string | null
  city_name: string | null
  area_name: string | null
  /** China's third level. */
  area?: number | null
  /** Latitude and longitude. */
  gps: string | null
  place_id: string | null
  label: string
  delivery_mode: string | null
  delivery_time: string | null
  default_billing: Flag
  need_einvoice: boolean
  /** "0": one that is still to be made. */
  einvoice_buyer_id: number | '0' | null
}

/** What a change of the country or a new place begins with. */
export const noAddress = {
  street_number: null,
  address_1: null,
  address_2: null,
  postal_code: null,
  city: null,
  province: null,
  province_name: null,
  city_name: null,
  area_name: null,
  area: null,
  gps: null,
  place_id: null,
}

export const newAddress = (): AddressFields => ({
  country: 'Malaysia',
  name: null,
  company: null,
  phone_code: 60,
  phone: null,
  ...noAddress,
  label: 'home',
  delivery_mode: null,
  delivery_time: null,
  default_billing: false,
  need_einvoice: false,
  einvoice_buyer_id: null,
})

/** A saved address, back in the form. */
export function savedFields(address: Address, default_billing: Flag): AddressFields {
  const { place_id, address_1, address_2, latitude, longitude } = address
  const isInChina = address.country === 'China'
  return {
    ...newAddress(),
    country: address.country,
    name: address.name,
    company: address.company ?? null,
    phone_code: address.phone_code,
    phone: withoutCode(address.phone, address.phone_code),
    ...(place_id
      ? { street_number: address_1, address_1: address_2 ?? null }
      : { address_1, address_2: address_2 ?? null }),
    postal_code: address.postal_code,
    // China's are chosen from its lists.
    city: isInChina ? null : (address.city ?? null),
    province: isInChina ? null : (address.province ?? null),
    gps: latitude ? `${latitude},${longitude}` : null,
    place_id: place_id ?? null,
    label: address.label,
    delivery_mode: address.delivery_mode ?? null,
    delivery_time: address.delivery_time ?? null,
    default_billing,
    need_einvoice: Boolean(address.einvoice_buyer_id),
    einvoice_buyer_id: address.einvoice_buyer_id ?? null,
  }
}

const withoutCode = (phone: string | null, code: string | number) => {
  const digits = String(phone ?? '').replace(/^\+/, '')
  return digits.startsWith(String(code)) ? digits.slice(String(code).length) : digits
}

/** Outside China, names keep only what labels can print. */
export const allowedName = (country: string, name: string | null) =>
  country === 'China' || name === null ? name : printable(name)

export interface Contact {
  name?: string | null
  phone?: string | null
}

/** What a contact of the phone fills in; nothing without a number. */
export function contactFields({ name, phone }: Contact): Partial<AddressFields> | undefined {
  const digits = (phone ?? '').replace(/\D/g, '')
  if (!digits) return undefined
  const named = name ? { name } : {}
  // Malaysians write their own numbers with a 0 in place of the country's code.
  if (digits.startsWith('0')) return { ...named, phone_code: 60, phone: digits.slice(1) }
  const isWithPlus = phone!.trim().startsWith('+')
  const code = (isWithPlus ? /^(60|65|86)/ : /^(60|65)(?=\d{7})/).exec(digits)?.[1]
  return code ? { ...named, phone_code: Number(code), phone: digits.slice(2) } : { ...named, phone: digits }
}

/** An address found in the other country takes the country along, and the phone's code while no number is typed. */
export function countryFields(form: AddressFields, country: string | undefined): Partial<AddressFields> {
  if (!country || !isOnMap(country) || country === form.country) return {}
  return form.phone ? { country } : { country, phone_code: phoneCode(country) }
}
