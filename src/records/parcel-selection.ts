import { decimal, twoDecimals } from './money'
import {
  disabledSubmitShipment,
  isCashOnDeliveryUnpaid,
  isToBeClaimed,
  parcelTotal,
  type Measure,
  type Parcel,
} from './parcel'
import { isRefusedOrderNumber } from './parcel-number'
import { isCheckingUnfinished, woodState } from './parcel-services'
import { hasUnpaidStorage } from './parcel-storage'

/** Why a parcel can't travel, as a code of `swal.text`; unpaid storage is left to the callers. */
function travelRefusal(parcel: Parcel) {
  if (!disabledSubmitShipment(parcel)) return undefined
  if (parcel.shipment_id) return 'some_in_shipment'
  if (isCashOnDeliveryUnpaid(parcel)) return 'had_request_pay'

  const wood = parcel.parcel_wood && woodState(parcel.parcel_wood)
  if (wood === 'in_progress') return 'parcel_wood_processing'
  if (wood === 'unpaid') return 'parcel_wood_unpaid'

  const vacuum = parcel.parcel_vacuum_service?.status
  if (vacuum === 'pending') return 'parcel_vacuum_service_pending'
  if (vacuum === 'unpaid') return 'parcel_vacuum_service_unpaid'

  if (isToBeClaimed(parcel)) return 'assign_member'
  if (isCheckingUnfinished(parcel)) return 'check_service_processing'
  return isRefusedOrderNumber(parcel) ? 'invalid_track_no' : undefined
}

/** Why a parcel can't be ticked for a shipment. */
export const tickRefusal = (parcel: Parcel) =>
  travelRefusal(parcel) ?? (hasUnpaidStorage(parcel) ? 'parcel_expired' : undefined)

/** Why a parcel can't be sent alone. With unpaid storage the form opens, and the service decides there. */
export function directDeliveryRefusal(parcel: Parcel) {
  const refusal = travelRefusal(parcel)
  return refusal === 'invalid_track_no' ? 'system_detect_invalid_track_no_error' : refusal
}

export type DirectDeliveryMode = 'air' | 'sea'

export const directDeliveryPrice = (parcel: Parcel, mode: DirectDeliveryMode) =>
  mode === 'air' ? parcel.plane_direct_delivery_price : parcel.ship_direct_delivery_price

/** The modes that a parcel's card offers. */
export function directDeliveryModes(parcel: Parcel): DirectDeliveryMode[] {
  const weight = decimal(parcel.weight)
  const isMeasured = decimal(parcel.size_length) > 0
  if (isToBeClaimed(parcel) || Number(parcel.stock) !== 1 || !weight || (!isMeasured && weight > 500))
    return []

  return (['air', 'sea'] as const).filter((mode) => {
    const price = decimal(directDeliveryPrice(parcel, mode))
    return price > 0 && price <= 1000
  })
}

export const isTooLargeForDirectDelivery = (parcel: Parcel, mode: DirectDeliveryMode) =>
  decimal(directDeliveryPrice(parcel, mode)) > 50

/** The totals of the ticked parcels as they are shown; "-" where none can be told. */
export interface SelectionTotals {
  quantity: number
  num_waiting: number
  weight: string
  volumetric: string
  cubic_meter: string
}

/** `parcels` are all that the app knows, ticked or not; a ticked one that it doesn't know only counts. */
export function selectionTotals(selected: readonly number[], parcels: readonly Parcel[]): SelectionTotals {
  const ids = new Set(selected)
  const ticked = parcels.filter((parcel) => ids.has(parcel.id))
  return {
    quantity: selected.length,
    num_waiting: ticked.filter((parcel) => parcel.status === 'waiting').length,
    weight: shownTotal(ticked, 'weight_in_kg'),
    volumetric: shownTotal(ticked, 'volumetric'),
    cubic_meter: shownTotal(ticked, 'cubic_meter'),
  }
}

function shownTotal(parcels: Parcel[], measure: Measure) {
  // Only a parcel that hasn't arrived may lack its measures.
  if (parcels.some((parcel) => !parcelTotal(parcel, measure) && parcel.status !== 'waiting')) return '-'
  const sum = parcels.reduce((total, parcel) => total + parcelTotal(parcel, measure), 0)
  return sum ? twoDecimals(sum) : '-'
}
