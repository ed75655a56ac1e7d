import type { Parcel } from '../../src/records/parcel'
import type { Shipment } from '../../src/records/shipment'
import { parcelsOf } from '../parcels/store'
import { type KnownMember, perMember } from '../state'
import { seedShipments } from './seed'

/** A member's shipments, the latest first. */
class Shipments {
  constructor(
    readonly member: KnownMember,
    public all: Shipment[],
  ) {}

  find = (id: unknown) => this.all.find((shipment) => shipment.id === Number(id))

  parcelsIn = ({ id }: Shipment) =>
    parcelsOf(this.member.id).all.filter((parcel) => parcel.shipment_id === id)

  /** What was submitted travels together from now on. */
  add(shipment: Omit<Shipment, 'id' | 'order_no'>, parcels: Parcel[]): Shipment {
    const id = newShipmentId()
    const added: Shipment = { id, order_no: orderNo(id), ...shipment }
    this.all = [added, ...this.all]
    for (const parcel of parcels)
      Object.assign(parcel, { shipment_id: id, shipment: { id, order_no: added.order_no } })
    return added
  }

  /** Its parcels can be shipped anew. */
  release(shipment: Shipment) {
    for (const parcel of this.parcelsIn(shipment))
      Object.assign(parcel, { shipment_id: null, shipment: null })
  }

  remove(shipment: Shipment) {
    this.all = this.all.filter((other) => other !== shipment)
  }
}

/** Local shipments take their numbers from here too, so that no two shipments share one. */
let lastId = 20_000
export const newShipmentId = () => ++lastId
export const orderNo = (id: number) => `LS${id}`

export const shipmentsOf = perMember(
  (member) => new Shipments(member, seedShipments(member, parcelsOf(member.id).all)),
)
