/*
 * Answers what may be done with a shipment and how it is shown, from the fields of the record
 * alone. Amounts can arrive as texts, so they go through decimal before they are compared. The
 * payment predicates build on each other: paymentMark asks them in a fixed order, and
 * hasPdfInvoice relies on isFullyPaid. The package helpers are layered too, with weighedPackages
 * adding weights to the numbers that packageNumbers picks. Nothing here changes the shipment or
 * keeps state.
 */
import { isCollectionPoint } from './courier'
import { decimal } from './money'
import { isEInvoiced } from './parcel-services'
import type { DebitNote, Shipment } from './shipment'

export const isLocal = ({ warehouse_id }: Shipment) => warehouse_id === 5

/**
 * A missing total_pay means that nothing was paid and skips the comparison. Otherwise something
 * must still be owed: 95.50 of 100.00 is payable, 10.00 of 10.00 is not.
 */
export const isPayable = (shipment: Shipment) =>
  Boolean(shipment.is_invoiced && shipment.is_continued) &&
  !shipment.is_cod &&
  !shipment.cancelled_at &&
  (shipment.total_pay == null || decimal(shipment.total_pay) < decimal(shipment.total_price))

export const isNotePayable = ({ status }: DebitNote) => status === 'unpaid'

/**
 * The checks go from general to particular: states that rule out a cancellation for every shipment
 * come first, then the rule for is_mixsea, then the one for collection points.
 */
export function isCancellable(shipment: Shipment): boolean {
  const { status, courier_id, total_price, total_pay } = shipment
  if (status === 'transit' || status === 'packaging' || shipment.is_mix || !shipment.is_continued)
    return false
  if (shipment.shop_order_id || shipment.assigned_at || shipment.packaged_at || shipment.cancelled_at)
    return false
  // This returns either way, so a shipment with is_mixsea never reaches the payment check below.
  // Both the date and the status are asked, and either one is enough to refuse.
  if (shipment.is_mixsea) return !shipment.picked_at && status !== 'picked'
  // Other couriers pass without a look at the money. At a collection point something must still be
  // owed: 5.00 of 20.00 can be cancelled, 20.00 of 20.00 cannot, nor can a price of 0.00.
  return !isCollectionPoint(courier_id) || decimal(total_pay) < decimal(total_price)
}

/**
 * Only the discount without the drop-off part has to be zero; total_dropoff_discount is not
 * consulted and does not stand in the way.
 */
export const mayTakeCoupon = (shipment: Shipment) =>
  Boolean(shipment.is_invoiced) &&
  !shipment.is_cod &&
  !shipment.paid_at &&
  decimal(shipment.total_discount_with_no_dropoff) === 0 &&
  !isCollectionPoint(shipment.courier_id)

/**
 * Unlike a payment or a coupon, this does not ask for is_invoiced, so it can be switched before
 * the charges are final.
 */
export const maySwitchAutopay = ({ is_cod, paid_at, cancelled_at }: Shipment) =>
  !is_cod && !paid_at && !cancelled_at

/** What was paid before the e-invoices came has a PDF. */
export const hasPdfInvoice = (shipment: Shipment) =>
  Boolean(shipment.is_invoiced && shipment.paid_at) &&
  isFullyPaid(shipment) &&
  !isEInvoiced(shipment) &&
  shipment.status !== 'cancelled'

const reviewDays = 30

/**
 * The bound is strict: a delivery exactly 30 days ago is already outside. There is no upper bound,
 * so a delivery time later than now also passes.
 */
export function isInReviewWindow({ delivered_at }: Shipment, now = new Date()): boolean {
  if (!delivered_at) return false
  // A copy, because setDate changes its object and the caller's date must stay as it was. A day
  // below 1 rolls back into the month before.
  const from = new Date(now)
  from.setDate(from.getDate() - reviewDays)
  // With the "T" the text becomes a standard date-time, which is read as local time; the form with
  // a space is left to each engine to interpret.
  return new Date(delivered_at.replace(' ', 'T')) > from
}

export const isTrackable = ({ dispatched_at }: Shipment) => Boolean(dispatched_at)

/**
 * Equality, not "at least": an overpaid shipment is not fully paid by this test.
 */
