/*
 * Keeps each member's tickets and claims in one list, newest first, and writes their outcome onto
 * the records they are about. `ticketsOf` seeds the list through the same `add` that later calls
 * can use. Answers that have fallen due are written when a list is read through `ofType`, not by a
 * timer.
 */
import type { Claim } from '../../src/records/claim'
import { parcelsOf } from '../parcels/store'
import { shipmentsOf } from '../shipments/store'
import { shopOf } from '../shop/store'
import { perMember } from '../state'
import { Conversation, type Subject } from './conversation'
import { seedClaims } from './claims'
import { seedTickets } from './seed'

/**
 * Shared by all members, and apart from the claims' numbers, so that `find` can do without a type.
 */
let lastTicket = 910_000
let lastClaim = 920_000

/** What a member has asked and claimed, the latest first. */
class Tickets {
  all: Conversation[] = []

  constructor(readonly memberId: string) {}

  ofType = (type: Conversation['type']) => {
    const some = this.all.filter((one) => one.type === type)
    // Comes before anything reads the status: `count` relies on it to see `answered` where an
    // answer has fallen due.
    some.forEach((one) => one.catchUp())
    return some
  }

  find = (id: unknown, type?: string) =>
    this.all.find((one) => one.id === Number(id) && (!type || one.type === type))

  /** Still being talked about. */
  count = (type: Conversation['type']) =>
    this.ofType(type).filter(({ status }) => ['opened', 'customer_replied', 'answered'].includes(status))
      .length

  /** What a conversation is about. */
  record({ type, id }: Pick<Subject, 'type' | 'id'>): object | undefined {
    if (type === 'order') return shopOf(this.memberId).orders.find((order) => order.id === id)
    return (type === 'parcel' ? parcelsOf : shipmentsOf)(this.memberId).find(id)
  }

  add(type: Conversation['type'], subject: Subject, title: string, status?: string, claim?: Partial<Claim>) {
    const id = type === 'tickets' ? ++lastTicket : ++lastClaim
    const added = new Conversation(id, type, subject, title, status, claim)
    this.all = [added, ...this.all]
    this.mark(added)
    return added
  }

  /** The record knows what came of it. */
  mark({ id, type, subject, rating }: Conversation) {
    const record = this.record(subject)
    // A subject whose record is gone is passed over; the conversation itself stays.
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
