import type { Parcel } from './parcel'

export const freeStorageDays = 30
export const maxStorageDays = 60

export const hasUnpaidStorage = (parcel: Parcel) =>
  Boolean(parcel.expired_at) && !parcel.expired_parcel?.paid_at

export const freeStorageDaysLeft = (parcel: Parcel) => Math.max(freeStorageDays - (parcel.duration ?? 0), 0)

/** One ringgit for each day beyond the free ones; nothing to tell while the parcel isn't stored. */
export const storageFee = (parcel: Parcel) =>
  parcel.duration ? Math.max(parcel.duration - freeStorageDays, 0) : undefined
