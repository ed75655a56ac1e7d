import type { Place } from '@/records/address-place'
import { settings } from '@/settings'
import { isPhone } from './bridge'

/** A place that is offered while the member types. */
export interface Suggestion {
  name: string
  where: string
  /** Asks for all of it. */
  take(): Promise<Place>
}

const address = `https://maps.googleapis.com/maps/api/js?key=${settings.placesKey}&libraries=places&language=en`
const isPlayed = !settings.placesKey && !isPhone
const findScript = () => [...document.scripts].find(({ src }) => src === address)

/** Gets the places script; nothing happens while it is in the page already. */
export function loadPlaces(loaded: () => void) {
  if (isPlayed) return void import('./desk-places').then(loaded)
  if (findScript()) return
  const script = Object.assign(document.createElement('script'), {
    src: address,
    async: true,
    onload: loaded,
  })
  // The next form asks again.
  script.onerror = () => script.remove()
  document.head.append(script)
}

export const dropPlaces = () => findScript()?.remove()

/** What of the places script is used here. */
interface PlacesScript {
  AutocompleteSessionToken: new () => object
  AutocompleteSuggestion: {
    fetchAutocompleteSuggestions(
      request: object,
    ): Promise<{ suggestions: { placePrediction?: Prediction }[] }>
  }
}
interface Prediction {
  mainText?: { text: string }
  secondaryText?: { text: string }
  toPlace(): {
    id: string
    displayName?: string
    formattedAddress?: string
    addressComponents?: { longText: string; types: string[] }[]
    location: { lat(): number; lng(): number }
    fetchFields(request: { fields: string[] }): Promise<unknown>
  }
}

/** From the first letter to the choice, all questions count as one. */
let session: object | undefined

/** Places by their name, in the countries with these codes. */
export async function findPlaces(input: string, countries: string[]): Promise<Suggestion[]> {
  if (isPlayed) return (await import('./desk-places')).placesNamed(input, countries)
  const { places } = (window as unknown as { google: { maps: { places: PlacesScript } } }).google.maps
  session ??= new places.AutocompleteSessionToken()
  const { suggestions } = await places.AutocompleteSuggestion.fetchAutocompleteSuggestions({
    input,
    includedRegionCodes: countries,
    language: 'en',
    sessionToken: session,
  })
  return suggestions.flatMap(({ placePrediction: found }) =>
    found
      ? {
          name: found.mainText?.text ?? '',
          where: found.secondaryText?.text ?? '',
          take: () => takePlace(found),
        }
      : [],
  )
}

async function takePlace(found: Prediction): Promise<Place> {
  session = undefined
  const place = found.toPlace()
  const fields = ['id', 'displayName', 'formattedAddress', 'addressComponents', 'location']
  await place.fetchFields({ fields })
  return {
    name: place.displayName,
    formatted_address: place.formattedAddress,
    address_components: place.addressComponents?.map(({ longText, types }) => ({
      long_name: longText,
      types,
    })),
    place_id: place.id,
    latitude: place.location.lat(),
    longitude: place.location.lng(),
  }
}
