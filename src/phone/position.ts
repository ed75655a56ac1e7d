import type { GeolocationPlugin } from '@capacitor/geolocation'
import { phonePlugin } from './bridge'

const Geolocation = phonePlugin<GeolocationPlugin>('Geolocation')

/** Where the phone is: latitude and longitude, joined by a comma. */
export async function currentPosition(): Promise<string> {
  const { coords } = await Geolocation.getCurrentPosition({
    enableHighAccuracy: true,
    maximumAge: 180_000,
    timeout: 20_000,
  })
  return `${coords.latitude},${coords.longitude}`
}

/** Whether the phone's position service is switched off, as opposed to not allowed, or without an answer. */
export const isPositionOff = (cause: unknown) =>
  /^OS-PLUG-GLOC-00(07|09|17)$/.test(String((cause as { code?: string })?.code))
