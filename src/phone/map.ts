import type { Pin } from '@/records/address-place'
import { settings } from '@/settings'
import { isPhone, phonePlugin } from './bridge'
import type { BrowserPlugins } from './browser'

const { mapKey } = settings

/** The map's ground; on a desk without a key a drawn one. */
export const mapGround = mapKey
  ? {
      url: `https://maps.hereapi.com/v3/base/mc/{z}/{x}/{y}/png8?size=512&ppi=200&lang=en&apiKey=${mapKey}`,
      credit: '© HERE',
    }
  : { url: 'static/map-ground.png' }

const TIME_OUT = 20_000

/** What stands at a position, if the map knows. */
export async function lookUp(position: string): Promise<Pin | undefined> {
  if (!mapKey && !isPhone) return (await import('./desk-places')).nearestPin(position)
  const address = `https://revgeocode.search.hereapi.com/v1/revgeocode?at=${position}&limit=1&lang=en&apiKey=${mapKey}`
  const answer = await fetch(address, { signal: AbortSignal.timeout(TIME_OUT) })
  if (!answer.ok) throw new Error(`The map answered ${answer.status}`)
  const { items } = (await answer.json()) as { items?: Pin[] }
  return items?.[0]
}

/** On a desk the map can be dragged by `window.phone`. Gives what ends it. */
export function onPlayedDrag(run: (position: string) => void): () => void {
  if (isPhone) return () => {}
  const listening = phonePlugin<BrowserPlugins['MapDrags']>('MapDrags').addListener('drag', run)
  return () => void listening.then((listener) => listener.remove())
}
