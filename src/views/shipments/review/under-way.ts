import { isUnderWay } from '@/api/under-way'

type Id = number | string

/** The name that a shipment's review goes by on its way. */
export const reviewOf = (id: Id) => `review of shipment ${id}`
export const isBeingReviewed = ({ id }: { id: Id }) => isUnderWay(reviewOf(id))
