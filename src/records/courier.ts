import type { Flag } from './member'

/** How a shipment travels. */
export type Freight = 'air' | 'sea' | 'land'
export const freights: Freight[] = ['air', 'sea', 'land']

/** Who brings a shipment to the member's door. */
export interface Courier {
  id: number
  name: string
  /** The file of its logo among the app's own pictures. */
  logo?: string
  /** Its price list, as HTML from the service. */
  content?: string | null
}

/** Goods that a shipment's courier takes: -1 any, 0 normal ones, 1 and 2 sensitive ones. */
export interface ShipmentCourier {
  name?: string
  freight?: Freight | null
  is_sensitive?: number
  warehouse_id?: number
}

export const deliveryLogo = ({ logo }: Pick<Courier, 'logo'>) => `static/couriers/${logo}`

export const freightIcon = (freight?: string | null) =>
  ({ air: 'fas fa-plane', sea: 'fas fa-ship', land: 'fas fa-truck' })[freight ?? '']

/** Beside a courier's name: whatever doesn't fly or drive comes by sea. */
export const courierIcon = (courier?: ShipmentCourier | null) =>
  freightIcon(courier?.freight) ?? 'fas fa-ship'

/** Shipments of these are collected at a point. */
export const isCollectionPoint = (courierId?: number | null) => [125, 126, 127].includes(courierId ?? 0)

const days = 'parcels.time_delivery_description.1'
const workingDays = 'parcels.time_delivery_description.2'

const transit: [ids: number[], from: number, to: number, key: string][] = [
  [[76, 91, 113], 3, 5, days],
  [[52, 53, 77, 79, 80, 92, 114, 115, 116], 3, 6, days],
  [[5, 6, 12, 13, 45, 48, 49, 71], 5, 7, days],
  [[10, 11, 24, 25, 26, 72, 93, 119, 120, 121, 122, 123, 124], 15, 20, workingDays],
  [[108, 109, 110], 16, 18, workingDays],
  [[105, 111], 28, 35, workingDays],
]

/** The text that tells how long a courier takes, and what is put into it; nothing where that isn't known. */
export function transitTime(courierId?: number | null) {
  const row = transit.find(([ids]) => ids.includes(courierId ?? 0))
  return row && { key: row[3], from: row[1], to: row[2] }
}

/** What the service says about the modes open to the chosen parcels. */
export interface FreightFlags {
  air?: Flag
  sea?: Flag
  default?: Flag
}

export function mayTravelBy(freight: Freight, { air, sea, default: usual }: FreightFlags) {
  return freight === 'land' ? !sea || Boolean(air || usual) : Boolean(air || sea || usual)
}
