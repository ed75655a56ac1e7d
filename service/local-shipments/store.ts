/*
 * Gives each member's list of local shipments, begun by the seed, and finds one in it by its id.
 */
import type { LocalShipment } from '../../src/records/local-shipment'
import { perMember } from '../state'
import { seedLocalShipments } from './seed'

/** A member's local shipments, the latest first. */
export const localShipmentsOf = perMember((member): LocalShipment[] => seedLocalShipments(member))

export const findLocalShipment = (memberId: string, id: unknown) =>
  localShipmentsOf(memberId).find((shipment) => shipment.id === Number(id))
