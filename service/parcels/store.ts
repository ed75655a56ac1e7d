/*
 * Holds each member's parcels in memory, begun with the seed, and hands them to the calls as
 * `c.var.parcels`. `withParcels` has to run after the sign-in, because it reads `c.var.member`.
 */
import { createMiddleware } from 'hono/factory'
import type { Parcel } from '../../src/records/parcel'
import { perMember, type SignedIn } from '../state'
import { seedParcels } from './seed'

/** A member's parcels, the latest first. Main and sub-parcels hold each other. */
class Parcels {
  private lastId: number

  constructor(public all: Parcel[]) {
    // Seeded ids run from 1001 without gaps: 40 parcels end at 1040, and the next new id is 1041.
    this.lastId = 1000 + all.length
  }

  find = (id: unknown) => this.all.find((parcel) => parcel.id === Number(id))

  withNumber = (trackNo: string) => this.all.find((parcel) => parcel.track_no === trackNo)

  newId = () => ++this.lastId

  /** A claimed parcel becomes the latest one too. */
  putFirst(parcel: Parcel) {
    this.all = [parcel, ...this.all.filter((other) => other !== parcel)]
  }

  remove(parcels: Parcel[]) {
    const isLeft = (parcel: Parcel) => !parcels.includes(parcel)
    this.all = this.all.filter(isLeft)
    // Links are cut on both sides: a main parcel forgets a removed sub-parcel, and sub-parcels
    // that stay behind become parcels without a parent.
    for (const { parent, childs } of parcels) {
      if (parent) parent.childs = parent.childs?.filter(isLeft)
      for (const sub of childs ?? []) sub.parent = null
    }
  }
}

export const parcelsOf = perMember((member) => new Parcels(seedParcels(member)))

export type ParcelCall = SignedIn & { Variables: { parcels: Parcels } }

export const withParcels = createMiddleware<ParcelCall>(async (c, next) => {
  c.set('parcels', parcelsOf(c.var.member.id))
  await next()
})
