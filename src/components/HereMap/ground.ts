import { Map, tileLayer } from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { mapGround } from '@/phone/map'
import { distance, readPosition, type Position } from '@/records/address-place'

const written = ({ lat, lng }: { lat: number; lng: number }) => `${lat},${lng}`

/** A map that is moved under a pin in its middle. */
export function layGround(
  element: HTMLElement,
  start: string,
  told: { dragStarted(): void; dragged(position: string, metres: number): void; rested(): void },
) {
  const map = new Map(element, {
    center: readPosition(start),
    zoom: 17,
    minZoom: 8,
    maxZoom: 18,
    zoomControl: false,
    attributionControl: false,
    // Each tile that fades in would cost the finger some frames.
    fadeAnimation: false,
    // What lies under the pin stays there.
    touchZoom: 'center',
    scrollWheelZoom: 'center',
    doubleClickZoom: 'center',
  })
  tileLayer(mapGround.url, { keepBuffer: 4 }).addTo(map)

  const centre = (): Position => [map.getCenter().lat, map.getCenter().lng]
  let from = centre()
  map.on('dragstart', () => {
    from = centre()
    told.dragStarted()
  })
  // After its end a quick drag still glides on.
  map.on('dragend', () =>
    map.once('moveend', () => told.dragged(written(map.getCenter()), distance(from, centre()))),
  )
  map.on('moveend', told.rested)

  return {
    moveTo: (position: string) => map.panTo(readPosition(position)),
    /** A whole drag, as a finger would do it. */
    drag(position: string) {
      map.fire('dragstart')
      map.setView(readPosition(position), map.getZoom(), { animate: false })
      map.fire('dragend')
      map.fire('moveend')
    },
    remove: () => map.remove(),
  }
}
