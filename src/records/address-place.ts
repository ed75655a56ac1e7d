/*
 * Turns what a map answers into fields of the address form. A found place goes through its
 * components first, since the postcode and the house number read there decide how its line of text
 * is cut. A pin is copied field by field, and a moved pin only folds the house number back into
 * the line. Positions travel as "latitude,longitude" text and are read back into numbers to
 * measure distances.
 */
import { isOnMap, printable } from './address'
import type { AddressFields } from './address-form'

/** A place that was found by its name. */
export interface Place {
  name?: string
  address_components?: { long_name: string; types: string[] }[]
  formatted_address?: string
  place_id?: string
  latitude: number | string
  longitude: number | string
}

/** What the map knows about a spot. */
export interface Pin {
  address?: {
    countryName?: string
    houseNumber?: string
    street?: string
    district?: string
    postalCode?: string
    county?: string
    state?: string
  }
  position: { lat: number; lng: number }
}

type Found = Partial<AddressFields> & { country?: string }

/** What a place fills in; nothing when it is no postal address. */
export function placeFields(place: Place): Found | undefined {
  const parts = readComponents(place.address_components ?? [])
  const { postal_code, country = '' } = parts
  // A place that names no country passes and gets an empty one; only a named country has to be on
  // the map.
  if (!postal_code || !place.place_id || (country && !isOnMap(country))) return undefined
  // Unit "b-3" and number "146" give "b-3, 146"; with neither it is an empty string, not null.
  const number = [parts.unit, parts.street_number].filter(Boolean).join(', ').trim()
  return {
    street_number: number,
    address_1: addressLine(place, postal_code, number),
    address_2: null,
    postal_code,
    city: parts.city ?? null,
    province: parts.province ?? null,
    gps: `${place.latitude},${place.longitude}`,
    country,
    place_id: place.place_id,
  }
}

function readComponents(components: NonNullable<Place['address_components']>) {
  const parts: Partial<
    Record<'unit' | 'street_number' | 'city' | 'postal_code' | 'province' | 'country', string>
  > = {}
  for (const { long_name, types } of components) {
    // Both types write the same field, so the later component wins. Only the first type of each
    // component counts.
    if (types[0] === 'premise' || types[0] === 'subpremise') parts.unit = long_name.toLowerCase()
    else if (types[0] === 'street_number') parts.street_number = long_name.toLowerCase()
    else if (types[0] === 'locality') parts.city = long_name.toLowerCase()
    else if (types[0] === 'postal_code') parts.postal_code = long_name
    else if (types[0] === 'administrative_area_level_1') parts.province = long_name
    else if (types[0] === 'country') parts.country = long_name
  }
  return parts
}

const LONGEST_NAME = 80

/** The place's name and street, without the house number, which has a field of its own. */
function addressLine({ name = '', formatted_address = '' }: Place, postalCode: string, number: string) {
  // Without the postcode in it the text comes back whole.
  const before = (text: string) => text.split(postalCode)[0]!.trim()
  let line = before(formatted_address)
  // The brackets must survive the filter for the cut to work: "Seri's Tower (North)" becomes
  // "Seris Tower".
  const shown = printable(name).split('(')[0]!.trim()
  // Compared before lower-casing, so case matters here. An empty name is part of every line and
  // adds nothing. A name above the limit replaces the line, cut at the postcode if it holds one.
  if (!line.includes(shown)) line = shown.length > LONGEST_NAME ? before(shown) : `${shown}, ${line}`
  line = line.toLowerCase().trim()
  // The number is already in lower case, so the line has to be too before the search. Taking
  // "146," out of "menara seri, 146, jalan ampang," leaves two spaces, which become one.
  if (number) line = line.replace(`${number},`, '').replace(/ {2,}/g, ' ').trim()
  return line.replace(/,$/, '')
}

/** What a spot on the map fills in. */
export function pinFields({ address }: Pin): Found {
  // No fields at all, rather than fields set to null.
  if (!address) return {}
  const { houseNumber, street } = address
  // The house number goes into the line here, "12, Jalan Ampang", so its own field is emptied.
  return {
    street_number: null,
    address_1: street ? [houseNumber, street].filter(Boolean).join(', ') : null,
    address_2: address.district ?? null,
    postal_code: address.postalCode ?? null,
    city: address.county ?? null,
    province: address.state ?? null,
    country: address.countryName,
  }
}

/** A place's pin that moves a little is no longer that place, but its house number stays. */
export function movedFields({ street_number, address_1 }: AddressFields): Partial<AddressFields> {
  // Nothing to move, so nothing changes.
  if (!street_number) return {}
  return { street_number: null, address_1: [street_number, address_1].filter(Boolean).join(', ') }
}

export type Position = [latitude: number, longitude: number]

/**
 * Reads what a place's `gps` holds: "3.1592,101.7135" gives [3.1592, 101.7135].
 */
export const readPosition = (gps: string) => gps.split(',').map(Number) as Position

/** Metres between two positions, as the crow flies. */
export function distance([latitude, longitude]: Position, [otherLatitude, otherLongitude]: Position) {
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  // The squared sine of half the angle, the term that the haversine formula takes for latitude and
  // longitude alike.
  const half = (from: number, to: number) => Math.sin(radians(to - from) / 2) ** 2
  const a =
    half(latitude, otherLatitude) +
    Math.cos(radians(latitude)) * Math.cos(radians(otherLatitude)) * half(longitude, otherLongitude)
  // The angle between the positions in radians times the Earth's radius in metres.
  return 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a)) * 6_371_000
}
