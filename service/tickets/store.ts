import { parcelsOf } from '../parcels/store'
import { shipmentsOf } from '../shipments/store'
import { perMember } from '../state'
import { Conversation, type Subject } from './conversation'
import { seedClaims, seedTickets } from './seed'

let lastTicket = 910_000
let lastClaim = 920_000

/** What a member has asked and claimed, the latest first. */
class Tickets {
  all: Conversation[] = []

  constructor(readonly memberId: string) {}

  ofType = (type: Conversation['type']) => {
    const some = this.all.filter((one) => one.type === type)
    some.forEach((one) => one.catchUp())
    return some
  }

  find = (id: unknown, type?: string) =>
    this.all.find((one) => one.id === Number(id) && (!type || one.type === type))

  /** Still to be answered, or to be paid. */
  count = (type: Conversation['type']) =>
    this.ofType(type).filter(({ status }) =>
      ['opened', 'customer_replied', 'answered', 'preparing', 'awaiting_signature'].includes(status),
    ).length

  /** The parcel or shipment that a conversation is about; shop orders are kept elsewhere. */
  record({ type, id }: Pick<Subject, 'type' | 'id'>) {
    const kept = { parcel: parcelsOf, shipment: shipmentsOf, order: undefined }[type]
    return kept?.(this.memberId).find(id)
  }

  add(
    ...[type, subject, title, status, claim]: ConstructorParameters<typeof Conversation> extends [
      number,
      ...infer Rest,
    ]
      ? Rest
      : never
  ) {
    const id = type === 'tickets' ? ++lastTicket : ++lastClaim
    const added = new Conversation(id, type, subject, title, status, claim)
    this.all = [added, ...this.all]
    this.mark(added)
    return added
  }

  /** The record knows what came of it. */
  mark({ id, type, subject, rating }: Conversation) {
    const record = this.record(subject)
    if (record)
      Object.assign(record, type === 'tickets' ? { ticket: { id, rating } } : { compensation: { id } })
  }
}
export type { Tickets }

export const ticketsOf = perMember((member) => {
  const tickets = new Tickets(member.id)
  seedClaims(member, tickets)
  seedTickets(member, tickets)
  return tickets
})
