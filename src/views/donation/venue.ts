import { $platform } from '@/phone/device'
import { settings } from '@/settings'

/** What opens a venue in the phone's map. All its signs belong to the name, "&" and "#" too. */
export function venueAddress(venue: string, platform: string = $platform) {
  const words = encodeURI(venue).replace(/[&#+?]/g, encodeURIComponent)
  if (platform === 'android') return `geo:0,0?q=${words}`
  if (platform === 'ios') return `maps://?q=${words}`
  return `${new URL('/maps/search/', settings.mapSearchUrl)}?api=1&query=${words}`
}
