import type { Parcel } from './parcel'

// Members sometimes give the number of their marketplace order, 19 characters long, in place of the
// courier's. Who knows how much about the number decides how it is told.

export const isMarketplaceOrderNumber = (parcel: Parcel) =>
  Boolean(parcel.track_no_regex) && parcel.track_no.length === 19

/** By the service's own count, which decides what may be shipped and serviced. */
export const isRefusedOrderNumber = (parcel: Parcel) =>
  Boolean(parcel.track_no_regex) && Number(parcel.track_no_length) === 19

/** For a number that is being typed. */
export const looksLikeOrderNumber = (trackNo: string) => /^\d{19}$/.test(trackNo)

/** For a number that is tracked, known by itself alone. */
export const isDoubtfulTrackNo = (trackNo: string) => trackNo.length === 19 && /\d/.test(trackNo)
