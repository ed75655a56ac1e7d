/* The corner of the world that a desk knows: its places by name, and what its map finds. */
import { distance, readPosition, type Pin, type Place } from '@/records/address-place'
import type { Suggestion } from './places'
import { phone } from './stand-in'

/**
 * Builds a place from parts in a fixed order. Empty parts are dropped from both the text and the
 * components: Orchard Corner has no state, so it reads "290, Orchard Road, 238859 Singapore,
 * Singapore". Each run of other characters in the name becomes one hyphen in the id, as in
 * `place-orchard-corner`.
 */
const place = (
  name: string,
  [number, street, postcode, city, state, country]: string[],
  latitude: number,
  longitude: number,
): Place => ({
  name,
  formatted_address: [number, street, `${postcode} ${city}`, state, country].filter(Boolean).join(', '),
  address_components: [
    { long_name: number!, types: ['street_number'] },
    { long_name: street!, types: ['route'] },
    { long_name: city!, types: ['locality', 'political'] },
    { long_name: state!, types: ['administrative_area_level_1', 'political'] },
    { long_name: country!, types: ['country', 'political'] },
    { long_name: postcode!, types: ['postal_code'] },
  ].filter(({ long_name }) => long_name),
  place_id: `place-${name.toLowerCase().replace(/\W+/g, '-')}`,
  latitude,
  longitude,
})

const KUALA_LUMPUR = 'Wilayah Persekutuan Kuala Lumpur'

// Fills the list only where none was set before; an empty list that was set stays empty.
phone.places ??= [
  place(
    'Taman Melati Library',
    ['8', 'Jalan Kenanga 3', '53100', 'Kuala Lumpur', KUALA_LUMPUR, 'Malaysia'],
    3.2196,
    101.7228,
  ),
  place(
    'Menara Seri Ampang',
    ['146', 'Jalan Ampang', '50450', 'Kuala Lumpur', KUALA_LUMPUR, 'Malaysia'],
    3.1592,
    101.7135,
  ),
  place(
    'Pasar Seni Arcade',
    ['21', 'Jalan Hang Kasturi', '50050', 'Kuala Lumpur', KUALA_LUMPUR, 'Malaysia'],
    3.1458,
    101.6954,
  ),
  place(
    'Subang Square',
    ['3', 'Jalan SS 15/8', '47500', 'Subang Jaya', 'Selangor', 'Malaysia'],
    3.0757,
    101.588,
  ),
  place(
    'Tanjung Point',
    ['55', 'Jalan Burma', '10050', 'George Town', 'Pulau Pinang', 'Malaysia'],
    5.4216,
    100.3291,
  ),
  place('Orchard Corner', ['290', 'Orchard Road', '238859', 'Singapore', '', 'Singapore'], 1.3038, 103.8358),
  place(
    'Tampines Court',
    ['12', 'Tampines Street 11', '521156', 'Singapore', '', 'Singapore'],
    1.3489,
    103.9439,
  ),
]

/**
 * The order differs from that of `place`: the district stands third, before the postcode. The
 * parts are plain strings, so the compiler doesn't notice two that are swapped.
 */
const pin = (
  [houseNumber, street, district, postalCode, county, state, countryName]: string[],
  lat: number,
  lng: number,
): Pin => ({
  address: { houseNumber, street, district, postalCode, county, state, countryName },
  position: { lat, lng },
})

// As with the places, a list set earlier wins. Its order matters only between pins equally far
// away, where the earlier one is taken.
phone.pins ??= [
  pin(
    ['12', 'Jalan Ampang', 'Kampung Baru', '50450', 'Kuala Lumpur', 'Kuala Lumpur', 'Malaysia'],
    3.1579,
    101.7116,
  ),
  pin(
    ['5', 'Jalan Sultan Ismail', 'Bukit Bintang', '50250', 'Kuala Lumpur', 'Kuala Lumpur', 'Malaysia'],
    3.1523,
    101.7081,
  ),
  pin(
    ['31', 'Jalan Tun Razak', 'Titiwangsa', '53200', 'Kuala Lumpur', 'Kuala Lumpur', 'Malaysia'],
    3.1712,
    101.7064,
  ),
  pin(['7', 'Jalan SS 15/4', 'SS 15', '47500', 'Petaling', 'Selangor', 'Malaysia'], 3.0766, 101.5906),
  pin(
    ['18', 'Jalan Wong Ah Fook', 'Bandar Johor Bahru', '80000', 'Johor Bahru', 'Johor', 'Malaysia'],
    1.4586,
    103.7636,
  ),
  pin(['290', 'Orchard Road', 'Orchard', '238859', 'Singapore', 'Singapore', 'Singapore'], 1.3038, 103.8358),
  pin(
    ['3', 'Thanon Niphat Uthit 1', 'Hat Yai', '90110', 'Hat Yai', 'Songkhla', 'Thailand'],
    7.0064,
    100.4707,
  ),
]

const countryCodes: Record<string, string> = { Malaysia: 'MY', Singapore: 'SG' }
const countryOf = (place: Place) =>
  place.address_components?.find(({ types }) => types.includes('country'))?.long_name ?? ''

/**
 * Finds places whose name contains the text, whatever its case or outer spaces: " subang " with
 * `['MY']` gives Subang Square, "tampines" with `['MY']` gives nothing. Empty text matches every
 * name, leaving only the countries to choose by. The codes are compared as written, so they must
 * be capitals.
 */
export function placesNamed(text: string, countries: string[]): Suggestion[] {
  const isSearched = (place: Place) => {
    const code = countryCodes[countryOf(place)]
    // A country without a code in the table can't be ruled out, so its places are found whatever
    // countries are asked for.
    return !code || countries.includes(code)
  }
  return phone
    .places!.filter(
      (place) => place.name?.toLowerCase().includes(text.trim().toLowerCase()) && isSearched(place),
    )
    .map((place) => ({
      name: place.name!,
      where: place.formatted_address ?? '',
      // The whole place is at hand already; the promise only keeps to the form that a suggestion
      // has.
      take: () => Promise.resolve(place),
    }))
}

/**
 * However far away the nearest pin is, it is the answer; only an empty list gives undefined. The
 * list is copied first, because `sort` would reorder the shared one.
 */
export function nearestPin(position: string): Pin | undefined {
  const here = readPosition(position)
  const away = ({ position: { lat, lng } }: Pin) => distance(here, [lat, lng])
  return [...phone.pins!].sort((one, other) => away(one) - away(other))[0]
}