export const isFullyPaid = ({ total_price, total_pay }: Shipment) =>
  decimal(total_price) === decimal(total_pay)

/** Marked "Unpaid". */
export const isUnpaid = ({ total_price, paid_at, status }: Shipment) =>
  Boolean(total_price) && !paid_at && status !== 'cancelled'

/** Marked "COD". */
export const isCashDue = ({ is_cod, is_paid }: Shipment) => Boolean(is_cod) && !is_paid

/** How a shipment's amount is marked in a list: what is still to come, or that all is well. */
export function paymentMark(shipment: Shipment): 'cod' | 'unpaid' | 'paid' | 'owing' | undefined {
  // The order matters, since a shipment with cash due usually lacks paid_at as well and would
  // otherwise be marked as unpaid.
  if (isCashDue(shipment)) return 'cod'
  if (isUnpaid(shipment)) return 'unpaid'
  if (isFullyPaid(shipment)) return 'paid'
  // Reached with paid_at set, for example, when the amounts differ: 95.50 of 100.00 is owing,
  // while an overpayment gets no mark.
  return decimal(shipment.total_price) > decimal(shipment.total_pay) ? 'owing' : undefined
}

const shownPackages = 3

/** The first packages' numbers, and how many more there are. */
export function packageNumbers({ package_ids }: Pick<Shipment, 'package_ids'>) {
  // Joining no numbers gives an empty text.
  const numbers = package_ids ? package_ids.split(',') : []
  // Two numbers would give 2 - 3 = -1 more, hence the floor of 0.
  return { first: numbers.slice(0, shownPackages), more: Math.max(numbers.length - shownPackages, 0) }
}

/** The same with the weights that an invoiced shipment is charged for. */
export function weighedPackages(shipment: Shipment) {
  const { packages, is_invoiced, calculation_unit } = shipment
  const { first, more } = packageNumbers(shipment)
  const weighed = first.map((number, index) => {
    // Packages are paired with numbers by index, so both lists have to be in the same order. A
    // missing weight leaves the bare number, but a weight of 0 is still shown.
    const weight = is_invoiced ? packages?.[index]?.charged_weight : undefined
    return weight == null ? number : `${number} (${weight} ${calculation_unit})`
  })
  return { first: weighed, more }
}

export type Tone = 'blue' | 'yellow' | 'green' | 'grey' | 'red'

/**
 * An entry without a tone falls back to blue in statusLook.
 */
const looks: Record<string, [icon: string, tone?: Tone]> = {
  waiting: ['fas fa-clock', 'yellow'],
  ready: ['fas fa-boxes-stacked'],
  assigned: ['fas fa-people-carry-box'],
  picked: ['fas fa-hand-holding'],
  packaging: ['fas fa-box-open'],
  packaged: ['fas fa-box'],
  dispatched: ['fas fa-truck-fast', 'green'],
  in_transit: ['fas fa-truck-arrow-right'],
  transit: ['fas fa-truck-arrow-right'],
  delivered: ['fas fa-circle-check', 'green'],
  cancelled: ['fas fa-ban', 'grey'],
  exception: ['fas fa-circle-exclamation', 'red'],
  generating: ['fas fa-print'],
}

/** A status' icon and colours, wherever a shipment is shown. */
export function statusLook(status?: string | null): { icon: string | undefined; tone: Tone } {
  // A missing or unlisted status ends at the empty list: no icon, and the blue tone.
  const [icon, tone = 'blue'] = looks[status ?? ''] ?? []
  return { icon, tone }
}

export const statusKey = (status: string) =>
  status === 'generating' ? 'shipments.statuses.tab.generating' : `shipments.statuses.${status}`

/** The label that a local courier needs can be had, from its making until a cancellation. */
export const hasElabel = (shipment: { cancelled_at?: string | null; status?: string }) =>
  !shipment.cancelled_at && !['pending', 'generating', 'cancelled'].includes(shipment.status ?? '')

/** Where it goes, and with whom. */
export const mayChangeAddress = ({ status, cancelled_at }: Shipment) =>
  !['delivered', 'exception', 'cancelled'].includes(status!) && !cancelled_at
