import { insurancePremium, isInsurable } from '@/records/parcel-services'
import type { Parcel } from '@/records/parcel'
import type { Item } from '@/records/parcel-catalogue'
import type { ParcelFields } from '@/records/parcel-fields'

export type FormMode = 'new' | 'claim' | 'marketplace' | 'edit'

/** How the form was opened. */
export interface FormOpening {
  isEdit?: boolean
  /** The parcel to edit. */
  id?: number
  /** The number of a parcel to claim. */
  trackNo?: string
  /** An order imported from the marketplace. */
  query?: Record<string, unknown>
  is_back_dashboard?: boolean
  /** A number to start with. */
  reserveTrackNo?: string
}

export function formMode({ isEdit, trackNo, query }: FormOpening): FormMode {
  if (isEdit) return 'edit'
  if (trackNo) return 'claim'
  return Object.keys(query ?? {}).length > 0 ? 'marketplace' : 'new'
}

/** A whole word of 11 to 20 signs counts as the number in a pasted message; without one, all of the text. */
export const pastedTrackNo = (text: string) => /\b[A-Za-z0-9-]{11,20}\b/.exec(text)?.[0] ?? text

/** The category whose word stands in the name of a marketplace article. */
export function itemByName(items: Item[], name: string): Item | undefined {
  const words = items.flatMap(({ keyword }) => (keyword ?? []).join().split(','))
  const word = words.find((word) => word && name.includes(word))
  return word ? items.find(({ keyword }) => keyword?.includes(word)) : undefined
}

/** What the service makes of a category: the type it suggests, and whether it insists. */
export function suggestedType(type: string | null | undefined): { suggested?: 0 | 1; isForced: boolean } {
  const isForced = type === 'force_recommend_normal' || type === 'force_recommend_sensitive'
  if (type?.includes('sensitive')) return { suggested: 1, isForced }
  return { suggested: type?.includes('normal') ? 0 : undefined, isForced }
}

/**
 * The insurance once price or category changed. A ticked one follows the price; where the category has none, "0.00"
 * takes it off a parcel that was insured.
 */
export function insuranceAfterChange(form: ParcelFields, wasInsured: boolean) {
  const insurance = form.return_shipping_insurance
  if (!insurance || !form.price) return insurance
  if (isInsurable(form)) return insurancePremium(form)
  return wasInsured ? '0.00' : null
}

/** In the order of the refusal's fields; fields without a label are left out. */
export const refusedLabels = (fields: Record<string, string>) =>
  Object.keys(fields).flatMap((field) => labels[field] ?? [])

const labels: Record<string, string> = {
  track_no: 'parcel_form.tracking_no',
  courier_id: 'parcel_form.courier',
  item_id: 'parcel_form.category',
  price: 'parcel_detail.price',
  quantity: 'parcel_form.quantity',
  is_sensitive: 'parcel_form.sensitive',
  parcel_photo: 'parcel_form.parcel_checking_service',
  remark: 'parcels.remark',
}

/** To the payment of a service, or on to a screen. */
export type NextStep = 'photos' | 'woods' | 'detail' | 'list'

/** Where a saved parcel leads: first to what has to be paid. */
export function nextStep(mode: FormMode, saved?: Parcel): NextStep {
  if (saved?.parcel_photo?.status === 'pending') return 'photos'
  if (saved?.parcel_wood?.status === 'unpaid') return 'woods'
  return mode === 'edit' ? 'detail' : 'list'
}
